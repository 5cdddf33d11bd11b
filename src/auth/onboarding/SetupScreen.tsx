/*
 * Collects the city and language of a new visitor and hands over to the introduction. The choices
 * live in the shared appValues, which the pages for city and language change; this page only draws
 * what stands there. On Go, completeSetup stores them and requests the configuration, and finish
 * moves on unless that request failed. A default city is picked first, so that the visitor can go
 * on without choosing.
 */
import ChevronRight from 'lucide-react/icons/chevron-right';
import { useReducer, useState, type ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { currentLanguageCode, pair, pairOrOther, upperLabel } from '#core/language.ts';
import {
  markSetupDone,
  saveCityId,
  saveCityName,
  saveCountryName,
  saveLanguageCode,
} from '#core/member_store.ts';
import { pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { configurationController, type ConfigurationState } from '#home/configuration_controller.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';
import { CountryFlag } from '#ui_kit/pictures/CountryFlag.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { currentCountry, pickDefaultCity } from './setup_city.ts';
import styles from './SetupScreen.module.css';

/** The first page of a new installation: where the visitor is, and in which language the app speaks. */
export function SetupScreen(): ReactNode {
  // Used for its timing: the initializer runs before the rest of the first draw, so the rows below
  // already show the default city. Later draws don't run it again and so don't undo a choice. The
  // state itself isn't read.
  useState(pickDefaultCity);
  // Changing appValues doesn't by itself make React draw this page; raising this count does.
  const [, drawAgain] = useReducer((times: number) => times + 1, 0);

  const cities = currentCountry()?.cities ?? [];

  async function openCityList(): Promise<void> {
    await pushPage('LandingCityPage', { cities });
    // The wait for the pushed page comes first, as drawing any earlier would still show the old
    // city.
    drawAgain();
  }

  return (
    <HeaderPage>
      <h1 className={classNames(text.brandBold22, styles.title)}>
        {pair('Let’s set you up!', 'اهلا بك في زمبال')}
      </h1>
      <p className={classNames(text.inkRegular15, styles.request)}>
        {pair('Please select city and language.', 'الرجاء تحديد المدينة واللغة.')}
      </p>
      <ChoiceRow label={pair('Country', 'الدولة')} onPressed={cities.length > 0 ? openCityList : undefined}>
        <CountryFlag isoCode={currentCountry()?.code ?? ''} className={styles.flag} />
        <span className={classNames(text.inkRegular16, text.oneLine)}>{describePlace()}</span>
      </ChoiceRow>
      <ChoiceRow label={pair('Language', 'اللغة')} onPressed={() => pushPage('LandingLanguagePage')}>
        <span className={text.inkRegular16}>{appValues.chosenLanguageName}</span>
      </ChoiceRow>
      {/* Where no city has opened, nobody is kept here for one. */}
      <AppButton label={pair('Go!', 'هيا!')} onPressed={finish} className={styles.go} />
    </HeaderPage>
  );
}

interface ChoiceRowProps {
  label: string;
  onPressed: (() => void) | undefined;
  children: ReactNode;
}

/**
 * A row without onPressed is a plain display: the button is disabled and the chevron is missing.
 * The country row is like that when the country has no cities.
 */
function ChoiceRow({ label, onPressed, children }: ChoiceRowProps): ReactNode {
  return (
    <button type="button" className={styles.row} disabled={!onPressed} onClick={onPressed}>
      <span className={styles.texts}>
        <span className={text.inkRegular12}>{upperLabel(label)}</span>
        <span className={styles.value}>{children}</span>
      </span>
      {onPressed && (
        <ChevronRight className={styles.chevron} size="18rem" strokeWidth={2.8} aria-hidden data-mirrored />
      )}
    </button>
  );
}

/**
 * Gives "Saudi Arabia - Riyadh", or the country alone while no city is known. The test is on
 * currentCityName, whichever language is shown.
 */
function describePlace(): string {
  const country = pairOrOther(appValues.currentCountryName, appValues.currentCountryArabicName);
  const city = pairOrOther(appValues.currentCityName, appValues.currentCityArabicName);
  return appValues.currentCityName ? `${country} - ${city}` : country;
}

async function finish(): Promise<void> {
  const state = await whileLoading(completeSetup());
  // Every state but the failed one counts as success.
  if (state.type !== 'ConfigurationFailed') return replaceAllPages('IntroScreen');
  // A retry from the error sheet runs all of completeSetup again; storing the same choices twice
  // changes nothing. Dismissing the sheet leaves the visitor on this page, where Go can be pressed
  // again.
  if (await showErrorSheet({ message: state.message, dismissible: true })) await finish();
}

/** Keeps the choices and loads the configuration again, now in the chosen language. */
async function completeSetup(): Promise<ConfigurationState> {
  // Values that are empty are skipped below, so nothing stored earlier is overwritten with a
  // blank.
  const { currentCityName, currentCountryName, currentCityId } = appValues;
  if (currentCityName) await saveCityName(currentCityName);
  if (currentCountryName) await saveCountryName(currentCountryName);
  if (currentCityId) await saveCityId(currentCityId);
  // Has to be stored even if the visitor never opened the language page, since only a tap there
  // stores it otherwise.
  await saveLanguageCode(currentLanguageCode());
  // Comes after the choices: if storing one of them throws, set-up isn't marked as done.
  await markSetupDone();
  return configurationController.add({ type: 'ConfigurationRequested' });
}
