/*
 * Lists the member's saved cards and lets them make one the primary card or delete it. The page
 * starts the loading but reads the cards from the shared `savedCards`, so it is drawn again
 * whenever that value changes. A choice in a card's menu goes to `paymentsController` as an event,
 * and the page never edits the list by itself.
 */
import type { ReactNode } from 'react';

import type { SavedCard } from '#backend/models/cards.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { useObservable } from '#core/observable.ts';
import { confirmRemoval } from '#orders/payment/confirm_removal.ts';
import { loadSavedCards, paymentsController, savedCards } from '#orders/payment/payments_controller.ts';
import { SavedCardFace } from '#orders/payment/SavedCardFace.tsx';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';

import styles from './SavedCardsScreen.module.css';

/** The cards that the member pays with. New ones are added while paying. */
export function SavedCardsScreen(): ReactNode {
  const loading = useLoading(loadSavedCards);
  // While there is no value yet, the empty list only leaves out the subtitle. The choice between
  // the cards and the empty view is inside the function given to `LoadedView`.
  const cards = useObservable(savedCards) ?? [];
  return (
    <PageAppBar
      title={pair('Payment', 'طرق الدفع')}
      subtitle={cards.length > 0 ? pair('View your payment details', 'عرض وتعديل طرق الدفع') : undefined}
    >
      <LoadedView loading={loading}>
        {() =>
          cards.length > 0 ? (
            <Cards cards={cards} />
          ) : (
            <EmptyView
              picture="icons/ic_no_saved_cards"
              message={pair(
                "You don't have any saved cards yet. Add your card details in your future requests.",
                'ليس لديك أي بطاقات محفوظة حتى الآن. يمكنك أضافة البطاقة عند طلبك القادم.',
              )}
            />
          )
        }
      </LoadedView>
    </PageAppBar>
  );
}

function Cards({ cards }: { cards: readonly SavedCard[] }): ReactNode {
  // A card that is primary already gets no `onChosen` for the first entry, so there is nothing to
  // request twice.
  return (
    <ul className={styles.cards}>
      {cards.map((card) => (
        <li key={card.id}>
          <SavedCardFace
            card={card}
            menu={[
              {
                label: pair('Make Primary', 'الاساسي'),
                onChosen: card.isPrimary ? undefined : () => void changeCard('PrimaryCardRequested', card),
              },
              { label: pair('Delete Card', 'حذف البطاقة'), onChosen: () => void deleteCard(card) },
            ]}
          />
        </li>
      ))}
    </ul>
  );
}

async function deleteCard(card: SavedCard): Promise<void> {
  // Without a clear yes nothing is sent, and the card stays.
  if (await confirmRemoval()) await changeCard('CardRemovalRequested', card);
}

async function changeCard(
  type: 'PrimaryCardRequested' | 'CardRemovalRequested',
  { id }: SavedCard,
): Promise<void> {
  // Only a failure is told, for instance that the card still pays for an open request. A success
  // needs no message, as the list shows it.
  const changed = await whileLoading(paymentsController.add({ type, id }));
  if (changed.type === 'PaymentsFailed') {
    void showFailure(changed.message);
  }
}
