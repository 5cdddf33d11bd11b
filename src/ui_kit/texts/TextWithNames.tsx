import type { ReactNode } from 'react';

import { NameText } from './NameText.tsx';

/**
 * What a member has written stands bold within a sentence of the app: "\u2068Tent (red)\u2069 will be deleted." The marks
 * around it keep it in its own order.
 */
export function TextWithNames({ children }: { children: string }): ReactNode {
  return children.split(/(\u2068.*?\u2069)/su).map((part, index) =>
    index % 2 === 1 ? (
      <b key={index} dir="auto">
        <NameText>{part}</NameText>
      </b>
    ) : (
      part
    ),
  );
}
