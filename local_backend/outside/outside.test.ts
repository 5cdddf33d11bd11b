import { beforeEach, describe, expect, test, vi } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { CardPaymentRequest, CardTokenRequest } from '#backend/models/cards.ts';

import { backendForTests } from '../testing.ts';
import { declinedCard, secretKey } from './cards.ts';

const backend = backendForTests();

beforeEach(() => backend.callAs('faisal'));

test('analytics keeps what it received', async () => {
  const message = { event: 'Product Viewed', properties: { product_id: 'tent' } };
  await fetch(`${backend.url}/stand-ins/analytics/track`, { method: 'POST', body: JSON.stringify(message) });
  expect(backend.analytics.events('Product Viewed')).toEqual([message]);
});

describe('places', () => {
  interface PlacesReply {
    status: string;
    predictions: { description: string }[];
    candidates: { place_id: string }[];
    result: { geometry: { location: { lat: number; lng: number } } };
    results: { address_components: { long_name: string }[] }[];
  }

  async function ask(path: string, query: Record<string, string>, headers = {}): Promise<PlacesReply> {
    const address = `${backend.url}/stand-ins/maps/maps/api/${path}/json?${new URLSearchParams(query).toString()}`;
    return (await (await fetch(address, { headers })).json()) as PlacesReply;
  }

  test.each([
    ['Al Olaya', 'en'],
    ['العليا', 'ar'],
  ])('"%s" is suggested, found and turned into a point and an address', async (input, language) => {
    const { predictions } = await ask('place/autocomplete', { input, components: 'country:sa', language });
    const description = predictions[0]?.description ?? '';
    expect(description).toContain(input);
    const found = await ask('place/findplacefromtext', { input: description, inputtype: 'textquery' });
    const { result } = await ask('place/details', { placeid: found.candidates[0]?.place_id ?? '' });
    const { lat, lng } = result.geometry.location;
    const { results } = await ask('geocode', { latlng: `${lat},${lng}`, sensor: 'false' });
    const names = results[0]?.address_components.map((each) => each.long_name);
    expect(names).toEqual([
      'Al Olaya',
      'Riyadh',
      'Riyadh Province',
      'Saudi Arabia',
      expect.stringMatching(/^12\d{3}$/),
    ]);
  });

  test('whoever names no language gets that of their phone', async () => {
    const { predictions } = await ask(
      'place/autocomplete',
      { input: 'Olaya' },
      { 'accept-language': 'ar-SA' },
    );
    expect(predictions[0]?.description).toContain('العليا');
  });

  test('nothing is suggested for a place that isn’t there', async () => {
    expect(await ask('place/autocomplete', { input: 'Atlantis' })).toMatchObject({ status: 'ZERO_RESULTS' });
  });
});

describe('the card gateway', () => {
  const email = 'faisal@zumbal.example';
  const card = (number: string): CardTokenRequest => ({
    type: 'card',
    name: 'Faisal',
    email,
    number,
    expiry_month: '12',
    expiry_year: String(new Date().getFullYear() + 2),
    cvv: '100',
    billing_address: null,
  });

  async function pay(number: string) {
    const token = await callBackend('requestCardToken', { body: card(number) });
    const source = { type: 'token', token: token.reply?.token ?? '', billing_address: null } as const;
    const body: CardPaymentRequest = {
      source,
      customer: null,
      amount: 0,
      currency: 'SAR',
      reference: '',
      payment_type: 'Recurring',
      capture: false,
    };
    return (await callBackend('requestPayment', { body })).reply;
  }

  test('approves a good card, declines another, and names what is wrong with a third', async () => {
    expect(await pay('4242424242424242')).toMatchObject({
      response_code: '10000',
      source: { last4: '4242' },
    });
    expect(await pay(declinedCard)).toMatchObject({ approved: false, response_code: '20005' });
    const refused = await callBackend('requestCardToken', { body: card('4242424242424241') });
    expect(refused).toMatchObject({
      kind: 'refused',
      reply: { token: null, error_codes: ['card_number_invalid'] },
    });
  });

  test.each([
    ['without a currency', { currency: '' }, 0, 'currency_invalid'],
    ['with a token of a quarter of an hour ago', {}, 15 * 60_000, 'token_expired'],
  ])('refuses a payment %s', async (_case, changes, wait, code) => {
    vi.useFakeTimers({ toFake: ['Date'] });
    const token = await callBackend('requestCardToken', { body: card('4242424242424242') });
    vi.setSystemTime(Date.now() + wait);
    const source = { type: 'token', token: token.reply?.token ?? '', billing_address: null } as const;
    const reply = await fetch(`${backend.url}/stand-ins/cards/payments`, {
      method: 'POST',
      headers: { authorization: secretKey },
      body: JSON.stringify({ source, currency: 'SAR', ...changes }),
    });
    vi.useRealTimers();
    expect(await reply.json()).toMatchObject({ error_codes: [code] });
  });

  test('wants the app’s key', async () => {
    const reply = await fetch(`${backend.url}/stand-ins/cards/tokens`, { method: 'POST', body: '{}' });
    expect(reply.status).toBe(401);
  });

  test('can fail when it is asked to, as all outside services can', async () => {
    backend.standIns.failNext({ path: 'stand-ins/cards/tokens', status: 503 });
    const ask = () => callBackend('requestCardToken', { body: card('4242424242424242') });
    expect((await ask()).kind).toBe('unreachable');
    expect((await ask()).kind).toBe('done');
  });

  test('knows a member as a customer once they are one', async () => {
    expect(await callBackend('getCustomer', { pathEnd: email })).toMatchObject({
      kind: 'refused',
      status: 404,
    });
    const created = await callBackend('createCustomer', { body: { email, name: 'Faisal' } });
    expect(await callBackend('getCustomer', { pathEnd: email })).toMatchObject({
      kind: 'done',
      reply: { id: created.reply?.id },
    });
  });

  test('is reached through the back end by members only, and for themselves only', async () => {
    expect(await callBackend('getCustomer', { pathEnd: 'noura@zumbal.example' })).toMatchObject({
      kind: 'refused',
      status: 403,
    });
    backend.callAs(null);
    expect(await callBackend('getCustomer', { pathEnd: email })).toMatchObject({
      kind: 'refused',
      status: 401,
    });
    const direct = await fetch(`${backend.url}/stand-ins/cards/customers/${email}`);
    expect(direct.status).toBe(401);
  });
});
