/*
 * Lets the renter check and complete the address found at a pin, then hands it on as the place of
 * delivery. The answer holds the typed address and its pin together. Every edit goes both into
 * that answer and into `unsavedAddress`; the button turns the two into a record for `useDelivery`,
 * which confirms the change and goes on.
 */
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { type RentalDraft, useAnswer } from '#orders/request/rental_draft.ts';
import { questionAfter } from '#orders/request/request_steps.ts';
import { AddressForm } from '#places/addresses/AddressForm.tsx';
import {
  addressRecord,
  fillAddressFromGeocode,
  isCompleteAddress,
  type TypedAddress,
  typedAddressOf,
} from '#places/addresses/typed_address.ts';
import { firstAddress, unsavedAddress } from '#places/addresses/unsaved_address.ts';
import { readPoint } from '#places/point.ts';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { preferredTimesLabel, useLastAnswerLabel } from '../steps/next_step_labels.ts';
import styles from './AddressStep.module.css';
import { useDelivery } from './use_delivery.ts';

/** The address at the pin, with what a map can't know. */
export function AddressStep({ draft, point, results }: PageArguments<'AddressStep'>): ReactNode {
  // Held from the first render, so that a comparison by reference can tell an address set later
  // from the one this page began with. While the draft has null or that same object, the form
  // shows `first` at `point`; a different object wins, with its own pin if it has a readable one.
  const [before] = useState(draft.request.deliveryAddress);
  const [first] = useState(() => firstAddress({ point, results }, before));
  // One that was chosen on a later page counts.
  const [{ address, pin }, setAnswer] = useAnswer(draft, ({ deliveryAddress }) =>
    deliveryAddress === null || deliveryAddress === before
      ? { address: first, pin: point }
      : { address: typedAddressOf(deliveryAddress), pin: readPoint(deliveryAddress) ?? point },
  );
  const [isKept, setKept] = useState(true);
  // The label depends on whether a question follows this one.
  const nextLabel = useNextLabel(draft);
  const deliver = useDelivery(draft);

  // Editing the text leaves the pin where it is.
  function change(typed: TypedAddress): void {
    setAnswer({ address: typed, pin });
    unsavedAddress.publish({ point: pin, address: typed });
  }

  // While the address is incomplete the button gets no handler, so an unfinished record can't
  // reach `deliver`.
  return (
    <RequestStepPage
      draft={draft}
      step="address"
      title={pair('Confirm Location', 'قم بتأكيد العنوان')}
      footer={
        <BottomButton
          label={nextLabel}
          onPressed={
            isCompleteAddress(address) ? () => void deliver(addressRecord(address, pin), isKept) : undefined
          }
        />
      }
    >
      <AddressForm address={address} onChange={change} cityOfPin={fillAddressFromGeocode(results).cityName} />
      <div className={styles.kept}>
        <AppCheckbox
          label={pair('Add this location to my addresses', 'احفظ هذا الموقع في عناويني')}
          value={isKept}
          onTap={() => setKept(!isKept)}
        />
      </div>
    </RequestStepPage>
  );
}

function useNextLabel(draft: RentalDraft): string {
  // Called even when its label goes unused, since a hook must run on each render and not only in
  // one branch.
  const lastLabel = useLastAnswerLabel(draft);
  return questionAfter('address', draft) ? preferredTimesLabel() : lastLabel;
}
