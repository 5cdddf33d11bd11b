import { readPushEnabled, savePushEnabled } from '#core/member_store.ts';
import { memberValue } from '#core/observable.ts';
import { askNotificationPermission } from '#platform/notification_permission.ts';

export const hasUnreadNotificationsFlag = memberValue<boolean>();
/** Whether push notifications are wanted on this device. */
export const pushEnabledFlag = memberValue<boolean>();

/**
 * Asks whether this device may show notifications, unless the member has switched them off in the app. The system
 * keeps the answer and asks only once; nobody waits for it.
 */
export async function setUpPush(): Promise<void> {
  if ((await readPushEnabled()) !== false) void askNotificationPermission();
}

/** The member switches this device's notifications on or off. */
export async function choosePush(isWanted: boolean): Promise<void> {
  pushEnabledFlag.publish(isWanted);
  await savePushEnabled(isWanted);
  await setUpPush();
}
