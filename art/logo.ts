import { palette } from './palette.ts';
import { line, number, picture } from './svg.ts';

/** The first half's colour, the second half's, and the letters'. */
export type LogoColours = { first: string; second: string; letters: string };

export const LOGO_COLOURS = {
  onWhite: { first: palette.brand, second: palette.accent, letters: palette.brand },
  onBrand: { first: palette.white, second: palette.warmOrange, letters: palette.white },
  onLightPurple: { first: palette.brand, second: palette.deepOrange, letters: palette.brand },
} satisfies Record<string, LogoColours>;

/** Two equal halves, one turned round, on a grid of 100. */
export function mark({ first, second }: { first: string; second: string }): string {
  const half = 'M23 24H77L58.6 41.7';
  return line(half, first, 18) + `<g transform="rotate(180 50 50)">${line(half, second, 18)}</g>`;
}

/** 262.5 wide, 56 high. */
export function wordmark({ first, second, letters }: LogoColours): string {
  return (
    line('M5 6H41L27.6 22.4', first, 10) +
    line('M41 50H5L18.4 33.6', second, 10) +
    line(
      [
        'M57.5 22V36a14 14 0 0 0 28 0V22M85.5 36V50',
        'M103 22V50M103 34a12 12 0 0 1 24 0V50M127 34a12 12 0 0 1 24 0V50',
        'M168.5 6V36a14 14 0 1 0 14 -14a14 14 0 0 0 -14 14',
        'M240 22V50M240 36a14 14 0 1 0 -14 14a14 14 0 0 0 14 -14',
        'M257.5 6V50',
      ].join(''),
      letters,
      10,
    )
  );
}

export function logoPicture(colours: LogoColours): string {
  return picture(262.5, 56, wordmark(colours));
}

export function markPicture(colours: LogoColours): string {
  return picture(100, 100, mark(colours));
}

/** The splash page's still logo: as wide as its box, 29 of its 45 high. */
export function splashLogo(): string {
  const scale = 137.73 / 262.5;
  return picture(
    137.73,
    45,
    `<g transform="translate(0 ${number((45 - 56 * scale) / 2)}) scale(${scale.toFixed(5)})">${wordmark(LOGO_COLOURS.onLightPurple)}</g>`,
  );
}

/** The phone's own mask rounds the corners; a browser's tab needs them in the picture. */
export function appIcon({ corner = 0, size = 1024 } = {}): string {
  const ground = `<rect width="100" height="100" rx="${corner}" fill="${palette.brand}"/>`;
  return picture(
    size,
    size,
    `${ground}<g transform="translate(13 13) scale(.74)">${mark(LOGO_COLOURS.onBrand)}</g>`,
    '0 0 100 100',
  );
}
