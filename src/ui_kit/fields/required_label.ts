import { upperLabel } from '#core/language.ts';

/** "FIRST NAME*": for a field that has to be filled in. */
export function requiredLabel(label: string): string {
  return `${upperLabel(label)}*`;
}
