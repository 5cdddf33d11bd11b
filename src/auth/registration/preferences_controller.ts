import { callBackend } from '#backend/client.ts';
import type { PersonalInfoBody, PreferredCategoriesBody } from '#backend/models/requests.ts';
import { appController } from '#core/controller.ts';

type PreferencesEvent = {
  type: 'PreferencesSubmitted';
  categoriesBody: PreferredCategoriesBody;
  /** None for a company. */
  personalInfoBody: PersonalInfoBody | null;
};

export type PreferencesState =
  | { type: 'PreferencesInitial' }
  | { type: 'PreferencesSucceeded' }
  | { type: 'PreferencesFailed'; message: string };

/** Saves what a new member has answered. */
export const preferencesController = appController<PreferencesEvent, PreferencesState>({
  initial: { type: 'PreferencesInitial' },
  on: {
    async PreferencesSubmitted({ categoriesBody, personalInfoBody }) {
      const saved = await Promise.all([
        callBackend('savePreferredCategories', { body: categoriesBody }),
        personalInfoBody && callBackend('updatePersonalInfo', { body: personalInfoBody }),
      ]);
      const refused = saved.find((each) => each && each.kind !== 'done');
      if (refused && refused.kind !== 'done') return { type: 'PreferencesFailed', message: refused.message };
      return { type: 'PreferencesSucceeded' };
    },
  },
});
