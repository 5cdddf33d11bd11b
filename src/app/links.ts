import { pagesOfVisitors } from '#auth/pages_of_visitors.ts';
import { VerificationCodes } from '#backend/models/account.ts';
import { currentMemberId } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { onMemberReset } from '#core/member_reset.ts';
import {
  canGoBack,
  isPageOpen,
  replaceAllPages,
  replaceFirstPage,
  showPage,
} from '#core/navigation/navigation.ts';
import { isWaiting } from '#core/navigation/overlays.ts';
import { openRoutes, type Route, topRoute, untilStack } from '#core/navigation/stack.ts';
import { isSignedIn, signedInFlag } from '#core/session.ts';
import { isForMembers, leadsToTabs, openLinkTarget, openPushTarget, showItem } from '#home/destinations.ts';
import { homeController } from '#home/home_controller.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import { showSignInPromptSheet } from '#member/SignInPrompt.tsx';
import type { PushData } from '#platform/push_service.ts';
import { showErrorSnackbar } from '#ui_kit/feedback/feedback.tsx';

import { makeRoomFor } from './sign_out.ts';
import { isVerifying } from './verification.ts';

interface PathTarget {
  /** The tabs lie below the page, also for a visitor who has not been through the first pages. */
  startsAtTabs?: true;
  open(link: URL): void;
}

/** The links of mails and of shared items are known by their whole path. */
const pathTargets: Record<string, PathTarget> = {
  '/productdetails': {
    startsAtTabs: true,
    open({ searchParams }) {
      const productId = searchParams.get('productid');
      if (productId) showItem(productId);
    },
  },
  '/verifyemail': {
    open(link) {
      const codes = readCodes(link);
      if (!codes) return refuseLink();
      showPage('CreateAccountScreen', {
        memberType: codes.corporatename ? 'corporate' : 'individual',
        socialType: 'email',
        codes,
        makeRoomFor,
      });
    },
  },
  '/forgotpassword': {
    open(link) {
      const codes = readCodes(link);
      if (!codes) return refuseLink();
      showPage('ResetPasswordScreen', {
        email: codes.email ?? '',
        verificationCode: codes.verificationcode ?? '',
        makeRoomFor,
      });
    },
  },
};

export const linkPaths: readonly string[] = Object.keys(pathTargets);

export function findPathTarget(link: URL): PathTarget | undefined {
  return pathTargets[link.pathname];
}

/** The links of mails are good for one time, and nobody else's business. */
export function carriesCode(link: URL): boolean {
  const target = findPathTarget(link);
  return target !== undefined && !target.startsAtTabs;
}

/** What a link from a mail carries. Whether its code is right is the back end's to say; without one it is of no use. */
function readCodes({ searchParams }: URL): VerificationCodes | null {
  const codes = VerificationCodes.read(Object.fromEntries(searchParams));
  return codes.verificationcode ? codes : null;
}

function refuseLink(): void {
  showErrorSnackbar(
    pair('Failed to verify, please try again.', 'لم يتم التأكيد بنجاح، الرجاء اعادة المحاولة'),
  );
}

const heldLinks: URL[] = [];
const heldPushes: PushData[] = [];

/** What was followed last, and the page that was on top then; none while it's still being asked where a push leads. */
interface Followed<What> {
  what: What;
  page: Route | undefined;
}
let followedLink: Followed<URL> | null = null;
let followedPush: Followed<PushData> | null = null;
/** For a member whose sign-in has expired. */
let kept: { memberId: string; links: readonly URL[]; pushes: readonly PushData[] } | null = null;
onMemberReset(() => {
  followedLink = null;
  followedPush = null;
  heldLinks.length = 0;
  heldPushes.length = 0;
});

export function holdLink(link: URL): void {
  heldLinks.push(link);
}

/** Where a guest was when they opened a link for members, or tapped on a push that is left from before. */
const pagesOfGuest = new WeakMap<URL | PushData, Route | undefined>();

/** What lies below the pages on which somebody signs in. */
const pageOfGuest = (): Route | undefined =>
  openRoutes().findLast(({ name }) => !pagesOfVisitors.includes(name));

function notePageOfGuest(opened: URL | PushData): void {
  if (!pagesOfGuest.has(opened)) pagesOfGuest.set(opened, pageOfGuest());
}

/** A guest who signs in for what another page shows wants that, not what they turned down or had open before. */
signedInFlag.subscribe((isMember) => {
  const page = pageOfGuest();
  if (!isMember || !page || page.name === 'MainShell') return;
  kept = null;
  for (const held of [heldLinks, heldPushes] as (URL | PushData)[][]) {
    const wanted = held.filter((each) => !pagesOfGuest.has(each) || pagesOfGuest.get(each)?.key === page.key);
    held.splice(0, held.length, ...wanted);
  }
});

