import type { ReactNode } from 'react';

import { CheckMark } from '../fields/AppCheckbox.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './OptionTile.module.css';

interface OptionTileProps {
  /** The ground. */
  color: string;
  /** An `AssetPicture` or a `NetworkImageView`, 64 units high as a rule. */
  picture: ReactNode;
  label: string;
  value: boolean;
  /** What a tap on a chosen tile does is the page's to decide. */
  onTap: () => void;
  /** Units; a fifth of the screen's height when absent. */
  width?: number;
  height?: number;
}

/** A coloured tile to choose, with a picture, a label and a check mark in its corner. */
export function OptionTile({
  color,
  picture,
  label,
  value,
  onTap,
  width,
  height,
}: OptionTileProps): ReactNode {
  return (
    <button
      type="button"
      role="checkbox"
      aria-checked={value}
      className={styles.tile}
      style={{
        background: color,
        ...(width !== undefined && { inlineSize: `${width}rem` }),
        ...(height !== undefined && { blockSize: `${height}rem` }),
      }}
      onClick={onTap}
    >
      <CheckMark value={value} className={styles.mark} />
      {picture}
      <span
        className={classNames(text.brandBold13, text.headline, text.centred, text.threeLines, styles.label)}
      >
        {label}
      </span>
    </button>
  );
}
