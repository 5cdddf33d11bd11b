import type { ReactNode } from 'react';

import { upperLabel } from '#core/language.ts';
import { guardFromSlips } from '#core/navigation/second_tap.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './AppButton.module.css';

/** brand: the one thing to do on a page. light: what stands beside it. */
export type ButtonTone = 'brand' | 'light';

const labelStyles: Record<ButtonTone, string> = { brand: text.whiteBold13, light: text.brandBold13 };

export interface AppButtonProps {
  /** Shown in capitals. */
  label: string;
  /** Without it the button is disabled. */
  onPressed?: (() => void) | undefined;
  tone?: ButtonTone;
  /** Units; as wide as its place and 45 high when absent. */
  width?: number;
  height?: number;
  /** One of the text styles, in place of the tone's own. */
  labelStyle?: string;
  /** At the start edge. */
  leadingIcon?: ReactNode;
  /** Just before the label. */
  labelIcon?: ReactNode;
  /** At the end edge. */
  trailingIcon?: ReactNode;
  /** The keyboard's "done" key presses it too, when it stands in a form. */
  submits?: boolean;
  /** It sends, pays, publishes or says yes, as all that submit a form do: no second tap presses it by mistake. */
  commits?: boolean;
  /** Room around the button, or another ground. */
  className?: string | undefined;
}

export function AppButton({
  label,
  onPressed,
  tone = 'brand',
  width,
  height,
  labelStyle = labelStyles[tone],
  leadingIcon,
  labelIcon,
  trailingIcon,
  submits = false,
  commits = submits,
  className,
}: AppButtonProps): ReactNode {
  return (
    <button
      ref={commits ? guardFromSlips : undefined}
      type={submits ? 'submit' : 'button'}
      className={classNames(styles.button, className)}
      style={{
        ...(width !== undefined && { inlineSize: `${width}rem` }),
        ...(height !== undefined && { minBlockSize: `${height}rem` }),
      }}
      data-tone={tone}
      disabled={!onPressed}
      onClick={onPressed}
    >
      {leadingIcon}
      <span className={styles.content}>
        {labelIcon}
        <span className={classNames(labelStyle, text.capitals, styles.label)}>{upperLabel(label)}</span>
      </span>
      {trailingIcon}
    </button>
  );
}
