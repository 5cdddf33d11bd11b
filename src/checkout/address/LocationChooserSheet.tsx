import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import type { PinnedPlace } from '#places/pinned_place.ts';
import { PlaceChooser } from '#places/PlaceChooser.tsx';
import { readPoint } from '#places/point.ts';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { copyOf } from './delivery_address.ts';
import styles from './LocationChooserSheet.module.css';
import { useDelivery } from './use_delivery.ts';

/** Where the item is brought to: a place on the map, or an address that the member has used before. */
export function LocationChooserSheet({ draft }: { draft: RentalDraft }): ReactNode {
  const { close } = usePage<true>();
  const deliver = useDelivery(draft);

  async function completeAddress(place: PinnedPlace): Promise<void> {
    if (await pushPage('AddressStep', { draft, ...place })) close(true);
  }

  return (
    <RequestStepPage draft={draft} step="address" title={pair('Choose your Location', 'اختر عنوانك')}>
      <PlaceChooser
        start={readPoint(draft.request.deliveryAddress)}
        onPlace={(place) => void completeAddress(place)}
        onAddress={(address) => void deliver(copyOf(address), false)}
        mapClassName={styles.map}
      />
    </RequestStepPage>
  );
}
