import EllipsisVertical from 'lucide-react/icons/ellipsis-vertical';
import { lazy, Suspense, type ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import styles from './MoreMenu.module.css';

export interface MoreMenuProps {
  entries: readonly MenuEntry[];
  /** Gives the dots another colour than the text around them. */
  className?: string | undefined;
}

interface MenuEntry {
  label: string;
  /** Without it the entry is greyed. */
  onChosen: (() => void) | undefined;
}

/** The menu's library is many times as large as most pages, so they don't wait for it. */
const OpeningMenu = lazy(async () => {
  const file = await import('./OpeningMenu.tsx');
  return { default: file.OpeningMenu };
});

/** Three dots that open what else can be done with a page or a card. */
export function MoreMenu({ entries, className }: MoreMenuProps): ReactNode {
  const dots = <EllipsisVertical size="24rem" strokeWidth={2.4} aria-hidden />;
  const look = classNames(styles.dots, className);
  return (
    <Suspense fallback={<span className={look}>{dots}</span>}>
      <OpeningMenu entries={entries} className={look}>
        {dots}
      </OpeningMenu>
    </Suspense>
  );
}
