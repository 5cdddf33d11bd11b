/**
 * Parses an absolute address, and answers null where the URL constructor throws.
 */
export function parseAddress(text: string): URL | null {
  try {
    return new URL(text);
  } catch {
    return null;
  }
}
