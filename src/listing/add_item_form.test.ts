/*
 * Checks that texts changed while the app spoke Arabic reach the right fields of a listing shown
 * in English.
 */
import { expect, test } from 'vitest';

import { changesInLanguage, emptyForm } from './add_item_form.ts';

const tent = {
  ...emptyForm,
  name: 'Tent',
  secondName: 'خيمة',
  description: 'Large',
  secondDescription: 'كبيرة',
};

// In Arabic the tent's name is 'خيمة' and its secondName 'Tent', so a new name there ends up as
// the English secondName.
test.each([
  [{ name: 'خيمة عائلية' }, { name: 'Tent', secondName: 'خيمة عائلية' }],
  [{ description: 'صغيرة' }, { description: 'Large', secondDescription: 'صغيرة' }],
  [{ secondName: 'Big tent' }, { name: 'Big tent', secondName: 'خيمة' }],
  [{ secondDescription: 'Huge' }, { description: 'Huge', secondDescription: 'كبيرة' }],
  [{ quantity: '2' }, { quantity: '2' }],
])('what was changed in Arabic, %o, is there in English, too', (changes, shown) => {
  const changed = changesInLanguage(tent, { ...changes, language: 'ar' }, 'en');
  expect({ ...tent, ...changed }).toMatchObject({ ...tent, ...shown });
});
