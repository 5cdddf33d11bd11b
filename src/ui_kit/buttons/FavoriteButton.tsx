import Heart from 'lucide-react/icons/heart';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { classNames } from '../styles/class_names.ts';
import styles from './FavoriteButton.module.css';

interface FavoriteButtonProps {
  isFavorite: boolean;
  /** Where there are several hearts, a screen reader says whose this one is. */
  itemName?: string | null;
  onTap: () => void;
  className?: string | undefined;
}

/** The heart over an item's photo. */
export function FavoriteButton({ isFavorite, itemName, onTap, className }: FavoriteButtonProps): ReactNode {
  return (
    <button
      type="button"
      className={classNames(styles.button, className)}
      aria-pressed={isFavorite}
      aria-label={pair('Favorite', 'المفضلة')}
      // oxlint-disable-next-line jsx-a11y/role-supports-aria-props -- every role takes it; the rule is older than that
      aria-description={itemName ?? undefined}
      onClick={onTap}
      data-easy-tap
    >
      <Heart size="15rem" strokeWidth={2.4} aria-hidden />
    </button>
  );
}
