import type { MemberInfo } from '#backend/models/member.ts';

import { memberValue } from './observable.ts';

/** The signed-in member as last loaded. */
export const currentMember = memberValue<MemberInfo>();

/** Whether there are messages that the member hasn't read. */
export function noteNewMessages(newMessageFlag: boolean): void {
  const member = currentMember.value;
  if (member) currentMember.publish({ ...member, newMessageFlag });
}

/** Known from the moment of the sign-in, before the record has come. */
export const currentMemberId = memberValue<string>('');
