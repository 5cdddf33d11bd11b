import { expect, test, vi } from 'vitest';

import { providersHere } from '#auth/sign_in/provider_sign_in.ts';
import { PaymentOption } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { settings } from '#core/settings.ts';
import { offeredWallet } from '#orders/payment/wallet_payment.ts';

import type installation from '../../settings/local.json';

/** All that an installation has to name; the rest is as the local one has it. */
vi.mock('../../settings/local.json', async (load) => {
  const { default: local } = await load<{ default: typeof installation }>();
  return { default: { ...local, backendAddress: 'https://back-end.test' } };
});

test('a browser plays neither wallets nor providers nor pushes to the members of a real installation', () => {
  appValues.configuredPaymentTypes = [PaymentOption.of({ value: 'GooglePay' })];
  expect([offeredWallet(), providersHere(), settings.pushAddressInBrowser]).toEqual([null, [], '']);
});
