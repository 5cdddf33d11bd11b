/*
 * Turns an address into an answer with the lender's fee, asks for confirmation where needed, and
 * moves the request on.
 */
import type { Address } from '#backend/models/member.ts';
import type { Part } from '#backend/models/record.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { unsavedAddress } from '#places/addresses/unsaved_address.ts';

import { confirmUpdate } from '../steps/confirm_update.tsx';
import { useProceed } from '../use_proceed.ts';
import { deliveredTo } from './delivery_address.ts';

/** Has the item brought to an address, and goes on. */
export function useDelivery(draft: RentalDraft) {
  const proceed = useProceed(draft, 'address');

  return async (address: Part<Address>, addToMyAddresses: boolean): Promise<void> => {
    const answer = { ...deliveredTo(address, draft.request.item), addToMyAddresses };
    // Leaving here keeps the unsaved address, so a renter who declines loses nothing they typed.
    // It is cleared only once the answer stands.
    if (!(await confirmUpdate(draft, 'address', answer))) return;
    unsavedAddress.clear();
    await proceed(answer);
  };
}
