import { useId, useRef, type ReactNode } from 'react';

import { currentTextDirection, type TextDirection } from '#core/language.ts';

import { FieldFrame, messageIdOf } from './FieldFrame.tsx';
import { useFieldCheck, type CheckTime, type TextCheck } from './form_checks.tsx';
import { GrowingTextField } from './GrowingTextField.tsx';
import { LetterCount } from './LetterCount.tsx';

interface LabelledTextFieldProps {
  label: string;
  /** One of the text styles; 16 ink when absent. */
  labelStyle?: string;
  /** "MESSAGE*": it has to be filled in. */
  isRequired?: boolean;
  hint?: string;
  /** For a text in another language than the app's. */
  direction?: TextDirection;
  value: string;
  onChange: (text: string) => void;
  /** The field grows up to so many lines, then it scrolls. */
  maxLines: number;
  /** 200 letters when absent. */
  maxLength?: number;
  /** Tells from the first letter on how many there are. */
  isCounted?: boolean;
  validate?: TextCheck;
  checkTime?: CheckTime;
}

/** A text of several lines with its label above. */
export function LabelledTextField({
  label,
  labelStyle,
  isRequired,
  hint,
  direction = currentTextDirection(),
  value,
  onChange,
  maxLines,
  maxLength = 200,
  isCounted = false,
  validate = () => null,
  checkTime,
}: LabelledTextFieldProps): ReactNode {
  const id = useId();
  const fieldRef = useRef<HTMLTextAreaElement>(null);
  const { message, markEdited } = useFieldCheck(fieldRef, value, validate, checkTime);

  return (
    <FieldFrame
      inputId={id}
      label={label}
      labelStyle={labelStyle}
      isRequired={isRequired}
      message={message}
      count={<LetterCount typed={value} most={maxLength} isAlways={isCounted} />}
    >
      <GrowingTextField
        ref={fieldRef}
        id={id}
        dir={direction}
        minLines={3}
        maxLines={maxLines}
        value={value}
        placeholder={hint}
        maxLength={maxLength}
        autoCapitalize="sentences"
        aria-invalid={message !== null}
        aria-describedby={messageIdOf(id)}
        onChange={(event) => {
          markEdited();
          onChange(event.currentTarget.value);
        }}
      />
    </FieldFrame>
  );
}
