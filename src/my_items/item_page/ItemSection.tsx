import type { ReactNode } from 'react';

import { text } from '#ui_kit/styles/text.ts';

import styles from './ItemSection.module.css';

interface ItemSectionProps {
  title: string;
  /** It reaches to the sides of the page. */
  isWide?: boolean;
  children: ReactNode;
}

/** One subject of the item's page. */
export function ItemSection({ title, isWide = false, children }: ItemSectionProps): ReactNode {
  return (
    <section className={styles.section} data-wide={isWide}>
      <h2 className={text.inkBold17}>{title}</h2>
      {children}
    </section>
  );
}
