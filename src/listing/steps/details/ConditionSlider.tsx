/*
 * Lets the lender pick a condition on a range input or by clicking a title beneath it. Both ways
 * report an id through onChange, and the parent hands the choice back as value. Places on the
 * slider are one higher than indexes in conditions, because place 0 means no answer.
 */
import type { ReactNode } from 'react';

import type { ItemConditionOption } from '#backend/models/configuration.ts';
import { pair } from '#core/language.ts';
import { useSliding } from '#ui_kit/fields/sliding.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ConditionSlider.module.css';

interface ConditionSliderProps {
  conditions: readonly ItemConditionOption[];
  /** The id of the chosen one; empty for none. */
  value: string;
  onChange: (id: string) => void;
}

/** The first place stands for no answer yet. */
export function ConditionSlider({ conditions, value, onChange }: ConditionSliderProps): ReactNode {
  // An empty or unknown id gives -1, which chosen + 1 turns into place 0. The second condition has
  // index 1 and so stands at place 2.
  const chosen = conditions.findIndex(({ id }) => id === value);
  const sliding = useSliding({
    least: 0,
    most: conditions.length,
    step: 1,
    thumbWidth: 67,
    // Undoes the shift: place 4 reads conditions[3], and place 0 reads conditions[-1], which is
    // undefined and so reports ''.
    onChange: (place) => onChange(conditions[place - 1]?.id ?? ''),
  });
  // The titles are out of the tab order and hidden from screen readers, since the labelled range
  // input already offers the same choice.
  return (
    <div className={styles.slider}>
      <AssetPicture name="images/slider_bg" className={styles.ground} />
      <input
        type="range"
        min={0}
        max={conditions.length}
        step={1}
        value={chosen + 1}
        aria-label={pair('Item Condition', 'وضع الغرض')}
        aria-valuetext={conditions[chosen]?.title ?? pair('Not chosen', 'غير محدد')}
        {...sliding}
      />
      <div className={styles.titles}>
        <span />
        {conditions.map(({ id, title }, index) => (
          <button
            key={id}
            type="button"
            data-easy-tap
            className={classNames(
              index === chosen ? text.brandBold13 : text.inkRegular13,
              text.centred,
              text.headline,
            )}
            onClick={() => onChange(id ?? '')}
            tabIndex={-1}
            aria-hidden
          >
            {title}
          </button>
        ))}
      </div>
    </div>
  );
}
