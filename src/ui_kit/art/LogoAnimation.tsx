/*
 * Lays out the opening scene as three separate drawings in one stage: rings for the sky, the logo,
 * and a desert with dunes, a dotted trail and the figure. The component has no state or timers;
 * movement is left to the classes of its style sheet. Only the logo has a name for screen readers,
 * the other two are hidden from them.
 */
import type { ReactNode } from 'react';

import { HoppingFigure } from './HoppingFigure.tsx';
import styles from './LogoAnimation.module.css';

/**
 * The trail's points from left to right, in the desert's units. Their order matters, as each index
 * is handed to the style sheet as `--dot`, and each x has to be unique because it is the key.
 */
const dots = [
  [34, 137.7],
  [37.8, 127.4],
  [42.4, 117],
  [48.1, 107.2],
  [54.8, 99],
  [64.1, 92.8],
  [75, 93.8],
  [83.8, 100],
  [91, 108.8],
  [96.7, 118.1],
  [101.9, 127.9],
] as const;

/** The start: dunes rise and Tovark hops in below the logo, which stands where the still one stood. */
export function LogoAnimation(): ReactNode {
  // The dunes reach down to 290 although the box ends at 250, so one shifted up by as much as 40
  // leaves no gap below. The figure's placing works from right to left: its point 100, 114 is the
  // pivot of the turn, is scaled to 62.5, 71.25 and lands at 173, 81.65.
  return (
    <div className={styles.stage}>
      <svg className={styles.sky} viewBox="-270 -270 540 540" aria-hidden>
        <circle r="270" fill="#c2beda" />
        <circle r="183.9" fill="#ccc9e0" />
        <circle r="107.9" fill="#dbd9e9" />
      </svg>
      <svg className={styles.logo} viewBox="0 0 262.5 56" role="img" aria-label="Zumbal">
        <g fill="none" stroke="#42368c" strokeWidth="10" strokeLinecap="round" strokeLinejoin="round">
          <path d="M5 6h36L27.6 22.4" />
          <path d="M41 50H5l13.4-16.4" stroke="#c9400f" />
          <path d="M57.5 22v14a14 14 0 0 0 28 0V22M85.5 36v14M103 22v28M103 34a12 12 0 0 1 24 0v16M127 34a12 12 0 0 1 24 0v16M168.5 6v30a14 14 0 1 0 14-14a14 14 0 0 0-14 14M240 22v28M240 36a14 14 0 1 0-14 14a14 14 0 0 0 14-14M257.5 6v44" />
        </g>
      </svg>
      <svg className={styles.desert} viewBox="0 0 375 250" aria-hidden data-mirrored>
        <path className={styles.dune} d="M0 102C68 73 113 74 188 95S315 95 375 73V290H0z" fill="#a39ecb" />
        <path
          className={styles.dune}
          d="M0 154.500C68 127 113 128 188 148S315 148 375 127V290H0z"
          fill="#8c85bd"
        />
        <path
          className={styles.dune}
          d="M0 208.500C68 185.5 113 187 188 203S315 203 375 185.500V290H0z"
          fill="#685ea3"
        />
        <g fill="#6d65a8">
          {dots.map(([x, y], index) => (
            <circle key={x} className={styles.dot} style={{ '--dot': index }} cx={x} cy={y} r="2.1" />
          ))}
        </g>
        <ellipse className={styles.shadow} cx="166" cy="159.5" rx="34" ry="5" fill="#7a71b0" />
        <g className={styles.across}>
          <g className={styles.up}>
            <g transform="translate(110.5 10.4)scale(.625)rotate(5 100 114)">
              <HoppingFigure />
            </g>
          </g>
        </g>
      </svg>
    </div>
  );
}
