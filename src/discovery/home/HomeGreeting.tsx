/*
 * Draws the top of the home page: where the member is, a bell for notifications, a greeting by
 * name and, if the account is paused, the banner for it. Being signed in and having the member's
 * data are separate conditions, since the data may still be missing when the session is there. The
 * place and the bell open pages, but the bell asks guests to sign in first.
 */
import Bell from 'lucide-react/icons/bell';
import ChevronRight from 'lucide-react/icons/chevron-right';
import MapPin from 'lucide-react/icons/map-pin';
import type { ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { appValues } from '#core/app_values.ts';
import { currentMember } from '#core/current_member.ts';
import { pair, pairOrOther } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { isSignedIn } from '#core/session.ts';
import { hasUnreadNotificationsFlag } from '#member/push.ts';
import { showSignInPromptSheet } from '#member/SignInPrompt.tsx';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';

import { HolidayModeBanner } from './HolidayModeBanner.tsx';
import styles from './HomeGreeting.module.css';

export function HomeGreeting(): ReactNode {
  const member = useObservable(currentMember);
  const hello = pair('Hello', 'مرحبا');
  // Guests get "Hello!" in the top row. Members get their place there, and "Hello, Faisal!" below
  // it once the first name is known. The strict comparison with false keeps the pause banner away
  // while isActive is unknown.
  return (
    <header className={styles.greeting}>
      <div className={styles.row}>
        {isSignedIn() ? <Place member={member} /> : <Hello words={hello} />}
        <NotificationsBell />
      </div>
      {member?.firstName && <Hello words={hello + pair(', ', '، ')} name={member.firstName} />}
      {member?.isActive === false && <HolidayModeBanner />}
    </header>
  );
}

/**
 * The exclamation mark stands outside CutText, so it stays when a long name is cut.
 */
function Hello({ words, name }: { words: string; name?: string }): ReactNode {
  return (
    <h1 className={classNames(text.brandBold22, styles.hello)}>
      <span>{words}</span>
      <span className={styles.called}>
        {name && <CutText>{name}</CutText>}
        <span className={styles.mark}>!</span>
      </span>
    </h1>
  );
}

/**
 * An empty string from placeOf leads to the general label, which is why the fallback uses || and
 * not ??.
 */
function Place({ member }: { member: MemberInfo | null | undefined }): ReactNode {
  return (
    <button
      type="button"
      className={styles.place}
      onClick={() => void pushPage('CountryCityPage')}
      data-easy-tap
    >
      <MapPin size="18rem" strokeWidth={2.2} aria-hidden />
      <span className={classNames(text.inkRegular14, text.oneLine)}>
        {placeOf(member) || pair('Country & City', 'البلد والمدينة')}
      </span>
      <ChevronRight size="14rem" strokeWidth={2.6} aria-hidden data-mirrored />
    </button>
  );
}

/** "Saudi Arabia, Riyadh" */
function placeOf(member: MemberInfo | null | undefined): string {
  const country = appValues.configuredCountries.find(({ id }) => id === member?.countryId);
  // The city is searched only within the country found, so a city without a known country gives no
  // name.
  const city = country?.cities?.find((each) => each?.id === member?.cityId);
  const names = [
    pairOrOther(country?.name, country?.arabicName),
    pairOrOther(city?.cityname, city?.arabicCityName),
  ];
  // Missing names are dropped before joining: a country alone gives "Saudi Arabia" without a
  // comma, and neither gives an empty string.
  return names.filter(Boolean).join(pair(', ', '، '));
}

function NotificationsBell(): ReactNode {
  // A value that isn't there yet counts as nothing unread.
  const hasUnread = useObservable(hasUnreadNotificationsFlag) === true;
  return (
    <IconButton
      label={
        hasUnread
          ? pair('Notifications, some unread', 'التنبيهات، بعضها غير مقروء')
          : pair('Notifications', 'التنبيهات')
      }
      className={classNames(styles.bell, hasUnread && styles.unread)}
      onPressed={openNotifications}
    >
      <Bell size="24rem" strokeWidth={2} aria-hidden />
    </IconButton>
  );
}

/**
 * The session is read at the tap and not while drawing, so the choice fits whoever is signed in by
 * then.
 */
function openNotifications(): void {
  if (isSignedIn()) void pushPage('NotificationsPage');
  else
    void showSignInPromptSheet(
      pair('Please login to access the notification page', 'الرجاء تسجيل الدخول للوصول إلى صفحة التنبيهات'),
    );
}
