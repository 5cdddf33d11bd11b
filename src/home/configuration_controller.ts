/*
 * Takes the app from the splash to the point where its pages can open. A request first restores
 * what the device remembers, then asks the back end for the configuration and an update at the
 * same time, and spreads the answer over `appValues` and the rates. The session starts empty and
 * gets the stored token only after both answers were good, so a failed run leaves a guest's
 * session behind. Splash time and unsent work run beside all this and are awaited last.
 */
import { callBackend, type Refused, type Unreachable } from '#backend/client.ts';
import { mapNetworkError } from '#backend/failure.ts';
import type { AppUpdateInfo, Configurations, CountryEntry } from '#backend/models/configuration.ts';
import { present } from '#backend/models/record.ts';
import { appValues } from '#core/app_values.ts';
import { appController } from '#core/controller.ts';
import { availabilityCoachMarksFlag, homeCoachMarksFlag, tipsCoachMarksFlag } from '#core/hints.ts';
import { applyLanguageCode, pair } from '#core/language.ts';
import {
  readAvailabilityCoachMarks,
  readCity,
  readCityId,
  readCountry,
  readHomeCoachMarks,
  readLanguageCode,
  readMemberId,
  readRememberMe,
  readSavedEmail,
  readTipsCoachMarks,
  readToken,
} from '#core/member_store.ts';
import { startSession } from '#core/session.ts';
import { hasStandIns } from '#core/settings.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { keepRates } from '#orders/fees/rates.ts';
import { readAppInformation } from '#platform/app_information.ts';
import { deviceAnswers, runsOnPhone } from '#platform/device_answers.ts';
import { isAndroid } from '#platform/platform_name.ts';

type ConfigurationEvent =
  /** "since": when the splash has appeared, if that was before; as `performance.now()` tells the time. */
  | { type: 'ConfigurationRequested'; since?: number }
  /** What was loaded no longer holds, for instance after a change of language: the next splash loads again. */
  | { type: 'ConfigurationStarted' };

/**
 * A run that succeeds goes from ready through loading and waiting to loaded. `ConfigurationFailed`
 * takes the place of waiting, because both answers are checked before that state is shown.
 * `update` is null where no update was asked for.
 */
export type ConfigurationState =
  | { type: 'ConfigurationReady' }
  | { type: 'ConfigurationLoading' }
  /** All has come, the member included; only the splash still wants its time. */
  | { type: 'ConfigurationWaiting' }
  | { type: 'ConfigurationLoaded'; update: AppUpdateInfo | null }
  | { type: 'ConfigurationFailed'; message: string };

/** A browser always has the newest client: there, updates are only played. */
const hasUpdates = runsOnPhone || hasStandIns;

/** It runs beside the requests. */
const splashMilliseconds = 3000;

export const configurationController = appController<ConfigurationEvent, ConfigurationState>({
  initial: { type: 'ConfigurationReady' },
  on: {
    // Applies the stored language and returns to the initial state without asking the back end for
    // anything.
    async ConfigurationStarted() {
      applyLanguageCode(await readLanguageCode());
      return { type: 'ConfigurationReady' };
    },

    async ConfigurationRequested({ since = performance.now() }, { show }) {
      // The end is fixed before anything loads, so splash and loading overlap. With `since` at
      // 1000 and the usual 3000 the end is 4000; a handler that runs at 1400 sets its timer to
      // 2600. A device answer of 0 counts too, as `??` replaces only null and undefined.
      const splashEnd = since + (deviceAnswers.splashMilliseconds ?? splashMilliseconds);
      // A splash that has been up longer than its time would give a negative rest, which becomes
      // 0.
      const splashTime = new Promise((resolve) =>
        setTimeout(resolve, Math.max(splashEnd - performance.now(), 0)),
      );
      applyLanguageCode(await readLanguageCode());
      // The requests below go out under this empty session. `restoreMember` replaces it near the
      // end.
      startSession('');
      show({ type: 'ConfigurationLoading' });
      // Some web views are slow to open their store: all the rest takes place meanwhile.
      const restored = readMemberId().then(restoreUnsent);

      // The version has to be known first, since the update request sends it.
      const { version } = await readAppInformation();
      await restoreHints();
      // Neither request waits for the other. Where updates don't apply, a ready-made "done"
      // without data passes the same check as a real answer.
      const [loaded, checked] = await Promise.all([
        callBackend('getAllConfigurations'),
        hasUpdates
          ? callBackend('getUpdate', { query: { v: version, os: isAndroid() ? 'Android' : 'iOS' } })
          : ({ kind: 'done', data: null } as const),
      ]);
      // If both have failed, the message of the configuration is the one that is shown. Place,
      // lists, rates and member are untouched at this point.
      if (loaded.kind !== 'done') return failed(loaded);
      if (checked.kind !== 'done') return failed(checked);

      const configurations = loaded.data;
      const country = configurations?.countries?.[0];
      // Place and currency are derived from the first country, so an answer without one can't be
      // used and counts as a failure.
      if (!configurations || !country) return { type: 'ConfigurationFailed', message: mapNetworkError(null) };
      await restorePlace(country);
      keepLists(configurations);
      keepRates(configurations);
      // A code such as "abc" is kept as "ABC". Without a list, an entry or a code in it, the base
      // currency stands in.
      appValues.currencyCode =
        country.currenciesList?.[0]?.currency?.toUpperCase() ?? appValues.baseCurrencyCode;
      // The session is the member's before `ConfigurationWaiting` is shown, as that state
      // promises.
      await restoreMember();
      show({ type: 'ConfigurationWaiting' });
      // Whoever opened a listing before would go on without what they had changed in it.
      await Promise.all([splashTime, restored]);
      return { type: 'ConfigurationLoaded', update: checked.data };
    },
  },
});

