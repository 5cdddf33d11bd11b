/*
 * Draws objects as strings of SVG markup, each made by a function that runs only when it is
 * called. A drawing joins fragments from the shape helpers, and since SVG paints in document
 * order, the order of the terms decides what covers what. Coordinates are absolute, and many
 * drawings are laid out around x = 160. Some fragments are written by hand and refer to filters
 * with the ids small and large, which the surrounding SVG has to define. Beside the drawings stand
 * a table of changes to existing emojis and a function that builds a stand around markup it is
 * given.
 */
import { block, moved, part, round, tube, turned, type Fill } from './soft.ts';

/**
 * The shared fills are pairs with the lighter colour first. Changing one recolours each drawing
 * that names it: gold, for example, is used by the lantern, the dallah and the suit's buttons.
 * Colours written inside a drawing are not affected.
 */
const silver: Fill = ['#F1EDF8', '#B7AECB'];
const steel: Fill = ['#CFC8DC', '#8E84A6'];
const dark: Fill = ['#5B5470', '#2C2540'];
/**
 * Even the deeper end is not pure black, and the pair differs from the one above, so a black part
 * laid on a dark one, such as the lens's front ring on its barrel, still has a visible edge.
 */
const black: Fill = ['#454052', '#1F1A2C'];
const blue: Fill = ['#5BB1FF', '#2463D6'];
const red: Fill = ['#FF5C7A', '#D81E53'];
const orange: Fill = ['#FFC04A', '#FF8A2A'];
const gold: Fill = ['#FFE08A', '#E0962B'];
const wood: Fill = ['#C98A5E', '#8A4B3B'];
/**
 * Used for screens, on the remote, the piano and the ring light's phone. None of them passes an
 * opacity, so nothing is meant to show through.
 */
const glass: Fill = ['#9FE0FF', '#3E7BEA'];
const green: Fill = ['#63DD8B', '#1FA463'];

/**
 * A highlight, flatter than it is wide: size 8 gives radii of 8 and 5.6. It must be added after
 * the surface it lies on, or that surface would hide it.
 */
const glint = (x: number, y: number, size = 8) =>
  part(round(x, y, size, size * 0.7), '#FFFFFF', { soft: 'none', opacity: 0.75 });

