import type { ReactNode } from 'react';

import styles from './SliderThumb.module.css';

/**
 * The thumb of the distance slider, a map pin on a white badge. Put it into an element without size at the point of
 * the track that stands for the value: it hangs to the right of that point, in Arabic too.
 */
export function SliderThumb(): ReactNode {
  return (
    // Drawn in fractions of the badge's width and height.
    <svg className={styles.badge} viewBox="0 0 1 1" preserveAspectRatio="none" aria-hidden>
      <path fill="#42368c" d="M.5 1C.58 1 1 .75 1 .45 1 .2 .78 0 .5 0 .22 0 0 .22 0 .45 0 .73 .42 1 .5 1Z" />
      <path
        fill="white"
        d="M.5 .02C.63 .02 .75 .07 .84 .15 .92 .22 .98 .3333 .98 .45 .98 .56 .91 .66 .84 .75 .72 .89 .55 .98 .5 .98 .45 .98 .29 .88 .17 .74 .09 .66 .03 .55 .03 .45 .03 .34 .08 .23 .17 .15 .26 .07 .37 .02 .5 .02Z"
      />
      <g transform="translate(.2 .1739)">
        <path
          fill="#42368c"
          d="M.6 .26C.6 .46 .3 .64 .3 .64 .3 .64 0 .46 0 .26 0 .12 .13 0 .3 0 .47 0 .6 .12 .6 .26Z"
        />
        <path
          fill="white"
          d="M.4 .26C.4 .31 .36 .35 .3 .35 .24 .35 .2 .31 .2 .26 .2 .2 .24 .17 .3 .17 .36 .17 .4 .2 .4 .26Z"
        />
      </g>
    </svg>
  );
}
