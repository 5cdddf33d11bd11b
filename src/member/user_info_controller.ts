import { callBackend } from '#backend/client.ts';
import { appValues } from '#core/app_values.ts';
import { appController } from '#core/controller.ts';
import { saveSignedInUser } from '#core/member_store.ts';

type UserInfoEvent = { type: 'UserInfoRequested' };

export type UserInfoState =
  | { type: 'UserInfoInitial' }
  | { type: 'UserInfoLoading' }
  | { type: 'UserInfoLoaded' }
  | { type: 'UserInfoFailed' };

/** Loads the member again after a change that only the back end can work out; the record is in `currentMember`. */
export const userInfoController = appController<UserInfoEvent, UserInfoState>({
  initial: { type: 'UserInfoInitial' },
  on: {
    async UserInfoRequested(_event, { show, isLatest }) {
      show({ type: 'UserInfoLoading' });
      const userInfo = await callBackend('getUserInfo');
      // After a sign-out the record belongs to nobody here.
      if (userInfo.kind !== 'done' || !userInfo.data || !isLatest()) return { type: 'UserInfoFailed' };
      void saveSignedInUser(userInfo.data);

      const categories = await callBackend('getAllCategories');
      if (categories.kind !== 'done' || !categories.data || !isLatest()) return { type: 'UserInfoFailed' };
      appValues.editableCategoryList = categories.data.categoriesList;
      return { type: 'UserInfoLoaded' };
    },
  },
});
