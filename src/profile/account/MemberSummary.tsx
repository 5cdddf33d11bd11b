/*
 * Draws the head of the account tab for somebody signed in: name and photo, shortcuts, counters,
 * and prompts for what is still to do. Each part decides for itself whether the record it needs is
 * there, so the page fills up around the shortcuts, which are always shown. The state of the home
 * load is used for one thing only, to tell a record that is late from one that failed to come.
 */
import type { LucideIcon } from 'lucide-react';
import CalendarClock from 'lucide-react/icons/calendar-clock';
import Heart from 'lucide-react/icons/heart';
import Package from 'lucide-react/icons/package';
import UserRound from 'lucide-react/icons/user-round';
import UserRoundPen from 'lucide-react/icons/user-round-pen';
import type { ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { appValues } from '#core/app_values.ts';
import { useControllerState } from '#core/controller.ts';
import { formatThousands, toWholeAmount } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PlainPageName } from '#core/navigation/pages.ts';
import { homeController } from '#home/home_controller.ts';
import { openDraftsOrNewListing } from '#items/new_listing.ts';
import { useMemberPhoto } from '#member/member_photo.ts';
import { MissingRecord } from '#member/MissingRecord.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { UserAvatar } from '#ui_kit/pictures/UserAvatar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';
import { NameText } from '#ui_kit/texts/NameText.tsx';

import { FiguresCard } from '../FiguresCard.tsx';
import { PromptCard } from '../PromptCard.tsx';
import styles from './MemberSummary.module.css';

/** The top of a member's tab. Until the record has come, only what needs no record is there. */
export function MemberSummary({ member }: { member: MemberInfo | null }): ReactNode {
  // Only the type of the state matters here. While the load is still running, a missing record
  // shows nothing in its place; MissingRecord appears once the type is 'HomeFailed'.
  const { type: home } = useControllerState(homeController);
  // With no record and no failure, the four shortcuts are all there is. With a record, the name
  // comes before them and the counters after, and a failed home load no longer matters, since
  // MissingRecord also asks for the record to be absent.
  return (
    <>
      {member && <NameAndPhoto member={member} />}
      {/* The home load brings the record, as a rule. */}
      {!member && home === 'HomeFailed' && <MissingRecord />}
      <div className={styles.shortcuts}>
        <Shortcut Icon={UserRound} label={pair('My Profile', 'حسابي')} page="EditProfilePage" />
        <Shortcut Icon={Package} label={pair('My items', 'أغراضي')} page="MyItemsScreen" />
        <Shortcut Icon={Heart} label={pair('Favorites', 'قائمتي المفضلة')} page="FavoritesPage" />
        <Shortcut
          Icon={CalendarClock}
          label={pair('Past rentals', 'الإيجارات القديمة')}
          page="PreviousRentalsScreen"
        />
      </div>
      {member && <Counters member={member} />}
      {member?.biography && member.updateYourPreferencesFlag && (
        <div className={styles.prompt}>
          <PromptCard
            Icon={UserRoundPen}
            label={pair('Complete your profile', 'أكمل ملفك الشخصي')}
            onTap={() => void pushPage('EditProfilePage')}
          />
        </div>
      )}
      {member?.hasItems === false && <FirstItemBanner />}
    </>
  );
}

/**
 * A component of its own because useMemberPhoto needs a member. MemberSummary may have none, and
 * it can't call a hook behind a condition, but it can leave out a whole component.
 */
function NameAndPhoto({ member }: { member: MemberInfo }): ReactNode {
  // The avatar takes the finished photo, unlike ProfilePhoto, which looks it up for itself.
  const photo = useMemberPhoto(member);
  return (
    <header className={styles.header}>
      <UserAvatar photo={photo} size="large" />
      <h1 className={classNames(text.brandBold22, text.headline, styles.name)}>
        <CutText lines={2}>
          <NameText>{member.fullName}</NameText>
        </CutText>
      </h1>
    </header>
  );
}

interface ShortcutProps {
  Icon: LucideIcon;
  label: string;
  /**
   * Limited to the names in PlainPageName, since the shortcut pushes the page without any values.
   */
  page: PlainPageName;
}

function Shortcut({ Icon, label, page }: ShortcutProps): ReactNode {
  return (
    <button type="button" className={styles.shortcut} onClick={() => void pushPage(page)}>
      <span className={styles.disc}>
        <Icon size="24rem" strokeWidth={2} aria-hidden />
      </span>
      <span className={classNames(text.inkRegular12, text.headline, text.centred)}>{label}</span>
    </button>
  );
}

/**
 * Three figures from the record. The revenue passes through toWholeAmount before it is formatted
 * and carries the currency, while the other two are plain counts and go without a unit.
 * FiguresCard uses the labels as keys, so they must differ from each other in either language.
 */
function Counters({ member }: { member: MemberInfo }): ReactNode {
  return (
    <div className={styles.counters}>
      <FiguresCard
        figures={[
          {
            label: pair('My Revenue', 'ايراداتي'),
            value: formatThousands(toWholeAmount(member.zumbalOwedAmount, 2)),
            unit: appValues.currencyCode,
          },
          { label: pair('My Rentals', 'إيجاراتي'), value: formatThousands(member.rentedItemsCount) },
          { label: pair('Items Rented', 'الأغراض المؤجرة'), value: formatThousands(member.lendedItemsCount) },
        ]}
      />
    </div>
  );
}

/** The drawing leaves the start side to the texts. */
function FirstItemBanner(): ReactNode {
  // Arabic has a drawing of its own, because its start side is the right one and the texts lie
  // there. MemberSummary shows the banner only when hasItems is exactly false, so a record that
  // hasn't come doesn't claim that there are no items.
  const picture = pair('images/ic_no_posted_bg', 'images/ic_no_posted_bg_ar');
  return (
    <button type="button" className={styles.banner} onClick={openDraftsOrNewListing}>
      <AssetPicture name={picture} className={styles.drawing} />
      <span className={styles.invitation}>
        <span className={classNames(text.brandBold15, text.headline)}>
          {pair('You have no listed items', 'لا يوجد لديك أغراض مدرجة !')}
        </span>
        <span className={classNames(text.inkRegular13, text.headline)}>
          {pair('Post an item and make extra cash', 'أضف الغرض و\u00A0إكسب نقود إضافية')}
        </span>
        <span className={classNames(text.brandBold13, text.capitals, styles.post)}>
          {upperLabel(pair('POST ITEM >', 'أضف غرض >'))}
        </span>
      </span>
    </button>
  );
}
