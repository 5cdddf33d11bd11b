import { expect } from '@playwright/test';

import type { OwnBackend } from './local_backend.ts';

/** The code that was last sent to an address or a number. */
export async function codeSentTo(backend: OwnBackend, recipient: string): Promise<string> {
  const sent = () => backend.read<{ code: string }[]>(`/outbox.json?to=${encodeURIComponent(recipient)}`);
  await expect.poll(async () => (await sent()).length).toBeGreaterThan(0);
  return (await sent())[0]?.code ?? '';
}
