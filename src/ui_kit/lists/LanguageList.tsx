import type { ReactNode } from 'react';

import { supportedLanguages, type LanguageCode } from '#core/language.ts';

import styles from './choice_lists.module.css';
import { ListChoiceTile } from '../cards/ListChoiceTile.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';

interface LanguageListProps {
  /** Units between the rows. */
  gap?: number;
  onChoose: (code: LanguageCode) => void;
}

/** The languages of the app, each as its speakers write it. */
export function LanguageList({ gap = 20, onChoose }: LanguageListProps): ReactNode {
  return (
    <ul className={styles.rows} style={{ gap: `${gap}rem` }}>
      {supportedLanguages.map(({ title, value }) => (
        <li key={value}>
          <ListChoiceTile
            label={title}
            labelStyle={classNames(text.inkRegular16, value === 'ar' && styles.arabic)}
            marked
            onTap={() => onChoose(value)}
          />
        </li>
      ))}
    </ul>
  );
}
