import type { ReactNode } from 'react';

import { upperLabel } from '#core/language.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './FieldFrame.module.css';

interface FieldFrameProps {
  /** The id of the input inside, which also gets `aria-describedby={messageIdOf(id)}`. */
  inputId: string;
  /** An empty one takes no place. */
  label: string;
  /** One of the text styles; 16 ink when absent. */
  labelStyle?: string | undefined;
  /** "FIRST NAME*": the field has to be filled in. */
  isRequired?: boolean | undefined;
  /** Units between the label and the input. */
  labelGap?: number | undefined;
  /** What is wrong with the text, or null. */
  message: string | null;
  /** How many of the letters that it takes the text has. */
  count?: ReactNode;
  children: ReactNode;
}

/** What all fields share: the label above the input and the message under it. */
export function FieldFrame({
  inputId,
  label,
  isRequired = false,
  labelStyle = isRequired ? text.inkRegular12 : text.inkRegular16,
  labelGap = 8.5,
  message,
  count,
  children,
}: FieldFrameProps): ReactNode {
  return (
    <div className={styles.frame}>
      {label !== '' && (
        <label
          htmlFor={inputId}
          className={classNames(labelStyle, styles.label)}
          style={{ marginBlockEnd: `${labelGap}rem` }}
        >
          {isRequired ? `${upperLabel(label)}*` : label}
        </label>
      )}
      {children}
      <p
        id={messageIdOf(inputId)}
        className={classNames(text.errorRegular13, text.paragraph, styles.message)}
        aria-live="polite"
      >
        {message}
      </p>
      {count}
    </div>
  );
}

export function messageIdOf(inputId: string): string {
  return `${inputId}-message`;
}
