import { useEffect } from 'react';

import { onChange, type Subject } from '#backend/changes.ts';
import { onMemberReset } from '#core/member_reset.ts';
import { isSignedIn } from '#core/session.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { useIsInSight } from '#ui_kit/frames/page_in_sight.ts';

import { renewFeed } from './home_controller.ts';

type Kind = 'feed' | 'viewedItems' | 'member';

/** What the home load has brought and other things than itself change. */
const kinds: Readonly<Record<Kind, { follows: readonly Subject[]; renew: () => Promise<boolean> }>> = {
  feed: { follows: ['ownItems', 'member', 'ratings'], renew: renewFeed },
  /** Only the search shows what was looked at last. */
  viewedItems: { follows: ['ownItems', 'ratings', 'views'], renew: renewFeed },
  member: {
    follows: ['ownItems', 'orders', 'messages', 'unread'],
    // A guest has no record.
    renew: async () =>
      !isSignedIn() ||
      (await userInfoController.add({ type: 'UserInfoRequested' })).type !== 'UserInfoFailed',
  },
};

const outdated = new Set<Kind>();
onMemberReset(() => outdated.clear());
onChange((changed) => {
  for (const kind of Object.keys(kinds) as Kind[]) {
    if (changed.some((each) => kinds[kind].follows.includes(each))) outdated.add(kind);
  }
});

// Whoever comes back to the app in another tab has a new record by now.
userInfoController.subscribe(() => {
  if (userInfoController.state.type === 'UserInfoLoaded') outdated.delete('member');
});

export async function renewOutdated(kind: Kind): Promise<void> {
  if (outdated.delete(kind) && !(await kinds[kind].renew())) outdated.add(kind);
}

/** Asks for it again, without a word, once the member sees a page that shows it and something has changed. */
export function useUpToDate(kind: Kind): void {
  const isInSight = useIsInSight();
  useEffect(() => {
    if (!isInSight) return;
    void renewOutdated(kind);
    return onChange(() => void renewOutdated(kind));
  }, [isInSight, kind]);
}
