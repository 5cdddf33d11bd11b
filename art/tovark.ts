/*
 * Builds one character as a string of SVG elements, from a pose in which every field may be left
 * out. The constants hold the drawings for each choice, and the drawing function picks from them
 * and joins the pieces. The order of joining is the order of painting, so a later piece covers an
 * earlier one. The result has no svg element of its own; the caller has to wrap it.
 */
import { palette } from './palette.ts';
import { parcel } from './props.ts';
import { at, disc, line, oval, shape } from './svg.ts';

/**
 * Tovark on a grid 200 wide, its feet on the ground at 208. The grid's edges don't clip: a raised arm or the
 * tail may leave them.
 */
export type TovarkPose = {
  eyes?: 'open' | 'happy' | 'asleep';
  mouth?: 'smile' | 'laugh' | 'sad' | 'breath';
  /** Degrees that the ears lean outwards: 20 in a jump, 30 at rest, 62 when nothing was found. */
  ears?: number;
  /**
   * Left is the viewer's left, where x is below 100.
   */
  leftArm?: ArmPose;
  rightArm?: ArmPose;
  tail?: 'up' | 'down' | 'flying';
  legs?: 'standing' | 'hopping' | 'sitting';
  /**
   * Holding something hides both arms by default, but an arm that the pose names is still drawn.
   */
  holds?: 'parcel';
  shadow?: boolean;
  /** Degrees that a jumping Tovark leans forwards; its shadow stays level. */
  lean?: number;
  look?: 'tovark' | 'friend';
  /** Where the light sits in its eyes. */
  glance?: 'left' | 'right';
};

type ArmPose = 'pocket' | 'waving' | 'raised' | 'giving' | 'hidden';

const LOOKS = {
  tovark: { fur: palette.softPurple, paws: palette.brand },
  friend: { fur: palette.friend, paws: palette.accent },
};

const BODY = 'M100 56C136 56 160 82 160 114C160 147 134 168 100 168C66 168 40 147 40 114C40 82 64 56 100 56Z';
/**
 * Drawn around its own origin, with the tip at -59 and the foot at 20, so that a turn swings the
 * ear about a point near its foot.
 */
const EAR = 'M0 20C-31 1 -24 -59 0 -59S31 1 0 20Z';
const INNER_EAR = 'M0 8.5C-15.5 -1 -12 -44 0 -44S15.5 -1 0 8.5Z';
const TUFT = 'M0 0C-9 -5 -11 -13 -11 -18C-11 -28 -4 -37 0 -41C4 -37 11 -28 11 -18C11 -13 9 -5 0 0Z';

/**
 * Only the left arm is drawn here; the right one is its mirror image. The two poses that are
 * missing from the keys are answered in arm() before it looks here.
 */
const ARMS: Record<'waving' | 'raised' | 'giving', { path: string; paw: [number, number] }> = {
  waving: { path: 'M50 129C33 124 21 112 20 90', paw: [20, 90] },
  raised: { path: 'M50 129C33 120 25.5 103 26 82', paw: [26, 82] },
  giving: { path: 'M50 128C36 132 24 131 14 126', paw: [12, 122] },
};

/**
 * A tuft is x, y and a turn in degrees, and has to sit where its path ends. The const assertion
 * keeps it a tuple of three numbers.
 */
const TAILS = {
  up: {
    path: 'M140 150C168 156 190 146 190.5 124C191 108 178 102 178.5 85C179 76 183 70 188 66',
    tuft: [187, 69, 24],
  },
  down: { path: 'M138 146C162 154 158 184 176 191', tuft: [174.5, 192, 84] },
  flying: { path: 'M60 140C30 150 24 127 2 126.5', tuft: [-1, 128, -80] },
} as const;

const EYES = {
  // The glance is 1 or -1 and moves only the light: for the eye at 73 it sits at 75.8 or at 70.2.
  open: (x: number, glance: number) =>
    oval(x, 96, 8.5, 10, palette.ink) + disc(x + 2.8 * glance, 92.4, 3.2, palette.white),
  happy: (x: number) => line(`M${x - 8} 100Q${x} 88 ${x + 8} 100`, palette.ink, 4.2),
  asleep: (x: number) => line(`M${x - 8} 96Q${x} 106 ${x + 8} 96`, palette.ink, 4.2),
};

