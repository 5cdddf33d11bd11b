import { useLayoutEffect, useRef, type ReactNode } from 'react';

import { currentTextDirection } from '#core/language.ts';

import { text } from '../styles/text.ts';
import { cutWhereReadingEnds } from './reading_end.ts';

interface CutTextProps {
  /** How many lines a long one may take. */
  lines?: 1 | 2 | 3;
  children: ReactNode;
}

const cutAfter = { 1: text.oneLine, 2: text.twoLines, 3: text.threeLines };

/** A name or a message of a member, at the page's side, and cut where reading ends. */
export function CutText({ lines = 1, children }: CutTextProps): ReactNode {
  const ref = useRef<HTMLSpanElement>(null);
  const pageDirection = currentTextDirection();
  useLayoutEffect(() => {
    const words = ref.current;
    if (!words) return;
    const isOther = readsTheOtherWay(words.textContent);
    words.toggleAttribute('data-reads-other-way', isOther);
    return isOther ? cutWhereReadingEnds(words) : undefined;
  }, [children, lines, pageDirection]);
  return (
    <span ref={ref} className={cutAfter[lines]} dir="auto">
      {children}
    </span>
  );
}

/** At least a part of it. The browser itself cuts all others well, and a long list has hundreds of them. */
function readsTheOtherWay(words: string): boolean {
  return (currentTextDirection() === 'rtl' ? /[\p{Script=Latin}\p{Nd}]/u : /\p{Script=Arabic}/u).test(words);
}