/** What the emoji set lacks, in its manner. */
export const OBJECTS: Record<string, () => string> = {
  // The mount comes first, so the barrel, which ends at y 262, hides its top ten units. The nine
  // grip lines run from x 100 to 220 in steps of 15, inside the barrel's 84 to 236. The front
  // ring's lower edge dips to about y 140, which leaves the coloured band at 146 clear. The
  // ellipses on it shrink from 88 to 66 to 42 and have to stay in that order.
  lens: () =>
    part(block(96, 252, 128, 40, 14), steel) +
    part('M84 128H236V246A16 16 0 0 1 220 262H100A16 16 0 0 1 84 246Z', dark) +
    Array.from({ length: 9 }, (_, i) =>
      tube(`M${100 + i * 15} 176V228`, 6, '#1F1A2C', { soft: 'none' }),
    ).join('') +
    part('M84 146H236V160H84Z', ['#FF6B4A', '#E84E17'], { soft: 'none' }) +
    part('M72 74C72 50 248 50 248 74V124C248 146 72 146 72 124Z', black) +
    part(round(160, 70, 88, 34), ['#6A6285', '#322B49'], { soft: 'small' }) +
    part(round(160, 71, 66, 24), ['#4B3C86', '#1C1640'], { soft: 'small' }) +
    part(round(160, 74, 42, 14), ['#7C66D8', '#37A3E8'], { soft: 'none', opacity: 0.8 }) +
    glint(136, 62, 11),

  drone: () => {
    // The size scales widths and heights, but the lifts of 12 and 14 above y stay fixed. At 62,
    // 104 with size 0.85 the blade gets radii of 49.3 and 7.65 around y 92, and the hub starts at
    // x 54.35, 15.3 wide.
    const rotor = (x: number, y: number, size: number) =>
      part(round(x, y - 12, 58 * size, 9 * size), '#8FA3C9', { soft: 'none', opacity: 0.45 }) +
      part(block(x - 9 * size, y - 14, 18 * size, 30 * size, 7), dark, { soft: 'small' });
    // Painted from far to near: the rear arms with rotors at 0.85, then the front arms with rotors
    // at 1.05, which gives the depth. The body follows the arms and legs, because it has to cover
    // the points at 160, 140 and 160, 160 where the arms meet.
    return (
      tube('M160 140L62 108M160 140L258 108', 15, '#B7AECB') +
      rotor(62, 104, 0.85) +
      rotor(258, 104, 0.85) +
      tube('M160 160L44 172M160 160L276 172', 18, '#D9D3E6') +
      rotor(44, 166, 1.05) +
      rotor(276, 166, 1.05) +
      tube('M118 196L100 246M202 196L220 246', 10, '#8E84A6') +
      tube('M84 248H116M204 248H236', 10, '#5B5470') +
      part('M98 160C98 124 130 112 160 112S222 124 222 160S196 206 160 206S98 196 98 160Z', silver) +
      part(block(132, 178, 56, 50, 18), black) +
      part(round(160, 204, 17), ['#6C5CC0', '#211A45'], { soft: 'small' }) +
      glint(154, 198, 5) +
      part(block(138, 132, 44, 8, 4), orange, { soft: 'none' })
    );
  },

  // The sticks sit 64 units to either side of x 160, at 96 and 224, and each cap lies 4 units
  // above its base to look raised. The join with an empty string matters here as in the other
  // drawings: adding an array straight to a string would put commas into the markup.
  remote: () =>
    tube('M104 92V40M216 92V40', 12, '#5B5470') +
    part(
      'M70 92H250C278 92 290 130 294 186C298 236 250 246 232 210L222 190H98L88 210C70 246 22 236 26 186C30 130 42 92 70 92Z',
      silver,
    ) +
    [96, 224]
      .map(
        (x) =>
          part(round(x, 146, 26), dark, { soft: 'small' }) +
          part(round(x, 142, 13), steel, { soft: 'small' }),
      )
      .join('') +
    part(block(136, 112, 48, 34, 6), glass, { soft: 'small' }) +
    part(round(160, 166, 7), red, { soft: 'none' }),

  'ring-light': () =>
    tube('M160 176V262M160 256L110 306M160 256L210 306', 11, '#4A435F') +
    part(block(146, 222, 28, 40, 9), dark, { soft: 'small' }) +
    `<g filter="url(#large)"><circle cx="160" cy="102" r="76" fill="none" stroke="#E4DEEF" stroke-width="36"/></g>` +
    `<circle cx="160" cy="102" r="76" fill="none" stroke="#FFF6D6" stroke-width="20"/><circle cx="160" cy="102" r="76" fill="none" stroke="#FFE28A" stroke-width="20" opacity=".45" stroke-dasharray="6 9"/>` +
    part(block(142, 78, 36, 54, 8), black, { soft: 'small' }) +
    part(block(147, 85, 26, 40, 3), glass, { soft: 'none' }),

  // The feet are painted before the case and reach y 238 while the case ends at 228, so just ten
  // units of them show. The five vents lie at y 132 to 192 in steps of 15 and start at x 190,
  // clear of the lens, whose outer ring ends at 162.
  projector: () =>
    part(block(50, 214, 34, 24, 8), dark, { soft: 'small' }) +
    part(block(236, 214, 34, 24, 8), dark, { soft: 'small' }) +
    part(block(22, 96, 276, 132, 32), silver) +
    part(round(106, 162, 56), steel) +
    part(round(106, 162, 42), black, { soft: 'small' }) +
    part(round(106, 162, 28), ['#8E7BF0', '#2F7BE0'], { soft: 'small' }) +
    glint(94, 150, 9) +
    Array.from({ length: 5 }, (_, i) =>
      tube(`M190 ${132 + i * 15}H272`, 6, '#8E84A6', { soft: 'none' }),
    ).join('') +
    part(round(272, 114, 6), green, { soft: 'none' }),

  // The lid, from y 108 to 158, is painted after the handle and the tub, and so covers the
  // handle's ends at 122 and the tub's upper edge at 142. The latch comes after the lid because it
  // straddles the lid's lower edge. The pale stripe narrows by 2 units on each side to follow the
  // tapering tub.
  cooler: () =>
    tube('M74 122V74A22 22 0 0 1 96 52H224A22 22 0 0 1 246 74V122', 15, '#D9D3E6') +
    part('M44 142H276L262 262A18 18 0 0 1 244 278H76A18 18 0 0 1 58 262Z', blue) +
    part(block(32, 108, 256, 50, 20), silver) +
    part(block(140, 142, 40, 38, 10), steel, { soft: 'small' }) +
    part('M62 210H258L256 226H64Z', '#FFFFFF', { soft: 'none', opacity: 0.35 }),

  'camp-chair': () =>
    tube('M86 176L230 296M234 176L90 296', 13, '#8E84A6') +
    tube('M76 40L88 182M244 40L232 182', 13, '#B7AECB') +
    part('M70 38C120 52 200 52 250 38L240 138C200 150 120 150 80 138Z', red) +
    part('M70 168C110 186 210 186 250 168L240 208C200 230 120 230 80 208Z', ['#FF4770', '#B81547']) +
    tube('M52 132H98M222 132H268', 17, '#4A435F'),

  // The legs go first, so that the bowl hides their upper ends. The rim, from y 132 to 150, lies
  // between the lid, which ends at 130, and the bowl, which starts at 146; moving one of the three
  // means moving the others.
  grill: () =>
    tube('M112 196L76 296M208 196L244 296M160 204V280', 12, '#6B6480') +
    part(round(76, 292, 15), black, { soft: 'small' }) +
    part(round(244, 292, 15), black, { soft: 'small' }) +
    part('M52 146H268C268 196 222 222 160 222S52 196 52 146Z', ['#FF5C5C', '#A3163F']) +
    part(block(42, 132, 236, 18, 9), steel, { soft: 'small' }) +
    part('M56 130C56 76 104 44 160 44S264 76 264 130Z', ['#FF6F5E', '#D3264A']) +
    tube('M138 44C138 22 182 22 182 44', 11, '#4A435F') +
    part(round(216, 92, 12), silver, { soft: 'small' }) +
    part('M92 96C100 76 116 66 132 62', 'none', { soft: 'none' }) +
    tube('M92 102C98 86 110 76 124 70', 9, '#FFFFFF', { soft: 'none' }),

  // The three panes leave seams 4 units wide, for example from x 126 to 130 at the top. The bars,
  // 8 wide, run along these seams and must come after the panes to cover them. The flame comes
  // after the middle pane for the same reason. The hanging ring is handwritten because it is a
  // stroke without a fill, and the dome then covers its lower edge.
  lantern: () =>
    `<g filter="url(#small)"><circle cx="160" cy="34" r="17" fill="none" stroke="#E0A53A" stroke-width="9"/></g>` +
    part('M160 44C196 62 214 78 220 104H100C106 78 124 62 160 44Z', gold) +
    part(block(84, 100, 152, 20, 8), gold, { soft: 'small' }) +
    part('M96 120H224L238 226H82Z', ['#FFE9A8', '#FFB02E'], { soft: 'none' }) +
    part('M96 120H126L120 226H82Z', ['#E8578F', '#B92A6A'], { soft: 'small' }) +
    part('M194 120H224L238 226H200Z', ['#3FB6C9', '#1B6FA8'], { soft: 'small' }) +
    part('M130 120H190L196 226H124Z', ['#FFF7D8', '#FFC85A'], { soft: 'small' }) +
    part(
      'M160 146C172 166 178 178 178 190A18 18 0 0 1 142 190C142 178 148 166 160 146Z',
      ['#FF9A3D', '#FF5A2A'],
      { soft: 'small' },
    ) +
    tube('M127 122L121 226M193 122L199 226M96 122L82 226M224 122L238 226', 8, '#D9952C') +
    part(block(70, 222, 180, 22, 9), gold, { soft: 'small' }) +
    part('M88 244H232L246 280A10 10 0 0 1 236 292H84A10 10 0 0 1 74 280Z', gold),

  // The two grips are mirror images around x 160: each x on the right is 320 minus the one on the
  // left, as 104 becomes 216 and 74 becomes 246. A change to one path has to be repeated in the
  // other. The stand is painted first, so the body, which ends at y 288, appears to sit in it.
  console: () =>
    part(block(88, 282, 144, 16, 8), black, { soft: 'small' }) +
    part(block(112, 22, 96, 266, 20), black) +
    part('M104 20C88 90 88 220 104 290C80 290 74 270 74 240V70C74 40 80 20 104 20Z', silver) +
    part('M216 20C232 90 232 220 216 290C240 290 246 270 246 240V70C246 40 240 20 216 20Z', silver) +
    tube('M114 52V250', 5, '#5BB1FF', { soft: 'none' }) +
    part(block(150, 208, 46, 8, 4), '#8E84A6', { soft: 'none' }) +
    part(round(188, 240, 6), '#5BB1FF', { soft: 'none' }),

  'vr-headset': () =>
    tube('M60 150C50 70 270 70 260 150', 24, '#5B5470', { soft: 'large' }) +
    tube('M160 92V56', 0, '#5B5470', { soft: 'none' }) +
    part(
      'M58 120H262C292 120 300 148 300 178C300 216 284 240 252 240H206C188 240 180 214 160 214S132 240 114 240H68C36 240 20 216 20 178C20 148 28 120 58 120Z',
      silver,
    ) +
    part(
      'M70 142H250C272 142 278 160 278 178C278 202 268 218 248 218H212C194 218 184 194 160 194S126 218 108 218H72C52 218 42 202 42 178C42 160 48 142 70 142Z',
      ['#4A3F7E', '#1E1838'],
      { soft: 'small' },
    ) +
    tube('M70 164C90 156 120 156 140 158', 9, '#9A8FE0', { soft: 'none' }),

  // Each driver is a stack of circles with one centre, painted from the largest to the smallest.
  // The upper one ends at y 140 and the lower one begins at 146, so enlarging either by more than
  // 6 units makes them overlap.
  speaker: () =>
    tube('M124 34C124 12 196 12 196 34', 13, '#6B6480') +
    part(block(74, 28, 172, 268, 28), dark) +
    part(round(160, 100, 40), steel) +
    part(round(160, 100, 28), black, { soft: 'small' }) +
    part(round(160, 100, 11), ['#8A80A8', '#4A435F'], { soft: 'small' }) +
    part(round(160, 212, 66), ['#FFB35A', '#F0622A']) +
    part(round(160, 212, 52), black, { soft: 'small' }) +
    part(round(160, 212, 22), ['#8A80A8', '#3A3350'], { soft: 'small' }) +
    glint(146, 196, 9) +
    part(round(94, 48, 5), '#5BE08A', { soft: 'none' }),

  // Drawn upright and then turned by 32 around 160, 180 as one piece, so the coordinates inside
  // are those of the upright instrument; that is why the head may reach up to y -22. The strings
  // come last, as they have to pass over the sound hole and its rosette, and they end at y 268 on
  // the bridge, which spans 266 to 277.
  oud: () =>
    turned(
      part('M150 22L172 22L168 150H154Z', ['#8A4B3B', '#5B2C2A'], { soft: 'small' }) +
        part('M148 26C140 8 158 -16 186 -22L194 -8C178 0 174 12 174 28Z', ['#7A3F34', '#4A2225'], {
          soft: 'small',
        }) +
        tube('M150 -4L176 4M156 -16L184 -8M148 10L172 16', 7, '#F0D9A8', { soft: 'none' }) +
        part(
          'M161 116C196 128 250 184 250 238C250 290 212 318 161 318S72 290 72 238C72 184 126 128 161 116Z',
          wood,
        ) +
        part(
          'M161 132C190 144 236 190 236 238C236 282 204 304 161 304S86 282 86 238C86 190 132 144 161 132Z',
          ['#F6CC8C', '#D98F4B'],
          { soft: 'small' },
        ) +
        part(round(161, 212, 29), ['#5B2C2A', '#3A1A1C'], { soft: 'small' }) +
        `<g fill="none" stroke="#F6CC8C" stroke-width="3"><circle cx="161" cy="212" r="20"/><path d="M161 192V232M141 212H181M147 198L175 226M175 198L147 226"/></g>` +
        part(round(122, 176, 9), '#5B2C2A', { soft: 'none' }) +
        part(round(200, 176, 9), '#5B2C2A', { soft: 'none' }) +
        part(block(122, 266, 78, 11, 5), ['#7A3F34', '#4A2225'], { soft: 'small' }) +
        [153, 158, 164, 169].map((x) => tube(`M${x} 24V268`, 1.6, '#FFF6E0', { soft: 'none' })).join(''),
      32,
      160,
      180,
    ),

  // The keyboard is 280 wide, so 13 dividers, 20 apart, make 14 white keys. A black key, 12 wide,
  // is centred on its divider: for i = 0 it starts at x 34, around the line at 40. Leaving out 2,
  // 6 and 9 groups the black keys as 2, 3, 2 and 3, as on a real keyboard. A skipped key gives an
  // empty string, which adds nothing to the joined markup.
  piano: () =>
    tube('M84 180L236 300M236 180L84 300', 14, '#6B6480') +
    tube('M66 302H104M216 302H254', 12, '#4A435F') +
    part(block(8, 92, 304, 96, 16), black) +
    part(block(20, 134, 280, 48, 6), ['#FFFFFF', '#DCD6E8'], { soft: 'small' }) +
    Array.from({ length: 13 }, (_, i) =>
      tube(`M${40 + i * 20} 134V182`, 2, '#A79EBB', { soft: 'none' }),
    ).join('') +
    Array.from({ length: 13 }, (_, i) =>
      [2, 6, 9].includes(i) ? '' : part(block(34 + i * 20, 134, 12, 28, 3), black, { soft: 'none' }),
    ).join('') +
    part(block(120, 104, 80, 18, 4), glass, { soft: 'none' }) +
    [36, 60, 84, 232, 256, 280].map((x) => part(round(x, 113, 6), steel, { soft: 'none' })).join(''),

  // Both straps end at 168, 282, so they must be moved together to stay joined. They are painted
  // before the shell, which hides the start of the longer one at 70, 204. The dark openings and
  // the pale highlight lie on the shell and therefore follow it.
  helmet: () =>
    tube('M70 204C84 262 130 286 168 282', 9, '#4A435F') +
    tube('M168 214V282', 9, '#4A435F') +
    part(
      'M30 196C26 110 86 58 168 58C246 58 296 116 296 190C296 212 280 220 262 216C190 196 120 198 62 222C42 230 30 220 30 196Z',
      ['#FF6F5E', '#D8264E'],
    ) +
    part('M96 96C130 76 176 74 206 84C190 94 140 100 108 122C92 130 82 106 96 96Z', ['#5B1233', '#3A0B26'], {
      soft: 'small',
    }) +
    part(
      'M66 142C110 112 190 104 246 122C220 128 130 140 84 170C64 180 50 156 66 142Z',
      ['#5B1233', '#3A0B26'],
      { soft: 'small' },
    ) +
    tube('M222 92C246 104 262 122 270 146', 10, '#FFB3A8', { soft: 'none' }),

  // The holes form a grid of 5 by 5, 24 apart around 160, 104. The limit of 3 removes just the
  // corners, where 2 + 2 is 4, and leaves 21 holes; row -2 with column -1 adds up to 3 and is
  // kept, at 136, 56. flatMap puts the rows into one list, so a single join is enough; nested
  // arrays would bring commas into the markup.
  padel: () =>
    turned(
      part(block(142, 212, 36, 96, 14), black) +
        Array.from({ length: 4 }, (_, i) =>
          tube(`M146 ${244 + i * 15}L174 ${234 + i * 15}`, 4, '#6B6480', { soft: 'none' }),
        ).join('') +
        part(
          'M160 12C220 12 252 56 252 108C252 158 216 196 184 222H136C104 196 68 158 68 108C68 56 100 12 160 12Z',
          ['#5BB1FF', '#3A3FC9'],
        ) +
        part(
          'M160 30C208 30 234 66 234 108C234 146 206 176 180 196H140C114 176 86 146 86 108C86 66 112 30 160 30Z',
          ['#F7F5FF', '#C9C2F0'],
          { soft: 'small' },
        ) +
        [-2, -1, 0, 1, 2]
          .flatMap((row) =>
            [-2, -1, 0, 1, 2].map((column) =>
              Math.abs(row) + Math.abs(column) > 3
                ? ''
                : part(round(160 + column * 24, 104 + row * 24, 5), '#4A3FA0', { soft: 'none' }),
            ),
          )
          .join('') +
        part('M146 194H174L166 214H154Z', dark, { soft: 'none' }),
      24,
    ),

  // The bar runs from x 70 to 250 and is painted first, so the weights cover both of its ends.
  // Left and right mirror each other around 160: the block from 38 to 80 answers the one from 240
  // to 282. The inner weights overlap the outer ones by 2 units, which leaves no gap between them.
  dumbbell: () =>
    turned(
      tube('M70 160H250', 24, '#B7AECB') +
        part(block(38, 84, 42, 152, 16), dark) +
        part(block(240, 84, 42, 152, 16), dark) +
        part(block(78, 100, 30, 120, 12), ['#FF6B7F', '#C91E55']) +
        part(block(212, 100, 30, 120, 12), ['#FF6B7F', '#C91E55']) +
        part(block(20, 138, 22, 44, 8), steel, { soft: 'small' }) +
        part(block(278, 138, 22, 44, 8), steel, { soft: 'small' }),
      -18,
    ),

  // The paddle is turned twice: by -24 around its own middle at 160, 150, and again by -8 with the
  // whole boat, which adds up to -32. Changing the outer angle therefore tilts the paddle too. It
  // comes last so that it lies across the cockpit.
  kayak: () =>
    turned(
      part('M4 168C60 110 260 110 316 168C260 222 60 222 4 168Z', ['#FFB347', '#E8541F']) +
        part('M30 168C80 138 240 138 290 168C240 184 80 184 30 168Z', ['#FFD08A', '#FF9A3D'], {
          soft: 'small',
        }) +
        part(round(160, 164, 52, 17), ['#4A3040', '#2A1826'], { soft: 'small' }) +
        part(round(160, 170, 36, 9), ['#6B6480', '#3A3350'], { soft: 'none' }) +
        turned(
          tube('M28 150H292', 9, '#E4DEEF') +
            part(round(22, 150, 30, 14), blue) +
            part(round(298, 150, 30, 14), blue),
          -24,
          160,
          150,
        ),
      -8,
    ),

  'paddle-board': () =>
    tube('M238 60V286', 10, '#8E84A6') +
    part(block(216, 34, 44, 14, 7), dark, { soft: 'small' }) +
    part('M220 236H256C262 270 254 306 238 306S214 270 220 236Z', orange) +
    part('M130 8C176 50 188 110 188 170C188 236 172 300 130 312C88 300 72 236 72 170C72 110 84 50 130 8Z', [
      '#7FE3DA',
      '#2A8FC4',
    ]) +
    part(
      'M130 40C160 76 168 120 168 164C168 180 92 180 92 164C92 120 100 76 130 40Z',
      ['#FFFFFF', '#D8F3F0'],
      { soft: 'small' },
    ) +
    part(block(96, 196, 68, 74, 16), ['#2F6FA8', '#1F4A80'], { soft: 'small' }),

  // The body covers the top of the handle, which begins at y 150 while the body ends at 156, and
  // the battery covers its foot. The bit lies at y 109, halfway between the chuck's 98 and 120 at
  // its front end, so the two have to be moved together.
  drill: () =>
    part('M150 150L214 150L196 262H138Z', dark) +
    part(block(108, 252, 116, 46, 12), black) +
    part(block(150, 266, 50, 16, 5), orange, { soft: 'none' }) +
    part('M96 62H252C282 62 292 84 292 106S282 156 252 156H96Z', ['#FFC93D', '#F0801F']) +
    part(block(60, 76, 46, 66, 10), steel) +
    part('M60 88L30 98V120L60 130Z', dark, { soft: 'small' }) +
    tube('M30 109H2', 9, '#B7AECB') +
    part(block(136, 158, 20, 36, 8), red, { soft: 'small' }) +
    Array.from({ length: 4 }, (_, i) => tube(`M${222 + i * 14} 90V126`, 6, '#8A3F12', { soft: 'none' })).join(
      '',
    ),

  // The wheels are painted first, so the body, which ends at y 256, hides their top 8 units. On
  // the panel, the sockets at x 100 and 140 and the green bar all centre on 120, the panel's own
  // middle. The frame comes last and passes outside the body, at x 34 and 286 against 52 and 268.
  generator: () =>
    part(round(84, 274, 26), black) +
    part(round(240, 274, 26), black) +
    part(block(52, 110, 216, 146, 18), ['#FF6B5E', '#C91E3F']) +
    part(block(70, 68, 180, 54, 16), black) +
    part(block(140, 54, 40, 18, 8), steel, { soft: 'small' }) +
    part(block(74, 142, 92, 84, 10), ['#F1EDF8', '#C9C2D8'], { soft: 'small' }) +
    [100, 140].map((x) => part(round(x, 172, 13), dark, { soft: 'small' })).join('') +
    part(block(88, 200, 64, 12, 5), green, { soft: 'none' }) +
    Array.from({ length: 5 }, (_, i) =>
      tube(`M186 ${150 + i * 17}H246`, 7, '#7A1230', { soft: 'none' }),
    ).join('') +
    tube('M34 258V66A26 26 0 0 1 60 40H260A26 26 0 0 1 286 66V258', 14, '#8E84A6'),

  // Layered as it is worn: jacket, shirt, tie, then the lapels, which cover the edges of the shirt
  // and tie. The lapels mirror each other around x 160 and meet at y 204; the front seam starts
  // just below, at 206, and the buttons sit 12 units to its right.
  suit: () =>
    part(
      'M108 34L66 54C42 66 36 84 32 112L16 260C16 274 46 278 56 270L76 156V292H244V156L264 270C274 278 304 274 304 260L288 112C284 84 278 66 254 54L212 34Z',
      ['#4F57A8', '#232659'],
    ) +
    part('M116 30L160 176L204 30Z', ['#FFFFFF', '#DCD8EE'], { soft: 'small' }) +
    part('M148 56H172L168 74L178 142L160 170L142 142L152 74Z', ['#FF5C7A', '#B81547'], { soft: 'small' }) +
    part('M112 28L86 96L110 108L100 122L160 204L148 150Z', ['#5D66BC', '#2E3270'], { soft: 'small' }) +
    part('M208 28L234 96L210 108L220 122L160 204L172 150Z', ['#5D66BC', '#2E3270'], { soft: 'small' }) +
    tube('M160 206V290', 3, '#1A1C48', { soft: 'none' }) +
    part(round(172, 222, 6), gold, { soft: 'none' }) +
    part(round(172, 254, 6), gold, { soft: 'none' }) +
    part('M206 134H236L234 146H208Z', ['#FFFFFF', '#D9D3E6'], { soft: 'none' }),

  // The white garment goes first and shows through the opening between the two cloak halves, which
  // is 36 wide at y 120 and 48 at the hem. The halves are mirrored, each x on the right being 320
  // minus its partner. Each gold tube holds two subpaths, one per side, so one string trims both.
  // The tassels cover the cord ends at y 150.
  bisht: () =>
    part('M134 40H186L206 300H114Z', ['#FFFFFF', '#DDD8EA'], { soft: 'small' }) +
    tube('M160 56V150', 3, '#BDB5D0', { soft: 'none' }) +
    part('M132 34L84 52C46 70 20 210 8 262C28 284 52 286 70 278L78 300H136L142 120Z', [
      '#6B4636',
      '#2E1A1C',
    ]) +
    part('M188 34L236 52C274 70 300 210 312 262C292 284 268 286 250 278L242 300H184L178 120Z', [
      '#6B4636',
      '#2E1A1C',
    ]) +
    tube('M134 38L146 120L139 298M186 38L174 120L181 298', 10, '#F0B83F') +
    tube('M102 50C92 60 84 76 80 92M218 50C228 60 236 76 240 92', 7, '#F0B83F') +
    tube('M142 122L134 150M178 122L186 150', 4, '#FFE08A', { soft: 'none' }) +
    part(round(134, 156, 6, 10), gold, { soft: 'small' }) +
    part(round(186, 156, 6, 10), gold, { soft: 'small' }),

  // The crossed legs end near the wheel centres and are painted first, so the wheels hide their
  // ends. The hood spans only x 60 to 160, which leaves the right half of the seat open. The pale
  // rail, from y 132 to 149, covers the seam between the hood, ending at 140, and the seat,
  // starting at 142.
  stroller: () =>
    tube('M96 178L226 268M232 178L104 268', 11, '#8E84A6') +
    tube('M236 186L286 76C290 66 284 58 274 58H262', 12, '#8E84A6') +
    tube('M262 58H286', 15, '#3A3350') +
    part('M60 142H250C250 196 214 222 158 222S60 196 60 142Z', ['#8F7BE8', '#4B3AA8']) +
    part('M60 140C60 76 104 36 160 36V140Z', ['#FF8F6B', '#E8541F']) +
    tube('M160 40L108 138M160 40V138', 4, '#C23F12', { soft: 'none' }) +
    part(block(52, 132, 206, 17, 8), ['#F1EDF8', '#C9C2D8'], { soft: 'small' }) +
    [98, 230]
      .map(
        (x) =>
          part(round(x, 274, 32), black) +
          part(round(x, 274, 17), silver, { soft: 'small' }) +
          part(round(x, 274, 6), dark, { soft: 'none' }),
      )
      .join(''),

  // The hill fills the lower screen and repeats its corner radius of 8 in its own arcs, so that no
  // colour spills over the rounded corners; the two radii must change together. The camera at y 31
  // lies midway between the case's top at 20 and the screen's at 42. The turn by 6 takes in
  // everything.
  tablet: () =>
    turned(
      part(block(62, 20, 196, 280, 24), dark) +
        part(block(78, 42, 164, 236, 8), ['#8F7BFF', '#3FB6F0'], { soft: 'none' }) +
        part(
          'M78 220C120 170 170 240 242 180V270A8 8 0 0 1 234 278H86A8 8 0 0 1 78 270Z',
          ['#FFB35A', '#FF6F8A'],
          { soft: 'none', opacity: 0.9 },
        ) +
        part(round(200, 92, 20), '#FFF3C4', { soft: 'none' }) +
        part(round(160, 31, 4), '#8E84A6', { soft: 'none' }),
      6,
    ),

  // The legs start at y 246, just above the case's lower edge at 248, and the case painted over
  // them hides that joint. The wave ends in arcs of radius 6 to match the screen's corners. The
  // slanted white shape, at an opacity of 0.1, comes last so that it reads as a reflection over
  // the whole picture.
  television: () =>
    tube('M92 246L76 282M228 246L244 282', 13, '#5B5470') +
    part(block(8, 52, 304, 196, 16), black) +
    part(block(20, 64, 280, 168, 6), ['#3A4FD0', '#8F5BE8'], { soft: 'none' }) +
    part(
      'M20 186C90 130 150 214 300 140V226A6 6 0 0 1 294 232H26A6 6 0 0 1 20 226Z',
      ['#FF9A5A', '#E8386F'],
      { soft: 'none', opacity: 0.9 },
    ) +
    part(round(228, 106, 21), '#FFE9A8', { soft: 'none' }) +
    part('M20 64H150L60 232H20Z', '#FFFFFF', { soft: 'none', opacity: 0.1 }),

  // The top widens from 204 units at the back to 292 at the front, which makes it look seen from
  // above. The front edge, from y 142 to 165, is painted last and covers the leg tops at 150.
  table: () =>
    tube('M62 150L40 284M258 150L280 284', 14, '#8E84A6') +
    tube('M96 150L86 258M224 150L234 258', 11, '#6B6480') +
    tube('M52 222H268', 8, '#6B6480') +
    part('M58 104H262L306 146H14Z', ['#F4C893', '#D98F55'], { soft: 'small' }) +
    part(block(12, 142, 296, 23, 9), wood, { soft: 'small' }),

  // The bands are nested from the outside in, so each leaves a border of the one before. A corner
  // diamond reaches 17 units sideways and 12 up and down from its centre: 112, 150 runs from x 95
  // to 129. The defaults of 0 go unused with these full pairs. The 19 fringe threads, 15.8 apart,
  // run from x 18 to 302.4, within the lower edge. The roll comes later and hides the upper edge.
  carpet: () =>
    part('M70 108H290L310 276H10Z', ['#E0476B', '#9C1F4C']) +
    part('M86 122H276L290 262H30Z', ['#FFDFA8', '#F0B35A'], { soft: 'none' }) +
    part('M96 132H267L279 252H44Z', ['#C9325C', '#8A1A45'], { soft: 'none' }) +
    part('M166 150L214 192L158 236L104 192Z', ['#FFDFA8', '#F0B35A'], { soft: 'none' }) +
    part('M165 166L194 192L159 219L124 192Z', ['#3F4FB8', '#262C78'], { soft: 'none' }) +
    [
      [112, 150],
      [250, 150],
      [84, 234],
      [256, 234],
    ]
      .map(([x = 0, y = 0]) =>
        part(`M${x} ${y - 12}L${x + 17} ${y}L${x} ${y + 12}L${x - 17} ${y}Z`, '#FFDFA8', { soft: 'none' }),
      )
      .join('') +
    Array.from({ length: 19 }, (_, i) =>
      tube(`M${18 + i * 15.8} 278V290`, 4, '#F6E3C0', { soft: 'none' }),
    ).join('') +
    part(block(58, 72, 244, 50, 25), ['#F0587C', '#8A1A45']) +
    part(round(278, 97, 23), ['#FFDFA8', '#D98F4B'], { soft: 'small' }) +
    `<path d="M278 84a13 13 0 1 0 13 13a8 8 0 1 0-8 8" fill="none" stroke="#9C1F4C" stroke-width="5" stroke-linecap="round"/>`,

  // One blade is drawn and placed three times, at 0, 120 and 240, around 160, 110. The cage rings
  // and the hub share that centre, so it has to be changed in all of these places at once. The
  // hub, with a radius of 19, comes last to cover the inner ends of the blades.
  fan: () =>
    part(block(148, 180, 24, 104, 8), steel, { soft: 'small' }) +
    part('M92 300C92 278 126 272 160 272S228 278 228 300Z', silver) +
    part(block(134, 206, 52, 34, 12), dark, { soft: 'small' }) +
    part(round(160, 110, 100), ['#E6F1FF', '#B9CBEA'], { soft: 'large', opacity: 0.65 }) +
    [0, 120, 240]
      .map((angle) =>
        turned(
          part('M160 104C126 92 118 46 146 28C178 26 190 70 168 100Z', ['#7CC4FF', '#2F6FE0']),
          angle,
          160,
          110,
        ),
      )
      .join('') +
    `<g fill="none" stroke="#FFFFFF" stroke-width="4" opacity=".85"><circle cx="160" cy="110" r="76"/><circle cx="160" cy="110" r="50"/></g><g filter="url(#small)"><circle cx="160" cy="110" r="98" fill="none" stroke="#D9D3E6" stroke-width="11"/></g>` +
    part(round(160, 110, 19), silver, { soft: 'small' }),

  // The seven ribs are 32 wide but only 30 apart, so each covers 2 units of the one before and no
  // gap opens. The last ends at x 256, where the control box, starting at 252, covers its edge.
  // The knobs sit at x 274, the middle of that box.
  heater: () =>
    part(round(84, 288, 15), black, { soft: 'small' }) +
    part(round(238, 288, 15), black, { soft: 'small' }) +
    tube('M62 270H262', 13, '#5B5470') +
    Array.from({ length: 7 }, (_, i) =>
      part(block(44 + i * 30, 66, 32, 202, 14), ['#FFFFFF', '#C9C0DA']),
    ).join('') +
    part(block(252, 78, 44, 180, 12), dark) +
    part(round(274, 120, 13), orange, { soft: 'small' }) +
    part(round(274, 158, 9), red, { soft: 'small' }) +
    tube('M120 66V48H190V66', 9, '#8E84A6'),

  // The hose is painted first, because its start at 132, 150 has to disappear under the body. The
  // wheels come after the body and reach below its lower edge at y 266, the large one down to 294
  // and the small one to 289.
  vacuum: () =>
    tube('M132 150C110 30 250 10 268 120L280 254', 17, '#6B6480', { soft: 'large' }) +
    part('M236 262H306C314 262 316 292 308 292H234C226 292 228 262 236 262Z', dark, { soft: 'small' }) +
    part(
      'M22 226C18 160 70 130 124 130C182 130 214 166 214 222C214 252 200 266 176 266H58C36 266 24 252 22 226Z',
      ['#FF6B5E', '#B81E4F'],
    ) +
    part(
      'M46 196C56 166 90 152 124 152C150 152 170 162 180 182C140 172 84 176 46 196Z',
      ['#FFD2C9', '#FF9A8A'],
      { soft: 'none', opacity: 0.7 },
    ) +
    part(round(84, 252, 42), black) +
    part(round(84, 252, 23), silver, { soft: 'small' }) +
    part(round(186, 270, 19), black, { soft: 'small' }) +
    part(round(166, 150, 14, 10), dark, { soft: 'small' }),

  // The handle and the spout precede the body, which covers the places where they join it. One
  // band hides the seam between the lid, ending at y 88, and the body, starting at 86; another
  // covers the foot. The five diamonds use relative steps, so only their top point moves: 24 apart
  // and 20 wide, they leave gaps of 4.
  dallah: () =>
    part(round(160, 22, 9, 13), gold, { soft: 'small' }) +
    part('M160 26C180 50 200 62 202 88H118C120 62 140 50 160 26Z', gold) +
    tube('M206 108C276 92 290 170 218 214', 17, '#D9952C', { soft: 'large' }) +
    part('M126 112C92 112 70 98 24 106C40 118 70 138 104 178L128 156Z', gold) +
    part(
      'M114 86H206C206 112 196 126 196 144C196 168 232 188 232 234C232 262 216 280 204 290H116C104 280 88 262 88 234C88 188 124 168 124 144C124 126 114 112 114 86Z',
      gold,
    ) +
    part(block(108, 80, 104, 16, 8), ['#FFF0B8', '#E0A53A'], { soft: 'small' }) +
    part(block(100, 284, 120, 18, 8), ['#F0C25A', '#B8731F'], { soft: 'small' }) +
    tube('M126 146C146 154 174 154 194 146', 6, '#B8731F', { soft: 'none' }) +
    Array.from({ length: 5 }, (_, i) =>
      part(`M${112 + i * 24} 226l10 14l-10 14l-10-14Z`, '#B8731F', { soft: 'none', opacity: 0.75 }),
    ).join('') +
    tube('M112 206C108 216 104 226 104 240', 8, '#FFF6D6', { soft: 'none' }),

  'coffee-cup': () =>
    part('M74 92H246C246 172 224 236 196 252H124C96 236 74 172 74 92Z', ['#FFFFFF', '#D9D3E6']) +
    part(round(160, 92, 86, 25), gold, { soft: 'small' }) +
    part(round(160, 94, 74, 18), ['#8A5A33', '#C98F4F'], { soft: 'none' }) +
    part(block(118, 248, 84, 16, 8), gold, { soft: 'small' }) +
    Array.from({ length: 4 }, (_, i) =>
      part(`M${106 + i * 36} 146l11 16l-11 16l-11-16Z`, '#D9952C', { soft: 'none' }),
    ).join(''),

  'coffee-machine': () =>
    part(block(48, 36, 224, 84, 20), ['#FF6B6B', '#B81E4F']) +
    part(block(172, 104, 100, 176, 14), ['#F0506B', '#8F1546']) +
    part(block(36, 262, 248, 34, 14), black) +
    part(block(52, 250, 140, 16, 6), steel, { soft: 'small' }) +
    part(block(82, 116, 78, 26, 9), steel) +
    tube('M82 130H38', 13, '#3A3350') +
    part(block(110, 140, 22, 16, 5), dark, { soft: 'small' }) +
    tube('M121 158V186', 5, '#6B3A25', { soft: 'none' }) +
    part('M88 186H154L146 248H96Z', ['#FFFFFF', '#D3CCE2'], { soft: 'small' }) +
    tube('M154 200C176 200 174 228 150 228', 8, '#E4DEEF', { soft: 'small' }) +
    part(round(92, 78, 20), silver, { soft: 'small' }) +
    tube('M92 78L102 68', 5, '#D81E53', { soft: 'none' }) +
    [146, 178, 210].map((x) => part(round(x, 78, 9), '#FFE3D6', { soft: 'small' })).join('') +
    part(block(90, 20, 136, 20, 8), steel, { soft: 'small' }),

  // The whisk is painted before the bowl and the head: the bowl hides its lower loop, so it seems
  // to dip in, and the head covers its upper end at y 128. The collar comes after the head, since
  // it overlaps the head's lower edge at 134.
  mixer: () =>
    part(block(30, 266, 258, 32, 16), ['#6FE0CF', '#1F8F8F']) +
    part('M204 116H276L270 274H206Z', ['#7FE8D6', '#2A9F9C']) +
    tube('M112 128V186M96 186C96 226 128 226 128 186', 8, '#8E84A6') +
    part('M44 176H184C184 232 160 266 134 266H94C68 266 44 232 44 176Z', silver) +
    part(block(38, 168, 152, 15, 7), steel, { soft: 'small' }) +
    part('M72 44H232C270 44 286 70 286 98C286 122 272 134 250 134H92C52 134 36 112 36 88S46 44 72 44Z', [
      '#8FF0DF',
      '#2FA8A3',
    ]) +
    part(round(252, 92, 14), silver, { soft: 'small' }) +
    part(block(92, 124, 42, 16, 6), steel, { soft: 'small' }) +
    tube('M66 66C90 58 130 58 160 60', 9, '#FFFFFF', { soft: 'none' }),
};

