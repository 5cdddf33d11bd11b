/*
 * Carries out the steps behind a payment page: loading cards, picking, adding or changing one, and
 * confirming in a wallet. The choice belongs to the caller and is reached through change alone;
 * the cards are shared through savedCards. Steps that finish late pass a function, so that they
 * build on the choice as it is by then, while an explicit pick replaces it.
 */
import { useCallback, useEffect, useState, type Dispatch, type SetStateAction } from 'react';

import type { SavedCard } from '#backend/models/cards.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { confirmRemoval } from '#orders/payment/confirm_removal.ts';
import {
  amongCards,
  nothingChosen,
  onHold,
  paymentTypeId,
  withCard,
  withFirstCard,
  withWallet,
  type PaymentChoice,
} from '#orders/payment/payment_choice.ts';
import { paymentsController, savedCards } from '#orders/payment/payments_controller.ts';
import { confirmInWallet, type Wallet, walletAmount, walletKinds } from '#orders/payment/wallet_payment.ts';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { showSavedCardsSheet } from './SavedCardsSheet.tsx';

/**
 * Takes a function as well as a value, which the late steps rely on.
 */
export type ChangeChoice = Dispatch<SetStateAction<PaymentChoice>>;

interface PaymentSteps {
  chooseBankCard: () => void;
  unselectSavedCard: () => void;
  payWithWallet: (wallet: Wallet) => void;
}

/** What happens at the taps of a payment page. When it opens, a card is chosen for the member. */
export function usePaymentSteps(
  order: RentalOrder,
  earlierCardId: string | null,
  change: ChangeChoice,
): PaymentSteps {
  const [isInWallet, setIsInWallet] = useState(false);

  /** The request can't be sent until the member has chosen again. */
  const tellFailure = useCallback(
    (message: string): void => {
      change(onHold);
      void showFailure(message);
    },
    [change],
  );

  // By the time this gives false for a failed load, the member has been told, so callers needn't
  // report it again.
  const loadCards = useCallback(async (): Promise<boolean> => {
    const loaded = await paymentsController.add({ type: 'SavedCardsRequested' });
    if (loaded.type === 'PaymentsFailed') tellFailure(loaded.message);
    return loaded.type === 'SavedCardsLoaded';
  }, [tellFailure]);

  // Without a loaded list nothing is let go, since it can't be known which cards are gone.
  const letGoOfLostCard = useCallback((): void => {
    const cards = savedCards.value;
    if (cards) change((before) => amongCards(before, cards));
  }, [change]);

  // Runs again when change or the earlier card is another one, so callers should pass a change
  // that stays the same between renders. Both updates also follow a failed load, with the list
  // held so far or an empty one.
  useEffect(() => {
    void loadCards().then(() => {
      letGoOfLostCard();
      change((before) => withFirstCard(before, savedCards.value ?? [], earlierCardId));
    });
  }, [change, loadCards, letGoOfLostCard, earlierCardId]);

  // Starts from nothing chosen, so an earlier choice, a wallet's included, doesn't survive.
  function choosePrimaryCard(): void {
    change(withFirstCard(nothingChosen, savedCards.value ?? []));
  }

  async function openSavedCardsSheet(): Promise<void> {
    // A list in hand is shown at once, as the sheet loads it afresh anyway.
    if (!savedCards.value && !(await whileLoading(loadCards()))) return;
    const answer = await showSavedCardsSheet();
    // The list may have changed while the sheet was open, so this comes before the answer is
    // looked at, and also when there is none.
    letGoOfLostCard();
    if (answer?.action === 'pick') change(withCard(answer.card));
    else if (answer?.action === 'add') await addCard();
    else if (answer) await changeCard(answer.action, answer.card);
  }

  async function addCard(): Promise<void> {
    // Leaving the page without a new card ends the step; otherwise the member returns to the
    // sheet, where the new card can be picked.
    if (!(await pushPage('AddCardScreen'))) return;
    choosePrimaryCard();
    await openSavedCardsSheet();
  }

  async function changeCard(action: 'makePrimary' | 'delete', { id }: SavedCard): Promise<void> {
    const isRemoved = action === 'delete';
    if (isRemoved && !(await confirmRemoval())) return;
    const type = isRemoved ? 'CardRemovalRequested' : 'PrimaryCardRequested';
    const changed = await whileLoading(paymentsController.add({ type, id }));
    if (changed.type === 'PaymentsFailed') tellFailure(changed.message);
    else if (isRemoved) letGoOfLostCard();
    else choosePrimaryCard();
  }

  async function payWithWallet(wallet: Wallet): Promise<void> {
    if (isInWallet) return;
    // Whatever was chosen before must not be sent when the member leaves the wallet without paying.
    change(onHold);
    setIsInWallet(true);
    const card = await confirmInWallet(wallet, order);
    setIsInWallet(false);
    if (!card) return;
    // Marks the saved card as coming from this wallet, not as one typed in.
    const cardTypeId = paymentTypeId(walletKinds[wallet].word);
    const saved = await whileLoading(
      paymentsController.add({ type: 'CardTokenRequested', card, cardTypeId }),
    );
    if (saved.type === 'CardSaved') {
      // The amount is kept with the card because the member agreed to this total, not to a later
      // one.
      const paid = { chosenCardId: saved.data, walletAmount: walletAmount(order.total) };
      change((before) => withWallet(before, wallet, paid));
    }
    // What was chosen meanwhile can still be sent.
    else if (saved.type === 'PaymentsFailed') void showFailure(saved.message);
  }

  return {
    chooseBankCard: () => void openSavedCardsSheet(),
    unselectSavedCard: () => change(nothingChosen),
    payWithWallet: (wallet) => void payWithWallet(wallet),
  };
}
