/*
 * Lets the lender complete the address found at a chosen point. The fields start from the first
 * place found and live in this component's own state, apart from the step's form. On each render
 * they are joined with the point into `confirmed`, which the preview, saving for later and going
 * on all use, so the three can't differ. Going on needs a complete address; saving for later
 * doesn't.
 */
import ChevronDown from 'lucide-react/icons/chevron-down';
import { useState, type ReactNode } from 'react';

import type { GeocodingResult } from '#backend/models/places.ts';
import { pair } from '#core/language.ts';
import type { MapPoint } from '#places/point.ts';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import { AppForm } from '#ui_kit/fields/form_checks.tsx';

import { rulesOf } from '../add_item_form.ts';
import { isKnownMember } from '../add_item_steps.ts';
import { AddItemBottomBar, orFinish } from '../AddItemBottomBar.tsx';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { addressAtPoint, isAddressComplete, regionsOf, writeAddress } from '../item_address.ts';
import { trackListing } from '../listing_events.ts';
import { type StepArguments, useStep } from '../step_state.ts';
import styles from './AddItemAddressForm.module.css';
import { pickRegion } from './RegionSheet.tsx';

interface AddItemAddressFormProps extends StepArguments {
  point: MapPoint;
  /** What lies there, the address first. */
  places: readonly GeocodingResult[];
}

/** The address at the point that the lender has chosen on the map, for them to complete. */
export function AddItemAddressForm({ point, places, ...opening }: AddItemAddressFormProps): ReactNode {
  const step = useStep(8, opening);
  const { form } = step;
  // The function runs on the first render only, so later renders don't overwrite what was typed.
  // When nothing was found, `places[0]` is undefined and that is what `addressAtPoint` gets.
  const [address, setAddress] = useState(() => addressAtPoint(places[0]));
  const [addsToOwn, setAddsToOwn] = useState(true);
  // The city field is read-only and no change below touches the city, so this list stays the same
  // while the lender edits.
  const regions = regionsOf(address.city);
  const isComplete = isAddressComplete(address);

  // Merges into the latest state rather than the one of this render, which matters for
  // `chooseRegion`, whose change comes after a wait.
  const change = (changes: Partial<typeof address>): void =>
    setAddress((before) => ({ ...before, ...changes }));
  const confirmed = {
    ...point,
    address: writeAddress(address, point),
    addAddressToMemberAddressesFlag: addsToOwn,
  };

  async function chooseRegion(): Promise<void> {
    const region = await pickRegion(regions);
    // Closing the sheet without a choice gives undefined, and the region stays as it was.
    if (region) change({ region });
  }

  // Reached only while the address is complete, since the button gets no handler otherwise. The
  // step's form lacks the new address until `step.goOn`, so the event is given both merged.
  function goOn(): void {
    trackListing('Product Location Added', { ...form, ...confirmed });
    void step.goOn(confirmed);
  }

  // Names what follows, first match first: delivery if the listing's rules include it, then the
  // end for a known member, else the ID. Without delivery, a member who isn't known yet reads
  // "Upload ID Proof".
  const next = rulesOf(form).deliveryStepApplies
    ? pair('Choose Delivery Method', 'اختر طرق التوصيل')
    : isKnownMember()
      ? pair('Finish', 'تم')
      : pair('Upload ID Proof', 'تحميل صورة إثبات هوية');
  return (
    <AddItemStepHeader
      step={step}
      title={pair('Where is your item located?', 'ما هو عنوان غرضك؟')}
      onSaveAndExit={() => void step.saveAndExit(confirmed)}
      footer={
        <AddItemBottomBar
          form={{ ...form, ...confirmed }}
          label={orFinish(step, next)}
          width={236}
          onPressed={isComplete ? goOn : undefined}
        />
      }
    >
      <AppForm className={styles.form}>
        <AppFormField label={pair('City', 'المدينة')} value={address.city} readOnly fill="var(--line)" />
        <AppFormField
          label={pair('Region', 'منطقة')}
          value={address.region}
          onChange={(region) => change({ region })}
          readOnly={regions.length > 0}
          {...(regions.length > 0 && {
            // With known regions the field can't be typed in and a tap opens the sheet. With an
            // empty list neither is set, and the region is typed freely.
            onTap: () => void chooseRegion(),
            end: <ChevronDown size="20rem" strokeWidth={2.2} color="var(--brand)" aria-hidden />,
          })}
        />
        <AppFormField
          label={pair('Street', 'الشارع')}
          value={address.street}
          onChange={(street) => change({ street })}
        />
        <AppFormField
          label={pair('Building & floor', 'المبنى والطابق')}
          value={address.building}
          onChange={(building) => change({ building })}
        />
        <AppFormField
          label={pair('Zip Code', 'الرمز البريدي')}
          value={address.zipCode}
          onChange={(zipCode) => change({ zipCode })}
          keyboard="number"
          action="done"
        />
        <AppCheckbox
          label={pair('Add this location to my addresses', 'احفظ هذا الموقع في عناويني')}
          value={addsToOwn}
          onTap={() => setAddsToOwn(!addsToOwn)}
        />
      </AppForm>
    </AddItemStepHeader>
  );
}
