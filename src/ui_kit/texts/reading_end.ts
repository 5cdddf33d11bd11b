import { currentTextDirection } from '#core/language.ts';

import { onFontArrival } from './arrived_fonts.ts';

/**
 * Browsers cut by sight: when an Arabic line that ends with "Canon EOS R5" is full, the ellipsis takes the place of the C,
 * and that of an English name at the right side of an Arabic page stands beyond the edge, where nobody sees it. So a text
 * that is cut becomes so narrow that its last line ends with a whole word and the ellipsis. Gives what ends the watch.
 */
export function cutWhereReadingEnds(text: HTMLElement): () => void {
  // It tells the width before anything is painted, and of a card that is far from the screen only when it comes near.
  texts ??= new ResizeObserver((entries) => fit(entries.map(({ target }) => target as HTMLElement)));
  const observer = texts;
  const watch = (): void => {
    observer.unobserve(text);
    observer.observe(text, { box: 'border-box' });
  };
  watch();
  const stopWaiting = onFontArrival(watch);
  return () => {
    stopWaiting();
    observer.unobserve(text);
    widen(text);
  };
}

let texts: ResizeObserver | undefined;

/** In letter heights, as all widths here. */
const hair = 0.05;
let pen: CanvasRenderingContext2D | null = null;

function widthOfEllipsis(text: HTMLElement): number {
  const { font, fontSize } = getComputedStyle(text);
  pen ??= document.createElement('canvas').getContext('2d');
  if (!pen) return 1;
  pen.font = font;
  return pen.measureText('…').width / Number.parseFloat(fontSize) + hair;
}

/** A text that still has no whole word at its end is left to the browser: the word is longer than the line. */
const mostWordsTaken = 5;

function fit(watched: readonly HTMLElement[]): void {
  watched.forEach(widen);
  let full = watched.map((text) => ({ text, taken: 0 }));
  for (let words = 0; full.length > 0; words += 1) {
    // All are measured before one is changed: the page is laid out once for them, not for each.
    const measured = full.map((each) => ({ ...each, free: freeInLines(each.text, each.taken) }));
    full = measured.flatMap(({ text, taken, free }) => {
      const last = free?.pop();
      if (!free || last === undefined) return [];
      const ellipsis = widthOfEllipsis(text);
      if (last >= ellipsis) {
        narrow(text, taken + Math.max(0, Math.min(last - ellipsis, ...free) - hair));
        return [];
      }
      const withoutWord = taken + last + hair;
      narrow(text, words < mostWordsTaken ? withoutWord : 0);
      return words < mostWordsTaken ? [{ text, taken: withoutWord }] : [];
    });
  }
}

function widen({ style }: HTMLElement): void {
  style.paddingLeft = style.paddingRight = style.textAlign = '';
}

/** From its own start to the page's side, so that the ellipsis has its place within. */
function narrow({ style }: HTMLElement, taken: number): void {
  style[currentTextDirection() === 'rtl' ? 'paddingLeft' : 'paddingRight'] = `${taken}em`;
  style.textAlign = 'start';
}

/** Beside the words of each line that is shown. Null: there are no others, the text is whole. */
function freeInLines(text: HTMLElement, taken: number): number[] | null {
  const letter = Number.parseFloat(getComputedStyle(text).fontSize);
  const { width, bottom: end } = text.getBoundingClientRect();
  const words = document.createRange();
  words.selectNodeContents(text);
  const lines: { middle: number; left: number; right: number }[] = [];
  // Words of both directions in a line are several parts.
  for (const { left, right, top, bottom } of words.getClientRects()) {
    const middle = (top + bottom) / 2;
    if (middle > end) return lines.map((line) => (width - line.right + line.left) / letter - taken);
    const line = lines.at(-1);
    if (line && middle < line.middle + letter / 2) {
      line.left = Math.min(line.left, left);
      line.right = Math.max(line.right, right);
    } else lines.push({ middle, left, right });
  }
  return null;
}
