/*
 * Gives members who are already in the store a sign-in through an outside provider, in two stages:
 * the hashes are awaited first, and the function returned then writes them without having to wait.
 */
import { hashPassword } from '../credentials.ts';
import { accountsOfMembers, type Provider, providers, userIdAt } from '../outside/sign_in.ts';
import type { Store } from '../store.ts';
import { members } from '../tables.ts';

/** Some lenders have joined with their account at Google, Facebook or Apple. Hashing takes a while, and comes first. */
export async function prepareProviders(): Promise<(store: Store) => void> {
  const joined = await Promise.all(
    Object.entries(accountsOfMembers).map(async ([name, account]) => {
      const provider = name as Provider;
      const passwordHash = await hashPassword(userIdAt(provider, account));
      return { email: account.email, provider, passwordHash };
    }),
  );
  return (store) => {
    for (const { email, provider, passwordHash } of joined) {
      const member = store.first(members, 'email = ?', email);
      // Members are found by email alone, so they must have been added before this function runs.
      // A missing one ends the loop at once.
      if (!member) throw new Error(`The market has no "${email}", who joined with ${provider}.`);
      store.update(members, member.id, { socialType: providers[provider], passwordHash });
    }
  };
}
