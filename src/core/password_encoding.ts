/** How a password lies in the phone's credential store: its UTF-8 bytes in Base64. */
export function toBase64(text: string): string {
  return btoa(String.fromCharCode(...new TextEncoder().encode(text)));
}

/** Null for what isn't Base64. */
export function fromBase64(encoded: string): string | null {
  try {
    const bytes = Uint8Array.from(atob(encoded), (character) => character.charCodeAt(0));
    return new TextDecoder().decode(bytes);
  } catch {
    return null;
  }
}

/** How it travels: the same with the alphabet for addresses. */
export function encodePassword(password: string): string {
  return toBase64(password).replaceAll('+', '-').replaceAll('/', '_');
}
