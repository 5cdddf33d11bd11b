import type { ReactNode } from 'react';

import type { CityEntry } from '#backend/models/configuration.ts';
import { accountController } from '#member/account_controller.ts';
import { isSignedIn } from '#core/session.ts';
import { keepCity } from '#core/chosen_city.ts';
import { popToFirstRoute, popUntilRouteNamed } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { CityListPage } from '#ui_kit/lists/CityListPage.tsx';
import { showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';

export function CityPicker({ cities, countryId }: PageArguments<'CityPicker'>): ReactNode {
  async function chooseCity(city: CityEntry): Promise<void> {
    await keepCity(city);
    // A guest has no account that could keep it: the device does.
    if (isSignedIn()) {
      const change = accountController.add({ type: 'CountryCityChanged', countryId, cityId: city.id ?? '' });
      const changed = await whileLoading(change);
      if (changed.type === 'AccountFailed') return void showErrorSheet(changed);
    }
    popUntilRouteNamed('MainShell');
  }

  return (
    <CityListPage cities={cities} onChoose={(city) => void chooseCity(city)} onClose={popToFirstRoute} />
  );
}
