import type { ReactNode } from 'react';

import type { Address } from '#backend/models/member.ts';
import { pair } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { useMemberAddresses } from './addresses/address_controller.ts';
import { addressLines } from './addresses/address_lines.ts';
import { useMapPin } from './map_pin.ts';
import { PinMap } from './PinMap.tsx';
import { findPinnedPlace, type PinnedPlace } from './pinned_place.ts';
import styles from './PlaceChooser.module.css';
import type { MapPoint } from './point.ts';

interface PlaceChooserProps {
  /** The place that was chosen before, if any. */
  start: MapPoint | null;
  onPlace: (place: PinnedPlace) => void;
  onAddress: (address: Address) => void;
  /** The look of the map's place in the page. */
  mapClassName: string | undefined;
}

/** A new place on the map, or one of the member's own addresses. It is as wide as the page. */
export function PlaceChooser({ start, onPlace, onAddress, mapClassName }: PlaceChooserProps): ReactNode {
  const pin = useMapPin(start);
  const addresses = useMemberAddresses() ?? [];
  const primary = addresses.find(({ isDefault }) => isDefault) ?? addresses[0];

  async function confirm(): Promise<void> {
    const place = await findPinnedPlace(pin);
    if (place) onPlace(place);
  }

  return (
    <>
      <div className={classNames(styles.map, mapClassName)}>
        <PinMap pin={pin} />
      </div>
      <AppButton
        label={pair('Confirm Location', 'قم بتأكيد العنوان')}
        width={213}
        onPressed={() => void confirm()}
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
                <AddressCard
                  address={address}
                  isPrimary={address === primary}
                  onTap={() => onAddress(address)}
                />
              </li>
            ))}
          </ul>
        </>
      )}
    </>
  );
}

interface AddressCardProps {
  address: Address;
  isPrimary: boolean;
  onTap: () => void;
}

function AddressCard({ address, isPrimary, onTap }: AddressCardProps): ReactNode {
  return (
    <button type="button" className={styles.address} onClick={onTap}>
      <span className={text.inkBold15}>
        {isPrimary ? pair('Primary Address', 'العنوان الأساسي') : pair('Secondary Address', 'العنوان الثانوي')}
      </span>
      <span className={classNames(text.inkRegular14, text.paragraph, text.threeLines)}>
        {addressLines(address).join(pair(', ', '، '))}
      </span>
    </button>
  );
}
