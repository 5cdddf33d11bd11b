import type { ComponentProps, ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import { text, writtenParagraph } from '../styles/text.ts';
import styles from './GrowingTextField.module.css';
import inputBox from './input_box.module.css';

interface GrowingTextFieldProps extends ComponentProps<'textarea'> {
  value: string;
  /** How many lines the empty field has room for, where a few sentences are hoped for. */
  minLines?: number | undefined;
  /** It grows with its text up to so many lines, then it scrolls. */
  maxLines: number;
}

/** The bare field; `LabelledTextField` is the one for forms. */
export function GrowingTextField({
  minLines,
  maxLines,
  dir,
  className,
  ...field
}: GrowingTextFieldProps): ReactNode {
  return (
    <div
      className={classNames(styles.box, text.inkRegular14, text.paragraph)}
      style={{ minBlockSize: minLines && heightOf(minLines), maxBlockSize: heightOf(maxLines) }}
      dir={dir}
    >
      {/* It takes the height of the text and gives it to the field, which has none of its own. */}
      <div className={classNames(styles.measure, className)} aria-hidden>
        {field.value || field.placeholder}{' '}
      </div>
      <textarea
        {...field}
        className={classNames(inputBox.box, writtenParagraph(field.value), styles.input, className)}
        rows={1}
      />
    </div>
  );
}

function heightOf(lines: number): string {
  return `calc(${lines} * 1.4em + 24rem)`;
}
