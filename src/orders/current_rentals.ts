import { callBackend } from '#backend/client.ts';
import { Prefetch } from '#backend/prefetch.ts';

/** The first page of what the member rents now: the home load asks for it, and the tab that is drawn then shows it. */
export const currentRentals = new Prefetch('orders', () =>
  callBackend('getRentals', {
    body: {
      rentingFlag: true,
      productId: null,
      orderStatus: null,
      pageNumber: 0,
      pastRentalsFlag: false,
      orderId: null,
    },
  }),
);
