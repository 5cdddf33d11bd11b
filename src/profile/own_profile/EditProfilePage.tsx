/*
 * Shows members their own profile in sections and leads to the pages where each part is changed.
 * The page watches the current member and hands the record down to the sections, which keep no
 * copy of it, so a saved change appears here without being passed back. The proof of identity is
 * the exception: its picture comes from an observable of its own, and an unapproved one makes the
 * page ask for the record again.
 */
import BadgeCheck from 'lucide-react/icons/badge-check';
import Building from 'lucide-react/icons/building-2';
import ChevronRight from 'lucide-react/icons/chevron-right';
import Hourglass from 'lucide-react/icons/hourglass';
import IdCard from 'lucide-react/icons/id-card';
import Settings from 'lucide-react/icons/settings';
import SlidersHorizontal from 'lucide-react/icons/sliders-horizontal';
import Smartphone from 'lucide-react/icons/smartphone';
import TextQuote from 'lucide-react/icons/text-quote';
import UserRound from 'lucide-react/icons/user-round';
import { useEffect, type ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { isCompany } from '#member/company.ts';
import { idProofImage } from '#member/id_proof_image.ts';
import { MissingRecord } from '#member/MissingRecord.tsx';
import { userInfoController } from '#member/user_info_controller.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { BackButton, IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { PlainPage } from '#ui_kit/frames/PlainPage.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { usePictureAddress } from '#ui_kit/pictures/picture_address.ts';
import { text, writtenParagraph } from '#ui_kit/styles/text.ts';
import { NameText } from '#ui_kit/texts/NameText.tsx';

import { memberSinceText } from '../member_since.ts';
import { ProfileFrame } from '../ProfileFrame.tsx';
import { PromptCard } from '../PromptCard.tsx';
import { VerificationBadges } from '../VerificationBadges.tsx';
import styles from './EditProfilePage.module.css';
import { OwnPhoto } from './OwnPhoto.tsx';
import { ProfileFact, ProfileSection } from './ProfileSection.tsx';

/** All that members tell about themselves; each part is changed on a page of its own. */
export function EditProfilePage(): ReactNode {
  // Watching the member, instead of reading the value once, is what redraws the page after an edit
  // page above it has saved.
  const member = useObservable(currentMember);
  // Past this point there is a member, so the sections needn't deal with a missing one.
  if (!member) {
    return (
      <PlainPage>
        <MissingRecord />
      </PlainPage>
    );
  }
  // The prompt to verify appears only when hasIdProof is exactly false. If that isn't known,
  // IdProofSection is used, which draws nothing unless it has a picture to show.
  return (
    <ProfileFrame
      name={member.fullName ?? ''}
      start={<BackButton />}
      end={
        <IconButton
          label={pair('Account Settings', 'إعدادات الحساب')}
          onPressed={() => void pushPage('AccountSettingsPage')}
        >
          <Settings size="24rem" strokeWidth={2} aria-hidden />
        </IconButton>
      }
      photo={<OwnPhoto member={member} />}
    >
      <div className={styles.sections}>
        <NameSection member={member} />
        {member.hasIdProof === false ? <IdProofPrompt /> : <IdProofSection member={member} />}
        <MobileSection member={member} />
        <BiographySection member={member} />
        <PreferencesSection member={member} />
        <AppButton
          tone="light"
          label={pair('View profile as public', 'كيف يظهر حسابك للآخرين؟')}
          onPressed={() => void pushPage('PublicProfilePreview')}
        />
      </div>
    </ProfileFrame>
  );
}

interface MemberProps {
  member: MemberInfo;
}

/**
 * Shows the name, the kind of account, the time of joining and the badges. The English word for
 * the kind of account comes from the record, while the Arabic one is chosen here.
 */
function NameSection({ member }: MemberProps): ReactNode {
  const { fullName, memberType, joinedDate } = member;
  // This one answer decides the pencil, the icon and the Arabic label, so a company has neither a
  // way to edit its name nor the sign of a person.
  const isPerson = !isCompany(member);
  // This is an empty text when the date of joining isn't known, and then the whole paragraph is
  // left out.
  const memberSince = memberSinceText(joinedDate);
  return (
    <ProfileSection
      title={pair('Name', 'الاسم')}
      // A company's name is that of its licence.
      {...(isPerson && { onEdit: () => void pushPage('EditNamePage') })}
    >
      <ProfileFact Icon={IdCard}>
        <span data-large-title>
          <NameText>{fullName}</NameText>
        </span>
      </ProfileFact>
      <ProfileFact Icon={isPerson ? UserRound : Building}>
        {pair(memberType ?? '', isPerson ? 'حساب شخصي' : 'شركة')}
      </ProfileFact>
      {memberSince && <p className={text.quietRegular13}>{memberSince}</p>}
      <VerificationBadges member={member} />
    </ProfileSection>
  );
}

/**
 * Stands in for the ID section as long as no proof was handed in, and leads to the same page as
 * that section's pencil.
 */
function IdProofPrompt(): ReactNode {
  return (
    <PromptCard
      Icon={BadgeCheck}
      tone="accent"
      label={pair('ID Verification is required', 'يجب التحقق من الهوية')}
      action={pair('Verify Now', 'تحقق الآن')}
      onTap={() => void pushPage('AddIdProofPage')}
    />
  );
}

/**
 * Shows the picture that was handed in, with a note below it while the review lasts. The pencil
 * stays in both cases, so another picture can be sent.
 */
function IdProofSection({ member: { hasApprovedIdProof } }: MemberProps): ReactNode {
  const image = useObservable(idProofImage) ?? null;
  // Only an explicit false means that the review is still going on; null or undefined brings
  // neither the note nor another request.
  const isChecked = hasApprovedIdProof !== false;
  // Asks once when the section appears unapproved. If the new record still says false, isChecked
  // hasn't changed and the effect doesn't run again, so the answer can't start a loop. If it says
  // true, the effect runs but asks for nothing.
  useEffect(() => {
    // It may be approved by now.
    if (!isChecked) void userInfoController.add({ type: 'UserInfoRequested' });
  }, [isChecked]);
  // The picture is either a Blob, which needs an address made for it, or something that can be
  // used as it is. Hooks must run on every render, so this one is called with null in the second
  // case, and the image itself is then the fallback.
  const address = usePictureAddress(image instanceof Blob ? image : null) ?? image;
  // This covers no picture at all as well as a Blob that has no address yet. It has to stand below
  // the hooks, since returning before one of them would change their order between renders.
  if (typeof address !== 'string') return null;
  return (
    <ProfileSection title={pair('ID Proof', 'اثبات الهوية')} onEdit={() => void pushPage('AddIdProofPage')}>
      <NetworkImageView className={styles.idProof} url={address} />
      {!isChecked && (
        <ProfileFact Icon={Hourglass}>
          {pair(
            'Our team is reviewing your ID. It will be verified soon.',
            'يراجع فريقنا هويتك حالياً، وسيتم توثيقها قريباً.',
          )}
        </ProfileFact>
      )}
    </ProfileSection>
  );
}

/**
 * Without a number the title is marked as missing and the fact is left out, while the pencil stays
 * as the way to add one. The number is forced left to right, or the plus sign could end up on the
 * wrong side in Arabic.
 */
function MobileSection({ member: { mobile } }: MemberProps): ReactNode {
  return (
    <ProfileSection
      title={pair('Mobile Number', 'رقم الهاتف المحمول')}
      isMissing={!mobile}
      onEdit={() => void pushPage('EditMobilePage')}
    >
      {mobile && (
        <ProfileFact Icon={Smartphone}>
          <bdo dir="ltr">{mobile}</bdo>
        </ProfileFact>
      )}
    </ProfileSection>
  );
}

/**
 * An empty biography counts as missing just like null, which is why the invitation to write one
 * follows || and not ??.
 */
function BiographySection({ member: { biography } }: MemberProps): ReactNode {
  return (
    <ProfileSection
      title={pair('Biography', 'السيرة الذاتية')}
      isMissing={!biography}
      onEdit={() => void pushPage('EditBiographyPage')}
    >
      <ProfileFact Icon={TextQuote} className={writtenParagraph(biography)}>
        {biography ||
          pair(
            'Describe yourself, it will help other users trust you more.',
            'أخبرنا المزيد عنك. هذا يساعد المستخدمين على معرفتك أكثر.',
          )}
      </ProfileFact>
    </ProfileSection>
  );
}

/**
 * There is no onEdit here, so the section gets no pencil; the whole row is the button instead. The
 * flag in the record marks the title as long as the preferences are still to be updated.
 */
function PreferencesSection({ member: { updateYourPreferencesFlag } }: MemberProps): ReactNode {
  return (
    <ProfileSection title={pair('Personalization', 'خصص تجربتك')} isMissing={updateYourPreferencesFlag}>
      <button
        type="button"
        className={styles.preferences}
        onClick={() => void pushPage('TailorQuestionsScreen')}
        data-easy-tap
      >
        <ProfileFact Icon={SlidersHorizontal}>
          {pair('Update your preferences', 'عدّل خياراتك المفضلة')}
        </ProfileFact>
        <ChevronRight size="18rem" strokeWidth={2.6} aria-hidden data-mirrored />
      </button>
    </ProfileSection>
  );
}
