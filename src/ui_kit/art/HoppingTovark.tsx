import type { ReactNode } from 'react';

import { HoppingFigure } from './HoppingFigure.tsx';
import styles from './HoppingTovark.module.css';

const hopWidth = 52;
const dots = [1, 3, 5, 7, 9, 11].map((step) => step / 12);

/** The loader's drawing: Tovark hops on the spot with a parcel. It fills its box and stands on the box's floor. */
export function HoppingTovark(): ReactNode {
  return (
    <svg
      className={styles.drawing}
      viewBox="-46 -12 261 243"
      preserveAspectRatio="xMidYMax meet"
      aria-hidden
      data-mirrored
    >
      {/* The ground runs to the left: its dots come out below the feet as each hop leaves them. */}
      <svg x="-46" y="170" width="96" height="40" viewBox="-46 170 96 40">
        <g className={styles.trail} fill="#b3afd1">
          {[0, 1, 2].map((hop) =>
            dots.map((share) => (
              <circle
                key={`${hop} ${share}`}
                cx={-2 + hopWidth * (hop + share - 1)}
                cy={204 - 88 * share * (1 - share)}
                r="2.6"
              />
            )),
          )}
        </g>
      </svg>
      <ellipse className={styles.shadow} cx="100" cy="221.8" rx="48" ry="5.4" fill="#e3e1ee" />
      <g className={styles.hop}>
        <HoppingFigure holdsParcel />
      </g>
    </svg>
  );
}
