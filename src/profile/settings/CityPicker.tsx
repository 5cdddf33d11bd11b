/*
 * Lets the user choose one of the cities handed over as page arguments. A signed-in member's
 * choice goes to the account first and then to keepCity, a guest's to keepCity alone. A finished
 * choice leads back to MainShell, and closing the list leads to the first route.
 */
import type { ReactNode } from 'react';

import type { CityEntry } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { keepCity } from '#core/chosen_city.ts';
import { currentMember } from '#core/current_member.ts';
import { popToFirstRoute, popUntilRouteNamed } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { isSignedIn } from '#core/session.ts';
import { CityListPage } from '#ui_kit/lists/CityListPage.tsx';

import { changeAccount } from '../change_account.ts';

export function CityPicker({ cities, countryId }: PageArguments<'CityPicker'>): ReactNode {
  async function chooseCity(city: CityEntry): Promise<void> {
    // A guest has no account that could keep it: the device does.
    if (isSignedIn()) {
      const cityId = city.id ?? '';
      // If the account doesn't take the city, the device doesn't keep it either, and the list
      // stays open.
      if (!(await changeAccount({ type: 'CountryCityChanged', countryId, cityId }))) return;
    }
    await keepCity(city);
    popUntilRouteNamed('MainShell');
  }

  return (
    <CityListPage
      cities={cities}
      // A guest's is the device's.
      chosenId={currentMember.value?.cityId ?? appValues.currentCityId}
      onChoose={(city) => void chooseCity(city)}
      onClose={popToFirstRoute}
    />
  );
}
