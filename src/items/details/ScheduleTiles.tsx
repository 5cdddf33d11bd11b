/*
 * Draws a row of tiles from which one schedule type is picked, and gives the sentence that
 * describes a type. Both read one table of icons and words: the tiles take the icon and title,
 * describeSchedule takes the description. The tiles keep no state: the caller passes the chosen
 * type in and hears of a press through onChosen.
 */
import BriefcaseBusiness from 'lucide-react/icons/briefcase-business';
import CalendarDays from 'lucide-react/icons/calendar-days';
import SlidersHorizontal from 'lucide-react/icons/sliders-horizontal';
import TreePalm from 'lucide-react/icons/tree-palm';
import type { ComponentType, ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { text } from '#ui_kit/styles/text.ts';

import { type ScheduleType, scheduleTypes } from '../schedule_types.ts';
import styles from './ScheduleTiles.module.css';

interface ScheduleTypeOption {
  Icon: ComponentType<{ size: string; strokeWidth: number }>;
  title: () => string;
  description: () => string;
}

/**
 * The Record type asks for an entry for each ScheduleType, so a new type doesn't compile until it
 * has its words here.
 */
const options: Readonly<Record<ScheduleType, ScheduleTypeOption>> = {
  Daily: {
    Icon: CalendarDays,
    // A function, so that pair runs when the tile is drawn and not once when the module loads.
    title: () => pair('Daily', 'يومي'),
    description: () =>
      pair('Your item is available every day of the week.', 'غرضك متوفر في كل يوم من أيام الأسبوع.'),
  },
  Weekdays: {
    Icon: BriefcaseBusiness,
    title: () => pair('Weekdays', 'ايام الاسبوع'),
    description: () =>
      pair('Your item is available from Sunday till Thursday', 'غرضك متوفر من الاحد الى الخميس'),
  },
  Weekends: {
    Icon: TreePalm,
    title: () => pair('Weekends', 'نهاية الاسبوع'),
    // The no-break space keeps the Arabic "and" on one line with the word after it.
    description: () =>
      pair('Your item is available on Friday and Saturday only', 'غرضك متوفر الجمعة و\u00A0السبت فقط'),
  },
  Customized: {
    Icon: SlidersHorizontal,
    title: () => pair('Customized', 'متنوّع'),
    // There is no sentence for this type: describeSchedule gives an empty string, which callers
    // have to expect.
    description: () => '',
  },
};

export function describeSchedule(type: ScheduleType): string {
  return options[type].description();
}

interface ScheduleTilesProps {
  /**
   * With null no tile is checked.
   */
  chosen: ScheduleType | null;
  /** Without it the tiles only show which one it is. */
  onChosen?: (type: ScheduleType) => void;
}

export function ScheduleTiles({ chosen, onChosen }: ScheduleTilesProps): ReactNode {
  return (
    <div className={styles.tiles} role="radiogroup" aria-label={pair('Schedule', 'الجدول')}>
      {scheduleTypes.map((type) => {
        const { Icon, title } = options[type];
        return (
          <button
            key={type}
            type="button"
            role="radio"
            aria-checked={type === chosen}
            className={styles.tile}
            disabled={!onChosen}
            onClick={() => onChosen?.(type)}
          >
            <Icon size="24rem" strokeWidth={2} />
            <span className={text.inkRegular12}>{title()}</span>
          </button>
        );
      })}
    </div>
  );
}
