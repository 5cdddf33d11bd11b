import { runsOnPhone } from './device_answers.ts';

/** What a push carries for the app. The words that the member reads are the system's business. */
export type PushData = Readonly<Record<string, unknown>>;

export interface PushListener {
  /** A push has come while the app is open. The system shows it, unless the answer is that the member has seen it. */
  onArrival(data: PushData): boolean;
  /** The member has tapped on it; that may have opened the app. */
  onTap(data: PushData): void;
  /** The address by which the device can be reached has changed. */
  onToken(token: string): void;
}

export interface PushService {
  /** From now on this member's pushes come to this device, in this language. */
  subscribe(memberId: string, language: string): Promise<void>;
  /**
   * The system keeps the member's answer, and asks only once. Whoever has refused and now wants pushes can be led to the
   * system's settings.
   */
  askPermission(options?: { mayLeadToSettings: boolean }): Promise<boolean>;
  setDisabled(isDisabled: boolean): Promise<void>;
}

export interface PushAddress {
  /** The installation's id at the push service; without it a phone gets none. */
  appId: string;
  /** What plays the push service in a browser. */
  browserAddress: string;
}

/** Null where the installation has no push service. */
export async function openPushService(
  { appId, browserAddress }: PushAddress,
  listener: PushListener,
): Promise<PushService | null> {
  if (runsOnPhone) return appId ? openOnPhone(appId, listener) : null;
  if (!browserAddress) return null;
  // Read at once: soon the address is that of the page on the screen.
  const { search } = window.location;
  const { openPushStandIn } = await import('./push_stand_in.ts');
  return openPushStandIn(browserAddress, search, listener);
}

/** A push that was written by hand may carry nothing but its words. */
function dataOf({ additionalData }: { additionalData?: object }): PushData {
  return (additionalData ?? {}) as PushData;
}

async function openOnPhone(appId: string, { onArrival, onTap, onToken }: PushListener): Promise<PushService> {
  const { default: phone } = await import('@onesignal/capacitor-plugin');
  const { pushSubscription } = phone.User;
  phone.Notifications.addEventListener('foregroundWillDisplay', (event) => {
    if (onArrival(dataOf(event.getNotification()))) event.preventDefault(true);
  });
  pushSubscription.addEventListener('change', ({ current }) => {
    if (current.token) onToken(current.token);
  });
  let isWanted = false;
  // Without permission, an iPhone's part of the service asks for it with each "optIn", and leads to the settings.
  const receiveIfAllowed = async (): Promise<void> => {
    if (isWanted && (await phone.Notifications.hasPermission())) await pushSubscription.optIn();
  };
  phone.Notifications.addEventListener('permissionChange', () => void receiveIfAllowed());
  await phone.initialize(appId);
  // The plugin keeps the tap that has started the app until somebody listens.
  phone.Notifications.addEventListener('click', ({ notification }) => onTap(dataOf(notification)));
  return {
    async subscribe(memberId, language) {
      await phone.login(memberId);
      await phone.User.setLanguage(language);
    },
    askPermission: ({ mayLeadToSettings } = { mayLeadToSettings: false }) =>
      phone.Notifications.requestPermission(mayLeadToSettings),
    async setDisabled(isDisabled) {
      isWanted = !isDisabled;
      await (isDisabled ? pushSubscription.optOut() : receiveIfAllowed());
    },
  };
}
