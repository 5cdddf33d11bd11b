/*
 * Asks for nationality, birth date, marital status and gender. The answers belong to the caller,
 * and each control reports just what it changed. Nationality is chosen in a picker that opens on a
 * tap and may be left without a choice. Marital status and gender share one generic row of tiles,
 * fed by the option tables below, so a further answer to either starts with a new entry there.
 */
import ChevronRight from 'lucide-react/icons/chevron-right';
import type { ReactNode } from 'react';

import { findCountry } from '#core/country_table.ts';
import { pair } from '#core/language.ts';
import { OptionTile } from '#ui_kit/cards/OptionTile.tsx';
import { countryName } from '#ui_kit/fields/country_search.ts';
import { chooseCountry } from '#ui_kit/fields/CountryPicker.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { CountryFlag } from '#ui_kit/pictures/CountryFlag.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { BirthDateField } from './BirthDateField.tsx';
import styles from './PersonalQuestions.module.css';
import type { Gender, MaritalStatus, TailorAnswers } from './tailor_answers.ts';

interface PersonalQuestionsProps {
  answers: TailorAnswers;
  /**
   * Gets only the keys that changed, for the caller to merge. Nationality sends its code and its
   * name in one call, so the two can't come apart.
   */
  onChange: (changed: Partial<TailorAnswers>) => void;
  /**
   * Makes the birth date read-only; the other three questions stay open.
   */
  keepsBirthDate: boolean;
}

/**
 * Word is the union of answers that a question allows, so a table entry with a word outside it
 * doesn't compile.
 */
interface Option<Word> {
  word: Word;
  /**
   * A function because the tables are built once, when the module loads: called at render, it
   * gives the label in the language of that moment.
   */
  label: () => string;
  color: string;
  picture: string;
}

/**
 * The tiles stand in this order. The type rejects unknown words but doesn't notice a status that
 * has no entry, so a new one must be added here by hand.
 */
const maritalOptions: readonly Option<MaritalStatus>[] = [
  { word: 'Single', label: () => pair('Single', 'أعزب'), color: 'var(--peach)', picture: 'images/single' },
  {
    word: 'Married',
    label: () => pair('Married', 'متزوج'),
    color: 'var(--light-button)',
    picture: 'images/married',
  },
  { word: 'Parent', label: () => pair('Parent', 'أب/أم'), color: '#fef0d2', picture: 'images/parent' },
];

const genderOptions: readonly Option<Gender>[] = [
  { word: 'Male', label: () => pair('Male', 'ذكر'), color: 'var(--light-button)', picture: 'images/male' },
  { word: 'Female', label: () => pair('Female', 'أنثى'), color: 'var(--peach)', picture: 'images/female' },
];

export function PersonalQuestions({ answers, onChange, keepsBirthDate }: PersonalQuestionsProps): ReactNode {
  const { nationalityCode, birthDate, maritalStatus, gender } = answers;
  return (
    <div className={styles.questions}>
      <section>
        <Question>{pair('Where are you from?', 'من أين أنت؟')}</Question>
        <CountryBox
          isoCode={nationalityCode}
          onChange={(code, nationality) => onChange({ nationalityCode: code, nationality })}
        />
      </section>
      <BirthDateField
        value={birthDate}
        onChange={(chosen) => onChange({ birthDate: chosen })}
        readOnly={keepsBirthDate}
      />
      <section>
        <Question>{pair('What is your marital status?', 'ما هو وضعك العائلي؟')}</Question>
        <Options
          options={maritalOptions}
          chosen={maritalStatus}
          pictureHeight={32}
          onChange={(word) => onChange({ maritalStatus: word })}
        />
      </section>
      <section>
        <Question>{pair('What is your Gender?', 'ما هو جنسك؟')}</Question>
        <Options
          options={genderOptions}
          chosen={gender}
          pictureHeight={40}
          onChange={(word) => onChange({ gender: word })}
        />
      </section>
    </div>
  );
}

function Question({ children }: { children: ReactNode }): ReactNode {
  return <h2 className={classNames(text.inkRegular16, text.headline, styles.question)}>{children}</h2>;
}

interface CountryBoxProps {
  isoCode: string;
  onChange: (isoCode: string, name: string) => void;
}

function CountryBox({ isoCode, onChange }: CountryBoxProps): ReactNode {
  // Looked up again at each render from the code alone. When nothing is found, the button shows no
  // flag and asks for a choice instead of a name.
  const country = findCountry(isoCode);

  async function choose(): Promise<void> {
    // Opens with the present country as the chosen one and waits until the picker is done. Without
    // a choice nothing is reported, and the earlier answer stays.
    const chosen = await chooseCountry({ chosen: isoCode });
    // The name is reported as countryName gives it at this moment. The button doesn't read it back
    // but works out its own text from the code.
    if (chosen) onChange(chosen.isoCode, countryName(chosen));
  }

  return (
    <button type="button" className={styles.country} aria-haspopup="dialog" onClick={() => void choose()}>
      {country && <CountryFlag isoCode={country.isoCode} width={32} />}
      <span className={classNames(text.inkRegular14, text.oneLine, styles.countryName)}>
        {country ? countryName(country) : pair('Choose your Country', 'اختر بلدك')}
      </span>
      <ChevronRight size="20rem" strokeWidth={2.4} aria-hidden data-mirrored />
    </button>
  );
}

interface OptionsProps<Word> {
  options: readonly Option<Word>[];
  /**
   * Null while the question is unanswered; no tile is marked then.
   */
  chosen: Word | null;
  /**
   * One height for all the pictures of a question: 32 for marital status, 40 for gender.
   */
  pictureHeight: number;
  /** A tap on the chosen one takes the answer back. */
  onChange: (word: Word | null) => void;
}

/**
 * Keeps at most one answer. With 'Single' chosen, a tap on 'Married' reports 'Married', and a
 * second tap on 'Married' reports null. The words also serve as React keys, so they must be
 * strings and may not repeat within a table.
 */
function Options<Word extends string>({
  options,
  chosen,
  pictureHeight,
  onChange,
}: OptionsProps<Word>): ReactNode {
  return (
    <div className={styles.options}>
      {options.map(({ word, label, color, picture }) => (
        <OptionTile
          key={word}
          color={color}
          picture={<AssetPicture name={picture} height={pictureHeight} />}
          label={label()}
          value={chosen === word}
          onTap={() => onChange(chosen === word ? null : word)}
        />
      ))}
    </div>
  );
}
