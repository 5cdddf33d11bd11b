import type { Locator } from '@playwright/test';

/**
 * Types as phones' keyboards do: the word stays open, and is written anew with each letter, until a blank, Enter or a tap
 * elsewhere ends it. Its keys don't tell their letters. What stood in the field goes.
 */
export async function compose(field: Locator, word: string): Promise<void> {
  await field.fill('');
  await composeOn(field, word);
}

/** The next word behind those in the field, or the open one after so many letters. */
export async function composeOn(field: Locator, word: string, letters = 0): Promise<void> {
  const client = await field.page().context().newCDPSession(field.page());
  for (let end = letters + 1; end <= word.length; end += 1) {
    const text = word.slice(0, end);
    await client.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', windowsVirtualKeyCode: 229 });
    await client.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end });
  }
  await client.detach();
}
