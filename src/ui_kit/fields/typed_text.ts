import { useState, type ChangeEvent, type SyntheticEvent } from 'react';

import { convertArabicDigits } from '#core/formatting.ts';

/** What a field makes of the typed text before the page sees it. */
export type TextFormat = (typed: string) => string;

/** Digits typed on an Arabic or a Persian keyboard count as the digits that the back end reads. */
export const formatNumberText: TextFormat = convertArabicDigits;

/** What an amount is written with, in either language. */
export const formatAmountText: TextFormat = (typed) => convertArabicDigits(typed).replace(/[^\d.,٫٬،]/g, '');

/**
 * An amount without its fraction: "12.50" and "12,50" are 12, "1,200.50" is 1200, since a comma separates thousands only
 * before exactly three digits. Zeros before it go, and longer ones than this many digits are cut.
 */
export function readWholeNumber(typed: string, digits: number): string {
  const plain = convertArabicDigits(typed).replaceAll('٫', '.').replace(/[٬،]/g, ',');
  const [whole = ''] = /^\d*/.exec(plain.replace(/,(?=\d{3}(?!\d))/g, '')) ?? [];
  return whole.replace(/^0+(?=\d)/, '').slice(0, digits);
}

/**
 * What nobody sees makes an address wrong: the blank that a phone's keyboard adds after it, and the marks for the
 * direction of writing that come along from Arabic text.
 */
export const formatAddressText: TextFormat = (typed) =>
  convertArabicDigits(typed).replace(/[\s\p{Cf}]/gu, '');

interface TypedText<Field> {
  value: string;
  onChange: (event: ChangeEvent<Field>) => void;
  onCompositionEnd: (event: SyntheticEvent<Field>) => void;
  onBlur: (event: SyntheticEvent<Field>) => void;
}

/**
 * A field of the page whose text comes in this format. Phones' keyboards keep the last word open until a blank, a choice or
 * Enter ends it, and write it once more after each change of theirs or ours: that long the field keeps what was typed.
 */
export function useTypedText<Field extends HTMLInputElement | HTMLTextAreaElement = HTMLInputElement>(
  value: string,
  onTyped: (text: string) => void,
  format: TextFormat = (typed) => typed,
): TypedText<Field> {
  const [withOpenWord, setWithOpenWord] = useState<string | null>(null);

  function takeWhole({ currentTarget }: SyntheticEvent<Field>): void {
    setWithOpenWord(null);
    const text = writeInFormat(currentTarget, format);
    // The page has most words already, and would search for them again.
    if (text !== value) onTyped(text);
  }

  function endWord(event: SyntheticEvent<Field>): void {
    // When a page is left, the blur comes before the field is drawn anew: the word's end has given the text its format then.
    if (event.currentTarget.value === withOpenWord) takeWhole(event);
  }

  return {
    value: withOpenWord ?? value,
    onChange(event) {
      if (!(event.nativeEvent as InputEvent).isComposing) return takeWhole(event);
      const { value: typed, maxLength } = event.currentTarget;
      setWithOpenWord(typed);
      // The next tap may already send it. A field that is full cuts the word only at its end.
      onTyped(format(typed).slice(0, maxLength < 0 ? undefined : Math.max(maxLength, value.length)));
    },
    onCompositionEnd: endWord,
    // WebKit tells of no end when the page itself takes the focus away.
    onBlur: endWord,
  };
}

/** Gives the typed text in its format, and keeps the cursor where the member put it. */
function writeInFormat(input: HTMLInputElement | HTMLTextAreaElement, format: TextFormat): string {
  const typed = input.value;
  const formatted = format(typed);
  if (formatted !== typed) {
    const cursor = format(typed.slice(0, input.selectionStart ?? typed.length)).length;
    // Written here, since React puts the cursor at the end when it has to write another text than the typed one.
    input.value = formatted;
    input.setSelectionRange(cursor, cursor);
  }
  return formatted;
}
