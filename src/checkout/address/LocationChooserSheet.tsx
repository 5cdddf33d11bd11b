/*
 * Offers two ways to a delivery address. A place on the map leads to `AddressStep`, where the
 * details are filled in; an address used before skips that form and goes straight to `deliver`.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { PlaceChooser } from '#places/PlaceChooser.tsx';
import { readPoint } from '#places/point.ts';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { useCloseAfter } from '../use_proceed.ts';
import { copyOf } from './delivery_address.ts';
import styles from './LocationChooserSheet.module.css';
import { useDelivery } from './use_delivery.ts';

/** Where the item is brought to: a place on the map, or an address that the member has used before. */
export function LocationChooserSheet({ draft }: { draft: RentalDraft }): ReactNode {
  const closeAfter = useCloseAfter();
  const deliver = useDelivery(draft);

  // The page that is pushed gets the same draft, so both ways answer for one request. A used
  // address is passed with `false`, which keeps it from being added to the member's addresses
  // again.
  return (
    <RequestStepPage draft={draft} step="address" title={pair('Choose your Location', 'اختر عنوانك')}>
      <PlaceChooser
        start={readPoint(draft.request.deliveryAddress)}
        onPlace={(place) => void closeAfter(pushPage('AddressStep', { draft, ...place }))}
        onAddress={(address) => void deliver(copyOf(address), false)}
        mapClassName={styles.map}
      />
    </RequestStepPage>
  );
}
