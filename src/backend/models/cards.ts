import { apiReply, bool, int, ints, list, num, type Of, or, record, text, texts } from './record.ts';

// What goes to the card gateway and comes from it has the gateway's own keys, most of them in snake_case.

/** The card as the form sends it. Expiry month and year are texts here and whole numbers in the replies. */
export interface CardTokenRequest {
  type: 'card';
  name: string;
  email: string;
  number: string;
  expiry_month: string;
  expiry_year: string;
  cvv: string;
  billing_address: null;
}

export interface TokenSource {
  type: 'token';
  token: string;
  billing_address: null;
}

export interface PaymentCustomerRef {
  id: string | null;
  email: string | null;
  name: string | null;
}

export interface CardPaymentRequest {
  source: TokenSource | null;
  customer: PaymentCustomerRef | null;
  amount: number;
  currency: string;
  reference: string;
  payment_type: string;
  capture: boolean;
}

export const BillingAddress = record(texts('country', 'city'));

/** Without a "token" the card was refused. */
export const CardTokenResponse = record({
  ...texts('type', 'token', 'expires_on'),
  billing_address: BillingAddress,
  ...ints('expiry_month', 'expiry_year'),
  ...texts('name', 'scheme', 'last4', 'bin', 'card_type', 'card_category', 'issuer_country'),
  ...texts('product_id', 'product_type', 'error_type'),
  error_codes: list(text),
});

export const CardCustomer = record({ ...texts('id', 'email', 'name', 'errorType'), errorCodes: list(text) });

export const PaymentRisk = record({ flagged: bool });

export const CardSource = record({
  ...texts('id', 'type'),
  billingAddress: BillingAddress,
  ...ints('expiry_month', 'expiry_year'),
  ...texts('name', 'scheme', 'last4', 'finger_print', 'bin', 'card_type', 'card_category', 'issuer_country'),
  ...texts('product_id', 'product_type', 'avs_check', 'cvv_check'),
  payouts: bool,
  fast_funds: text,
});

export const PaymentProcessing = record(texts('acquirer_transaction_id', 'retrieval_reference_number'));

export const LinkRef = record({ href: text });

export const PaymentLinks = record({ self: LinkRef, actions: LinkRef });

/**
 * The gateway's answer to a payment; "response_code" "10000" means approved. It is forwarded to the back end with the
 * "cardTypeId" that the app adds.
 */
export const CardPaymentResponse = record({
  ...texts('cardTypeId', 'id', 'action_id'),
  amount: or(num, 0),
  currency: text,
  approved: bool,
  ...texts('status', 'auth_code', 'scheme_id', 'response_code', 'response_summary'),
  risk: PaymentRisk,
  source: CardSource,
  customer: CardCustomer,
  ...texts('processed_on', 'reference'),
  processing: PaymentProcessing,
  _links: PaymentLinks,
  error_type: text,
  error_codes: list(text),
});
export type CardPaymentResponse = Of<typeof CardPaymentResponse>;

/** Its data is the saved card's identifier. */
export const AddPaymentCardResponse = apiReply(text);

/** "last4" is a number here: leading zeros are lost. */
export const SavedCard = record({
  ...texts('id', 'customerId', 'image'),
  last4: int,
  expiryDate: text,
  isPrimary: bool,
  scheme: text,
});
export type SavedCard = Of<typeof SavedCard>;

export const SavedCardList = record({ cardsList: list(SavedCard) });

export const PaymentCardsResponse = record({ message: text, status: int, data: SavedCardList });
