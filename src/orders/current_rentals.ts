import { type BackendAnswer, callBackend } from '#backend/client.ts';
import { onChange } from '#backend/order_of_requests.ts';
import { currentSession, type Session } from '#core/session.ts';

type Rentals = Promise<BackendAnswer<'getRentals'>>;

/** By then, the tab of a slow phone is drawn, too. */
const freshMilliseconds = 5000;

let handedOver: { rentals: Rentals; session: Session; since: number } | null = null;
onChange((subject) => {
  if (subject === 'orders') handedOver = null;
});

/** The first page of what the member rents now, for the home load and for the tab that is drawn with it. */
export function loadCurrentRentals(): Rentals {
  const rentals = callBackend('getRentals', {
    body: {
      rentingFlag: true,
      productId: null,
      orderStatus: null,
      pageNumber: 0,
      pastRentalsFlag: false,
      orderId: null,
    },
  });
  handedOver = { rentals, session: currentSession(), since: performance.now() };
  return rentals;
}

/** What the home load has just asked for, once: later it may no longer be true. */
export function takeCurrentRentals(): Rentals | null {
  const taken = handedOver;
  handedOver = null;
  const isFresh = taken?.session === currentSession() && performance.now() - taken.since < freshMilliseconds;
  return isFresh ? taken.rentals : null;
}
