/*
 * Compares the Android and iPhone projects, the release notes and two installed plugins with what
 * the client's own code and settings say. Nothing is built or run: each test reads files as text
 * and picks out values with regular expressions. So a test also depends on how those files are
 * written, and a change of layout can fail it as well as a change of value.
 */
import { readdirSync, readFileSync } from 'node:fs';

import { describe, expect, test } from 'vitest';

import { linkWords } from '#home/destinations.ts';

import project from '../../package.json' with { type: 'json' };
import installation from '../../settings/local.json' with { type: 'json' };
import { linkPaths } from './links.ts';

/**
 * Paths are given from the project's root, two folders above this one, so the folder the tests are
 * started in doesn't matter.
 */
const read = (path: string): string => readFileSync(new URL(`../../${path}`, import.meta.url), 'utf8');

test('Android opens the app with each link that the app knows', () => {
  const manifest = read('android/app/src/main/AndroidManifest.xml');
  const claimed = [...manifest.matchAll(/android:path(?:Pattern)?="(?:\/\.\*\/)?([^".]+)(?:\.\*)?"/g)];
  // The order counts: the manifest has to name linkPaths first and linkWords after them, each in
  // the order of its list.
  expect(claimed.map(([, path]) => path)).toEqual([...linkPaths, ...linkWords]);
});

describe('who releases the app', () => {
  const advice = read('releasing.md');

  test('gives iPhones the same links as Android', () => {
    const manifest = read('android/app/src/main/AndroidManifest.xml');
    const claimed = [...manifest.matchAll(/android:path(?:Pattern)?="([^"]+)"/g)];
    const patterns = claimed.map(([, path = '']) => path.replaceAll('.*', '*'));
    const ofSite = [...advice.matchAll(/\{ "\/": "([^"]+)" \}/g)];
    expect(ofSite.map(([, path]) => path)).toEqual(patterns);
  });

  test('reads of each setting', () => {
    // A group of settings is looked up by its inner names, such as identityProviders.browserPage,
    // and a plain one by its own.
    const names = Object.entries(installation).flatMap(([name, value]) =>
      typeof value === 'object' ? Object.keys(value).map((inner) => `${name}.${inner}`) : [name],
    );
    // Each name has to stand in backticks in the notes. Those that don't are listed in the
    // failure.
    expect(names.filter((name) => !advice.includes(`\`${name}\``))).toEqual([]);
  });
});

test('photos that were chosen while Android had ended the app go to nobody: their next choice would crash', () => {
  // Takes the start of the key, with its quotes, "#" and plus sign, from the plugin's source.
  // MainActivity must hold the same piece of code, so a plugin update that builds its key in
  // another way is noticed here.
  const [, name] =
    /String key = ("\w+#" \+)/.exec(
      read(
        'node_modules/@capacitor/camera/android/src/main/java/com/capacitorjs/plugins/camera/LegacyCameraFlow.java',
      ),
    ) ?? [];
  expect(read('android/app/src/main/java/com/zumbal/app/MainActivity.java')).toContain(name);
});

test('the iPhone project can be installed wherever the client runs', () => {
  const settings = read('ios/App/App.xcodeproj/project.pbxproj').matchAll(
    /IPHONEOS_DEPLOYMENT_TARGET = (.+);/g,
  );
  // The project file states the version several times over. The set folds equal ones into one, so
  // a single differing entry fails.
  expect(new Set([...settings].map(([, version]) => version))).toEqual(new Set([project.oldestSystems.ios]));
});

test('the sign-in plugin for Android takes the versions that the project names', () => {
  const pluginBuild = read('node_modules/@capacitor-firebase/authentication/android/build.gradle');
  const versions = [...read('android/variables.gradle').matchAll(/(androidxCredentials\w+) = '(.+)'/g)];
  expect(versions.map(([, , version]) => version)).toEqual(['1.3.0', '1.3.0']);
  // The space after the name keeps a longer name that merely begins the same from matching.
  for (const [, name] of versions) expect(pluginBuild).toContain(`rootProject.ext.${name} `);
});

test('an iPhone in its dark mode shows the light keyboard, as the pages are', () => {
  expect(read('ios/App/App/Info.plist')).toMatch(/<key>UIUserInterfaceStyle<\/key>\s*<string>Light</);
});

describe('the phone speaks Arabic', () => {
  // Finds only names directly followed by ">", so an entry with a further attribute after its name
  // is passed over.
  const namesOf = (strings: string) => [...strings.matchAll(/name="(\w+)">/g)].map(([, name]) => name);

  test('with each text of the Android project, those for the push service among them', () => {
    const values = 'android/app/src/main/res/values';
    const names = namesOf(read(`${values}-ar/strings.xml`));
    expect(names).toEqual(namesOf(read(`${values}/strings.xml`)));
    expect(names).toEqual(
      expect.arrayContaining([
        'permission_not_available_title',
        'permission_not_available_message',
        'permission_not_available_open_settings_option',
      ]),
    );
  });

  test('with the push service’s own sentences on an iPhone, whose project packs them', () => {
    // The m flag makes each line count as one entry: the English sentence is the key, its
    // translation the value.
    const texts = read('ios/App/App/ar.lproj/Localizable.strings').matchAll(/^"(.+)" = ".+";$/gm);
    expect([...texts].map(([, english]) => english)).toEqual([
      'Open Settings',
      'Cancel',
      'You currently have notifications turned off for this application. You can open Settings to re-enable them',
    ]);
    const xcodeProject = read('ios/App/App.xcodeproj/project.pbxproj');
    // A file lying in the folder isn't enough: Xcode packs it only if the project both refers to
    // it and lists it among the resources.
    for (const file of readdirSync(new URL('../../ios/App/App/ar.lproj', import.meta.url))) {
      expect(xcodeProject).toContain(`path = ar.lproj/${file};`);
      expect(xcodeProject).toContain(`/* ${file} in Resources */,`);
    }
  });
});
