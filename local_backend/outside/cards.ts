/*
 * Exchanges card or wallet data for tokens, takes payments against those tokens and registers
 * customers. Each gateway has two maps of its own: createToken stores a card under its token, pay
 * takes it out again, and createCustomer fills the map that a later GET on customers reads. A
 * payment therefore needs a token made earlier by the same gateway. Unusable data is answered with
 * 422 and a list of codes, while a wrong key gets 401.
 */
import { createHash, randomUUID } from 'node:crypto';

import { settings } from '#core/settings.ts';

import { isObject, type JsonObject } from '../api_request.ts';
import { jsonReply, type Reply } from '../http/reply.ts';
import type { OutsideService } from './service.ts';

/** The app's key at the gateway, which can only turn cards into tokens. */
const publicKey = settings.serviceKeys.checkout_public;

/** The back end's own key there. The app never has it. */
export const secretKey = process.env['CARD_GATEWAY_SECRET'] ?? 'sk_local';

/** The card whose payment is declined; every other one with right check digits is approved. */
export const declinedCard = '4000000000000002';
/** A wallet gives the card another number than the one that is printed on it. */
const cardInWallet = '4111111111111111';

interface Card {
  readonly number: string;
  readonly month: number;
  readonly year: number;
  readonly name: string;
  readonly scheme: string;
  /** When its token ends. */
  readonly until: number;
}

interface Customer {
  readonly id: string;
  readonly email: string;
  readonly name: string;
}

/**
 * Fifteen minutes in milliseconds, the unit of Date.now().
 */
const tokenLife = 15 * 60_000;

const invalid = (...codes: string[]): Reply =>
  jsonReply({ request_id: randomUUID(), error_type: 'request_invalid', error_codes: codes }, 422);

/**
 * Turns whatever is no string into '', so that the checks refuse it with a code instead of
 * throwing. A card number sent as a JSON number counts as missing too.
 */
const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

/**
 * The Luhn check: counted from the right, every second digit is doubled, and 9 is taken off a
 * result above 9. In 4000000000000002 the 2 counts as it is and the 4 becomes 8, which makes 10,
 * so the declined card passes here and is refused only in pay.
 */
function hasRightCheckDigit(number: string): boolean {
  const digits = number.split('').toReversed().map(Number);
  const sum = digits.reduce((total, digit, index) => {
    const counted = index % 2 === 0 ? digit : digit * 2;
    return total + (counted > 9 ? counted - 9 : counted);
  }, 0);
  // An empty number sums to 0 and would pass the remainder test alone, so the pattern has to
  // demand 12 to 19 digits.
  return /^\d{12,19}$/.test(number) && sum % 10 === 0;
}

/** 29 and 2029 are the same year. */
function fullYear(year: number): number {
  return year < 100 ? year + 2000 : year;
}

/** The browser's stand-in for a wallet signs with the answer that it wants. */
function numberInWallet(token: unknown): string {
  return isObject(token) && token['signature'] === 'refused' ? declinedCard : cardInWallet;
}

function schemeOf(number: string): string {
  // Looks at the first digits only; a number that fits neither pattern counts as Mada.
  return number.startsWith('4') ? 'Visa' : /^5[1-5]|^2[2-7]/.test(number) ? 'Mastercard' : 'Mada';
}

