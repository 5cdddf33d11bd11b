/*
 * Asks the back end for the member's record, publishes whether notifications are unread and has
 * the record saved. Several requests may be under way at once, and only the answer to the newest
 * may change what the app keeps.
 */
import { fetchData } from '#backend/client.ts';
import type { MemberInfo } from '#backend/models/member.ts';
import { noteQuestion } from '#backend/order_of_requests.ts';
import { appController } from '#core/controller.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { saveSignedInUser } from '#core/member_store.ts';

import { hasUnreadNotificationsFlag } from './push.ts';

type UserInfoEvent = { type: 'UserInfoRequested' };

export type UserInfoState =
  | { type: 'UserInfoInitial' }
  | { type: 'UserInfoLoaded'; member: MemberInfo }
  | ({ type: 'UserInfoFailed' } & LoadingFailure);

/** Loads the member again after a change that only the back end can work out; the record is in `currentMember`. */
export const userInfoController = appController<UserInfoEvent, UserInfoState>({
  initial: { type: 'UserInfoInitial' },
  on: {
    async UserInfoRequested() {
      // Noted before the request goes out, so that a later question can outdate this one while it
      // waits.
      const isNewest = noteQuestion('member');
      const userInfo = await fetchData('getUserInfo');
      if (userInfo.kind !== 'done') return { type: 'UserInfoFailed', ...userInfo };
      if (isNewest()) {
        hasUnreadNotificationsFlag.publish(userInfo.data.hasUnreadNotifications ?? false);
        void saveSignedInUser(userInfo.data);
      }
      // An outdated answer also counts as loaded: whoever waits for it gets a record, not a
      // failure.
      return { type: 'UserInfoLoaded', member: userInfo.data };
    },
  },
});
