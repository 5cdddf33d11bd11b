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
    const fit = (): void => leaveRoomForEllipsis(line);
    fit();
    document.fonts.addEventListener('loadingdone', fit);
    return () => document.fonts.removeEventListener('loadingdone', fit);
  });
  return (
    <span ref={ref} className={text.oneLine} dir="auto">
      {children}
    </span>
  );
}

const runsBothWays = (words: string): boolean =>
  /\p{Script=Arabic}/u.test(words) && /[\p{Script=Latin}\d]/u.test(words);

let pen: CanvasRenderingContext2D | null | undefined;

/** Makes a full line so much shorter that it ends with a whole word and the ellipsis. */
function leaveRoomForEllipsis(line: HTMLElement): void {
  const { style, textContent: words } = line;
  style.padding = style.textAlign = '';
  const { font, fontSize, inlineSize } = getComputedStyle(line);
  pen ??= document.createElement('canvas').getContext('2d');
  if (!pen) return;
  pen.font = font;
  const widthOf = (part: string): number => pen?.measureText(part).width ?? 0;

  const whole = Number.parseFloat(inlineSize);
  if (widthOf(words) <= whole) return;
  const ellipsis = widthOf('…') + 1;
  const ends = [...words.matchAll(/\s|$/g)].map(({ index }) => widthOf(words.slice(0, index)));
  const last = ends.findLast((end, index) => end + ellipsis < Math.min(whole, ends[index + 1] ?? 0));
  if (last === undefined) return;
  const room = `${(whole - last - ellipsis) / Number.parseFloat(fontSize)}em`;
  style.padding = currentTextDirection() === 'rtl' ? `0 0 0 ${room}` : `0 ${room} 0 0`;
  // Its own start: the ellipsis stands at the other side.
  style.textAlign = 'start';
}
