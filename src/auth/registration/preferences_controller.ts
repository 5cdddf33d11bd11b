/*
 * Saves the two groups of answers of a new member side by side and folds both results into one
 * state. It succeeds when neither call has failed, also when there was nothing to send.
 */
import { callBackend } from '#backend/client.ts';
import type { PersonalInfoBody, PreferredCategoriesBody } from '#backend/models/requests.ts';
import { appController } from '#core/controller.ts';
import type { LoadingFailure } from '#core/loading.ts';

type PreferencesEvent = {
  type: 'PreferencesSubmitted';
  /** None while nobody knows the categories. */
  categoriesBody: PreferredCategoriesBody | null;
  /** None for a company. */
  personalInfoBody: PersonalInfoBody | null;
};

export type PreferencesState =
  | { type: 'PreferencesInitial' }
  | { type: 'PreferencesSucceeded' }
  | ({ type: 'PreferencesFailed' } & LoadingFailure);

/** Saves what a new member has answered. */
export const preferencesController = appController<PreferencesEvent, PreferencesState>({
  initial: { type: 'PreferencesInitial' },
  on: {
    async PreferencesSubmitted({ categoriesBody, personalInfoBody }) {
      // A missing body gives null in its place and makes no call. The calls don't wait for each
      // other, so one group may be saved although the state says failed.
      const saved = await Promise.all([
        categoriesBody && callBackend('savePreferredCategories', { body: categoriesBody }),
        personalInfoBody && callBackend('updatePersonalInfo', { body: personalInfoBody }),
      ]);
      // When both fail, the categories are reported, as they come first in the list.
      for (const each of saved) {
        if (each && each.kind !== 'done')
          return { type: 'PreferencesFailed', kind: each.kind, message: each.message };
      }
      return { type: 'PreferencesSucceeded' };
    },
  },
});
