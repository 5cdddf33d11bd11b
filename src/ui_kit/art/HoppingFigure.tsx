/*
 * Draws the figure as a bare SVG group, so it has to stand inside an `<svg>` of the caller, which
 * also sets its size and place. The parts are painted from back to front: tail, raised arms, ears
 * and legs come first, and the body then covers their inner ends. With `holdsParcel` the raised
 * arms are left out, and the parcel with a paw at either side is painted last, over the belly.
 */
import type { ReactNode } from 'react';

import styles from './HoppingFigure.module.css';

const fur = '#685ea3';
const paw = '#42368c';
const accent = '#e84e17';
const warm = '#f19574';
const peach = '#fadcd1';
const ink = '#2e2d2c';

/**
 * Both ear shapes are drawn around their own origin and point upwards. The same two paths serve
 * left and right: they are moved to x 64 and x 136, which mirror each other about the middle at
 * 100, and are tilted by 20 either way.
 */
const ear = 'M0 20C-31 1-24-59 0-59S31 1 0 20Z';
const innerEar = 'M0 8.5C-15.5-1-12-44 0-44S15.5-1 0 8.5Z';

/** Tovark in the air, on the grid of its drawing: 200 wide, the ground at 222. */
export function HoppingFigure({ holdsParcel = false }: { holdsParcel?: boolean }): ReactNode {
  // Shapes inherit no fill and round line ends from this group, so each names the paint it needs.
  // The round ends also make the paws: a `v0` line has no length, yet is painted as a dot as wide
  // as its stroke, 16 units for the raised ones. An ear's placing sits on a group outside the one
  // with the class, because a CSS transform on the same element would replace it.
  return (
    <g strokeLinecap="round" strokeLinejoin="round" strokeWidth="12" fill="none">
      <g className={styles.tail}>
        <path d="M60 140C30 150 24 127 2 126.5" stroke={fur} strokeWidth="9" />
        <path
          d="M0 0C-9-5-11-13-11-18C-11-28-4-37 0-41C4-37 11-28 11-18C11-13 9-5 0 0Z"
          transform="translate(-1 128)rotate(-80)"
          fill={accent}
          stroke={accent}
          strokeWidth="3"
        />
      </g>
      {!holdsParcel && (
        <g stroke={fur}>
          <path d="M50 129C33 120 25.5 103 26 82M150 129C167 120 174.5 103 174 82" />
          <path d="M26 82v0M174 82v0" stroke={paw} strokeWidth="16" />
        </g>
      )}
      <g transform="translate(64 72)rotate(-20)">
        <g className={styles.ear}>
          <path d={ear} fill={fur} />
          <path d={innerEar} fill={warm} />
        </g>
      </g>
      <g transform="translate(136 72)rotate(20)">
        <g className={styles.ear}>
          <path d={ear} fill={fur} />
          <path d={innerEar} fill={warm} />
        </g>
      </g>
      <g className={styles.backLeg}>
        <path d="M82 152 54 178" stroke={fur} />
        <path d="M60 175 35 194.5" stroke={paw} />
      </g>
      <g className={styles.frontLeg}>
        <path d="M114 156 98 188" stroke={fur} />
        <path d="M104 187 79 206.5" stroke={paw} />
      </g>
      <path
        d="M100 56C136 56 160 82 160 114C160 147 134 168 100 168C66 168 40 147 40 114C40 82 64 56 100 56Z"
        fill={fur}
      />
      <path d="M65 100Q73 88 81 100M119 100Q127 88 135 100" stroke={ink} strokeWidth="4.2" />
      <g fill={warm}>
        <ellipse cx="58" cy="112" rx="8" ry="5" />
        <ellipse cx="142" cy="112" rx="8" ry="5" />
      </g>
      <ellipse cx="100" cy="108" rx="16" ry="13" fill={peach} />
      <path d="M96 102h8l-4 4z" fill={accent} stroke={accent} strokeWidth="4" />
      <path d="M92 112h16c0 5.5-3.5 9-8 9s-8-3.5-8-9z" fill={ink} stroke={ink} strokeWidth="3" />
      <path d="M70 140c0 14 12 22 30 22s30-8 30-22z" fill={peach} />
      <path d="M70 140h60" stroke={warm} strokeWidth="7" />
      {holdsParcel && (
        <>
          <rect x="77.5" y="127" width="45" height="38" rx="5" fill={warm} />
          <path d="M77.5 139.500V132a5 5 0 0 1 5-5h35a5 5 0 0 1 5 5v7.500z" fill={accent} />
          <rect x="95" y="127" width="10" height="18.5" rx="1.2" fill={peach} />
          <path d="M76 146v0M124 146v0" stroke={paw} strokeWidth="16.8" />
        </>
      )}
    </g>
  );
}
