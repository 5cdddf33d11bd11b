import {
  useId,
  useImperativeHandle,
  useRef,
  type HTMLAttributes,
  type KeyboardEvent,
  type ReactNode,
  type Ref,
} from 'react';

import { currentTextDirection, type TextDirection } from '#core/language.ts';
import { validateField, type ValidatorType } from '#core/validators.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { pressActionKey, type ActionKey } from './action_key.ts';
import styles from './AppFormField.module.css';
import { FieldFrame, messageIdOf } from './FieldFrame.tsx';
import { useFieldCheck, type CheckTime, type TextCheck } from './form_checks.tsx';
import inputBox from './input_box.module.css';
import { LetterCount } from './LetterCount.tsx';
import { formatAddressText, formatNumberText, useTypedText, type TextFormat } from './typed_text.ts';

const longestText = 100;

type Keyboard = 'text' | 'email' | 'number';

const inputModes: Record<Keyboard, HTMLAttributes<HTMLInputElement>['inputMode']> = {
  text: 'text',
  email: 'email',
  number: 'numeric',
};

const formats: Partial<Record<Keyboard, TextFormat>> = { number: formatNumberText, email: formatAddressText };

export interface AppFormFieldProps {
  /** An empty one takes no place; name the field by its hint then. */
  label: string;
  /** One of the text styles; 16 ink when absent. */
  labelStyle?: string;
  /** "FIRST NAME*": it has to be filled in. */
  isRequired?: boolean;
  labelGap?: number;
  hint?: string;

  value: string;
  onChange?: (text: string) => void;
  onLeft?: () => void;

  keyboard?: Keyboard;
  capitalize?: 'words' | 'sentences' | 'characters';
  /** What the device may fill in: "email", "given-name", "organization", "cc-number" and so on. */
  autoComplete?: string;
  /** For a text in another language than the app's. */
  direction?: TextDirection;
  /** Hides what is typed. For a password take `PasswordField`, which has the eye. */
  obscure?: boolean;
  /** Shapes the typed text, in place of the usual rules: digits for numbers, at most 100 characters otherwise. */
  format?: TextFormat;
  maxLength?: number;

  /** The keyboard's action key. Without `onAction`, "next" goes on to the next field of the `AppForm`. */
  action?: ActionKey;
  onAction?: () => void;

  validatorType?: ValidatorType;
  /** Takes the place of the validator type's own check. */
  validate?: TextCheck;
  checkTime?: CheckTime;

  /** For a field that a picker fills: it can't be typed into, a tap opens the picker. */
  readOnly?: boolean;
  onTap?: () => void;
  /** The ground of the input; white when absent. */
  fill?: string;
  /** A unit such as "SAR" at the end. */
  unit?: string;
  /** An icon or a `FieldButton` at the end. */
  end?: ReactNode;

  ref?: Ref<HTMLInputElement>;
}

/** The labelled input that forms are built from. For phone numbers there is `PhoneNumberField`. */
export function AppFormField(props: AppFormFieldProps): ReactNode {
  const { value, keyboard = 'text', obscure = false, readOnly = false, action = 'next', onTap } = props;
  const { format = formats[keyboard] } = props;
  const { maxLength = props.format || keyboard === 'number' ? undefined : longestText } = props;
  const { validate = (typed) => validateField(props.validatorType, typed) } = props;
  const id = useId();
  const inputRef = useRef<HTMLInputElement>(null);
  useImperativeHandle(props.ref, () => inputRef.current as HTMLInputElement);
  const { message, markEdited } = useFieldCheck(inputRef, value, validate, props.checkTime);

  const take = (typed: string): void => {
    markEdited();
    props.onChange?.(typed);
  };
  const typing = useTypedText(value, take, format);

  const pressKey = (event: KeyboardEvent<HTMLInputElement>): void => {
    if (readOnly && onTap && (event.key === 'Enter' || event.key === ' ')) {
      event.preventDefault();
      onTap();
    } else {
      pressActionKey(event, action, props.onAction);
    }
  };

  // In a right-to-left line "noura@" would read "@noura", and "4242 0001" would begin with 0001; such texts keep their
  // order and only stand at the right.
  const isLatin = keyboard !== 'text' || (props.autoComplete?.endsWith('password') ?? false);

  return (
    <FieldFrame
      inputId={id}
      label={props.label}
      labelStyle={props.labelStyle}
      isRequired={props.isRequired}
      labelGap={props.labelGap}
      message={message}
      count={maxLength && !readOnly && <LetterCount typed={value} most={maxLength} />}
    >
      <div
        className={styles.line}
        data-end={props.unit !== undefined ? 'unit' : props.end ? 'button' : 'nothing'}
      >
        <input
          ref={inputRef}
          id={id}
          className={classNames(text.inkRegular14, inputBox.box, styles.input)}
          style={{ background: props.fill }}
          type={obscure ? 'password' : 'text'}
          dir={isLatin && value !== '' ? 'ltr' : (props.direction ?? currentTextDirection())}
          {...typing}
          placeholder={props.hint}
          inputMode={inputModes[keyboard]}
          enterKeyHint={action}
          autoCapitalize={props.capitalize ?? 'none'}
          autoComplete={props.autoComplete ?? (keyboard === 'email' ? 'email' : 'off')}
          autoCorrect="off"
          spellCheck={false}
          maxLength={maxLength}
          readOnly={readOnly}
          aria-label={props.label ? undefined : props.hint}
          aria-haspopup={readOnly && onTap ? 'dialog' : undefined}
          aria-invalid={message !== null}
          aria-describedby={messageIdOf(id)}
          onBlur={(event) => {
            typing.onBlur?.(event);
            props.onLeft?.();
          }}
          onClick={onTap}
          onKeyDown={pressKey}
        />
        {props.unit === undefined ? (
          props.end && <span className={styles.end}>{props.end}</span>
        ) : (
          <span className={classNames(text.greyRegular14, styles.unit)}>{props.unit}</span>
        )}
      </div>
    </FieldFrame>
  );
}
