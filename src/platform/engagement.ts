import { Capacitor, registerPlugin } from '@capacitor/core';

import { isAndroid } from './platform_name.ts';

/** Whom the engagement service writes to. */
export interface EngagedMember {
  id: string | null;
  firstName: string | null;
  lastName: string | null;
  email: string | null;
  mobile: string | null;
}

/** The native part of the phone projects. */
interface EngagementPlugin {
  initialize(options: { appId: string }): Promise<void>;
  setMember(member: EngagedMember): Promise<void>;
  registerForPushes(): Promise<void>;
  passPushToken(options: { appId: string; token: string }): Promise<void>;
  logout(): Promise<void>;
}

const pluginName = 'Engagement';
const phone = registerPlugin<EngagementPlugin>(pluginName);

/** An installation may do without the service, and a browser always does. */
const isThere = (appId: string): boolean => appId !== '' && Capacitor.isPluginAvailable(pluginName);

export async function startEngagement(appId: string, member: EngagedMember): Promise<void> {
  if (!isThere(appId)) return;
  await phone.initialize({ appId });
  await phone.setMember(member);
  await phone.registerForPushes();
}

/** On Android the service can't find the device by itself. */
export async function passPushToken(appId: string, token: string): Promise<void> {
  if (isThere(appId) && isAndroid()) await phone.passPushToken({ appId, token });
}

export async function leaveEngagement(appId: string): Promise<void> {
  if (isThere(appId)) await phone.logout();
}
