import installation from '../../settings/local.json' with { type: 'json' };

/**
 * The installation's addresses and public keys. Everything in here can be read by anyone who has the app: a secret
 * belongs to the back end. The build puts the chosen installation's values in place of the local ones.
 */
export const settings: Readonly<typeof installation> = installation;
