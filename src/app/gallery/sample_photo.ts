/** A picture that needs no server: a thing on its ground. */
export function samplePhoto(ground: string, thing: string): string {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 250"><rect width="320" height="250" fill="${ground}"/><circle cx="230" cy="125" r="70" fill="${thing}"/></svg>`;
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
}
