import { useRef, type KeyboardEvent, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { startSide } from '#core/navigation/motion.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';

import styles from './StarRow.module.css';

interface StarRowProps {
  /** Whole stars; 0 before the first tap. */
  rating: number;
  onRate: (rating: number) => void;
}

/** One to five stars. A tap on one that shines already takes it away, with those behind it. */
export function StarRow({ rating, onRate }: StarRowProps): ReactNode {
  const ref = useRef<HTMLDivElement>(null);

  /** As in any choice of one: the arrow keys go on to the next one and choose it. */
  function pressKey(event: KeyboardEvent): void {
    const step = { ArrowUp: 1, ArrowDown: -1, ArrowRight: startSide(), ArrowLeft: -startSide() }[event.key];
    if (!step) return;
    event.preventDefault();
    const chosen = Math.min(Math.max(rating + step, 1), 5);
    onRate(chosen);
    ref.current?.querySelectorAll('button')[chosen - 1]?.focus();
  }

  return (
    <div
      ref={ref}
      className={styles.stars}
      role="radiogroup"
      aria-label={pair('Rating', 'التقييم')}
      tabIndex={-1}
      onKeyDown={pressKey}
    >
      {[1, 2, 3, 4, 5].map((star) => (
        <button
          key={star}
          type="button"
          role="radio"
          aria-label={`${star}/5 ${pair('stars', 'نجوم')}`}
          aria-checked={star === rating}
          tabIndex={star === (rating || 1) ? 0 : -1}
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
