/*
 * Holds the browser's fixed answer to the Capacitor configuration and package.json, which have to
 * change together with it.
 */
import { expect, test } from 'vitest';

import capacitorConfig from '../../capacitor.config.ts';
import packageFile from '../../package.json' with { type: 'json' };
import { browserAppInformation } from './app_information.ts';

test('the browser tells the name and version under which the phone apps are built', () => {
  // The build isn't compared.
  expect(browserAppInformation).toMatchObject({
    name: capacitorConfig.appName,
    packageName: capacitorConfig.appId,
    version: packageFile.version,
  });
});
