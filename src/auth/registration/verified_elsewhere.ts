import { useEffect, useEffectEvent } from 'react';

import { currentMember } from '#core/current_member.ts';
import { useIsTop } from '#core/navigation/PageStack.tsx';
import { userInfoController } from '#member/user_info_controller.ts';
import { onAppResume } from '#platform/app_visibility.ts';

/** Members may show on another phone what this page asks for: when they come back to this one, it goes on by itself. */
export function useVerifiedElsewhere(asked: 'isVerified' | 'mobileVerified', goOn: () => void): void {
  const isTop = useIsTop();
  const onVerified = useEffectEvent(goOn);

  useEffect(() => {
    if (!isTop) return;
    const stopAsking = onAppResume(() => void userInfoController.add({ type: 'UserInfoRequested' }));
    const stopLooking = currentMember.subscribe(look);
    // The record may have come while another page was on top.
    look();

    function look(): void {
      if (!currentMember.value?.[asked]) return;
      stopLooking();
      onVerified();
    }

    return () => {
      stopAsking();
      stopLooking();
    };
  }, [isTop, asked]);
}