/** What hasn't been followed yet, and what still is on the screen, or below it. The tabs always are. */
function unfinished<What>(followed: Followed<What> | null, held: readonly What[]): What[] {
  const page = followed?.page;
  const isOpen = !page || openRoutes().some(({ key, name }) => name !== 'MainShell' && key === page.key);
  return followed && isOpen ? [followed.what, ...held] : [...held];
}

/**
 * An expired sign-in takes away what links and pushes have led to: the same member finds it once they are signed in
 * again. Gives the links that a guest may follow at once; who has gone on from there has something else in mind. The tabs
 * wait, since whoever was a member signs in first.
 */
export function keepPagesForMember(): readonly URL[] {
  const links = unfinished(followedLink, heldLinks);
  const isForGuests = (link: URL) => !isForMembers(link) && !leadsToTabs(link);
  kept = {
    memberId: currentMemberId.value ?? '',
    links: links.filter((link) => !isForGuests(link)),
    pushes: unfinished(followedPush, heldPushes),
  };
  const hasGoneOn = followedLink?.page?.key !== topRoute()?.key;
  return links.filter((link) => isForGuests(link) && !(hasGoneOn && link === followedLink?.what));
}

function resumeKeptPages(): void {
  if (kept?.memberId === currentMemberId.value) {
    heldLinks.unshift(...(kept?.links ?? []));
    heldPushes.unshift(...(kept?.pushes ?? []));
  }
  kept = null;
}

export function followLink(link: URL): void {
  const target = findPathTarget(link);
  if (target) target.open(link);
  else openLinkTarget(link);
  followedLink = { what: link, page: topRoute() };
}

async function followPush(push: PushData): Promise<void> {
  followedPush = { what: push, page: undefined };
  await openPushTarget(push);
  followedPush = { what: push, page: topRoute() };
}

/** Opens a link that arrives while the app runs. A guest among the tabs is asked to sign in for what only members have. */
export function onIncomingLink(link: URL): void {
  holdLink(link);
  openHeldPages();
  if (heldLinks.includes(link) && isPageOpen('MainShell') && !isSignedIn() && isForMembers(link))
    void askToSignIn();
}

/** The page on which a guest is being asked to sign in. */
let askedOn: number | undefined;

/** Who taps the same link again, or another one, is asked once. */
async function askToSignIn(): Promise<void> {
  const page = topRoute()?.key;
  if (askedOn === page || isPageOpen('SignInScreen')) return;
  askedOn = page;
  await showSignInPromptSheet(pair('Please login to open this page', 'الرجاء تسجيل الدخول لفتح هذه الصفحة'));
  if (askedOn === page) askedOn = undefined;
}

/** Opens what a push is about that the member has tapped on, perhaps to start the app. */
export function onTappedPush(push: PushData): void {
  heldPushes.push(push);
  openHeldPages();
}

function areTabsReady(): boolean {
  const isHomeSettled = ['HomeLoaded', 'HomeFailed'].includes(homeController.state.type);
  return isHomeSettled || Boolean(categoriesFullList.value?.length);
}

/** By then, what has been sent has closed or replaced the pages that it was sent from. */
const settledMilliseconds = 300;

async function openOnceNothingIsSent(): Promise<void> {
  await untilStack(() => !isWaiting());
  setTimeout(openHeldPages, settledMilliseconds);
}

/**
 * What links and pushes lead to waits until there is a page to open it from, until a member has verified what they must,
 * and while something is being sent. A link also waits until the tabs know the categories that it may name.
 */
export function openHeldPages(): void {
  if (isPageOpen('SplashScreen') || isVerifying()) return;
  if (isWaiting()) return void openOnceNothingIsSent();
  if (isSignedIn()) {
    resumeKeptPages();
    heldPushes.splice(0).forEach((push) => void followPush(push));
  }
  heldPushes.forEach(notePageOfGuest);
  if (isPageOpen('MainShell') && !areTabsReady()) return;
  for (const link of heldLinks.splice(0)) {
    const target = findPathTarget(link);
    const isAmongTabs = !target && leadsToTabs(link);
    const opensTabs = !isPageOpen('MainShell') && (isAmongTabs || target?.startsAtTabs);
    // Whoever comes back from there, or signs in for it, is among the tabs.
    if (opensTabs && canGoBack()) replaceFirstPage('MainShell');
    else if (opensTabs) replaceAllPages('MainShell');
    const awaitsMember = !isSignedIn() && isForMembers(link);
    if (awaitsMember) notePageOfGuest(link);
    if (awaitsMember || (opensTabs && !target)) holdLink(link);
    else followLink(link);
  }
}
