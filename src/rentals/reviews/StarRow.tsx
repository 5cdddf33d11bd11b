import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';

import styles from './StarRow.module.css';

interface StarRowProps {
  /** Whole stars; 0 before the first tap. */
  rating: number;
  onRate: (rating: number) => void;
}

/** One to five stars. A tap on one that shines already takes it away, with those behind it. */
export function StarRow({ rating, onRate }: StarRowProps): ReactNode {
  return (
    <div className={styles.stars}>
      {[1, 2, 3, 4, 5].map((star) => (
        <button
          key={star}
          type="button"
          aria-label={`${star}/5 ${pair('stars', 'نجوم')}`}
          aria-pressed={star <= rating}
          onClick={() => onRate(star <= rating ? star - 1 : star)}
        >
          <AssetPicture
            name={star <= rating ? 'icons/ic_rating_star' : 'icons/ic_unselected_star'}
            width={44}
            height={44}
          />
        </button>
      ))}
    </div>
  );
}
