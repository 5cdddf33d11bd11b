import type { ReactNode } from 'react';

import type { Address } from '#backend/models/member.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import type { PinnedPlace } from '#places/pinned_place.ts';
import { PlaceChooser } from '#places/PlaceChooser.tsx';
import { readPoint } from '#places/point.ts';

import { useProceed } from '../request_step.ts';
import { RequestStepPage } from '../RequestStepPage.tsx';
import { copyOf, deliveredTo } from './delivery_address.ts';
import styles from './LocationChooserSheet.module.css';

/** Where the item is brought to: a place on the map, or an address that the member has used before. */
export function LocationChooserSheet({ draft }: { draft: RentalDraft }): ReactNode {
  const { close } = usePage<true>();
  const proceed = useProceed(draft, 'address');

  async function completeAddress(place: PinnedPlace): Promise<void> {
    if (await pushPage('AddressStep', { draft, ...place })) close(true);
  }

  function takeAddress(address: Address): void {
    void proceed({ ...deliveredTo(copyOf(address), draft.request.item), addToMyAddresses: false });
  }

  return (
    <RequestStepPage draft={draft} step="address" title={pair('Choose your Location', 'اختر عنوانك')}>
      <PlaceChooser
        start={readPoint(draft.request.deliveryAddress)}
        onPlace={(place) => void completeAddress(place)}
        onAddress={takeAddress}
        mapClassName={styles.map}
      />
    </RequestStepPage>
  );
}
