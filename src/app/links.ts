import { VerificationCodes } from '#backend/models/account.ts';
import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import { onMemberReset } from '#core/member_reset.ts';
import {
  currentRouteName,
  isPageOpen,
  pushPage,
  replaceAllPages,
  showPage,
} from '#core/navigation/navigation.ts';
import { openRoutes, type Route } from '#core/navigation/stack.ts';
import { openLinkTarget, openPushTarget, showItem } from '#home/destinations.ts';
import { homeController } from '#home/home_controller.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import type { PushData } from '#platform/push_service.ts';
import { showErrorSnackbar } from '#ui_kit/feedback/feedback.tsx';

import { isVerification, isVerifying } from './member_prompts.ts';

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
      });
    },
  },
};

export function findPathTarget(link: URL): PathTarget | undefined {
  return pathTargets[link.pathname];
}

/** What a link from a mail carries, if it holds the code that this device has asked for last. */
function readCodes({ searchParams }: URL): VerificationCodes | null {
  const codes = VerificationCodes.read(Object.fromEntries(searchParams));
  const code = codes.verificationcode;
  // Without a code, the link would match a device that has never asked for one.
  return code && code === appValues.lastVerificationCode ? codes : null;
}

function refuseLink(): void {
  showErrorSnackbar(
    pair('Failed to verify, please try again.', 'لم يتم التأكيد بنجاح, الرجاء اعادة المحاولة'),
  );
}

const heldLinks: URL[] = [];
const heldPushes: PushData[] = [];
let pagesBelowVerification: readonly Route[] = [];
onMemberReset(() => {
  pagesBelowVerification = [];
  heldLinks.length = 0;
  heldPushes.length = 0;
});

export function holdLink(link: URL): void {
  heldLinks.push(link);
}

/**
 * A start doesn't wait until it is known whether the member must verify something. When they must, the verification takes
 * away the pages that have opened by then, such as a shared item's: they open again after it.
 */
export function holdPagesBelowVerification(): void {
  const [, ...aboveTabs] = openRoutes();
  const verification = aboveTabs.findIndex(({ name }) => isVerification(name));
  if (verification !== -1) pagesBelowVerification = aboveTabs.slice(0, verification);
}

/** Opens a link that arrives while the app runs. */
export function onIncomingLink(link: URL): void {
  holdLink(link);
  openHeldPages();
}

/** Opens what a push is about that the member has tapped on, perhaps to start the app. */
export function onTappedPush(push: PushData): void {
  heldPushes.push(push);
  openHeldPages();
}

/**
 * What links and pushes lead to waits until there is a page to open it from, and until a member has verified what they
 * must. A link also waits until the tabs know the categories that it may name.
 */
export function openHeldPages(): void {
  if (isPageOpen('SplashScreen') || isVerifying()) return;
  for (const { name, arguments: given } of pagesBelowVerification) void pushPage(name, given as never);
  pagesBelowVerification = [];
  for (const push of heldPushes.splice(0)) openPushTarget(push);
  const isHomeSettled = ['HomeLoaded', 'HomeFailed'].includes(homeController.state.type);
  const tabsAreWaiting = isPageOpen('MainShell') && !isHomeSettled && !categoriesFullList.value?.length;
  if (tabsAreWaiting) return;
  for (const link of heldLinks.splice(0)) {
    const target = findPathTarget(link);
    // On the welcome page there is nothing to come back to.
    if (target?.startsAtTabs && currentRouteName() === 'WelcomeScreen') replaceAllPages('MainShell');
    if (target) target.open(link);
    else openLinkTarget(link);
  }
}
