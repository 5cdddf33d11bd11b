import { signOut } from '#member/session.ts';

/** For whoever signs out by themselves: a listing that only this device has goes with that, so they are asked first. */
export async function signOutByMember(): Promise<void> {
  const { clearListings } = await import('#listing/leave_wizard.tsx');
  if (await clearListings()) await signOut();
}
