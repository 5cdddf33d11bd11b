/*
 * Checks which ways to pay the sheet lists for a rental, and in which order. The app-wide
 * configuration is set once, before a case renders; the cases then vary the choice made so far,
 * the order's fields and whether the rental is being extended. The whole reading is compared line
 * by line, so a line too many fails as surely as a missing one.
 */
import { expect, test } from 'vitest';

import { SavedCard } from '#backend/models/cards.ts';
import { DeliveryMethodOption, PaymentOption } from '#backend/models/configuration.ts';
import { RentalOrder } from '#backend/models/order.ts';
import type { Part } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';
import { nothingChosen, type PaymentChoice, withCard, withCash } from '#orders/payment/payment_choice.ts';
import { readingOf } from '#ui_kit/testing.ts';

import { PaymentMethodSheet } from './PaymentMethodSheet.tsx';

// The id is what deliveryMethod in the rendered order refers to; the two must stay the same.
appValues.configuredDeliveryMethods = [DeliveryMethodOption.of({ id: 'van', type: 'Zumbal' })];
appValues.configuredPaymentMethods = ['OnlinePayment', 'CashOnDelivery'].map((value) =>
  PaymentOption.of({ id: value, value }),
);
appValues.configuredPaymentTypes = [PaymentOption.of({ value: 'GooglePay' })];

/**
 * The last digits are a number, so 35 stands for 0035, and the expected line shows the zeros put
 * back.
 */
const card = SavedCard.of({
  id: 'card-1',
  last4: 35,
  scheme: 'MADA',
  expiryDate: '08/99',
  isPrimary: true,
});

const question = 'How would you like to pay?';
const noCash = 'Cash on delivery is not available.';
/**
 * The button carries its name in its label and again as visible text, hence two lines.
 */
const wallet = ['[Google Pay]', 'Google Pay'];

// A tick is read before the option that it belongs to. Cash is configured throughout, so where its
// refusal is expected, the deposit or the extension is what rules it out.
test.each<[string, PaymentChoice, order: Part<RentalOrder>, forExtension: boolean, string[]]>([
  [
    'brought by Zumbal',
    withCash(nothingChosen),
    {},
    false,
    [question, 'Bank Card', '✓', 'Cash On Delivery', ...wallet],
  ],
  [
    'with a deposit',
    nothingChosen,
    { securityDepositAmount: 300 },
    false,
    [question, 'Bank Card', noCash, ...wallet],
  ],
  ['that goes on', nothingChosen, {}, true, [question, 'Bank Card', noCash, ...wallet]],
  [
    'with a card that can’t be charged today',
    { ...withCard(card), chosenPaymentMethodId: null },
    { securityDepositAmount: 300 },
    false,
    [
      question,
      '✓',
      'Bank Card',
      '[mada]',
      '**** **** **** 0035',
      'Expires 08/99',
      'Primary',
      '[More]',
      noCash,
      ...wallet,
      'This payment method isn’t available right now. Please choose another one.',
    ],
  ],
])('how a rental can be paid %s', (_case, payment, order, forExtension, lines) => {
  const view = (
    <PaymentMethodSheet
      order={RentalOrder.of({ deliveryMethod: 'van', ...order })}
      forExtension={forExtension}
      payment={payment}
      onChange={() => {}}
    />
  );
  expect(readingOf(view).split('\n')).toEqual(lines);
});
