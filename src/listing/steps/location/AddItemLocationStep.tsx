/*
 * Lets the lender choose where the item is, by a pin on the map or from their own addresses. A pin
 * goes through describe, which prepares the address in the shared form and opens
 * AddItemAddressForm to complete it. An own address goes through choose, which skips that page if
 * the address is already complete. Leaving asks step.leave to treat a whole address differently
 * from an unfinished one.
 */
import type { ReactNode } from 'react';

import { Address } from '#backend/models/member.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { fillAddressFromGeocode, inCityOfPin, isCompleteAddress } from '#places/addresses/typed_address.ts';
import type { PinnedPlace } from '#places/pinned_place.ts';
import { PlaceChooser } from '#places/PlaceChooser.tsx';
import { isOnePlace, readPoint } from '#places/point.ts';
import { showInfoSheet } from '#ui_kit/feedback/feedback.tsx';

import { hasPlace, stepNumbers } from '../../add_item_form.ts';
import { saveAndExit } from '../../leave_wizard.tsx';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { type StepArguments, useStep } from '../step_state.ts';
import styles from './AddItemLocationStep.module.css';
import { readAddress, writeAddress } from './item_address.ts';

/** Where renters fetch the item: a new place on the map, or one of the lender's own addresses. */
export function AddItemLocationStep(opening: StepArguments): ReactNode {
  const step = useStep(stepNumbers.location, opening);
  const { form } = step;

  // The first branch keeps the typed address and leaves the form's point alone; AddItemAddressForm
  // adds the point when the lender confirms. The second replaces point and address together and
  // ticks the box for saving it among the lender's addresses.
  function describe(place: PinnedPlace): void {
    const typed = readAddress(form.address);
    // What the lender has typed for this place stays, also where the address had no point yet.
    if (hasPlace(form) ? isOnePlace(form, place.point) : isCompleteAddress(typed)) {
      const address = inCityOfPin(typed, place.results);
      // Compared by identity, so the form is changed just when inCityOfPin gives back another
      // object.
      if (address !== typed) step.change({ address: writeAddress(address, place) });
    } else {
      const address = writeAddress(fillAddressFromGeocode(place.results), place);
      step.change({ ...place.point, address, addAddressToMemberAddressesFlag: true });
    }
    // The page arguments of this step travel on, so the address page opens its own step with the
    // same ones.
    void pushPage('AddItemAddressForm', { ...opening, ...place });
  }

  function choose(address: Address): void {
    const point = readPoint(address);
    if (!point) return tellMissingPlace();
    // The listing gets a copy without the id of the lender's address. The flag is off because the
    // address is already among theirs, and saving it again would add a second one.
    const place = {
      ...point,
      address: Address.write({ ...address, id: null }),
      addAddressToMemberAddressesFlag: false,
    };
    if (!isCompleteAddress(readAddress(place.address))) {
      step.change(place);
      // No geocoding took place here, so results is empty and the address page takes the city from
      // the address itself.
      return void pushPage('AddItemAddressForm', { ...opening, point, results: [] });
    }
    void step.goOn(place);
  }

  /** Beside a confirmed place, a new one is dropped if it has no whole address. If it has, the lender chooses. */
  const leave = (close: () => void): Promise<void> =>
    step.leave(close, isCompleteAddress(readAddress(form.address)));

  // Saving from the map hands over no changes, unlike the address page, which passes its confirmed
  // address along.
  return (
    <AddItemStepHeader
      step={{ ...step, leave }}
      title={pair('Where is your item located?', 'ما هو عنوان غرضك؟')}
      onSaveAndExit={() => void saveAndExit()}
      isWide
    >
      <PlaceChooser
        start={hasPlace(form) ? { latitude: form.latitude, longitude: form.longitude } : null}
        onPlace={describe}
        onAddress={choose}
        mapClassName={styles.map}
      />
    </AddItemStepHeader>
  );
}

function tellMissingPlace(): void {
  void showInfoSheet(
    pair(
      'This address isn’t on the map. Please move the pin to your item.',
      'هذا العنوان غير محدد على الخريطة. يرجى تحريك الدبوس إلى مكان غرضك.',
    ),
    pair('Location', 'العنوان'),
  );
}
