/*
 * Lets the lender complete the address of a chosen point and hands both to the wizard as one
 * change. The text fields read from the address in the shared form and write back to it through
 * step.change, so nothing typed is held here. The point and its geocoding results come as page
 * arguments, and describe joins them with the typed address wherever the form is changed, saved or
 * left forwards.
 */
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AddressForm } from '#places/addresses/AddressForm.tsx';
import {
  fillAddressFromGeocode,
  isCompleteAddress,
  type TypedAddress,
} from '#places/addresses/typed_address.ts';
import type { PinnedPlace } from '#places/pinned_place.ts';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';

import { type FormChanges, rulesOf, stepNumbers } from '../../add_item_form.ts';
import { isKnownMember } from '../../add_item_steps.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { orFinish, type StepArguments, useStep } from '../step_state.ts';
import styles from './AddItemAddressForm.module.css';
import { readAddress, writeAddress } from './item_address.ts';

/** The address at the point that the lender has chosen on the map, for them to complete. */
export function AddItemAddressForm({ point, results, ...opening }: StepArguments & PinnedPlace): ReactNode {
  const step = useStep(stepNumbers.location, opening);
  const { form } = step;
  const { addAddressToMemberAddressesFlag: addsToOwn } = form;
  const address = readAddress(form.address);
  const { cityName: foundCity } = fillAddressFromGeocode(results);
  // useState reads its argument at the first render alone, so the city stays that of the pin while
  // the lender types. With an empty results list, as when an own address opens this page, the city
  // already in the address is used.
  const [cityOfPin] = useState(foundCity || (results.length === 0 ? address.cityName : ''));

  const describe = (typed: TypedAddress): FormChanges => ({
    ...point,
    address: writeAddress(typed, { point, results }),
  });
  // Worked out at each render, so the point reaches the form even if the lender changes no field.
  // The header, saving and going on all get this same version.
  const confirmed = describe(address);

  const next = rulesOf(form).deliveryStepApplies
    ? pair('Choose Delivery Method', 'اختر طرق التوصيل')
    : isKnownMember()
      ? pair('Finish', 'تم')
      : pair('Upload ID Proof', 'تحميل صورة إثبات هوية');
  return (
    <AddItemStepHeader
      step={{ ...step, form: { ...form, ...confirmed } }}
      title={pair('Where is your item located?', 'ما هو عنوان غرضك؟')}
      onSaveAndExit={() => void step.saveAndExit(confirmed)}
      isSecondPage
      next={orFinish(step, next)}
      nextWidth={236}
      onNext={isCompleteAddress(address) ? () => void step.goOn(confirmed) : undefined}
    >
      <div className={styles.form}>
        <AddressForm
          address={address}
          onChange={(typed) => step.change(describe(typed))}
          cityOfPin={cityOfPin}
        />
      </div>
      <AppCheckbox
        label={pair('Add this location to my addresses', 'احفظ هذا الموقع في عناويني')}
        value={addsToOwn}
        onTap={() => step.change({ addAddressToMemberAddressesFlag: !addsToOwn })}
      />
    </AddItemStepHeader>
  );
}