/** Emojis that need a change: another colour, or no water below the keel. */
export const CHANGED: Record<string, { emoji: string; filter?: string; withoutLastGroup?: boolean }> = {
  'wedding-dress': { emoji: 'dress', filter: 'grayscale(1) brightness(2.3) contrast(.8) sepia(.1)' },
  speedboat: { emoji: 'speedboat', withoutLastGroup: true },
  sailboat: { emoji: 'sailboat', withoutLastGroup: true },
};

/** A desk globe: the emoji's earth in a stand. */
export function deskGlobe(earth: string): string {
  // The earth is added last so that it lies in front of the stand. Its markup goes in unchanged
  // and must be valid inside an SVG. The arc is almost exactly half a circle: its ends are about
  // 247.5 apart and its diameter is 248. With these flags it passes on the left and below,
  // reaching y 252, where it meets the post that starts at 250.
  return (
    part(block(92, 286, 136, 20, 10), wood, { soft: 'small' }) +
    part(block(150, 250, 20, 44, 6), wood, { soft: 'small' }) +
    `<g filter="url(#small)"><path d="M84 42A124 124 0 1 0 262 214" fill="none" stroke="#D9952C" stroke-width="13" stroke-linecap="round"/></g>` +
    moved(earth, 58, 26, 6.4)
  );
}
