import type { ReactNode } from 'react';

import { CheckMark } from '../fields/AppCheckbox.tsx';
import { NetworkImageView } from '../pictures/NetworkImageView.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './ImageTile.module.css';

interface ImageTileProps {
  /** Without an address the tile shows the drawing for categories that have no picture. */
  url: string | null | undefined;
  caption: string;
  selected: boolean;
  /** The tile may still be chosen. A chosen one can always be tapped. */
  selectable: boolean;
  onTap: () => void;
  /** Units; as high as its place when absent. */
  height?: number;
}

/** A picture to choose, with its name and a check mark. */
export function ImageTile({ url, caption, selected, selectable, onTap, height }: ImageTileProps): ReactNode {
  const isOpen = selectable || selected;
  return (
    <button
      type="button"
      role="checkbox"
      aria-checked={selected}
      className={styles.tile}
      style={height === undefined ? undefined : { blockSize: `${height}rem` }}
      disabled={!isOpen}
      onClick={onTap}
    >
      <NetworkImageView url={url} errorAsset={url ? 'images/ic_default_image' : 'images/category_image'} />
      {isOpen && <CheckMark value={selected} className={styles.mark} />}
      <span className={classNames(text.whiteBold14, text.headline, styles.caption)}>{caption}</span>
    </button>
  );
}
