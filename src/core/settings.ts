import installation from '../../settings/local.json' with { type: 'json' };

/** Services without a site of their own are the back end's, and a phone needs their whole address. */
function completed(address: string): string {
  return address.startsWith('/') ? installation.backendAddress.replace(/\/$/, '') + address : address;
}

/** For a service with paths of its own. Its address may be written without the last "/", and an empty one stays empty. */
function beforePaths(address: string): string {
  return completed(address).replace(/[^/]$/, '$&/');
}

/**
 * The local back end plays wallets, providers and pushes for a browser. A real one has nothing of the kind, and its
 * members would meet a play.
 */
export const hasStandIns = installation.backendAddress === '';

/** Nothing, where the address is that of a stand-in and there is none. */
function played(address: string): string {
  return hasStandIns || !address.startsWith('/') ? address : '';
}

/**
 * The installation's addresses and public keys. Everything in here can be read by anyone who has the app: a secret
 * belongs to the back end. The build puts the chosen installation's values in place of the local ones.
 */
export const settings: Readonly<typeof installation> = {
  ...installation,
  analyticsAddress: beforePaths(installation.analyticsAddress),
  cardGatewayAddress: beforePaths(installation.cardGatewayAddress),
  mapsAddress: beforePaths(installation.mapsAddress),
  mapStyleAddress: completed(installation.mapStyleAddress),
  translationAddress: beforePaths(installation.translationAddress),
  pushAddressInBrowser: played(installation.pushAddressInBrowser),
  identityProviders: {
    ...installation.identityProviders,
    browserPage: beforePaths(played(installation.identityProviders.browserPage)),
  },
};
