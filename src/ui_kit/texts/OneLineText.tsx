import { useLayoutEffect, useRef, type ReactNode } from 'react';

import { currentTextDirection } from '#core/language.ts';

import { text } from '../styles/text.ts';

/**
 * What members have written, on one line, and cut where reading ends. A browser cuts by sight: when an Arabic line that
 * ends with "Canon EOS R5" is full, the ellipsis takes the place of the C.
 */
export function OneLineText({ children }: { children: ReactNode }): ReactNode {
  const ref = useRef<HTMLSpanElement>(null);
  useLayoutEffect(() => {
    const line = ref.current;
    if (!line || !runsBothWays(line.textContent)) return;
    // It tells the width before anything is painted, and of a card that is far from the screen only when it comes near.
    lines ??= new ResizeObserver(fit);
    const observer = lines;
    const watch = (): void => {
      observer.unobserve(line);
      observer.observe(line, { box: 'border-box' });
    };
    watch();
    document.fonts.addEventListener('loadingdone', watch);
    return () => {
      observer.unobserve(line);
      document.fonts.removeEventListener('loadingdone', watch);
    };
  });
  return (
    <span ref={ref} className={text.oneLine} dir="auto">
      {children}
    </span>
  );
}

const runsBothWays = (words: string): boolean =>
  /\p{Script=Arabic}/u.test(words) && /[\p{Script=Latin}\d]/u.test(words);

let lines: ResizeObserver | undefined;

/** A full line becomes so much shorter that it ends with a whole word and the ellipsis. */
function fit(entries: readonly ResizeObserverEntry[]): void {
  for (const { target, borderBoxSize } of entries) {
    const { style } = target as HTMLElement;
    const room = roomBesideWholeWords(target, borderBoxSize[0]?.inlineSize ?? 0);
    style.padding = currentTextDirection() === 'rtl' ? `0 0 0 ${room}em` : `0 ${room}em 0 0`;
    // From its own start, so that the ellipsis stands at the other side.
    style.textAlign = room > 0 ? 'start' : '';
  }
}

let pen: CanvasRenderingContext2D | null | undefined;

/** In letter heights. */
function roomBesideWholeWords(line: Element, width: number): number {
  const { font, fontSize } = getComputedStyle(line);
  pen ??= document.createElement('canvas').getContext('2d');
  if (!pen) return 0;
  pen.font = font;
  const widthOf = (part: string): number => pen?.measureText(part).width ?? 0;

  const words = line.textContent;
  if (widthOf(words) <= width) return 0;
  const ellipsis = widthOf('…') + 1;
  const ends = [...words.matchAll(/\s|$/g)].map(({ index }) => widthOf(words.slice(0, index)));
  const last = ends.findLast((end, index) => end + ellipsis < Math.min(width, ends[index + 1] ?? 0));
  return last === undefined ? 0 : (width - last - ellipsis) / Number.parseFloat(fontSize);
}
