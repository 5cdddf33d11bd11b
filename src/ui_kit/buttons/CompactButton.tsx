import type { ReactNode } from 'react';

import { guardFromSlips } from '#core/navigation/second_tap.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './CompactButton.module.css';

interface CompactButtonProps {
  label: string;
  /** One of the text styles; white 12 bold when absent. */
  labelStyle?: string;
  /** Without it the button is disabled. */
  onPressed?: (() => void) | undefined;
  /** The ground; brand when absent. */
  color?: string;
  /** Units; without them the button fills its place. */
  height?: number;
  /** See `AppButton`. */
  commits?: boolean;
}

/** A small filled button for the rows of a list. Its place gives it its width. */
export function CompactButton({
  label,
  labelStyle = text.whiteBold12,
  onPressed,
  color = 'var(--brand)',
  height,
  commits,
}: CompactButtonProps): ReactNode {
  return (
    <button
      ref={commits ? guardFromSlips : undefined}
      type="button"
      className={styles.button}
      style={{
        background: onPressed ? color : 'var(--disabled)',
        blockSize: height === undefined ? '100%' : `${height}rem`,
      }}
      disabled={!onPressed}
      onClick={onPressed}
      data-easy-tap
    >
      <span className={classNames(labelStyle, text.capitals)}>{label}</span>
    </button>
  );
}
