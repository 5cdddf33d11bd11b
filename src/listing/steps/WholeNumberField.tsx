import { useRef, useState, type ReactNode } from 'react';

import { AppFormField, type AppFormFieldProps } from '#ui_kit/fields/AppFormField.tsx';
import { formatAmountText, readWholeNumber } from '#ui_kit/fields/typed_text.ts';
import { text } from '#ui_kit/styles/text.ts';

interface WholeNumberFieldProps extends Pick<
  AppFormFieldProps,
  'label' | 'hint' | 'unit' | 'validatorType' | 'validate' | 'checkTime'
> {
  value: string;
  onChange: (typed: string) => void;
  /** Longer numbers are cut. */
  digits?: number;
}

/** For counts and prices. A tap selects the number, so that the next one takes its place. */
export function WholeNumberField({
  digits = 7,
  value,
  onChange,
  ...field
}: WholeNumberFieldProps): ReactNode {
  const ref = useRef<HTMLInputElement>(null);
  // A fraction stays in sight while it is typed: without its separator, 12.50 would read 1250.
  const [typed, setTyped] = useState('');
  const isTyped = /\D/.test(typed) && readWholeNumber(typed, digits) === value;
  return (
    <AppFormField
      {...field}
      ref={ref}
      value={isTyped ? typed : value}
      onChange={(amount) => {
        setTyped(amount);
        onChange(readWholeNumber(amount, digits));
      }}
      onLeft={() => setTyped('')}
      labelStyle={text.inkRegular14}
      keyboard="number"
      format={formatAmountText}
      onTap={() => ref.current?.select()}
    />
  );
}
