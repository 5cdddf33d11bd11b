import { pair } from '#core/language.ts';

/** While it is typed, a confirmation is fine as long as it is the beginning of the password. */
export function checkConfirmation(
  confirmation: string,
  password: string,
  { isFinished = false } = {},
): string | null {
  if (isFinished ? confirmation === password : password.startsWith(confirmation)) return null;
  return pair('The passwords entered don’t match', 'كلمات المرور التي تم إدخالها غير متطابقة');
}
