import type { ReactNode } from 'react';

import { CutText } from '../texts/CutText.tsx';
import opening from './OpeningCard.module.css';

interface OpeningNameProps {
  children: string | null | undefined;
  /** What those who only hear the page are told where there is no name. */
  label?: string | undefined;
  /** How many of them a long name may take. */
  lines?: 1 | 2;
  onOpen: (() => void) | undefined;
}

/** The name on a card, which opens it. Its words stand in a part of their own: iPhones cut nothing that is a button. */
export function OpeningName({ children, label, lines = 1, onOpen }: OpeningNameProps): ReactNode {
  return (
    <button type="button" className={opening.open} aria-label={label} onClick={onOpen}>
      {children && <CutText lines={lines}>{children}</CutText>}
    </button>
  );
}
