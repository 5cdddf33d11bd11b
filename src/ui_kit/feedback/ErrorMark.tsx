import type { ReactNode } from 'react';

/** The red disc of every failure. Part of the code, since it has to show when nothing can be fetched. */
export function ErrorMark(): ReactNode {
  return (
    <svg viewBox="0 0 56 56" style={{ inlineSize: '56rem', blockSize: '56rem' }} aria-hidden>
      <circle cx="28" cy="28" r="28" fill="#fde7e4" />
      <circle cx="28" cy="28" r="19.3" fill="#f44336" />
      <path d="M28 18.6v11.2M28 36.6v.1" stroke="white" strokeWidth="4.8" strokeLinecap="round" />
    </svg>
  );
}
