/*
 * Draws a white tick on a green disc with a white rim, as inline SVG that a screen reader
 * announces as one picture.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

interface VerifiedMarkProps {
  /** Units. */
  size?: number;
  className?: string | undefined;
}

/** The green tick of what has been verified: a member, an address, a number. */
export function VerifiedMark({ size = 24, className }: VerifiedMarkProps): ReactNode {
  // The drawing keeps its 24 units at any size: at size 20, the rim of 10 - 8.2 = 1.8 units
  // becomes 1.5rem.
  return (
    <svg
      className={className}
      style={{ inlineSize: `${size}rem`, blockSize: `${size}rem` }}
      viewBox="0 0 24 24"
      role="img"
      aria-label={pair('Verified', 'موثّق')}
    >
      <circle cx="12" cy="12" r="10" fill="white" />
      <circle cx="12" cy="12" r="8.2" fill="#1f8a4c" />
      <path
        d="m8.4 12.3 2.5 2.4 4.7-5"
        fill="none"
        stroke="white"
        strokeWidth="2"
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </svg>
  );
}
