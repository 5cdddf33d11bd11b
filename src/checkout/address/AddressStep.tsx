import { useState, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { stepAfter } from '#orders/request/request_flow.ts';
import { AddressForm } from '#places/addresses/AddressForm.tsx';
import { addressRecord, fillAddressFromGeocode, isCompleteAddress } from '#places/addresses/typed_address.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';

import { useProceed } from '../request_step.ts';
import { RequestStepPage } from '../RequestStepPage.tsx';
import { confirmUpdate, lastAnswerLabel } from '../steps/confirm_update.ts';
import styles from './AddressStep.module.css';
import { deliveredTo } from './delivery_address.ts';

/** The address at the pin, with what a map can't know. */
export function AddressStep({ draft, point, results }: PageArguments<'AddressStep'>): ReactNode {
  const [found] = useState(() => fillAddressFromGeocode(results));
  const [address, setAddress] = useState(found);
  const [isKept, setKept] = useState(true);
  const proceed = useProceed(draft, 'address');

  async function applyDeliveryAddress(): Promise<void> {
    if (draft.purpose !== 'new request' && !(await confirmUpdate())) return;
    const delivery = deliveredTo(addressRecord(address, point), draft.request.item);
    void proceed({ ...delivery, addToMyAddresses: isKept });
  }

  return (
    <RequestStepPage
      draft={draft}
      step="address"
      title={pair('Confirm Location', 'قم بتأكيد العنوان')}
      footer={
        <BottomBar>
          <AppButton
            label={upperLabel(nextLabel(draft))}
            onPressed={isCompleteAddress(address) ? () => void applyDeliveryAddress() : undefined}
          />
        </BottomBar>
      }
    >
      <AddressForm address={address} onChange={setAddress} cityOfPin={found.cityName} />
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

function nextLabel(draft: RentalDraft): string {
  return stepAfter('address', draft)
    ? pair('Proceed to Pickup Time', 'اختر وقت الاستلام')
    : lastAnswerLabel(draft);
}
