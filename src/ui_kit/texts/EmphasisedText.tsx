import type { ReactNode } from 'react';

import { withUnits } from '#core/formatting.ts';

import { text } from '../styles/text.ts';
import { NameText } from './NameText.tsx';

/**
 * What the back end writes in parentheses is emphasised; the parentheses themselves aren't shown. Mostly it is a name,
 * which may be in the other language: "70–200 mm lens" keeps its own order.
 */
export function EmphasisedText({ children }: { children: string | null }): ReactNode {
  return emphasisedParts(withUnits(children ?? '')).map(({ words, isEmphasised }, index) => (
    <span
      key={index}
      className={isEmphasised ? text.brandBold14 : text.blackRegular14}
      dir={isEmphasised ? 'auto' : undefined}
    >
      <NameText>{words}</NameText>
    </span>
  ));
}

interface Part {
  words: string;
  isEmphasised: boolean;
}

export function emphasisedParts(written: string): Part[] {
  const enclosed = [...written.matchAll(/\((.+?)\)/g)].map((match) => match[1]);
  return (written.match(/[^()]+/g) ?? []).map((words) => ({ words, isEmphasised: enclosed.includes(words) }));
}