function failed({ message }: Refused | Unreachable): ConfigurationState {
  return { type: 'ConfigurationFailed', message };
}

async function restoreHints(): Promise<void> {
  homeCoachMarksFlag.publish(await readHomeCoachMarks());
  availabilityCoachMarksFlag.publish(await readAvailabilityCoachMarks());
  tipsCoachMarksFlag.publish(await readTipsCoachMarks());
}

/**
 * The order of the lines counts: the city is looked up by the name that was stored in `appValues`
 * just before. The id is taken from the store, then from the city with that name, then from the
 * first available city, and is null if all three are missing.
 */
async function restorePlace(firstCountry: CountryEntry): Promise<void> {
  appValues.currentCountryName = (await readCountry()) ?? firstCountry.name;
  appValues.currentCountryId = firstCountry.id;
  appValues.currentCityName = (await readCity()) ?? '';
  const city = firstCountry.cities?.find((each) => each.cityname === appValues.currentCityName);
  // Without any available city the app starts all the same: the member chooses one later.
  const firstCity = firstCountry.cities?.find((each) => each.isAvailable);
  // Of a city that was chosen before a sign-out, only the name is left.
  appValues.currentCityId = (await readCityId()) ?? city?.id ?? firstCity?.id ?? null;
  appValues.currentCityArabicName = city?.arabicCityName ?? appValues.currentCityName;
}

/**
 * Lists that the answer leaves out become empty ones, so that readers can go through them without
 * a check.
 */
function keepLists(configurations: Configurations): void {
  const everyStatus = {
    title: pair('All', 'الكل'),
    value: 'All',
    image: null,
    summary: null,
    id: null,
    color: null,
    selected: true,
    showLendingStatus: true,
  };
  // One call replaces these fields and leaves all others as they are. `Object.assign` alone would
  // accept a misspelt field; `satisfies` has the compiler compare names and types with
  // `appValues`.
  Object.assign(appValues, {
    configuredCountries: configurations.countries ?? [],
    configuredBanners: configurations.bannerlist ?? [],
    configuredProductConditions: configurations.productConditions ?? [],
    configuredPackageDimensions: configurations.packageDimension ?? [],
    configuredOrderStatuses: [everyStatus, ...present(configurations.orderStatuses)],
    configuredProductStatuses: present(configurations.productStatus),
    configuredRejectionReasons: configurations.orderRejectionReason ?? [],
    configuredReportReasons: configurations.reportUserReason ?? [],
    configuredDisputeReasons: configurations.disputeReason ?? [],
    configuredPaymentTypes: configurations.paymentTypes ?? [],
    configuredPaymentMethods: configurations.paymentMethods ?? [],
    configuredPayoutDetailTypes: configurations.lenderPayoutDetails ?? [],
    configuredContentPages: configurations.content ?? [],
    configuredFaqs: configurations.faQs ?? [],
    configuredInquiryTypes: configurations.inquiryTypes ?? [],
    configuredTips: configurations.tips ?? [],
  } satisfies Partial<typeof appValues>);
}

/**
 * Without a stored token the session starts empty again, and the app goes on for a guest.
 */
async function restoreMember(): Promise<void> {
  await readRememberMe();
  await readSavedEmail();
  startSession((await readToken()) ?? '');
}
