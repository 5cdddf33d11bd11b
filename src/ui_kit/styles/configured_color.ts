/** A colour that the back end has written as a number, its opacity first: "0xffF9B51F". Null for anything else. */
export function configuredColor(written: string | null | undefined): string | null {
  const [, digits] = /^0x[\da-f]{2}([\da-f]{6})$/i.exec(written ?? '') ?? [];
  return digits ? `#${digits}` : null;
}
