import { expect, test } from 'vitest';

import packageFile from '../../package.json' with { type: 'json' };
import { browserAppInformation } from './app_information.ts';

test('the browser tells the version that package.json has', () => {
  expect(browserAppInformation.version).toBe(packageFile.version);
});
