/*
 * Builds the messages for the analytics service and posts them. Events and member descriptions
 * share one sender, which adds a message id and a description of app and device. Whatever goes
 * wrong while a message is built or sent ends in that sender as a log line, so callers can go on
 * without handling errors. The same device description also serves the registration, but there
 * errors aren't caught.
 */
import type { MemberInfo } from '#backend/models/member.ts';
import { type AdvertisingAnswer, askAboutAdvertising } from '#platform/advertising_id.ts';
import { readAppInformation } from '#platform/app_information.ts';
import { getDeviceId, readDeviceInformation } from '#platform/device_information.ts';
import { sendRequest } from '#platform/http.ts';
import { isAndroid, isIos } from '#platform/platform_name.ts';

import { appValues } from './app_values.ts';
import { currentMemberId } from './current_member.ts';
import { currentLanguageCode } from './language.ts';
import { readTrackingPromptShown } from './member_store.ts';
import { readPlainDate, writePlainDate } from './plain_date.ts';
import { settings } from './settings.ts';

/** A value that is missing goes out as null, one that is undefined not at all. */
export type EventProperties = Record<string, unknown>;

/**
 * Tells the analytics service what the member did. It never fails: call it and go on, without waiting for it.
 * The member who is signed in is named by itself; an event of the sign-in knows the member earlier.
 */
export async function trackEvent(
  event: string,
  properties?: EventProperties,
  userId?: string,
): Promise<void> {
  // Built before anything is awaited, so the event keeps the member who was signed in when it
  // happened, even if that changes during sending. An empty id becomes undefined, which JSON
  // leaves out. The two branches differ in the order of their keys, and the message keeps that
  // order.
  const named =
    userId === undefined
      ? { event, properties, userId: currentMemberId.value || undefined }
      : { event, userId, properties };
  await send('track', () => named);
}

/** Tells the analytics service who the member is. It never fails either. */
export async function identifyUser(memberId: string, member: MemberInfo | null | undefined): Promise<void> {
  // Handed over as a function, not as a finished object, so that a failure while the traits are
  // gathered is caught in send.
  const describe = async () => ({ userId: memberId, traits: await buildUserTraits(memberId, member) });
  await send('identify', describe);
}

/**
 * Takes a function that makes the first part of the message and calls it inside the try block.
 * Moving that call out would let its errors reach the caller.
 */
async function send(kind: 'track' | 'identify', describe: () => object | Promise<object>): Promise<void> {
  // Without an address analytics is off: nothing is gathered and nothing is asked of the device.
  if (!settings.analyticsAddress) return;
  try {
    const message = {
      ...(await describe()),
      messageId: makeMessageId(),
      ...(kind === 'track' && { type: kind }),
      context: await describeContext(),
    };
    const key = settings.serviceKeys[isAndroid() ? 'segment_android' : 'segment_ios'];
    const { status } = await sendRequest({
      method: 'POST',
      address: settings.analyticsAddress + kind,
      headers: { Authorization: `Basic ${key}`, 'Content-Type': 'application/json' },
      body: JSON.stringify(message),
    });
    // An answer of 500 or more is treated like a lost connection and logged. Any lower status
    // passes silently, and nothing is sent a second time.
    if (status >= 500) throw new Error(`Status ${status}`);
  } catch (error) {
    console.debug(`Analytics: "${kind}" was not sent.`, error);
  }
}

const messageIdLetters = 'AaBbCcDdEeFfGgHhIiJjKkLlMmNnOoPpQqRrSsTtUuVvWwXxYyZz1234567890';

/**
 * Draws 28 characters from the 62 above. A random 0.5 gives index 31, which is "p". With "api-" in
 * front the id is 32 characters long.
 */
function makeMessageId(): string {
  const letters = Array.from({ length: 28 }, () =>
    messageIdLetters.charAt(Math.floor(Math.random() * messageIdLetters.length)),
  );
  return `api-${letters.join('')}`;
}

/**
 * The three readings run side by side. If the app or the device can't be read, the whole message
 * is dropped; a failed advertising question only leaves its id empty.
 */
