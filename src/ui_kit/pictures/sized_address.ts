import { settings } from '#core/settings.ts';

/** Pixels of a phone's fine screen. Only two, so that what one page has fetched serves the next one, too. */
const widths = { half: 400, whole: 800 };

/** Where a picture can be had as wide as half of the column, or as the whole of it. */
export function sizedAddress(
  address: string,
  share: keyof typeof widths,
  pattern = settings.sizedPictureAddress,
): string {
  // One with a query is a private picture or another house's; one that isn't of the web is on the device.
  if (!pattern || address.includes('?') || !/^https?:/.test(address)) return address;
  return pattern.replace('{address}', () => address).replace('{width}', String(widths[share]));
}
