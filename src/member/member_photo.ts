import type { MemberInfo } from '#backend/models/member.ts';
import { usePictureAddress } from '#ui_kit/pictures/picture_address.ts';

/** Where the member's photo can be seen: one that was just picked is still on this device. */
export function useMemberPhoto({
  userImage,
  profileImage,
}: Pick<MemberInfo, 'userImage' | 'profileImage'>): string | null {
  const picked = usePictureAddress(userImage instanceof Blob ? userImage : null);
  return picked ?? profileImage;
}
