import { readFileSync } from 'node:fs';

import { expect, test } from 'vitest';

import { linkWords } from '#home/destinations.ts';

import project from '../../package.json' with { type: 'json' };
import { linkPaths } from './links.ts';

const read = (path: string): string => readFileSync(new URL(`../../${path}`, import.meta.url), 'utf8');

test('Android opens the app with each link that the app knows', () => {
  const manifest = read('android/app/src/main/AndroidManifest.xml');
  const claimed = [...manifest.matchAll(/android:path(?:Pattern)?="(?:\/\.\*\/)?([^".]+)(?:\.\*)?"/g)];
  expect(claimed.map(([, path]) => path)).toEqual([...linkPaths, ...linkWords]);
});

test('the iPhone project can be installed wherever the client runs', () => {
  const settings = read('ios/App/App.xcodeproj/project.pbxproj').matchAll(
    /IPHONEOS_DEPLOYMENT_TARGET = (.+);/g,
  );
  expect(new Set([...settings].map(([, version]) => version))).toEqual(new Set([project.oldestSystems.ios]));
});
