import ChevronDown from 'lucide-react/icons/chevron-down';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { PageForm } from '#ui_kit/fields/PageForm.tsx';

import styles from './AddressForm.module.css';
import { chooseRegion } from './RegionSheet.tsx';
import { inCity, regionsOf, type TypedAddress } from './typed_address.ts';

interface AddressFormProps {
  address: TypedAddress;
  onChange: (address: TypedAddress) => void;
  /** The city that the map has named; only where it couldn't, the member names one. */
  cityOfPin: string;
}

/** The fields of an address whose place was chosen on a map. */
export function AddressForm({ address, onChange, cityOfPin }: AddressFormProps): ReactNode {
  const regions = regionsOf(address.cityName);
  const typed = (key: keyof TypedAddress) => ({
    value: address[key],
    onChange: (text: string) => onChange({ ...address, [key]: text }),
  });

  async function pickRegion(): Promise<void> {
    const region = await chooseRegion(regions, address.region);
    if (region !== undefined) onChange({ ...address, region });
  }

  const [city, region] = [pair('City', 'المدينة'), pair('Region', 'منطقة')];
  const [street, zipCode] = [pair('Street', 'الشارع'), pair('Zip Code', 'الرمز البريدي')];
  const building = pair('Building & floor', 'المبنى والطابق');
  return (
    <PageForm className={styles.form}>
      <AppFormField
        label={city}
        hint={city}
        value={address.cityName}
        onChange={(name) => onChange(inCity(address, name))}
        {...(cityOfPin !== '' && { readOnly: true, fill: 'var(--line)' })}
      />
      <AppFormField
        label={region}
        hint={region}
        {...typed('region')}
        {...(regions.length > 0 && { readOnly: true, onTap: () => void pickRegion() })}
        end={regions.length > 0 && <ChevronDown size="20rem" strokeWidth={2.4} aria-hidden />}
      />
      <AppFormField label={street} hint={street} capitalize="words" {...typed('street')} />
      <AppFormField label={building} hint={building} capitalize="words" {...typed('buildingAndFloor')} />
      <AppFormField
        label={zipCode}
        hint={zipCode}
        keyboard="number"
        autoComplete="postal-code"
        action="done"
        {...typed('zipCode')}
      />
    </PageForm>
  );
}
