/*
 * Draws the member's wish lists as a grid of picture tiles, followed by one that makes a new list.
 * It reads the shared `collections`, so lists that the controller adds, renames or removes change
 * here without help from the caller. A tap on a list just calls `onChoose`, and the caller decides
 * what follows.
 */
import Heart from 'lucide-react/icons/heart';
import Plus from 'lucide-react/icons/plus';
import type { ReactNode } from 'react';

import type { Collection } from '#backend/models/collections.ts';
import { pair } from '#core/language.ts';
import { useObservable } from '#core/observable.ts';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';

import { collections } from './collections_controller.ts';
import { createWishList } from './list_name.tsx';
import styles from './WishListsGrid.module.css';

interface WishListsGridProps {
  /**
   * Reaches the style sheet as the custom property `--columns`.
   */
  columns: number;
  onChoose: (list: Collection) => void;
}

/** The member's wish lists, and the tile that makes a new one. */
export function WishListsGrid({ columns, onChoose }: WishListsGridProps): ReactNode {
  // Undefined until the lists have come; until then the tile for a new list stands alone.
  const lists = useObservable(collections) ?? [];
  return (
    <ul className={styles.grid} style={{ '--columns': columns }}>
      {lists.map((list) => (
        <li key={list.id}>
          <Tile name={list.name ?? ''} onTap={() => onChoose(list)}>
            {list.collectionImage ? (
              <NetworkImageView url={list.collectionImage} />
            ) : (
              <span className={styles.empty}>
                <Heart size="38%" strokeWidth={2} aria-hidden />
              </span>
            )}
          </Tile>
        </li>
      ))}
      <li>
        <Tile name={pair('New List', 'قائمة جديدة')} onTap={() => void createWishList()}>
          <span className={styles.new}>
            <Plus size="38%" strokeWidth={2} aria-hidden />
          </span>
        </Tile>
      </li>
    </ul>
  );
}

interface TileProps {
  name: string;
  onTap: () => void;
  children: ReactNode;
}

/**
 * Picture and name share one button, so a tap on either counts. The icons are hidden from screen
 * readers, which leaves the name as its label.
 */
function Tile({ name, onTap, children }: TileProps): ReactNode {
  return (
    <button type="button" className={styles.tile} onClick={onTap}>
      <span className={styles.picture}>{children}</span>
      <span className={classNames(text.inkRegular14, styles.name)}>
        <CutText>{name}</CutText>
      </span>
    </button>
  );
}
