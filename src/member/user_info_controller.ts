import { fetchData } from '#backend/client.ts';
import type { MemberInfo } from '#backend/models/member.ts';
import { appController } from '#core/controller.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { saveSignedInUser } from '#core/member_store.ts';

type UserInfoEvent = { type: 'UserInfoRequested' };

export type UserInfoState =
  | { type: 'UserInfoInitial' }
  | { type: 'UserInfoLoaded'; member: MemberInfo }
  | ({ type: 'UserInfoFailed' } & LoadingFailure);

let askedCount = 0;
let newestKept = 0;

/** Loads the member again after a change that only the back end can work out; the record is in `currentMember`. */
export const userInfoController = appController<UserInfoEvent, UserInfoState>({
  initial: { type: 'UserInfoInitial' },
  on: {
    async UserInfoRequested() {
      askedCount += 1;
      const own = askedCount;
      const userInfo = await fetchData('getUserInfo');
      if (userInfo.kind !== 'done') return { type: 'UserInfoFailed', ...userInfo };
      // Two answers may come in the wrong order.
      if (own > newestKept) {
        newestKept = own;
        void saveSignedInUser(userInfo.data);
      }
      return { type: 'UserInfoLoaded', member: userInfo.data };
    },
  },
});
