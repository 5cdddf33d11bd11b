const pictures = import.meta.glob<string>('/node_modules/country-flag-icons/3x2/??.svg', {
  query: '?url&no-inline',
  import: 'default',
  eager: true,
});

/** Where the picture of each flag lies, by ISO code. Import it lazily: it names 267 files. */
export const flagAddresses: ReadonlyMap<string, string> = new Map(
  Object.entries(pictures).map(([path, address]) => [path.slice(-'SA.svg'.length, -'.svg'.length), address]),
);
