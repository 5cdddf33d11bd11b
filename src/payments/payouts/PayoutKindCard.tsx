/*
 * Draws the card of one payout kind: with an account, its details and a menu to prefer, edit or
 * delete it; without one, a button to add it. Adding and editing open the same form. The other two
 * choices go to payoutsController, and the card keeps no state: it is drawn again with new props
 * when the published accounts change. That is why only failures are told here.
 */
import Info from 'lucide-react/icons/info';
import type { ReactNode } from 'react';

import type { LenderPayout } from '#backend/models/collections.ts';
import type { PayoutMethodOption } from '#backend/models/configuration.ts';
import { pair, upperLabel } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { confirmRemoval } from '#orders/payment/confirm_removal.ts';
import { PrimaryBadge } from '#orders/payment/PrimaryBadge.tsx';
import { MoreMenu } from '#ui_kit/buttons/MoreMenu.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { showPayoutFees } from './payout_fees.tsx';
import type { PayoutKind } from './payout_kinds.ts';
import styles from './PayoutKindCard.module.css';
import { payoutsController } from './payouts_controller.ts';

export interface PayoutKindCardProps {
  kind: PayoutKind;
  method: PayoutMethodOption;
  /**
   * The first account whose type is the method's id; undefined turns the card into an offer to add
   * one.
   */
  account: LenderPayout | undefined;
}

/** The lender's account of one kind, or the way to add it. */
export function PayoutKindCard({ kind, method, account }: PayoutKindCardProps): ReactNode {
  // Serves both Add and Edit: without an account payoutItem is undefined, and the form starts with
  // empty fields.
  const openForm = (): void => void pushPage(kind.page, { id: method.id, payoutItem: account });
  // The configured title is used only while there is no account. The details follow the order of
  // the form's fields and go through the same formats, so an IBAN kept as
  // "SA4420000001234567891234" reads "SA44 2000 0001 2345 6789 1234".
  return (
    <section className={styles.card}>
      <header className={styles.head}>
        <button type="button" className={styles.title} onClick={() => showPayoutFees(kind)} data-easy-tap>
          <h2 className={text.inkBold16}>{account ? kind.title : (method.title ?? kind.title)}</h2>
          <Info size="18rem" strokeWidth={2} aria-label={pair('Fees', 'الرسوم')} />
        </button>
        {account?.isPrimary && <PrimaryBadge of="account" />}
        <span className={styles.end}>
          {account ? (
            <MoreMenu
              entries={[
                { label: pair('Make Primary', 'الاساسي'), onChosen: () => void makePrimary(account) },
                { label: pair('Edit', 'عدّل'), onChosen: openForm },
                { label: pair('Delete', 'حذف'), onChosen: () => void deleteAccount(account) },
              ]}
            />
          ) : (
            <TextButton label={upperLabel(pair('Add', 'أضف'))} onPressed={openForm} />
          )}
        </span>
      </header>
      {account && (
        <dl className={styles.details}>
          {kind.fields.map(({ name, label, format }) => (
            <div key={name}>
              <dt className={text.quietRegular12}>{label}</dt>
              <dd className={classNames(text.inkRegular15, text.headline)} dir="auto">
                {format ? format(account[name] ?? '') : account[name]}
              </dd>
            </div>
          ))}
        </dl>
      )}
    </section>
  );
}

function makePrimary({ id }: LenderPayout): Promise<void> {
  return tellFailure(payoutsController.add({ type: 'PayoutPrimaryRequested', paymentId: id }));
}

/**
 * Nothing is sent unless the member confirms.
 */
async function deleteAccount({ id }: LenderPayout): Promise<void> {
  if (!(await confirmRemoval())) return;
  await tellFailure(payoutsController.add({ type: 'PayoutDeleteRequested', paymentId: id }));
}

/**
 * Takes a change that is already under way and waits for it behind the loading sign. The
 * controller reports failures as a state, so they are found by its type and not by a catch.
 */
async function tellFailure(change: ReturnType<typeof payoutsController.add>): Promise<void> {
  const state = await whileLoading(change);
  // By now a successful change has been published in payouts, so the screen shows it without a
  // message.
  if (state.type !== 'PayoutsFailed') return;
  await showFailure(state.message);
}
