/*
 * Draws the length of a rental as a ring with the count in its middle. A pale arc marks the whole
 * way, and a thicker one on top of it covers the share.
 */
import type { ReactNode } from 'react';

import { withUnits } from '#core/formatting.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { FeeBreakdown } from './fee_breakdown.ts';
import styles from './LengthGauge.module.css';

/**
 * The middle of the 195 by 188 view box.
 */
const centre = { x: 97.5, y: 94 };
const radius = 84;
/** It is open at its foot. */
const wholeAngle = 244;

/** How long the rental lasts, in a ring that fills towards the longest possible one. */
export function LengthGauge({
  count,
  unit,
  split,
  share,
}: Pick<FeeBreakdown, 'count' | 'unit' | 'split' | 'share'>): ReactNode {
  // The drawing is hidden from screen readers; the text below carries the length.
  return (
    <div className={styles.gauge}>
      <svg viewBox="0 0 195 188" fill="none" strokeLinecap="round" aria-hidden data-mirrored>
        <path d={arc(1)} stroke="var(--brand)" strokeOpacity=".3" strokeWidth="3" />
        <path d={arc(share)} stroke="var(--brand)" strokeWidth="10" />
      </svg>
      <p className={styles.length}>
        <strong>{count}</strong> <b>{unit}</b>
      </p>
      {split && (
        <p className={classNames(text.inkRegular12, text.headline, text.centred, styles.split)}>
          {withUnits(split)}
        </p>
      )}
    </div>
  );
}

function arc(share: number): string {
  const angle = wholeAngle * share;
  // SVG needs the large-arc flag beyond 180 degrees, here from a share of about 0.74.
  return `M${pointAt(0)}A${radius} ${radius} 0 ${angle > 180 ? 1 : 0} 1 ${pointAt(angle)}`;
}

function pointAt(angle: number): string {
  // Starts at the lower left: angle 0 gives "26.26 138.51", 122 the top.
  const radians = ((angle - 90 - wholeAngle / 2) * Math.PI) / 180;
  return [centre.x + radius * Math.cos(radians), centre.y + radius * Math.sin(radians)]
    .map((number) => number.toFixed(2))
    .join(' ');
}