/** The card gateway: tokens for cards and wallets, customers, and payments. It keeps nothing after its end. */
export function makeCardGateway(): OutsideService {
  const cards = new Map<string, Card>();
  const customers = new Map<string, Customer>();

  function createToken(body: JsonObject): Reply {
    // Every type but 'card' is handled as a wallet, which gets a fixed number and a date two years
    // ahead and is not asked for a cvv.
    const isWallet = body['type'] !== 'card';
    const number = isWallet ? numberInWallet(body['token_data']) : textOf(body['number']).replaceAll(' ', '');
    const month = isWallet ? 12 : Number(body['expiry_month']);
    const year = isWallet ? new Date().getFullYear() + 2 : fullYear(Number(body['expiry_year']));
    // Collects all failed checks, so one reply names them together. The comparisons are negated as
    // a whole because a missing month is NaN, which compares as false and so counts as a failure.
    // Date counts months from 0, so new Date(2029, 12) is 1 January 2030 and a card of 12/2029 is
    // good to the end of its month.
    const codes = [
      !hasRightCheckDigit(number) && 'card_number_invalid',
      !(month >= 1 && month <= 12) && 'card_expiry_month_invalid',
      !(new Date(year, month) > new Date()) && 'card_expired',
      !isWallet && !/^\d{3,4}$/.test(textOf(body['cvv'])) && 'cvv_invalid',
    ].filter((code) => code !== false);
    if (codes.length > 0) return invalid(...codes);

    const token = `tok_${randomUUID()}`;
    const until = Date.now() + tokenLife;
    const card = { number, month, year, name: textOf(body['name']), scheme: schemeOf(number), until };
    cards.set(token, card);
    return jsonReply(
      {
        type: body['type'],
        token,
        expires_on: new Date(until).toISOString(),
        ...described(card),
      },
      201,
    );
  }

  function pay(body: JsonObject): Reply {
    const source = isObject(body['source']) ? body['source'] : {};
    const card = cards.get(textOf(source['token']));
    if (!card) return invalid('token_invalid');
    if (card.until <= Date.now()) return invalid('token_expired');
    const currency = textOf(body['currency']);
    // Checked before the token is deleted, so a wrong currency doesn't use it up; a declined
    // payment does.
    if (!/^[A-Z]{3}$/.test(currency)) return invalid('currency_invalid');
    // A token is good for one payment.
    cards.delete(textOf(source['token']));
    const approved = card.number !== declinedCard;
    // A declined payment is answered with 201 as well, so the caller has to look at approved.
    return jsonReply(
      {
        id: `pay_${randomUUID()}`,
        action_id: `act_${randomUUID()}`,
        amount: Number(body['amount'] ?? 0),
        currency,
        approved,
        status: approved ? 'Card Verified' : 'Declined',
        auth_code: approved ? '643381' : null,
        response_code: approved ? '10000' : '20005',
        response_summary: approved ? 'Approved' : 'Declined - Do Not Honour',
        risk: { flagged: false },
        source: { id: `src_${randomUUID()}`, type: 'card', ...described(card) },
        customer: isObject(body['customer']) ? body['customer'] : null,
        processed_on: new Date().toISOString(),
        reference: textOf(body['reference']),
      },
      201,
    );
  }

  function createCustomer(body: JsonObject): Reply {
    const email = textOf(body['email']).toLowerCase();
    if (!email.includes('@')) return invalid('customer_email_invalid');
    if (customers.has(email)) return invalid('customer_email_in_use');
    const customer = { id: `cus_${randomUUID()}`, email, name: textOf(body['name']) };
    customers.set(email, customer);
    return jsonReply({ id: customer.id }, 201);
  }

  return {
    answer({ method, path, headers, body }) {
      const sent = isObject(body) ? body : {};
      // Has to come before the check of the secret key, as the app sends only the public one.
      if (method === 'POST' && path === 'tokens') {
        return headers.authorization === publicKey ? createToken(sent) : { status: 401 };
      }
      if (headers.authorization !== secretKey) return { status: 401 };
      if (method === 'POST' && path === 'payments') return pay(sent);
      if (method === 'POST' && path === 'customers') return createCustomer(sent);
      if (method === 'GET' && path.startsWith('customers/')) {
        const customer = customers.get(path.slice('customers/'.length).toLowerCase());
        return customer ? jsonReply(customer) : { status: 404 };
      }
      return undefined;
    },
  };
}

/**
 * Shared by the replies to tokens and payments, and leaves out the full number. 4111111111111111
 * shows bin 411111 and last4 1111; the fingerprint is the same for each token of one number.
 */
function described({ number, month, year, name, scheme }: Card) {
  return {
    expiry_month: month,
    expiry_year: year,
    name,
    scheme,
    last4: number.slice(-4),
    fingerprint: createHash('sha256').update(number).digest('hex'),
    bin: number.slice(0, 6),
    card_type: 'Credit',
    issuer_country: 'SA',
  };
}
