import { deviceAnswers } from './device_answers.ts';

/** "unavailable": the device shows no notifications of this app, so there is nothing to ask. */
export type NotificationPermission = 'granted' | 'denied' | 'unavailable';

/** Asks the member, with the system's own question, whether the app may show notifications. */
export async function askNotificationPermission(): Promise<NotificationPermission> {
  if (deviceAnswers.notificationPermission) return deviceAnswers.notificationPermission;
  if (typeof Notification === 'undefined') return 'unavailable';
  return (await Notification.requestPermission()) === 'granted' ? 'granted' : 'denied';
}
