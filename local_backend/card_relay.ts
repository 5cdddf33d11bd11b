import { isObject } from './api_request.ts';
import type { Reply } from './http/reply.ts';
import { secretKey } from './outside/cards.ts';
import type { OutsideService } from './outside/service.ts';
import type { Store } from './store.ts';
import { verifiedCards, type Member } from './tables.ts';

interface Call {
  readonly method: string;
  /** As the gateway has it: "payments". */
  readonly path: string;
  readonly body: unknown;
}

/**
 * Makes the three calls that need the gateway's secret key. Whoever asks gets them for themselves only, and can't move
 * money: the member comes from the sign-in and every payment is one of nothing, which only checks a card.
 */
export async function relayToGateway(
  store: Store,
  gateway: OutsideService,
  member: Member,
  { method, path, body }: Call,
): Promise<Reply | undefined> {
  const sent = isObject(body) ? body : {};
  const ask = (asked: unknown): Reply | undefined | Promise<Reply | undefined> =>
    gateway.answer({
      origin: '',
      method,
      path,
      query: new URLSearchParams(),
      headers: { authorization: secretKey },
      body: asked,
    });

  if (method === 'GET' && path.startsWith('customers/')) {
    return path.slice('customers/'.length).toLowerCase() === member.email ? ask(null) : { status: 403 };
  }
  if (method !== 'POST') return undefined;
  if (path === 'customers') {
    const isOwn = String(sent['email']).toLowerCase() === member.email;
    return isOwn ? ask({ email: member.email, name: sent['name'] }) : { status: 403 };
  }
  if (path === 'payments') {
    const customer = isObject(sent['customer']) ? { ...sent['customer'], email: member.email } : null;
    const reply = await ask({ ...sent, customer, amount: 0, capture: false });
    if (reply) noteVerifiedCard(store, member, reply);
    return reply;
  }
  return undefined;
}

interface Payment {
  id: string;
  approved?: boolean;
  customer: { id?: string } | null;
  source: { scheme: string; last4: string; expiry_month: number; expiry_year: number; fingerprint: string };
}

/** Only what the gateway itself has approved can be saved later, whatever the app then says about the card. */
function noteVerifiedCard(store: Store, member: Member, { body }: Reply): void {
  const { id, approved, customer, source } = JSON.parse(String(body)) as Payment;
  if (!approved) return;
  store.insert(verifiedCards, {
    id,
    memberId: member.id,
    customerId: customer?.id ?? null,
    scheme: source.scheme,
    last4: Number(source.last4),
    expiryDate: `${String(source.expiry_month).padStart(2, '0')}/${source.expiry_year}`,
    fingerprint: source.fingerprint,
  });
}
