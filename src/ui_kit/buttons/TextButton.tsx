import type { ReactNode } from 'react';

import { guardFromSlips } from '#core/navigation/second_tap.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './TextButton.module.css';

interface TextButtonProps {
  /** Shown as it is, unlike an `AppButton`'s: pass English labels through `upperLabel`. */
  label: string;
  /** Without it the button is disabled. */
  onPressed: (() => void) | undefined;
  /** Before the label; 20 units. */
  icon?: ReactNode;
  /** See `AppButton`. */
  commits?: boolean;
  className?: string | undefined;
}

/** What can be done beside the filled button: skip, clear, reject. It has the colour of the header it stands in. */
export function TextButton({ label, onPressed, icon, commits, className }: TextButtonProps): ReactNode {
  return (
    <button
      ref={commits ? guardFromSlips : undefined}
      type="button"
      className={classNames(text.brandBold13, text.capitals, styles.button, className)}
      disabled={!onPressed}
      onClick={onPressed}
      data-easy-tap
    >
      {icon}
      <span>{label}</span>
    </button>
  );
}
