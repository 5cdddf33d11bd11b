import { noteNews } from '#backend/changes.ts';
import { PushPayload } from '#backend/models/messages.ts';
import { currentMember, noteNewMessages } from '#core/current_member.ts';
import { currentLanguageCode } from '#core/language.ts';
import { readPushEnabled, savePushEnabled } from '#core/member_store.ts';
import { isOnTop } from '#core/navigation/navigation.ts';
import { memberValue } from '#core/observable.ts';
import { currentSession } from '#core/session.ts';
import { settings } from '#core/settings.ts';
import { leaveEngagement, passPushToken, startEngagement } from '#platform/engagement.ts';
import { openPushService, type PushData, type PushService } from '#platform/push_service.ts';

export const hasUnreadNotificationsFlag = memberValue<boolean>();
/** Whether push notifications are wanted on this device. */
export const pushEnabledFlag = memberValue<boolean>();

const { moengage: engagementId } = settings.serviceKeys;

/** None until the app listens, and where the installation has no push service. */
let service: Promise<PushService | null> = Promise.resolve(null);

/** Listens from the start of the app on, since the tap on a push may have brought it about. */
export function listenToPushes(openTapped: (push: PushData) => void): void {
  service = openPushService(
    { appId: settings.pushAppId, browserAddress: settings.pushAddressInBrowser },
    {
      onArrival: notePush,
      onTap: openTapped,
      onToken: (token) => void passPushToken(engagementId, token),
    },
  ).catch(() => null);
}

/** Whether this installation can send any to this device. */
export async function hasPushService(): Promise<boolean> {
  return (await service) !== null;
}

/** Tells the app what a push has brought. True for a message that the member sees arrive: the device needn't show it. */
function notePush(push: PushData): boolean {
  const isMessage = push['target'] === 'NotificationType.messages';
  const isSeen = isMessage && isConversationInSight(readPushPayload(push)?.OrderId ?? '');
  if (!isSeen) hasUnreadNotificationsFlag.publish(true);
  if (isMessage && !isSeen) noteNewMessages(true);
  // What the push tells has to be true of the page below it, too.
  noteNews(isMessage ? 'messages' : 'orders');
  return isSeen;
}

function isConversationInSight(orderId: string): boolean {
  return orderId !== '' && !document.hidden && isOnTop('ChatPage', { orderId });
}

/** What the push is about: JSON text. */
export function readPushPayload({ object }: PushData): PushPayload | null {
  try {
    return PushPayload.read(JSON.parse(String(object)));
  } catch {
    return null;
  }
}

/** What the member has chosen on this device, or else for their account. */
export async function wantsPushes(): Promise<boolean> {
  return (await readPushEnabled()) ?? currentMember.value?.pushNotifications ?? true;
}

/** The account may still say no, from another device or from before: then no push would ever come. */
export async function tellAccountOfPushes(): Promise<void> {
  if (currentMember.value?.pushNotifications !== false || !(await readPushEnabled())) return;
  // The app starts without what changes an account.
  const { accountController } = await import('./account_controller.ts');
  await accountController.add({ type: 'PushNotificationsToggled', pushNotifications: true });
}

/** Android shows its question a second time to those who have said no, and this app sets up pushes at each return. */
let hasAskedPhone = false;

/**
 * Lets the member's pushes come to this device, unless they have switched them off in the app. The phone is asked once in
 * a run of the app; nobody waits for the answer. "isChosen": the member has just asked for them. It never fails: the app
 * is there for those without pushes, too.
 */
export async function setUpPush({ isChosen = false } = {}): Promise<void> {
  const member = currentMember.value;
  if (!member?.memberId) return;
  const { memberId, firstName, lastName, email, mobile } = member;
  const { end } = currentSession();
  try {
    const push = await service;
    end.throwIfAborted();
    await push?.subscribe(memberId, currentLanguageCode());
    // Only now: that takes a while, and they may have switched them off meanwhile.
    const isWanted = await wantsPushes();
    // Who has signed out meanwhile gets no more pushes here.
    end.throwIfAborted();
    if (isWanted && (isChosen || !hasAskedPhone)) void push?.askPermission({ mayLeadToSettings: isChosen });
    hasAskedPhone ||= isWanted;
    await push?.setDisabled(!isWanted);
    end.throwIfAborted();
    await startEngagement(engagementId, { id: memberId, firstName, lastName, email, mobile });
  } catch {
    // The next home load tries again.
  }
}

/** Stops the pushes to this device, or lets them come again. */
async function setPushDisabled(isDisabled: boolean): Promise<void> {
  await (await service)?.setDisabled(isDisabled);
}

/** The device belongs to nobody now. */
export async function leavePush(): Promise<void> {
  await Promise.allSettled([setPushDisabled(true), leaveEngagement(engagementId)]);
}

/** The member switches this device's notifications on or off. */
export async function choosePush(isWanted: boolean): Promise<void> {
  pushEnabledFlag.publish(isWanted);
  await savePushEnabled(isWanted);
  // The account is told in any case, also from a phone whose push service never answers.
  void setUpPush({ isChosen: true });
}
