import { callBackend, type BackendAnswer } from '#backend/client.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import type { LenderPayout } from '#backend/models/collections.ts';
import type { PayoutBody } from '#backend/models/requests.ts';
import { appController } from '#core/controller.ts';
import type { Outcome } from '#core/loading.ts';
import { memberValue } from '#core/observable.ts';
import { userInfoController } from '#member/user_info_controller.ts';

/** What the member has typed: the fields of one kind of account. */
export type PayoutDetails = Partial<Omit<PayoutBody, 'type' | 'orderId'>>;

type PayoutsEvent =
  /** The type is the configured payout method's id. A lender has one account of each: a new one takes its place. */
  | { type: 'PayoutSubmitted'; methodId: string | null; details: PayoutDetails }
  | { type: 'PayoutPrimaryRequested'; paymentId: string | null }
  | { type: 'PayoutDeleteRequested'; paymentId: string | null };

export type PayoutsState =
  | { type: 'PayoutsInitial' }
  | { type: 'PayoutsLoaded' }
  | { type: 'PayoutsFailed'; message: string };

/** The accounts to which the lender is paid, as they were last loaded. */
export const payouts = memberValue<readonly LenderPayout[]>();

export const payoutsController = appController<PayoutsEvent, PayoutsState>({
  initial: { type: 'PayoutsInitial' },
  on: {
    PayoutSubmitted({ methodId, details }) {
      const body = { ...emptyBody, type: methodId, ...details };
      const isKept = (account: LenderPayout): boolean =>
        account.type === methodId &&
        // Blanks around a text are the back end's to keep or not.
        Object.entries(details).every(
          ([name, value]) => account[name as keyof PayoutDetails]?.trim() === value?.trim(),
        );
      return change(callBackend('addLenderPayout', { body }), (accounts) => accounts.some(isKept));
    },
    PayoutPrimaryRequested: ({ paymentId }) =>
      change(callBackend('makeLenderPayoutPrimary', { body: { paymentId } }), (accounts) =>
        accounts.some(({ id, isPrimary }) => id === paymentId && isPrimary),
      ),
    PayoutDeleteRequested: ({ paymentId }) =>
      change(callBackend('deleteLenderPayout', { body: { paymentId } }), (accounts) =>
        accounts.every(({ id }) => id !== paymentId),
      ),
  },
});

/** In the order in which the back end takes them. */
const emptyBody: PayoutBody = {
  type: null,
  fullName: '',
  mobile: '',
  bankName: '',
  swiftNumber: '',
  iban: '',
  username: '',
  currency: '',
  customerId: '',
  orderId: '',
  isoCode: null,
};

export async function loadPayouts(): Promise<Outcome<readonly LenderPayout[]>> {
  const answer = await callBackend('getLenderPayout');
  if (answer.kind !== 'done') return answer;
  payouts.publish(answer.data ?? []);
  return { kind: 'done', data: answer.data ?? [] };
}

type Change = Promise<BackendAnswer<'addLenderPayout' | 'makeLenderPayoutPrimary' | 'deleteLenderPayout'>>;

/** Each answer brings the whole list. Without a yes, the list tells whether the change was made. */
async function change(
  asked: Change,
  isMade: (accounts: readonly LenderPayout[]) => boolean,
): Promise<PayoutsState> {
  const changed = await asked;
  const failure = await failureUnlessMade(changed, async () => {
    const current = await loadPayouts();
    return current.kind === 'done' && isMade(current.data);
  });
  if (failure) return { type: 'PayoutsFailed', message: failure.message };
  if (changed.kind === 'done') payouts.publish(changed.data ?? []);
  // The member's record tells whether an account is missing.
  void userInfoController.add({ type: 'UserInfoRequested' });
  return { type: 'PayoutsLoaded' };
}
