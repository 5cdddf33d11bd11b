/**
 * A private store for tests, since Node has none:
 * `vi.mock('#platform/private_store.ts', () => import('#platform/testing.ts'))`.
 */
export const keptPrivately = new Map<string, unknown>();

export async function keepPrivately(key: string, value: unknown): Promise<boolean> {
  keptPrivately.set(key, value);
  return true;
}

export async function forgetPrivately(key: string): Promise<void> {
  keptPrivately.delete(key);
}

export async function forgetEverythingPrivate(): Promise<void> {
  keptPrivately.clear();
}

export const withTimeout = <Result>(asked: Promise<Result>): Promise<Result> => asked;

export async function readAllPrivately(prefix: string): Promise<[key: string, value: unknown][] | undefined> {
  return [...keptPrivately].filter(([key]) => key.startsWith(prefix));
}

/**
 * Photos stay as they are, since Node can't draw them anew:
 * `vi.mock('#platform/image_editor.ts', () => import('#platform/testing.ts'))`.
 */
export async function editImage(image: Blob): Promise<Blob> {
  return image;
}
