/*
 * Scans plugin source text with regular expressions and turns each plugin declaration it finds
 * into a header: a name and methods, each with the way it answers. The folders searched come from
 * the dependencies in package.json plus Capacitor's built-in plugins, and each matching file goes
 * whole to the reader for its system. The iOS reader first gathers raw pairs from Swift and
 * Objective-C declarations, then maps both to the same form. Nothing is cached, so each call reads
 * the disk again.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';

import project from '../../package.json' with { type: 'json' };

const packagesFolder = resolve(import.meta.dirname, '../../node_modules');

export type System = 'android' | 'ios';

/** What a phone's native side tells the web view of a plugin, in Capacitor's own form. */
interface PluginHeader {
  name: string;
  /**
   * Without `rtype`, the method gives no answer.
   */
  methods: { name: string; rtype?: 'promise' | 'callback' }[];
}

/** Methods that every plugin has from its base class. */
const inherited: PluginHeader['methods'] = [
  { name: 'addListener', rtype: 'callback' },
  { name: 'removeListener' },
  { name: 'removeAllListeners', rtype: 'promise' },
  { name: 'checkPermissions', rtype: 'promise' },
  { name: 'requestPermissions', rtype: 'promise' },
];

const sources: Readonly<Record<System, { folder: string; core: string; ending: RegExp }>> = {
  android: {
    folder: 'android/src/main',
    core: '@capacitor/android/capacitor/src/main/java/com/getcapacitor/plugin',
    ending: /\.(?:java|kt)$/,
  },
  ios: { folder: 'ios', core: '@capacitor/ios/Capacitor/Capacitor/Plugins', ending: /\.(?:swift|m)$/ },
};

/**
 * The plugins with the methods that their native sources declare. An update of a plugin that takes one away is noticed
 * by the journey that needs it.
 */
export function nativePlugins(system: System): PluginHeader[] {
  const { folder, core, ending } = sources[system];
  const folders = [
    core,
    ...Object.keys(project.dependencies)
      // An iPhone's project leaves it out.
      .filter((name) => system === 'android' || name !== '@capacitor-community/advertising-id')
      .map((name) => join(name, folder)),
  ].map((each) => join(packagesFolder, each));
  const read = system === 'android' ? readAndroidPlugin : readIosPlugin;
  // Dependencies without a folder for this system are dropped first, as `readdirSync` would throw
  // on them.
  return folders
    .filter((each) => existsSync(each))
    .flatMap((each) => readdirSync(each, { recursive: true, withFileTypes: true }))
    .filter((file) => ending.test(file.name) && !/\/tests?(?:\/|$)/i.test(file.parentPath))
    .flatMap((file) => read(readFileSync(join(file.parentPath, file.name), 'utf8')));
}

function withInherited(name: string, methods: PluginHeader['methods']): PluginHeader {
  const own = new Set(methods.map((method) => method.name));
  // A plugin's own declaration wins, so a name such as `checkPermissions` isn't listed twice.
  return { name, methods: [...methods, ...inherited.filter((method) => !own.has(method.name))] };
}

function readAndroidPlugin(source: string): PluginHeader[] {
  const declaration = source.indexOf('@CapacitorPlugin');
  if (declaration < 0) return [];
  const ofClass = source.slice(declaration);
  const name =
    /^@CapacitorPlugin\([^)]*?name\s*=\s*"(\w+)"/.exec(ofClass)?.[1] ?? /class (\w+)/.exec(ofClass)?.[1];
  const methods = [
    ...source.matchAll(
      /@PluginMethod(\([^)]*\))?\s+(?:@[^\n]*\n\s*)*(?:(?:override|public|private|final|protected|open)\s+)*(?:fun|void)\s+(\w+)/g,
    ),
  ].map(([, returnType = '', method = '']): PluginHeader['methods'][number] =>
    returnType.includes('NONE')
      ? { name: method }
      : { name: method, rtype: returnType.includes('CALLBACK') ? 'callback' : 'promise' },
  );
  return name ? [withInherited(name, methods)] : [];
}

function readIosPlugin(source: string): PluginHeader[] {
  return [...swiftPlugins(source), ...objectivePlugins(source)].map(({ name, methods }) =>
    withInherited(
      name,
      methods.map(([method, returnType]) => {
        // For Swift this is the rest of the entry's line, for Objective-C a single word, so it is
        // searched rather than compared.
        if (/none/i.test(returnType)) return { name: method };
        return { name: method, rtype: /callback/i.test(returnType) ? 'callback' : 'promise' };
      }),
    ),
  );
}

interface IosPlugin {
  name: string;
  /** Each with its return type. */
  methods: [name: string, returnType: string][];
}

function swiftPlugins(source: string): IosPlugin[] {
  // The lookahead keeps the marker in each piece, and `slice(1)` drops what precedes the first
  // one. A file without a declaration gives an empty list.
  const declarations = source.split(/(?=public let identifier = )/).slice(1);
  return declarations.flatMap((declaration) => {
    const name = /jsName = "(\w+)"/.exec(declaration)?.[1];
    // The list ends at the first line that starts with a bracket, so brackets within an entry
    // don't cut it short.
    const [, list = ''] = /pluginMethods[^=]*= \[([\s\S]*?)\n\s*\]/.exec(declaration) ?? [];
    const methods = [...list.matchAll(/(?:name: "|#selector\()(\w+)([^\n]*)/g)];
    return name
      ? [{ name, methods: methods.map(([, method = '', rest = '']): [string, string] => [method, rest]) }]
      : [];
  });
}

function objectivePlugins(source: string): IosPlugin[] {
  const declarations = source.split(/(?=CAP_PLUGIN\()/).slice(1);
  return declarations.flatMap((declaration) => {
    // The first quoted word is the name: `CAP_PLUGIN(CameraPlugin, "Camera",` gives "Camera".
    const name = /"(\w+)"/.exec(declaration)?.[1];
    const methods = [...declaration.matchAll(/CAP_PLUGIN_METHOD\((\w+), (\w+)\)/g)];
    return name
      ? [{ name, methods: methods.map(([, method = '', type = '']): [string, string] => [method, type]) }]
      : [];
  });
}
