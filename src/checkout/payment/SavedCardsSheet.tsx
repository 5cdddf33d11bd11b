/*
 * Lists the member's saved cards in a sheet and turns a tap into one answer, which closes the
 * sheet and settles the promise of whoever opened it. The sheet changes no card itself: picking,
 * making primary, deleting and adding are carried out by the caller. Its list comes from the
 * shared savedCards, which it asks to be loaded again on opening, so the rows can change while it
 * is open.
 */
import { useEffect, type ReactNode } from 'react';

import type { SavedCard } from '#backend/models/cards.ts';
import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { useObservable } from '#core/observable.ts';
import { hasExpired } from '#orders/payment/card_expiry.ts';
import { loadSavedCards, savedCards } from '#orders/payment/payments_controller.ts';
import { SavedCardFace } from '#orders/payment/SavedCardFace.tsx';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './SavedCardsSheet.module.css';

/**
 * Adding is the one answer without a card, so callers have to narrow on the action before they
 * read it.
 */
type CardAnswer = { action: 'pick' | 'makePrimary' | 'delete'; card: SavedCard } | { action: 'add' };

/** Lets the member pick a card, or do something with one. Nothing when they close it. */
export function showSavedCardsSheet(): Promise<CardAnswer | undefined> {
  return showSheet<CardAnswer>((close) => <SavedCardsSheet onAnswer={close} />, { draggable: true });
}

function SavedCardsSheet({ onAnswer }: { onAnswer: (answer: CardAnswer) => void }): ReactNode {
  // While nothing has been loaded this counts as an empty list, and the heading then says that
  // there are no cards.
  const cards = useObservable(savedCards) ?? [];
  // One may have gone on another phone.
  useEffect(() => void loadSavedCards(), []);
  return (
    <div className={styles.sheet}>
      <h2 className={classNames(text.inkBold17, text.headline, styles.title)}>
        {cards.length > 0
          ? pair('Select your card', 'اختر بطاقتك')
          : pair('No cards added', 'لم تقم بإضافة أي بطاقة')}
      </h2>
      <ul className={styles.cards}>
        {cards.map((card) => (
          <li key={card.id}>
            <SavedCardFace
              card={card}
              onTap={hasExpired(card) ? undefined : () => onAnswer({ action: 'pick', card })}
              menu={[
                {
                  label: pair('Make Primary', 'الاساسي'),
                  // An expired card gets no tap handler and can't be picked, but its menu stays,
                  // so it can still be deleted.
                  onChosen: () => onAnswer({ action: 'makePrimary', card }),
                },
                {
                  label: pair('Delete Card', 'حذف البطاقة'),
                  onChosen: () => onAnswer({ action: 'delete', card }),
                },
              ]}
            />
          </li>
        ))}
      </ul>
      <AppButton
        label={pair('Add New Card', 'أضف بطاقة جديدة')}
        onPressed={() => onAnswer({ action: 'add' })}
      />
    </div>
  );
}
