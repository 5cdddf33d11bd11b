/*
 * Lets the member set a pin on the map and looks up the place under it. The pin is shared: PinMap
 * works on it, and confirming passes the same pin to findPinnedPlace, whose result becomes the
 * arguments of AddressFormPage.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { unsavedAddress } from '#places/addresses/unsaved_address.ts';
import { useMapPin } from '#places/map_pin.ts';
import { PinMap } from '#places/PinMap.tsx';
import { findPinnedPlace } from '#places/pinned_place.ts';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';

/** The first step to a new address: its place on the map. */
export function LocationPinPicker(): ReactNode {
  // Begins at the point of a draft left by the form; without a draft the hook gets undefined.
  const pin = useMapPin(unsavedAddress.value?.point);

  async function confirm(): Promise<void> {
    const place = await findPinnedPlace(pin);
    // When no place comes back, nothing is pushed and the member stays on the map.
    if (place) void pushPage('AddressFormPage', place);
  }

  return (
    <HeaderPage
      title={pair('Address', 'العنوان')}
      subtitle={pair('Where are you located?', 'ما هو عنوانك؟')}
      showBack
      footer={
        <BottomButton
          label={pair('Confirm Location', 'قم بتأكيد العنوان')}
          width={187.5}
          onPressed={() => void confirm()}
        />
      }
    >
      <PinMap pin={pin} />
    </HeaderPage>
  );
}
