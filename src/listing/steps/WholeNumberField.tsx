import { useRef, type ReactNode } from 'react';

import { AppFormField, type AppFormFieldProps } from '#ui_kit/fields/AppFormField.tsx';
import { formatWholeNumberText } from '#ui_kit/fields/typed_text.ts';
import { text } from '#ui_kit/styles/text.ts';

interface WholeNumberFieldProps extends Pick<
  AppFormFieldProps,
  'label' | 'hint' | 'unit' | 'validate' | 'checkTime'
> {
  value: string;
  onChange: (typed: string) => void;
  /** Longer numbers are cut. */
  digits?: number;
}

/** For counts and prices. A tap selects the number, so that the next one takes its place. */
export function WholeNumberField({ digits = 7, ...field }: WholeNumberFieldProps): ReactNode {
  const ref = useRef<HTMLInputElement>(null);
  return (
    <AppFormField
      {...field}
      ref={ref}
      labelStyle={text.inkRegular14}
      keyboard="number"
      format={formatWholeNumberText(digits)}
      onTap={() => ref.current?.select()}
    />
  );
}
