import { hashPassword } from '../credentials.ts';
import { accountsOfMembers, type Provider, providers, userIdAt } from '../outside/sign_in.ts';
import type { Store } from '../store.ts';
import { members } from '../tables.ts';

/** Some lenders have joined with their account at Google, Facebook or Apple. */
export async function joinWithProviders(store: Store): Promise<void> {
  await Promise.all(
    Object.entries(accountsOfMembers).map(async ([name, account]) => {
      const provider = name as Provider;
      const passwordHash = await hashPassword(userIdAt(provider, account));
      const member = store.first(members, 'email = ?', account.email);
      if (!member) throw new Error(`The market has no "${account.email}", who joined with ${provider}.`);
      store.update(members, member.id, { socialType: providers[provider], passwordHash });
    }),
  );
}
