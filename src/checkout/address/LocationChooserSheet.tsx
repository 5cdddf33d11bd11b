import type { ReactNode } from 'react';

import type { Address } from '#backend/models/member.ts';
import { pair, upperLabel } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { addressController, useMemberAddresses } from '#places/addresses/address_controller.ts';
import { useMapPin } from '#places/map_pin.ts';
import { PinMap } from '#places/PinMap.tsx';
import { readPoint } from '#places/point.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { useProceed } from '../request_step.ts';
import { RequestStepPage } from '../RequestStepPage.tsx';
import { copyOf, deliveredTo } from './delivery_address.ts';
import styles from './LocationChooserSheet.module.css';
import { SavedAddressCard } from './SavedAddressCard.tsx';

/** Where the item is brought to: a place on the map, or an address that the member has used before. */
export function LocationChooserSheet({ draft }: { draft: RentalDraft }): ReactNode {
  const { close } = usePage<true>();
  const pin = useMapPin(readPoint(draft.request.deliveryAddress));
  const addresses = useMemberAddresses() ?? [];
  const proceed = useProceed(draft, 'address');

  async function confirmPin(): Promise<void> {
    const point = pin.confirm();
    if (!point) return;
    const found = await whileLoading(addressController.add({ type: 'AddressLookupRequested', point }));
    if (found.type === 'AddressFailed') void showErrorSheet({ message: found.message });
    if (found.type !== 'AddressResolved') return;
    if (await pushPage('AddressStep', { draft, point, results: found.results })) close(true);
  }

  function takeAddress(address: Address): void {
    void proceed({ ...deliveredTo(copyOf(address), draft.request.item), addToMyAddresses: false });
  }

  return (
    <RequestStepPage draft={draft} step="address" title={pair('Choose your Location', 'اختر عنوانك')}>
      <div className={styles.map}>
        <PinMap pin={pin} />
      </div>
      <AppButton
        label={upperLabel(pair('Confirm Location', 'قم بتأكيد العنوان'))}
        width={213}
        onPressed={() => void confirmPin()}
        className={styles.confirm}
      />
      {addresses.length > 0 && (
        <>
          <h2 className={classNames(text.inkRegular14, text.centred, text.paragraph)}>
            {pair('or use one of your existing addresses', 'أو استخدم أحد عناوينك المحفوظة')}
          </h2>
          <ul className={styles.addresses}>
            {addresses.map((address, index) => (
              <li key={address.id ?? index}>
                <SavedAddressCard
                  address={address}
                  isPrimary={index === 0}
                  onTaken={() => takeAddress(address)}
                />
              </li>
            ))}
          </ul>
        </>
      )}
    </RequestStepPage>
  );
}
