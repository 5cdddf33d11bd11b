/*
 * Puts addresses to mayOpen one by one: the protocol alone decides, so plain http, scripts,
 * intents, files and an empty text are all refused.
 */
import { expect, test } from 'vitest';

import { mayOpen } from './address_opener.ts';

test.each([
  ['https://example.com/page?a=1', true],
  ['market://details?id=app.zumbal', true],
  ['itms-apps://apps.apple.com/app/id1', true],
  ['mailto:help@example.com', true],
  ['http://example.com', false],
  ['javascript:alert(1)', false],
  ['intent://scan#Intent;scheme=zxing;end', false],
  ['file:///etc/hosts', false],
  ['', false],
])('opening "%s" outside the app: %s', (address, allowed) => {
  expect(mayOpen(address)).toBe(allowed);
});
