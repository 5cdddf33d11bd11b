/*
 * Checks how the client behaves when it is set up with a back end of its own instead of the local
 * one. The settings file is replaced before the modules that read it are loaded, and the tests
 * then ask what is offered, which requests go out and how service addresses are completed.
 */
import { expect, test, vi } from 'vitest';

import { providersHere } from '#auth/sign_in/provider_sign_in.ts';
import { PaymentOption } from '#backend/models/configuration.ts';
import { backendSays } from '#backend/testing.ts';
import { trackEvent } from '#core/analytics.ts';
import { appValues } from '#core/app_values.ts';
import { settings } from '#core/settings.ts';
import { configurationController } from '#home/configuration_controller.ts';
import { offeredWallet } from '#orders/payment/wallet_payment.ts';

import installation from '../../settings/local.json';

/** All that an installation has to name; the rest is as the local one has it. */
vi.mock('../../settings/local.json', async (load) => {
  // Loads the real file, so that just the two addresses below differ and a newly added setting is
  // here without a change to this test.
  const { default: local } = await load<{ default: typeof installation }>();
  return { default: { ...local, backendAddress: 'https://back-end.test', analyticsAddress: '' } };
});

test('a browser plays neither wallets nor providers nor pushes to the members of a real installation', () => {
  // The back end does offer a wallet here, so the null below comes from the browser and the
  // installation and not from an empty list.
  appValues.configuredPaymentTypes = [PaymentOption.of({ value: 'GooglePay' })];
  expect([offeredWallet(), providersHere(), settings.pushAddressInBrowser]).toEqual([null, [], '']);
});

test('a browser, which always has the newest client, is offered no update', async () => {
  const asked = backendSays({});
  await configurationController.add({ type: 'ConfigurationRequested' });
  // The list holds the names of all requests made, so a further one that asks for a version would
  // fail this.
  expect(asked.map(({ name }) => name)).toEqual(['GetAllConfigurations']);
});

test('without an analytics service nobody hears what members do', async () => {
  const asked = backendSays({});
  await trackEvent('Product Viewed', {});
  expect(asked).toEqual([]);
});

test.each([
  ['https://service.test/v1', 'https://service.test/v1/'],
  ['https://service.test/v1/', 'https://service.test/v1/'],
  ['', ''],
])('a service whose address is written as "%s" is asked below "%s"', async (written, asked) => {
  // With identityProviders.browserPage, which is nested and so set apart below, these make the
  // five addresses compared at the end.
  const names = ['analyticsAddress', 'cardGatewayAddress', 'mapsAddress', 'translationAddress'] as const;
  // The settings are worked out when their module is loaded. Without this reset, the import below
  // would return the module already loaded with the earlier file. doMock is used since, unlike
  // vi.mock, it isn't moved to the top and can use the values of this case.
  vi.resetModules();
  vi.doMock('../../settings/local.json', () => ({
    default: {
      ...installation,
      ...Object.fromEntries(names.map((name) => [name, written])),
      identityProviders: { browserPage: written, onPhone: false },
    },
  }));
  const { settings: own } = await import('#core/settings.ts');
  expect([...names.map((name) => own[name]), own.identityProviders.browserPage]).toEqual(
    Array.from({ length: 5 }, () => asked),
  );
});
