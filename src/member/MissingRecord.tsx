import type { ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { currentMember } from '#core/current_member.ts';
import { type Outcome, useLoading } from '#core/loading.ts';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';

import { userInfoController } from './user_info_controller.ts';

/** Stands where the member's record is needed and couldn't be had so far: it is asked for again. */
export function MissingRecord(): ReactNode {
  const loading = useLoading(loadMember);
  return <LoadedView loading={loading}>{() => null}</LoadedView>;
}

async function loadMember(): Promise<Outcome<MemberInfo>> {
  const loaded = await userInfoController.add({ type: 'UserInfoRequested' });
  // What draws the record follows `currentMember`, whoever has loaded it.
  if (currentMember.value) return { kind: 'done', data: currentMember.value };
  return loaded as Extract<typeof loaded, { type: 'UserInfoFailed' }>;
}
