import type { ReactNode } from 'react';

import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { CaptionedPicture } from '../CaptionedPicture.tsx';
import styles from './CategoryTile.module.css';

interface CategoryTileProps {
  category: { image: string | null; name: string | null };
  /** Without it the tile can't be opened. */
  onTap?: (() => void) | undefined;
  /** In the tile's upper corner. */
  badge?: string | undefined;
}

/** A category or subcategory in a grid. */
export function CategoryTile({ category, onTap, badge }: CategoryTileProps): ReactNode {
  return (
    <CaptionedPicture
      url={category.image}
      caption={category.name}
      captionStyle={text.whiteBold14}
      className={styles.tile}
      onTap={onTap}
    >
      {badge && <span className={classNames(text.whiteBold12, styles.badge)}>{badge}</span>}
    </CaptionedPicture>
  );
}

interface CategoryGridProps {
  /** Stands in place of the tiles when there are none. */
  emptyText: string;
  /** The tiles. */
  children: readonly ReactNode[];
}

export function CategoryGrid({ emptyText, children }: CategoryGridProps): ReactNode {
  if (children.length === 0) return <EmptyView message={emptyText} />;
  return <div className={styles.grid}>{children}</div>;
}
