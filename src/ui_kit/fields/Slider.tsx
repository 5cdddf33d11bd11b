import type { ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './Slider.module.css';
import { useSliding } from './sliding.ts';

interface SliderProps {
  /** What is chosen, for screen readers. */
  label: string;
  least: number;
  most: number;
  value: number;
  onChange: (value: number) => void;
  /** The member has let go of the value that they have moved. */
  onRelease?: () => void;
  /** The value as members read it, above the thumb: "15 KM". */
  valueText: string;
  /** `SliderThumb` for distances; a white disc when absent. */
  thumb?: ReactNode;
}

/** Chooses a number between two others. It runs in the direction of reading. */
export function Slider(props: SliderProps): ReactNode {
  const { label, least, most, value, onChange, onRelease, valueText, thumb } = props;
  const sliding = useSliding({ least, most, step: 1, thumbWidth: 22, onChange, onRelease });
  const share = most > least ? Math.min(Math.max((value - least) / (most - least), 0), 1) : 0;
  return (
    <div
      className={styles.slider}
      style={{ '--share': share }}
      data-hangs={thumb !== undefined}
      data-full={share === 1}
    >
      <input
        type="range"
        aria-label={label}
        aria-valuetext={valueText}
        min={least}
        max={most}
        value={value}
        disabled={most <= least}
        {...sliding}
      />
      <div className={styles.point} aria-hidden>
        {thumb ?? <span className={styles.knob} />}
      </div>
      <div className={styles.way} aria-hidden>
        <span className={classNames(text.whiteBold12, styles.value)}>{valueText}</span>
      </div>
    </div>
  );
}
