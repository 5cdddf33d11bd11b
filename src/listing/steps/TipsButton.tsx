/*
 * Draws a small labelled button and leaves to its caller both what a tap does and whether there
 * are tips at all; the icon is hidden from screen readers, as the label says enough.
 */
import Lightbulb from 'lucide-react/icons/lightbulb';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './TipsButton.module.css';

export function TipsButton({ onPressed }: { onPressed: () => void }): ReactNode {
  return (
    <button
      type="button"
      className={classNames(text.brandBold12, styles.button)}
      onClick={onPressed}
      data-easy-tap
    >
      <Lightbulb size="15rem" strokeWidth={2.4} aria-hidden />
      <span>{pair('Tips', 'نصائح')}</span>
    </button>
  );
}
