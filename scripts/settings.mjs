// Runs on the machine's own Node, like all that starts a build.
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';

import { projectFolder } from './install.mjs';

/** @typedef {Record<string, unknown>} Settings */

/** @param {string} file */
function parse(file) {
  try {
    return JSON.parse(readFileSync(resolve(projectFolder, file), 'utf8'));
  } catch (failure) {
    throw new Error(`${file} can't be read. ${String(failure)}`, { cause: failure });
  }
}

/** @returns {Settings} */
const readLocal = () => parse('settings/local.json');

/** @param {unknown} value */
const kindOf = (value) => (value === null || Array.isArray(value) ? 'none' : typeof value);

/**
 * Gives what an installation says, and the rest from local.json. An entry that the app doesn't know is a mistake.
 * @param {any} own
 * @param {string} place
 */
export function completeSettings(own, place, /** @type {any} */ known = readLocal()) {
  if (kindOf(own) !== kindOf(known))
    throw new Error(`${place}: the app has no setting of this name and kind.`);
  if (typeof own !== 'object') return own;
  const complete = { ...known };
  for (const [name, value] of Object.entries(own))
    complete[name] = completeSettings(value, `${place}, "${name}"`, known[name]);
  return complete;
}

/**
 * @param {string} file
 * @returns {Settings}
 */
export const readSettings = (file) => completeSettings(parse(file), file);

/** What members would miss, by the setting that brings it. */
const losses = {
  backendAddress: 'everything: a phone would look for the back end in itself',
  cardGatewayAddress: 'adding a card',
  'serviceKeys.checkout_public': 'adding a card',
  mapsAddress: 'the search for places, and new addresses',
  mapStyleAddress: 'maps',
  translationAddress: 'translations of their listings',
  supportChatAddress: 'the chat with support',
  instagramAddress: 'your page there',
  tiktokAddress: 'your page there',
  pushAppId: 'pushes on phones',
  'identityProviders.onPhone': 'sign-in with Google, Facebook and Apple on phones',
};

/**
 * @param {Settings} settings
 * @param {string} name
 */
function valueOf(settings, name) {
  const [outer = '', inner] = name.split('.');
  const value = settings[outer];
  return inner ? /** @type {Settings} */ (value)[inner] : value;
}

/**
 * The settings that members would miss, each with its loss. An address without a certificate is that of a local back end,
 * for a first look: that one plays most of the services.
 * @param {Settings} settings
 */
export function missingSettings(settings) {
  const local = readLocal();
  const isFirstLook = String(settings['backendAddress']).startsWith('http:');
  return Object.entries(losses).filter(([name]) => {
    const value = valueOf(settings, name);
    return !value || (!isFirstLook && value === valueOf(local, name));
  });
}

/** @param {string} file */
export function tellMissingSettings(file) {
  const missing = missingSettings(readSettings(file));
  if (missing.length === 0) return;
  console.log(`With ${file}, members will miss:`);
  for (const [name, loss] of missing) console.log(`  ${name.padEnd(29)}${loss}`);
  console.log('A release needs them: releasing.md tells where they come from.');
}
