import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './WeekdayRow.module.css';

export function weekdayNames(): string[] {
  return pair('SUN MON TUE WED THU FRI SAT', 'الأحد الاثنين الثلاثاء الأربعاء الخميس الجمعة السبت').split(' ');
}

/** Stands above the months while they scroll. Screen readers hear the names with the days. */
export function WeekdayRow(): ReactNode {
  return (
    <div className={classNames(text.greyBold11, styles.row)} aria-hidden>
      {weekdayNames().map((name) => (
        <span key={name}>{name}</span>
      ))}
    </div>
  );
}
