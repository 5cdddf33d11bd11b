/*
 * Fetches one member's public record and shows it in a profile frame. The frame and its close
 * button are there from the start, with a loader inside until the record arrives. Changes to
 * orders trigger the same `load` as the first visit and the retry button.
 */
import type { ReactNode } from 'react';

import { callBackend } from '#backend/client.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { failureTexts } from '#ui_kit/feedback/FailureView.tsx';
import { Loader } from '#ui_kit/feedback/LoadingView.tsx';
import { PoorConnectionPage } from '#ui_kit/feedback/PoorConnectionPage.tsx';

import { ProfileFrame } from '../ProfileFrame.tsx';
import { ProfilePhoto } from '../ProfilePhoto.tsx';
import { PublicProfile } from './PublicProfile.tsx';

/**
 * Gives the photo both of its picture fields as null until there is a record.
 */
const noPhoto = { userImage: null, profileImage: null };

/** Any member as others see them. */
export function MemberProfilePage({ memberId }: { memberId: string }): ReactNode {
  const {
    value: member,
    isLoading,
    failure,
    load,
  } = useLoading(() => callBackend('getMemberInfo', { query: { memberId } }), memberId);
  // The review that was just written is there.
  useChangesInSight(['orders'], load);

  // Both conditions are needed: a record still held keeps the profile on screen when a later load
  // fails, and a retry under way brings back the loader.
  if (!member && !isLoading) {
    return (
      <PoorConnectionPage
        {...(failure && failureTexts(failure))}
        buttonLabel={pair('Retry', 'اعادة المحاولة')}
        onRetry={() => void load()}
      />
    );
  }
  return (
    <ProfileFrame
      name={member?.publicName ?? ''}
      end={<CloseButton />}
      photo={<ProfilePhoto member={member ?? noPhoto} />}
    >
      {member ? (
        <PublicProfile member={member} />
      ) : (
        <div data-late>
          <Loader />
        </div>
      )}
    </ProfileFrame>
  );
}
