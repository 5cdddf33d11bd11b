/*
 * Completes a new address from the geocoded place and the point passed to the page, then saves it.
 * The typed address lives in the component's state, and each edit is copied to unsavedAddress
 * together with the point. Saving turns both into one record for addressController, and only a
 * success clears the draft and returns to the address list.
 */
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { popUntilRouteNamed } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { addressController } from '#places/addresses/address_controller.ts';
import { AddressForm } from '#places/addresses/AddressForm.tsx';
import {
  addressRecord,
  fillAddressFromGeocode,
  isCompleteAddress,
  type TypedAddress,
} from '#places/addresses/typed_address.ts';
import { firstAddress, unsavedAddress } from '#places/addresses/unsaved_address.ts';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';

/** The last step to a new address: what the map couldn't know. */
export function AddressFormPage({ results, point }: PageArguments<'AddressFormPage'>): ReactNode {
  // The initializer runs at mounting only, so later renders keep what was typed.
  const [address, setAddress] = useState(() => firstAddress({ results, point }));

  function change(typed: TypedAddress): void {
    setAddress(typed);
    // The point goes along because LocationPinPicker starts its pin from it.
    unsavedAddress.publish({ point, address: typed });
  }

  async function save(): Promise<void> {
    const record = addressRecord(address, point);
    const saved = await whileLoading(addressController.add({ type: 'AddressAdded', address: record }));
    if (saved.type === 'AddressFailed') return showFailure(saved.message);
    // Reached only after a successful add: on failure the return above leaves both the draft and
    // this page in place for another attempt.
    unsavedAddress.clear();
    popUntilRouteNamed('AddressesPage');
  }

  return (
    <LargeTitlePageFrame
      title={pair('Confirm Location', 'قم بتأكيد العنوان')}
      footer={
        <BottomButton
          commits
          label={pair('Save Location', 'حفظ العنوان')}
          onPressed={isCompleteAddress(address) ? () => void save() : undefined}
        />
      }
    >
      <AddressForm address={address} onChange={change} cityOfPin={fillAddressFromGeocode(results).cityName} />
    </LargeTitlePageFrame>
  );
}
