/*
 * Offers two ways to give an item its place. Confirming the pin looks up what lies at that point
 * and opens the address form, which finishes the step. Tapping one of the member's own addresses
 * finishes it right here, since its details are already known. Either way the result is a point, a
 * written address and a flag that says whether to add it to the member's addresses.
 */
import type { ReactNode } from 'react';

import { Address } from '#backend/models/member.ts';
import { present } from '#backend/models/record.ts';
import { currentMember } from '#core/current_member.ts';
import { pair, upperLabel } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { untilSessionEnds } from '#core/session.ts';
import { useMapPin } from '#places/map_pin.ts';
import { PinMap } from '#places/PinMap.tsx';
import { reverseGeocode } from '#places/places_client.ts';
import { readPoint } from '#places/point.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showErrorSheet, showInfoSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { hasPlace } from '../add_item_form.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { trackListing } from '../listing_events.ts';
import { type StepArguments, useStep } from '../step_state.ts';
import styles from './AddItemLocationStep.module.css';

/** Where renters fetch the item: a new place on the map, or one of the lender's own addresses. */
export function AddItemLocationStep(opening: StepArguments): ReactNode {
  const step = useStep(8, opening);
  const { form } = step;
  // A place that was given before puts the pin there again; null means there is none yet.
  const pin = useMapPin(hasPlace(form) ? form : null);
  // Observed, so the cards follow when the member's addresses change while the page is open.
  const addresses = present(useObservable(currentMember)?.addresses);

  async function confirm(): Promise<void> {
    const point = pin.confirm();
    // Without a confirmed point there is nothing to look up, and the page stays as it is.
    if (!point) return;
    const found = await whileLoading(reverseGeocode(point));
    // Any outcome other than `done` is shown and ends here. The pin keeps its place, so the lender
    // can confirm again.
    if (found.kind !== 'done') return void showErrorSheet(found);
    // The form runs under the same step number, 8, and gets the same `opening`, so it can go on
    // with the step in this page's stead.
    void pushPage('AddItemAddressForm', { ...opening, point, places: found.data });
  }

  // The point is needed as much as the text, so an address without one is refused before anything
  // is tracked or kept.
  function choose(address: Address): void {
    const point = readPoint(address);
    if (!point) return tellMissingPlace();
    // The item gets the address without its id. The flag is false because the address is already
    // among the member's own; adding it would make a second one.
    const place = {
      ...point,
      address: Address.write({ ...address, id: null }),
      addAddressToMemberAddressesFlag: false,
    };
    trackListing('Product Location Added', { ...form, ...place });
    void step.goOn(place);
  }

  return (
    <AddItemStepHeader
      step={step}
      title={pair('Where is your item located?', 'ما هو عنوان غرضك؟')}
      onSaveAndExit={() => void step.saveAndExit()}
    >
      <div className={styles.map}>
        <PinMap pin={pin} />
      </div>
      <AppButton
        label={upperLabel(pair('Confirm Location', 'قم بتأكيد العنوان'))}
        onPressed={() => untilSessionEnds(confirm())}
      />
      {addresses.length > 0 && (
        <>
          <p className={classNames(text.inkRegular14, text.centred, styles.or)}>
            {pair('or use one of your existing addresses', 'أو استخدم أحد عناوينك المحفوظة')}
          </p>
          <ul className={styles.addresses}>
            {addresses.map((address, index) => (
              <li key={address.id}>
                <AddressCard address={address} isPrimary={index === 0} onTap={() => choose(address)} />
              </li>
            ))}
          </ul>
        </>
      )}
    </AddItemStepHeader>
  );
}

/**
 * Points to the pin as the way out, because it works without a saved address.
 */
function tellMissingPlace(): void {
  void showInfoSheet(
    pair(
      'This address has no place on the map. Please move the pin to your item.',
      'هذا العنوان ليس له موقع على الخريطة. يرجى تحريك الدبوس إلى مكان غرضك.',
    ),
    pair('Location', 'العنوان'),
  );
}

interface AddressCardProps {
  address: Address;
  /**
   * Goes by position: the first address in the list is the primary one, and the others are called
   * secondary.
   */
  isPrimary: boolean;
  onTap: () => void;
}

function AddressCard({ address, isPrimary, onTap }: AddressCardProps): ReactNode {
  // Empty parts are dropped before joining, so no stray commas appear: without street and zip
  // code, the line is building, region, city, country.
  const { building, street, zipCode, region, cityName, countryName } = address;
  return (
    <button type="button" className={styles.address} onClick={onTap}>
      <span className={text.inkBold15}>
        {isPrimary ? pair('Primary Address', 'العنوان الأساسي') : pair('Secondary Address', 'العنوان الثانوي')}
      </span>
      <span className={classNames(text.inkRegular14, text.paragraph, text.threeLines)}>
        {[building, street, zipCode, region, cityName, countryName]
          .filter(Boolean)
          // Each part keeps its own direction.
          .map((part) => `\u2068${part}\u2069`)
          .join(pair(', ', '، '))}
      </span>
    </button>
  );
}
