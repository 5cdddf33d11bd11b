import { ObservableValue, useObservable } from './observable.ts';

export type LanguageCode = 'en' | 'ar';
export type TextDirection = 'ltr' | 'rtl';

export interface InterfaceLanguage {
  readonly title: string;
  readonly value: LanguageCode;
  readonly flagCode: string;
  readonly textDirection: TextDirection;
}

export const supportedLanguages: readonly InterfaceLanguage[] = [
  { title: 'English', value: 'en', flagCode: 'US', textDirection: 'ltr' },
  { title: 'العربية', value: 'ar', flagCode: 'SA', textDirection: 'rtl' },
];

export const appLocale = new ObservableValue<LanguageCode>('en');

export function currentLanguageCode(): LanguageCode {
  return appLocale.value ?? 'en';
}

/** The name of the language in force, as its speakers write it. */
export function currentLanguageName(): string {
  return supportedLanguages.find(({ value }) => value === currentLanguageCode())?.title ?? '';
}

export function isArabic(): boolean {
  return currentLanguageCode() === 'ar';
}

/** The one that is not in force: much of what lenders write stands in both. */
export function otherLanguageCode(): LanguageCode {
  return isArabic() ? 'en' : 'ar';
}

export function textDirectionOf(language: LanguageCode): TextDirection {
  return language === 'ar' ? 'rtl' : 'ltr';
}

export function currentTextDirection(): TextDirection {
  return textDirectionOf(currentLanguageCode());
}

/** Changes the language in force. Storing it and the "lang" header are steps of their own. */
export function applyLanguageCode(code: string): void {
  const language = supportedLanguages.find((each) => each.value === code);
  if (language) appLocale.publish(language.value);
}

/** The English or the Arabic text. Call it while drawing, so that a change of language shows at once. */
export function pair(english: string, arabic: string): string {
  return isArabic() ? arabic : english;
}

/**
 * For texts that the back end may have in one language only: the other one is better than nothing. The marks keep its
 * words and its full stop in their order.
 */
export function pairOrOther(english: string | null | undefined, arabic: string | null | undefined): string {
  const other = english || arabic;
  return pair(english ?? '', arabic ?? '') || (other ? `\u2068${other}\u2069` : '');
}

/** Upper-case for English labels of buttons, tabs and section links; Arabic has no capitals. */
export function upperLabel(text: string): string {
  return isArabic() ? text : text.toUpperCase();
}

/** Draws the view again when the language changes. The root does so for the whole app. */
export function useLanguage(): LanguageCode {
  return useObservable(appLocale) ?? 'en';
}
