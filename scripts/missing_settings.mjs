// Runs on the machine's own Node, like all that starts a build.
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';

import { projectFolder } from './install.mjs';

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

/** @typedef {Record<string, unknown>} Settings */

/**
 * @param {string} file
 * @returns {Settings}
 */
const readSettings = (file) => JSON.parse(readFileSync(resolve(projectFolder, file), 'utf8'));

/**
 * @param {Settings} settings
 * @param {string} name
 */
function valueOf(settings, name) {
  const [outer = '', inner] = name.split('.');
  const value = settings[outer];
  return inner ? /** @type {Settings | undefined} */ (value)?.[inner] : value;
}

/**
 * The settings that members would miss, each with its loss. An address without a certificate is that of a local back end,
 * for a first look: that one plays most of the services.
 * @param {Settings} own
 */
export function missingSettings(own) {
  const local = readSettings('settings/local.json');
  const isFirstLook = String(own['backendAddress']).startsWith('http:');
  return Object.entries(losses).filter(([name]) => {
    const value = valueOf(own, name) ?? valueOf(local, name);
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
