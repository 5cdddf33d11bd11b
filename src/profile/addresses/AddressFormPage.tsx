import { useState, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { popUntilRouteNamed } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { addressController } from '#places/addresses/address_controller.ts';
import { AddressForm } from '#places/addresses/AddressForm.tsx';
import { addressRecord, fillAddressFromGeocode, isCompleteAddress } from '#places/addresses/typed_address.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';

/** The last step to a new address: what the map couldn't know. */
export function AddressFormPage({ results, point }: PageArguments<'AddressFormPage'>): ReactNode {
  const [found] = useState(() => fillAddressFromGeocode(results));
  const [address, setAddress] = useState(found);

  async function save(): Promise<void> {
    const record = addressRecord(address, point);
    const saved = await whileLoading(addressController.add({ type: 'AddressAdded', address: record }));
    if (saved.type === 'AddressesLoaded') popUntilRouteNamed('AddressesPage');
    else if (saved.type === 'AddressFailed') void showFailure(saved.message);
  }

  return (
    <LargeTitlePageFrame
      title={pair('Confirm Location', 'قم بتأكيد العنوان')}
      footer={
        <BottomBar>
          <AppButton
            label={upperLabel(pair('Save Location', 'حفظ العنوان'))}
            onPressed={isCompleteAddress(address) ? () => void save() : undefined}
          />
        </BottomBar>
      }
    >
      <AddressForm address={address} onChange={setAddress} cityOfPin={found.cityName} />
    </LargeTitlePageFrame>
  );
}
