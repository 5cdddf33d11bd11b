/** How a password travels: its UTF-8 bytes in Base64, with the alphabet for addresses. */
export function encodePassword(password: string): string {
  const bytes = new TextEncoder().encode(password);
  return btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_');
}
