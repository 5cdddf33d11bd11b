/*
 * Checks that addresses of one picture signed anew give one name, and that another picture gets a
 * different one.
 */
import { expect, test } from 'vitest';

import { pictureName } from './picture_name.ts';

const signed = (pattern: string, answer: number): string =>
  pictureName(`https://pictures.example/${pattern.replaceAll('#', String(answer))}`);

// The last row puts the signature first: its name becomes "picture&id=tent", so the id must
// survive the cut.
test.each([
  'tent.jpg?X-Amz-Date=#&X-Amz-Expires=600&X-Amz-Signature=#',
  'tent.jpg?X-Goog-Credential=app%2F#&X-Goog-Signature=#',
  'tent.jpg?sv=2026-02-06&st=#&se=#&sr=b&sp=r&sig=#%3D',
  'tent.jpg?Expires=#&Signature=#&Key-Pair-Id=K1',
  'tent.jpg?token=#&expires=#',
  'picture?id=tent&sig=#',
  'picture?sig=#&id=tent',
])('%s is the same picture in each answer, and not the next one', (pattern) => {
  expect(signed(pattern, 1)).toBe(signed(pattern, 2));
  expect(signed(pattern, 1)).not.toBe(signed(pattern.replace('tent', 'bag'), 1));
});