async function describeContext() {
  const [app, device, advertising] = await Promise.all([
    readAppInformation(),
    describeDevice(),
    readAdvertisingAnswer(),
  ]);
  return {
    app: { build: app.build, name: app.name, namespace: app.packageName, version: app.version },
    os: { name: device.systemName, version: device.systemVersion },
    device: {
      adTrackingEnabled: advertising.isAllowed,
      type: device.type,
      id: device.id,
      advertisingId: advertising.id,
      manufacturer: device.manufacturer,
      model: device.model,
      name: device.model,
    },
    library: isAndroid()
      ? { name: 'analytics-android', version: '4.10.4' }
      : { name: 'analytics-ios', version: '4.1.6' },
  };
}

/**
 * Everything that isn't Android is described as an iPhone made by Apple, whatever manufacturer the
 * device reports.
 */
async function describeDevice() {
  const [{ operatingSystemVersion, manufacturer, model }, id] = await Promise.all([
    readDeviceInformation(),
    getDeviceId(),
  ]);
  return {
    systemName: isAndroid() ? 'Android' : 'iPhone',
    systemVersion: operatingSystemVersion,
    type: isAndroid() ? 'android' : 'ios',
    id,
    manufacturer: isAndroid() ? manufacturer : 'Apple',
    model,
  };
}

/** Asking brings up the system's question on iOS, so there the app's own page about it comes first. */
async function readAdvertisingAnswer(): Promise<AdvertisingAnswer> {
  // Stands for a question not yet allowed, and also for one that failed, so that neither keeps the
  // event from being sent.
  const none = { isAllowed: false, id: '' };
  if (isIos() && !(await readTrackingPromptShown())) return none;
  return askAboutAdvertising().catch(() => none);
}

/** What a registration tells about the device. */
export async function collectDeviceProperties() {
  // Unlike trackEvent this can fail: an error in reading the device reaches the caller.
  const { systemName, systemVersion, type, id, manufacturer, model } = await describeDevice();
  return { os_name: systemName, os_version: systemVersion, type, id, manufacturer, model, name: model };
}

/** The service's own names: two of them end with a blank. */
async function buildUserTraits(memberId: string, member: MemberInfo | null | undefined) {
  // The country table is loaded only when a member is described, not together with this module.
  const [{ version }, { manufacturer, model }, { findCountry }] = await Promise.all([
    readAppInformation(),
    describeDevice(),
    import('./country_table.ts'),
  ]);
  // The time of day and the zone are dropped: "1990-07-14T00:00:00Z" goes out as
  // "1990-07-14T00:00:00".
  const birthday = readPlainDate(member?.birthDate);
  return {
    distinct_id: memberId,
    deviceType: isAndroid() ? 'Android' : 'iOS',
    manufacturer,
    'model ': model,
    signupMethod: member?.socialType ?? null,
    appVersion: version,
    firstName: member?.firstName ?? null,
    lastName: member?.lastName ?? null,
    email: member?.email ?? null,
    phone: member?.mobile ?? null,
    city: appValues.currentCityName,
    country: appValues.currentCountryName,
    userType: member?.memberType ?? null,
    companyName: member?.corporateName ?? null,
    'userFamily ': member?.userFamily ?? null,
    language: currentLanguageCode(),
    nationality: findCountry(member?.nationalityCode)?.name ?? null,
    gender: member?.gender ?? null,
    maritalStatus: member?.maritalStatus ?? null,
    birthday: birthday && `${writePlainDate(birthday)}T00:00:00`,
    pushnotificationStatus: onOrOff(member?.pushNotifications),
    emailNotification: onOrOff(member?.orderEmails),
    marketingEmailsubscription: onOrOff(member?.promotionalEmails),
  };
}

/**
 * A setting that is unknown counts as "off", so a missing member gets "off" for all three.
 */
function onOrOff(wanted: boolean | undefined): 'on' | 'off' {
  return wanted ? 'on' : 'off';
}
