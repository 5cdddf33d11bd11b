/*
 * Checks which card pays for an extension, by answering the request of sendExtension within the
 * test and reading what was sent. A card chosen for the extension comes before the card of the
 * order.
 */
import { afterEach, expect, test } from 'vitest';

import { RentalOrder } from '#backend/models/order.ts';
import { ProductDetails } from '#backend/models/product.ts';
import { daysPeriod } from '#orders/period/rental_period.ts';
import { rentalItemOf } from '#orders/request/rental_item.ts';
import { answerRequestsWith } from '#platform/http.ts';

import { sendExtension } from './extension.ts';

afterEach(() => answerRequestsWith());

test.each([
  ['the one chosen for it', { paymentId: 'payment-online', cardId: 'new card' }, 'new card'],
  ['that of the order', undefined, 'card of the order'],
])('more time is paid for with a card: %s', async (_case, payment, cardId) => {
  // Collects each request body. The comparison with a list of one also fails when a second request
  // is sent.
  const sent: unknown[] = [];
  answerRequestsWith(async ({ body = '' }) => {
    sent.push(JSON.parse(body));
    return { status: 200, headers: {}, body: '{"status":200}' };
  });
  const day = { year: 2027, month: 3, day: 5 };
  // The order and the item are read from almost empty data, since the test is about nothing but
  // the order's id, the card and the flag.
  await sendExtension({
    order: RentalOrder.read({ orderId: '7', cardId: 'card of the order' }),
    item: rentalItemOf(ProductDetails.read({ details: {} })),
    added: daysPeriod(day, day),
    payment,
  });
  expect(sent).toMatchObject([{ orderId: '7', cardId, ExtensionFlag: true }]);
});
