import { trackEvent } from '#core/analytics.ts';
import { isPageOpen, replaceAllPages } from '#core/navigation/navigation.ts';
import { ObservableValue } from '#core/observable.ts';
import { isSignedIn } from '#core/session.ts';
import { isTab, leadsToTabs, prepareLinkTarget } from '#home/destinations.ts';
import { readLaunchLink } from '#platform/links.ts';

import { findPathTarget, followLink, holdLink, onIncomingLink, openHeldPages } from './links.ts';
import { openStartPage } from './start_page.ts';

/**
 * The link that started the app is looked at twice, once in each place: the splash knows the links of mails and of
 * shared items by their path, and begins with the tab that is meant; the tabs know all others. A later splash, after a
 * change of language for instance, must not open an old link again.
 */
let seenBySplash = false;
let seenByTabs = false;

/** What the launch link means opens above the tabs once they are ready. */
export const isLinkAwaited = new ObservableValue(false);

let beganAsMember = false;

/** For who is signed in: what the link is about is asked for together with the feed. */
export async function prepareInitialLink(): Promise<void> {
  beganAsMember = true;
  const link = seenBySplash ? null : await readLaunchLink();
  if (link) prepareLinkTarget(link);
}

/** Leads from the splash to the page that the launch link means, or to the start page. */
export async function handleInitialLink(): Promise<void> {
  void trackEvent('Application Opened', {});
  const link = seenBySplash ? null : await readLaunchLink();
  seenBySplash = true;
  const target = link ? findPathTarget(link) : undefined;
  // An expired sign-in leads to the welcome page, whether that turns out now or later.
  const hasExpired = beganAsMember && !isSignedIn();
  if (target?.startsAtTabs || (link && leadsToTabs(link) && !hasExpired)) replaceAllPages('MainShell');
  else await openStartPage();
  if (link && target) followLink(link);
  // Another link may have been opened meanwhile.
  if (link && !target && !seenByTabs) followFromStart(link);
  openHeldPages();
}

function followFromStart(link: URL): void {
  if (!isPageOpen('MainShell')) {
    // A tab is only missing when the sign-in has expired. It opens once there are tabs again.
    if (!leadsToTabs(link)) openLaterLink(link);
  } else if (isTab(link)) {
    seenByTabs = true;
    followLink(link);
  } else {
    isLinkAwaited.publish(true);
  }
}

/** Whoever opens another link no longer waits for the one that has started the app. */
export function openLaterLink(link: URL): void {
  seenByTabs = true;
  onIncomingLink(link);
}

/**
 * Opens what links mean among the tabs, the launch link too. By the time that one is read, the page for a verification
 * that is due has opened.
 */
export async function openLinksAmongTabs(): Promise<void> {
  const link = await readLaunchLink();
  if (link && !seenByTabs && !findPathTarget(link)) holdLink(link);
  seenByTabs = true;
  openHeldPages();
  isLinkAwaited.publish(false);
}
