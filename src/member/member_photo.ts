import { useEffect, useState } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';

/** Where the member's photo can be seen: one that was just picked is still on this device. */
export function useMemberPhoto({ userImage, profileImage }: MemberInfo): string | null {
  const [picked, setPicked] = useState<string>();

  useEffect(() => {
    if (!(userImage instanceof Blob)) return;
    const address = URL.createObjectURL(userImage);
    setPicked(address);
    return () => {
      setPicked(undefined);
      URL.revokeObjectURL(address);
    };
  }, [userImage]);

  return picked ?? profileImage;
}
