/*
 * Draws the rentals tab: a list for members, and for guests an invitation to sign in. Which side
 * is shown, renting or lending, and whether it is the past, live in shared flags, not in the state
 * of a component. The buttons here merely publish to those flags, and the views draw themselves
 * again from them. A change of side, of past or present, or a new visit to the tab replaces the
 * list and scrolls back to the top.
 */
import { type ReactNode, type RefObject, useLayoutEffect, useRef } from 'react';

import { pair } from '#core/language.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { signedInFlag } from '#core/session.ts';
import { showSignInPromptSheet } from '#member/SignInPrompt.tsx';
import { pastRentalsFlag, rentalsTabVisits, rentingFlag } from '#orders/shown_rentals.ts';
import { BackButton } from '#ui_kit/buttons/IconButton.tsx';
import { CollapsingFrame } from '#ui_kit/frames/CollapsingFrame.tsx';
import { useIsInSight } from '#ui_kit/frames/page_in_sight.ts';
import { scrollerAround } from '#ui_kit/lists/scroller_around.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './MyRentalsScreen.module.css';
import { LendSomething, RentalsList, RentSomething } from './RentalsList.tsx';
import { SideSwitch } from './SideSwitch.tsx';

/** The tab "My Rentals". */
export function MyRentalsScreen(): ReactNode {
  return useObservable(signedInFlag) ? <RentalsTabView /> : <GuestRentals />;
}

function RentalsTabView(): ReactNode {
  // As long as nothing has been published, the tab shows what the member rents now.
  const isRenting = useObservable(rentingFlag) ?? true;
  const isPast = useObservable(pastRentalsFlag) ?? false;
  const isInSight = useIsInSight();
  // Serves as the key of the list, such as "true false 3". When one of its parts changes, React
  // mounts a new RentalsList in place of the old one, so nothing of its state is carried over.
  const list = `${isRenting} ${isPast} ${useObservable(rentalsTabVisits)}`;
  const listRef = useStartAtTop(list);

  // True means that the back action has been used up here: it leads from past rentals to the
  // present ones. Out of sight the tab must decline, or it would swallow a step back meant for
  // another page.
  useBackAction(() => {
    if (!isInSight || !isPast) return false;
    leavePastRentals();
    return true;
  });

  return (
    <RentalsFrame
      title={isPast ? pair('Past Rentals', 'الإيجارات القديمة') : pair('My Rentals', 'طلباتي')}
      start={isPast && <BackButton onPressed={leavePastRentals} />}
      isRenting={isRenting}
      onChoose={chooseSide}
    >
      <div ref={listRef}>
        <RentalsList key={list} isRenting={isRenting} isPast={isPast} />
      </div>
    </RentalsFrame>
  );
}

/**
 * Guests and members share this, so a side chosen before signing in still holds afterwards.
 */
function chooseSide(isRenting: boolean): void {
  rentingFlag.publish(isRenting);
}

function leavePastRentals(): void {
  pastRentalsFlag.publish(false);
}

/** The list before may have been scrolled far down. */
function useStartAtTop(list: string): RefObject<HTMLDivElement | null> {
  const listRef = useRef<HTMLDivElement>(null);
  // A layout effect runs before the browser paints, so the new list is never seen at the old
  // scroll position.
  useLayoutEffect(() => {
    if (listRef.current) scrollerAround(listRef.current).scrollTop = 0;
  }, [list]);
  return listRef;
}

/** What a guest would find here, once they have signed in. */
function GuestRentals(): ReactNode {
  // Whoever signs in from one side stays there.
  const isRenting = useObservable(rentingFlag) ?? true;
  // Both cards are in the page at once, and data-side tells the styles which side is on. The other
  // card is inert, which keeps it from being tapped or focused.
  return (
    <RentalsFrame title={pair('My Rentals', 'طلباتي')} isRenting={isRenting} onChoose={chooseSide}>
      <div className={styles.guest} data-side={isRenting ? 'renting' : 'lending'}>
        <div inert={!isRenting}>
          <RentSomething onPressed={signInToRent} />
        </div>
        <div inert={isRenting}>
          <LendSomething onPressed={signInToLend} />
        </div>
      </div>
    </RentalsFrame>
  );
}

function signInToRent(): void {
  void showSignInPromptSheet(
    pair('Please login to start renting items', 'الرجاء تسجيل الدخول لبدء تأجير الغرض'),
  );
}

function signInToLend(): void {
  void showSignInPromptSheet(
    pair('Please login to start posting items', 'الرجاء تسجيل الدخول لبدء نشر الغرض'),
  );
}

interface RentalsFrameProps {
  title: string;
  start?: ReactNode;
  isRenting: boolean;
  onChoose: (isRenting: boolean) => void;
  children: ReactNode;
}

function RentalsFrame({ title, start, isRenting, onChoose, children }: RentalsFrameProps): ReactNode {
  return (
    <CollapsingFrame
      headerHeight={116}
      lipHeight={20}
      title={title}
      start={start}
      heading={<h1 className={text.whiteBold20}>{title}</h1>}
    >
      <div className={styles.sides}>
        <SideSwitch isRenting={isRenting} onChoose={onChoose} />
      </div>
      <div className={styles.body}>{children}</div>
    </CollapsingFrame>
  );
}
