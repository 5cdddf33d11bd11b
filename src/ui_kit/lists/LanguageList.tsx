/*
 * Draws a row for each supported language, marks the one in force and reports the code of a tapped
 * one; changing the language is left to the caller.
 */
import type { ReactNode } from 'react';

import { currentLanguageCode, supportedLanguages, type LanguageCode } from '#core/language.ts';

import { ListChoiceTile } from '../cards/ListChoiceTile.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './choice_lists.module.css';

interface LanguageListProps {
  onChoose: (code: LanguageCode) => void;
}

/** The languages of the app, each as its speakers write it. */
export function LanguageList({ onChoose }: LanguageListProps): ReactNode {
  // Read at each drawing and not kept as state, so the mark moves when the list is drawn again.
  const current = currentLanguageCode();
  return (
    <ul className={styles.rows}>
      {supportedLanguages.map(({ title, value }) => (
        <li key={value}>
          <ListChoiceTile
            label={title}
            labelStyle={classNames(text.inkRegular16, value === 'ar' && styles.arabic)}
            isChosen={value === current}
            onTap={() => onChoose(value)}
          />
        </li>
      ))}
    </ul>
  );
}
