/*
 * Draws a toggle button for each configured condition and, on a tap, hands the parent the complete
 * new set of chosen ids. It holds no state: the pressed look comes from chosenIds, so a tap shows
 * only once the parent passes the new ids back.
 */
import type { ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { tapCondition } from './item_conditions.ts';
import styles from './ItemConditionRow.module.css';

interface ItemConditionRowProps {
  chosenIds: readonly string[];
  onChoose: (ids: string[]) => void;
}

/** The conditions that an item can be in, from the best to the worst. */
export function ItemConditionRow({ chosenIds, onChoose }: ItemConditionRowProps): ReactNode {
  const conditions = appValues.configuredProductConditions;
  // tapCondition cuts this list at the tapped id, so the ids must keep the order in which the
  // buttons stand.
  const ids = conditions.map(({ id }) => id ?? '');
  return (
    <div className={styles.row}>
      {conditions.map(({ id, title }) => (
        <button
          key={id}
          type="button"
          className={classNames(text.greyBold11, styles.condition)}
          aria-pressed={chosenIds.includes(id ?? '')}
          onClick={() => onChoose(tapCondition(ids, chosenIds, id ?? ''))}
        >
          {title}
        </button>
      ))}
    </div>
  );
}