const MOUTHS = {
  smile: line('M93 113Q100 121 107 113', palette.ink, 3),
  laugh: shape('M92 112H108C108 117.5 104.5 121 100 121S92 117.5 92 112Z', palette.ink, 3),
  sad: line('M94 117Q100 110 106 117', palette.ink, 3),
  breath: oval(100, 115.5, 3.6, 4, palette.ink),
};

function arm(
  pose: ArmPose,
  fur: string,
  paws: string,
  side: 'left' | 'right',
): { behind: string; front: string } {
  if (pose === 'hidden') return { behind: '', front: '' };
  // Mirroring and then moving by 200 turns x into 200 - x, so a paw at 70 comes to 130, as far
  // from the middle at 100.
  const place = (drawing: string) => (side === 'left' ? drawing : at(200, 0, drawing, { flip: true }));
  if (pose === 'pocket') return { behind: '', front: place(disc(70, 139, 8, paws)) };
  const { path, paw } = ARMS[pose];
  // Painted before the body, which covers the end of the arm at x 50 and so hides the joint.
  return { behind: place(line(path, fur, 12) + disc(...paw, 8, paws)), front: '' };
}

export function tovark(pose: TovarkPose = {}): string {
  const { eyes = 'open', mouth = 'smile', ears = 30, tail = 'up', legs = 'standing', shadow = true } = pose;
  const { fur, paws } = LOOKS[pose.look ?? 'tovark'];
  const resting: ArmPose = pose.holds ? 'hidden' : 'pocket';
  const left = arm(pose.leftArm ?? resting, fur, paws, 'left');
  const right = arm(pose.rightArm ?? resting, fur, paws, 'right');
  const { path, tuft } = TAILS[tail];
  const glance = pose.glance === 'left' ? -1 : 1;

  // A positive turn is clockwise in SVG, so the ear at 64 gets the negative angle for both to lean
  // outwards.
  const ear = (x: number, lean: number) =>
    at(x, 72, shape(EAR, fur) + shape(INNER_EAR, palette.warmOrange), { turn: lean });

  const standing = line('M80 158L76 200M120 158L124 200', fur, 12) + line('M54 202H86M114 202H146', paws, 12);
  const hopping =
    line('M82 152L54 178M114 156L98 188', fur, 12) + line('M60 175L35 194.5M104 187L79 206.5', paws, 12);
  const sitting = line('M56 166H88M112 166H144', paws, 12);

  // The paws come after the parcel, so that they lie on top of it.
  const held = pose.holds
    ? at(100, 127, parcel()) + disc(76, 146, 8.4, paws) + disc(124, 146, 8.4, paws)
    : '';

  // Tail, raised arms, ears and upright legs come before the body, which hides where they join it.
  // The face, the pocket, sitting legs and whatever is in front come after it.
  const figure =
    line(path, fur, 9) +
    at(tuft[0], tuft[1], shape(TUFT, palette.accent, 3), { turn: tuft[2] }) +
    left.behind +
    right.behind +
    ear(64, -ears) +
    ear(136, ears) +
    (legs === 'standing' ? standing : legs === 'hopping' ? hopping : '') +
    shape(BODY, fur) +
    EYES[eyes](73, glance) +
    EYES[eyes](127, glance) +
    oval(58, 112, 8, 5, palette.warmOrange) +
    oval(142, 112, 8, 5, palette.warmOrange) +
    oval(100, 108, 16, 13, palette.peach) +
    shape('M96 102H104L100 106Z', palette.accent, 4) +
    MOUTHS[mouth] +
    shape('M70 140C70 154 82 162 100 162S130 154 130 140Z', palette.peach) +
    line('M70 140H130', palette.warmOrange, 7) +
    (legs === 'sitting' ? sitting : '') +
    left.front +
    right.front +
    held;

  const ground = shadow
    ? oval(100, legs === 'hopping' ? 222 : 209, legs === 'hopping' ? 48 : 56, 6, palette.brand, 0.15)
    : '';
  // The lean turns everything but the shadow about a point inside the body. At 0 the group is left
  // out.
  return ground + (pose.lean ? `<g transform="rotate(${pose.lean} 100 114)">${figure}</g>` : figure);
}
