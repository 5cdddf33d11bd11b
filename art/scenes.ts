/*
 * Composes whole SVG pictures as strings: page grounds, scenes with the mascot, placeholders,
 * option tiles and card marks. Each function joins basic shapes, props and often tovark() with
 * plus signs, and hands the result to picture() with a width and height in the drawing's own
 * units. SVG paints in the order of the text, so a later term covers an earlier one and the order
 * of the terms is part of the drawing. Many scenes stand on a stage(), which cuts the dunes to a
 * disc, while what is added after it may reach over the edge. Nothing here keeps state between
 * calls.
 */
import { houseLogo } from './icons.ts';
import { LOGO_COLOURS, mark } from './logo.ts';
import { palette } from './palette.ts';
import {
  camera,
  coin,
  controller,
  dune,
  guitar,
  heart,
  house,
  lamp,
  parcel,
  shelf,
  spark,
  star,
  tent,
  trail,
} from './props.ts';
import { at, box, disc, line, oval, picture, shape, stretched } from './svg.ts';
import { tovark } from './tovark.ts';

/** The disc that most pictures stand on, with what lies inside it cut to its edge. */
function stage(name: string, x: number, y: number, radius: number, ground: string, inside: string): string {
  // The ground disc and the clip share one circle, so dunes may be drawn as wide as the picture
  // and still end at the disc's edge. The name becomes the id of the clip path, so it has to
  // differ from other ids in the same drawing.
  return `<clipPath id="${name}"><circle cx="${x}" cy="${y}" r="${radius}"/></clipPath>${disc(x, y, radius, ground)}<g clip-path="url(#${name})">${inside}</g>`;
}

/**
 * One frame for the three intro pictures, so that their discs stay in place from one to the next.
 * The disc ends at 241.4 + 158 = 399.4, above the dunes' floor of 420, so the clip and not the
 * floor forms the lower edge.
 */
const INTRO = { width: 375, height: 420, x: 187.5, y: 241.4, radius: 158 };

/**
 * The far dune runs from 347 at the left to 327 at the right and the near one from 374 to 365,
 * painted later so that it lies in front. The belongings come after the stage and are not cut by
 * it; Tovark comes last and covers whatever he overlaps.
 */
export function introRent(): string {
  const { width, height, x, y, radius } = INTRO;
  return picture(
    width,
    height,
    stage(
      'stage',
      x,
      y,
      radius,
      palette.lightButton,
      dune(375, 347, 20, 420, palette.lightPurple) + dune(375, 374, 9, 420, '#8A83B7'),
    ) +
      at(86.5, 155.8, guitar(), { scale: 1.2, turn: 26 }) +
      at(190, 98.6, camera(), { scale: 1.16, turn: 4 }) +
      at(280.6, 170.4, tent(), { scale: 0.93, turn: 7.5 }) +
      at(62.6, 260, lamp(), { scale: 1.07, turn: -8 }) +
      at(327, 214, controller(), { scale: 1.33, turn: 12.5 }) +
      spark(30, 155.5, 7, palette.warmOrange) +
      spark(138, 74, 8.6, palette.warmOrange) +
      spark(246, 67.5, 6, palette.softPurple) +
      spark(346, 167.5, 7.8, palette.softPurple) +
      at(
        81.8,
        171.3,
        tovark({
          eyes: 'happy',
          mouth: 'laugh',
          ears: 24,
          leftArm: 'raised',
          rightArm: 'raised',
          tail: 'down',
        }),
        { scale: 1.058 },
      ),
  );
}

/**
 * The floor is level here instead of a dune, so that the shelf has flat ground: placed by its top
 * left corner at 151.6 and 229 high, it ends at 380.6, below the floor's edge at 357.4. It stands
 * outside the stage's clip and so keeps its full width.
 */
export function introEarn(): string {
  const { width, height, x, y, radius } = INTRO;
  return picture(
    width,
    height,
    stage('stage', x, y, radius, palette.peach, `<path d="M0 357.4H375V420H0Z" fill="#F4A78C"/>`) +
      at(42, 151.6, shelf()) +
      coin(239.9, 79.6, 14.2) +
      coin(276.1, 111.5, 19.3) +
      coin(226, 139.6, 16.5) +
      spark(315.9, 97.6, 7.7, palette.accent) +
      spark(186.1, 111.5, 5.9, palette.warmOrange) +
      spark(337.9, 177.6, 5.9, palette.warmOrange) +
      at(146.1, 185.8, tovark({ mouth: 'laugh', leftArm: 'raised', rightArm: 'raised', tail: 'down' }), {
        scale: 0.979,
      }),
  );
}

/**
 * The inside goes from far to near: the peach disc, the far dune, the house, then the near dune.
 * The house's foot at 349 rests on the far sand, and moving it after the last dune would bring it
 * to the front. The trail's eight dots run from x 20 to 88, and the middle two rise about 35 above
 * 357.5.
 */
export function introDeliver(): string {
  const { width, height, x, y, radius } = INTRO;
  return picture(
    width,
    height,
    stage(
      'stage',
      x,
      y,
      radius,
      palette.lightPurple,
      disc(242, 156, 44, palette.peach) +
        dune(375, 333, 34, 420, '#F7BDA6') +
        at(249.8, 349, house()) +
        dune(375, 374, 15, 420, palette.accent),
    ) +
      spark(112, 89.8, 5.4, palette.accent) +
      spark(76, 123.6, 7.9, palette.brand) +
      spark(330, 123.6, 7.9, palette.accent) +
      at(20, 357.5, trail(68, 36, 8, 2.2, palette.brand)) +
      at(
        54,
        149,
        tovark({
          eyes: 'happy',
          mouth: 'laugh',
          ears: 20,
          legs: 'hopping',
          tail: 'flying',
          holds: 'parcel',
          lean: 5,
        }),
        { scale: 1.02 },
      ),
  );
}

/** Two who lend to each other. */
export function welcome(): string {
  // Both figures start within two units of the picture's middle, and flip sends the first to the
  // left while the second extends to the right. Their giving arms meet there, and the camera is
  // painted last so that it lies over both.
  return picture(
    335,
    235,
    stage('stage', 167.5, 118.7, 112, palette.lightButton, dune(335, 181, 10, 235, '#C4C1DB')) +
      spark(167.5, 56.5, 8.8, palette.accent) +
      at(168.8, 54.7, tovark({ eyes: 'happy', mouth: 'laugh', leftArm: 'giving' }), {
        scale: 0.758,
        flip: true,
      }) +
      at(166.9, 54.7, tovark({ look: 'friend', leftArm: 'giving', glance: 'left' }), { scale: 0.758 }) +
      at(167.7, 126, camera(), { scale: 0.773 }),
  );
}

/** The foot of a tinted panel: its dunes run from edge to edge. */
function panel(things: string): string {
  // There is no clip here, so the dunes fill the full width of 335. The things are given in the
  // panel's own units and painted last, in front of both dunes.
  return picture(
    335,
    192,
    disc(168, 105, 86, '#EDECF5') +
      dune(335, 156.7, 13.7, 192, palette.lightPurple) +
      dune(335, 176.6, 10, 192, '#867EB6') +
      things,
  );
}

/**
 * Tovark has the same place and scale as in panelLend(), so he doesn't jump when one panel takes
 * the other's place; change both together.
 */
export function panelRent(): string {
  return panel(
    at(66, 160.6, tent(), { scale: 0.66 }) +
      at(265.3, 134.8, guitar(), { scale: 0.74, turn: 42 }) +
      at(90.4, 25, tovark({ leftArm: 'waving' }), { scale: 0.738 }),
  );
}

/**
 * The parcels are stacked by numbers: a parcel is 38 high and placed by its top, so the small one
 * ends at 117.5 + 38 * 0.56 = 138.8, just where the large one begins at 139.
 */
export function panelLend(): string {
  return panel(
    at(62, 154, camera(), { scale: 0.72, turn: -4 }) +
      at(272, 139, parcel(), { scale: 0.86 }) +
      at(278, 117.5, parcel(), { scale: 0.56 }) +
      coin(106, 34, 8) +
      coin(128, 14, 10) +
      coin(214, 22, 9) +
      at(
        90.4,
        25,
        tovark({ eyes: 'happy', mouth: 'laugh', leftArm: 'raised', rightArm: 'raised', tail: 'down' }),
        { scale: 0.738 },
      ),
  );
}

/**
 * The white disc is centred on the page and wider than it, so the sides cut it. It ends at 406 +
 * 270 = 676, ten units above the highest point that the dunes reach, 715 - 29 = 686.
 */
export function splashGround(): string {
  return picture(
    375,
    812,
    `<path d="M0 0H375V812H0Z" fill="#F7F6FB"/>` +
      disc(187.5, 406, 270, '#FFFFFF') +
      dune(375, 715, 29, 812, palette.lightPurple) +
      dune(375, 770, 23, 812, palette.softPurple),
  );
}

/** Behind white titles: calm above, dunes in the lowest third. */
export function orangeHeader(): string {
  // Both discs have their middle at 158, about where the far dune begins, so the dunes hide their
  // lower halves and only arches show above the sand.
  return picture(
    375,
    244,
    `<path d="M0 0H375V244H0Z" fill="${palette.deepOrange}"/>` +
      disc(187.5, 158, 128, '#CD4110') +
      disc(187.5, 158, 81, '#D14311') +
      dune(375, 157.5, 29.5, 244, '#E0501C') +
      dune(375, 187.5, 26, 244, '#ED845E'),
  );
}

/** Behind a page of white text on the brand's colour. */
export function purplePage(): string {
  // No ground is painted, unlike in orangeHeader(): whatever the discs, sparks and dunes leave
  // open stays transparent, and the page behind has to supply the colour.
  return picture(
    375,
    812,
    disc(300, 96, 190, '#4A3F95') +
      disc(300, 96, 118, '#53479C') +
      spark(316, 86, 7, palette.warmOrange) +
      spark(344, 128, 4.5, palette.lightPurple) +
      dune(375, 700, 34, 812, '#4F4499') +
      dune(375, 752, 26, 812, palette.softPurple),
  );
}

/**
 * The mark is drawn on a grid of 100, so its scale is markSize / 100, and half of what is left
 * over on each axis centres it. With the defaults it starts at 117.5, 82.5 with scale 0.85. A
 * markSize above the shorter side makes an offset negative and the mark runs off the picture.
 */
export function defaultPicture(width = 320, height = 250, markSize = 85): string {
  const quiet = { first: '#C9C6DE', second: '#C9C6DE' };
  return picture(
    width,
    height,
    `<path d="M0 0H${width}V${height}H0Z" fill="${palette.lightButton}"/>` +
      at((width - markSize) / 2, (height - markSize) / 2, mark(quiet), { scale: markSize / 100 }),
  );
}

/** Who has no photo yet. */
export function defaultMember(): string {
  // The shoulders end exactly on the lower edge at 100, so the figure seems to go on below it. The
  // head ends at 56 and the shoulders begin at 64, which leaves a gap that parts the two although
  // they share one colour.
  return picture(
    100,
    100,
    `<path d="M0 0H100V100H0Z" fill="${palette.lightButton}"/>` +
      disc(50, 39, 17, '#B9B5D5') +
      shape('M16 100C16 76 30 64 50 64S84 76 84 100Z', '#B9B5D5'),
  );
}

/** A category without a picture; its lowest third stays free for the white name. */
export function defaultCategory(): string {
  // The mark is 120 wide at this scale, so its middle is 184, 121, the same as the disc's; move
  // both together. It ends at 181, above the lowest third, which begins at about 213.
  return picture(
    320,
    320,
    `<path d="M0 0H320V320H0Z" fill="${palette.brand}"/>` +
      disc(184, 121, 118, '#5A4FA3') +
      at(124, 61, mark(LOGO_COLOURS.onBrand), { scale: 1.2 }),
  );
}

/**
 * Placed by the foot of its trunk, which grows upwards to -height and leans slightly right, so the
 * crown sits at 1, -height. One leaf that points right is turned six times about the crown: 14
 * droops to the right, -75 stands nearly upright, and 165 and 205 reach to the left.
 */
function palm(height: number): string {
  const leaf = (turn: number) =>
    `<path d="M0 0C8 -9 20 -9 27 1C18 -2 9 -1 0 0Z" fill="${palette.softPurple}" transform="rotate(${turn})"/>`;
  return (
    line(`M0 0C2 ${-height * 0.4} 3 ${-height * 0.7} 1 ${-height}`, palette.brand, 4) +
    at(1, -height, leaf(14) + leaf(-28) + leaf(-75) + leaf(-125) + leaf(165) + leaf(205))
  );
}

/** A town between palms, and a pin that found it. */
export function town(): string {
  // The height counts from a ground at 190, and the box goes on 10 further so that the dunes,
  // which lie no lower than 196 at their edge, cover its foot. Rows of windows start 10 below the
  // roof and follow every 13: a height of 66 gives floor(54 / 13) = 4 rows, at 134, 147, 160 and
  // 173. Below a height of 25 there are none.
  const block = (x: number, width: number, height: number, colour: string, windows = '#FADCD1') =>
    box(x, 190 - height, width, height + 10, 3, colour) +
    Array.from({ length: Math.floor((height - 12) / 13) }, (_, row) =>
      line(`M${x + 7} ${200 - height + row * 13}H${x + width - 7}`, windows, 2.4),
    ).join('');
  // The buildings are inside the stage and cut by its disc; the palm, Tovark and the pin are
  // outside it and may cross the edge. The pin's tip lies 40 below its own origin, so from 203, 10
  // it points at 203, 50, on the mast that rises from 60 to 46. Moving that tower means moving the
  // pin too.
  return picture(
    335,
    236,
    stage(
      'stage',
      167.5,
      122,
      108,
      palette.lightButton,
      block(72, 32, 66, '#C9C6DE', palette.white) +
        block(107, 28, 98, palette.lightPurple, palette.lightButton) +
        shape(
          'M139 200V74C139 62 146 55 150 52C147 66 150 76 157 76S167 66 164 52C168 55 175 62 175 74V200Z',
          palette.brand,
        ) +
        line('M157 96V184', palette.softPurple, 3) +
        shape('M187 200L203 60L219 200Z', palette.warmOrange, 3) +
        disc(203, 92, 7, palette.coin) +
        line('M203 60V46', palette.warmOrange, 3) +
        block(224, 30, 74, palette.lightPurple, palette.lightButton) +
        dune(335, 196, 14, 240, '#F7BDA6') +
        dune(335, 214, 8, 240, palette.warmOrange),
    ) +
      at(272, 206, palm(54)) +
      spark(84, 44, 6, palette.warmOrange) +
      spark(262, 52, 7, palette.softPurple) +
      at(66, 122, tovark({ leftArm: 'waving', shadow: false }), { scale: 0.46 }) +
      at(
        203,
        10,
        shape('M0 40C-11 27 -17 21 -17 12a17 17 0 0 1 34 0C17 21 11 27 0 40Z', palette.accent) +
          disc(0, 11.5, 6.5, palette.white),
      ),
  );
}

/** The device's place is switched off: a map without its pin's light. */
export function placeOff(): string {
  // The white folds at 29 and 47 join the corners where the map's outline bends, so the outline
  // and the folds have to change together. The pin's tip is at 38, 46, on the picture's middle
  // line.
  return picture(
    76,
    76,
    disc(38, 38, 38, palette.lightButton) +
      shape('M14 30L29 24L47 30L62 24V52L47 58L29 52L14 58Z', palette.lightPurple, 4) +
      line('M29 24V52M47 30V58', palette.white, 2.4) +
      shape('M38 46C30 37 25.5 32.5 25.5 26a12.5 12.5 0 0 1 25 0C50.5 32.5 46 37 38 46Z', palette.accent) +
      disc(38, 25.8, 4.6, palette.white),
  );
}

export function rate(): string {
  // Five stars in an arch: the offsets are spread by 1.25, and the second list lifts each star, so
  // their heights are 46, 30, 24, 30 and 46. A fifth of the offset is the turn, from -12.8 to 12.8
  // degrees, which makes them fan out. Both lists need the same length, since the exclamation mark
  // only quiets the type check and a missing lift would give NaN.
  const stars = [-64, -33, 0, 33, 64]
    .map((x, index) =>
      at(150 + x * 1.25, 38 - [0, 16, 22, 16, 0][index]! + 8, star(index === 2 ? 17 : 14), { turn: x / 5 }),
    )
    .join('');
  return picture(
    300,
    200,
    stage('stage', 150, 112, 86, palette.peach, dune(300, 176, 10, 200, '#F7BDA6')) +
      stars +
      at(
        84,
        52,
        tovark({
          eyes: 'happy',
          mouth: 'laugh',
          ears: 34,
          leftArm: 'raised',
          rightArm: 'raised',
          tail: 'down',
        }),
        { scale: 0.66 },
      ),
  );
}

/**
 * Tovark's own arms are hidden, and two discs in the brand's colour stand in for his paws. The
 * large heart is 27 * 1.35 = 36.5 wide about 120, so its sides lie near 102 and 138, and the discs
 * at 103 and 137, painted after it, seem to hold it there.
 */
export function favourites(): string {
  return picture(
    240,
    160,
    stage('stage', 120, 84, 74, palette.peach, dune(240, 140, 8, 160, '#F7BDA6')) +
      at(34, 60, heart(palette.warmOrange), { scale: 0.9, turn: -14 }) +
      at(200, 34, heart(), { scale: 1.1, turn: 12 }) +
      at(58, 26, heart(palette.softPurple), { scale: 0.55, turn: 8 }) +
      at(
        64,
        34,
        tovark({ eyes: 'happy', mouth: 'smile', tail: 'down', leftArm: 'hidden', rightArm: 'hidden' }),
        { scale: 0.56 },
      ) +
      at(120, 117, heart(), { scale: 1.35 }) +
      disc(103, 116, 5, palette.brand) +
      disc(137, 116, 5, palette.brand),
  );
}

/** Invites to the first listing. The text stands where the reading begins, so there is one for each direction. */
export function firstListing(textAtRight = false): string {
  // Apart from the dune, these things stay to the right of 194, where the pale disc begins, so
  // that the text has room at the left. The small parcel ends at 87 + 38 * 0.48 = 105.2 and so
  // rests on the lower one, whose top is at 105.
  const things =
    disc(268, 66, 74, '#FCE9E2') +
    dune(335, 118, 12, 132, '#F7BDA6') +
    coin(213, 28, 7) +
    coin(232, 15, 5) +
    at(228, 105, parcel(), { scale: 0.62 }) +
    at(214, 87, parcel(), { scale: 0.48 });
  const mascot = tovark({ eyes: 'happy', mouth: 'laugh', leftArm: 'waving', shadow: false });
  // For text at the right the things and the mascot are mirrored: the matrix sends x to 335 - x,
  // so the mascot's 218 becomes 117. Its 335 has to stay equal to the picture's width. The clip
  // and the ground are outside the mirrored group, as the card looks the same either way.
  return picture(
    335,
    132,
    `<clipPath id="card"><rect width="335" height="132" rx="12.5"/></clipPath><g clip-path="url(#card)"><path d="M0 0H335V132H0Z" fill="${palette.peach}"/>` +
      (textAtRight
        ? `<g transform="matrix(-1 0 0 1 335 0)">${things}${at(218, 14, mascot, { scale: 0.53 })}</g>`
        : things + at(218, 14, mascot, { scale: 0.53 })) +
      '</g>',
  );
}

/** Nothing found, nothing there yet: the ears say it. */
export function noItems(): string {
  // The stage's middle is 96, not the picture's 100, and Tovark is centred on it: the middle of
  // his drawing is at 100 in his own units, and 28 + 100 * 0.68 = 96.
  return picture(
    200,
    170,
    stage('stage', 96, 86, 78, palette.lightButton, dune(200, 146, 8, 170, '#D3D0E5')) +
      at(28, 18, tovark({ ears: 62, mouth: 'sad', tail: 'down' }), { scale: 0.68 }),
  );
}

/** Stands on a line. */
export function itemReady(): string {
  // Without "as const" the words would widen to plain strings once they are held in a variable,
  // and would no longer fit options that accept only certain words.
  const pose = {
    eyes: 'happy',
    mouth: 'laugh',
    leftArm: 'raised',
    rightArm: 'raised',
    shadow: false,
  } as const;
  // Instead of moving and scaling the mascot, the picture shows a 200 x 200 window of his own
  // units that starts at 8, 12, so he appears at 92 / 200 = 0.46 of his size.
  return picture(92, 92, tovark(pose), '8 12 200 200');
}

/** For small option tiles: who answers, as plain shapes that still read at 20 wide. */
function head(x: number, y: number, size: number, colour: string): string {
  // The origin lies between head and shoulders, from -21.5 at the top to 13 at the base, and the
  // size scales about it. For single() that gives 1.4 to 37.7, which just fits a tile of 40.
  return at(x, y, disc(0, -13, 8.5, colour) + shape('M-15 13C-15 2 -9 -2 0 -2S15 2 15 13Z', colour, 2), {
    scale: size,
  });
}

export const single = () => picture(40, 40, head(20, 24, 1.05, palette.accent));
/**
 * The heads are 13 apart but their shoulders about 26 wide, so they overlap and the second, lower
 * one stands in front.
 */
export const married = () =>
  picture(
    40,
    40,
    head(26.5, 23, 0.86, palette.softPurple) +
      head(13.5, 25, 0.86, palette.brand) +
      at(20, 5.5, heart(), { scale: 0.3 }),
  );
/**
 * The child's origin is lower because scaling works about it: 23.5 + 13 = 36.5 and 29 + 13 * 0.62
 * = 37.1, so both stand at nearly the same level.
 */
export const parent = () =>
  picture(40, 40, head(15, 23.5, 1, palette.brand) + head(30, 29, 0.62, palette.accent));

const skin = '#F2B799';
/**
 * The sideways places are fixed to 32, the middle of a 64 grid, and only the height can be chosen.
 * male() draws the same eyes itself, because its mouth has to be white on the beard.
 */
function face(y: number): string {
  return (
    disc(32 - 5.5, y, 1.7, palette.ink) +
    disc(32 + 5.5, y, 1.7, palette.ink) +
    line(`M28.5 ${y + 6}Q32 ${y + 9} 35.5 ${y + 6}`, palette.ink, 1.7)
  );
}

/** In a white robe, with the checked cloth and its black cord. */
export function male(): string {
  // The head cloth is painted in two steps: the large piece before the face, so that it hangs
  // behind, and the band over the forehead after it. The cord has to follow the band, or the band
  // would cover it.
  return picture(
    64,
    64,
    shape('M8 62C8 48 17 43 32 43S56 48 56 62Z', palette.white, 2) +
      shape(
        'M32 5C18 5 13 15 14 28C14.5 39 11 45 9 51L22 50H42L55 51C53 45 49.5 39 50 28C51 15 46 5 32 5Z',
        palette.accent,
        2,
      ) +
      oval(32, 28.5, 12.5, 15, skin) +
      shape('M20 30C20 40 24 45.5 32 45.5S44 40 44 30C42 35 38 35.5 32 35.5S22 35 20 30Z', palette.ink) +
      line('M28.8 38.4Q32 41 35.2 38.4', palette.white, 1.7) +
      disc(26.5, 27, 1.7, palette.ink) +
      disc(37.5, 27, 1.7, palette.ink) +
      `<path d="M19.5 18.5C22 14.5 27 13 32 13S42 14.5 44.5 18.5L46 12C42 6 37 4 32 4S22 6 18 12Z" fill="${palette.accent}"/>` +
      line('M15.5 15C20 9.5 26 8.5 32 8.5S44 9.5 48.5 15', palette.ink, 3.6),
  );
}

export function female(): string {
  // The cloth is one piece behind the face, and the smaller oval leaves it showing all round as a
  // frame. The fold below the chin is a line on top of the cloth, so it comes last.
  return picture(
    64,
    64,
    shape('M8 62C8 49 17 44 32 44S56 49 56 62Z', palette.brand, 2) +
      shape(
        'M32 6C19 6 14 16 14.5 28C15 38 13 42 14 48C18 56 46 57 50 48C51 42 49 38 49.5 28C50 16 45 6 32 6Z',
        palette.softPurple,
        2,
      ) +
      oval(32, 28, 11.5, 13.5, skin) +
      face(27) +
      disc(23.8, 31.5, 2.2, palette.warmOrange) +
      disc(40.2, 31.5, 2.2, palette.warmOrange) +
      line('M17 44C26 50 38 49 48 42', '#8B83BD', 2.4),
  );
}

export const individual = () =>
  picture(64, 64, at(4, 2, tovark({ leftArm: 'waving', shadow: false }), { scale: 0.28 }));

/** A house of offices with a parcel at its door. */
export function corporate(): string {
  // Only the nearer building uses this; the one behind has smaller windows, all at x 44, because
  // the nearer building covers it up to 38 and the middle of what remains is 47.
  const window = (x: number, y: number) => box(x, y, 6, 7, 1.5, palette.peach);
  return picture(
    64,
    64,
    box(32, 22, 24, 38, 3, palette.softPurple) +
      box(10, 5, 28, 55, 4, palette.brand) +
      [12, 24, 36].map((y) => window(16, y) + window(26, y)).join('') +
      [29, 40].map((y) => box(44, y, 6, 6, 1.5, palette.lightPurple)).join('') +
      box(19, 48, 10, 12, 2, palette.accent) +
      line('M5 60H59', palette.lightPurple, 3) +
      at(47, 48.5, parcel(), { scale: 0.3 }),
  );
}

/** Nobody has written yet: an open letter and a patient Tovark. */
export function noMessages(): string {
  // The letter is drawn about its own 0,0, so the turn of 8 degrees tilts it about its middle and
  // leaves it in place at 186, 118.
  return picture(
    240,
    180,
    stage('stage', 120, 92, 82, palette.lightButton, dune(240, 156, 8, 180, '#D3D0E5')) +
      at(40, 22, tovark({ leftArm: 'waving' }), { scale: 0.66 }) +
      at(
        186,
        118,
        shape('M-30 -20H30V20H-30Z', palette.warmOrange, 6) + line('M-30 -18L0 4L30 -18', palette.white, 4),
        { turn: 8 },
      ) +
      spark(46, 40, 6, palette.warmOrange) +
      spark(196, 44, 7, palette.softPurple),
  );
}

/** No notifications: the bell hangs still, Tovark sleeps. */
export function noNotifications(): string {
  // The origin is inside the bell, with the cord's end 38 above it, so placed at height 62 the
  // bell hangs from 24.
  const bell =
    shape(
      'M0 -30C-16 -30 -20 -16 -20 -4C-20 6 -25 11 -25 14H25C25 11 20 6 20 -4C20 -16 16 -30 0 -30Z',
      palette.warmOrange,
      4,
    ) +
    disc(0, 21, 5.5, palette.accent) +
    line('M0 -38V-31', palette.accent, 5);
  // Tovark is flipped and so extends to the left from 170, which leaves the right side to the
  // bell. The two letters of his breath shrink as they rise, from 10 to 8 wide, and the higher one
  // is paler.
  return picture(
    240,
    180,
    stage('stage', 120, 92, 82, palette.lightButton, dune(240, 152, 8, 180, '#D3D0E5')) +
      at(192, 62, bell) +
      at(170, 46, tovark({ eyes: 'asleep', mouth: 'breath', legs: 'sitting', shadow: false }), {
        scale: 0.66,
        flip: true,
      }) +
      line('M128 42H138L128 54H138', palette.softPurple, 3.4) +
      line('M146 22H154L146 32H154', palette.lightPurple, 3),
  );
}

/** Tells about oneself: Tovark beside its own card. */
export function biography(): string {
  // The card is drawn about its own origin and turned as one piece. Its coloured top repeats the
  // box's corner radius of 10, or peach would show at the corners. The portrait's middle is at
  // -22, the lower edge of that top, so it lies half on each colour. Tovark follows and stands in
  // front of the card.
  return picture(
    253,
    211,
    stage('stage', 126.5, 108, 100, palette.lightButton, dune(253, 178, 10, 211, '#C4C1DB')) +
      at(
        198,
        92,
        box(-38, -52, 76, 100, 10, palette.peach) +
          shape('M-38 -22V-42A10 10 0 0 1 -28 -52H28A10 10 0 0 1 38 -42V-22Z', palette.brand) +
          disc(0, -22, 15, palette.white) +
          disc(0, -25, 5.5, palette.warmOrange) +
          shape('M-9 -11C-9 -18 -5 -19 0 -19S9 -18 9 -11Z', palette.warmOrange) +
          line('M-24 10H24M-24 22H24M-24 34H6', palette.warmOrange, 5),
        { turn: 7 },
      ) +
      at(164, 46, tovark({ mouth: 'laugh', leftArm: 'waving' }), { scale: 0.7, flip: true }),
  );
}

/** Thanks for what a member told: two hearts above open paws. */
export function sharing(): string {
  return picture(
    100,
    100,
    disc(50, 50, 50, palette.peach) +
      at(
        12,
        20,
        tovark({
          eyes: 'happy',
          mouth: 'laugh',
          leftArm: 'raised',
          rightArm: 'raised',
          tail: 'down',
          shadow: false,
        }),
        { scale: 0.36 },
      ) +
      at(50, 17, heart(), { scale: 0.72 }) +
      at(74, 26, heart(palette.warmOrange), { scale: 0.42, turn: 14 }),
  );
}

/** Tovark celebrates at the edge of a white sheet, half above it. */
export function requestSent(): string {
  // A white disc 7 wider than the stage goes beneath it and leaves a rim. It ends at 94 + 77 =
  // 171, within the height of 172, so a larger radius needs a taller picture.
  const [x, y, radius] = [120, 94, 70];
  const scale = 0.68;
  const happy = tovark({
    eyes: 'happy',
    mouth: 'laugh',
    ears: 24,
    leftArm: 'raised',
    rightArm: 'raised',
    tail: 'down',
  });
  // The last offsets put the mascot's own point 100, 208 at 120, 154 whatever the scale is: with
  // 0.68 he starts at 52, 12.56. Changing the scale therefore keeps him centred on the stage with
  // his feet at the same height.
  return picture(
    240,
    172,
    disc(x, y, radius + 7, palette.white) +
      stage('stage', x, y, radius, palette.peach, dune(240, 140, 9, 172, '#F7BDA6')) +
      spark(30, 62, 8, palette.warmOrange) +
      spark(206, 44, 8, palette.warmOrange) +
      spark(47, 24, 5.5, palette.white) +
      spark(186, 16, 5.5, palette.white) +
      at(x - 100 * scale, 154 - 208 * scale, happy, { scale }),
  );
}

/** Behind white sums: the brand's colour, with its rings in the far corner. */
export function calculation(): string {
  // The rings have their middle near the top right corner and are cut by the picture's edge. The
  // ground is painted here, unlike in purplePage(), so the picture covers whatever is behind it.
  return picture(
    315,
    550,
    `<path d="M0 0H315V550H0Z" fill="${palette.brand}"/>` +
      disc(290, 40, 150, '#4A3F95') +
      disc(290, 40, 92, '#53479C') +
      dune(315, 500, 22, 550, '#4F4499'),
  );
}

/** How to take a better photo: the thing alone, in the middle, in good light. */
export function photoTips(): string {
  // One angle serves all four corners of the viewfinder. As drawn it fits the top left, and each
  // further 90 degrees turns it about its own tip to the next corner clockwise. The tips lie
  // evenly about 107, 52, the middle of the disc.
  const corner = (x: number, y: number, turn: number) =>
    at(x, y, line('M0 14V0H14', palette.white, 4.5), { turn });
  return picture(
    214,
    104,
    box(27, 4, 160, 96, 14, palette.softPurple) +
      disc(107, 52, 40, '#7A71B0') +
      shape('M27 78C70 70 140 70 187 78V86A14 14 0 0 1 173 100H41A14 14 0 0 1 27 86Z', palette.brand) +
      at(107, 56, camera(), { scale: 0.74 }) +
      corner(42, 18, 0) +
      corner(172, 18, 90) +
      corner(172, 86, 180) +
      corner(42, 86, 270) +
      spark(152, 36, 6, palette.coin),
  );
}

/** The condition of an item, from worn to new. */
export function conditionBar(): string {
  // Five colours of 67 fill the width of 335 exactly, so another colour needs a new step. Each
  // part is drawn 67.5 wide and the next one covers the extra half, which keeps a thin gap from
  // showing at the joins; the last half falls outside the picture.
  const colours = ['#F7C9B8', palette.warmOrange, palette.lightPurple, palette.softPurple, palette.brand];
  const parts = colours.map(
    (colour, index) => `<path d="M${index * 67} 0H${index * 67 + 67.5}V15H${index * 67}Z" fill="${colour}"/>`,
  );
  return stretched(picture(335, 15, parts.join('')));
}

/**
 * The grey box lies half a unit outside the white one, so a thin rim stays visible. The other two
 * cards use the same frame, which keeps the three alike in a row.
 */
export function visa(): string {
  return picture(
    48,
    32,
    box(0.5, 0.5, 47, 31, 5, '#E3E1EE') +
      box(1, 1, 46, 30, 4.5, palette.white) +
      houseLogo('visa', '#1A1F71'),
  );
}

/**
 * The orange lens is computed from the discs: their middles are 10 apart with radius 9, so they
 * cross at x 24, at 16 minus and plus the root of 81 - 25, about 8.52 and 23.48. Moving or
 * resizing a disc means working out this path again.
 */
export function mastercard(): string {
  return picture(
    48,
    32,
    box(0.5, 0.5, 47, 31, 5, '#E3E1EE') +
      box(1, 1, 46, 30, 4.5, palette.white) +
      disc(19, 16, 9, '#EB001B') +
      disc(29, 16, 9, '#F79E1B') +
      `<path d="M24 8.52a9 9 0 0 1 0 14.96a9 9 0 0 1 0 -14.96Z" fill="#FF5F00"/>`,
  );
}

/** Two bars, and the name in single lines. */
export function mada(): string {
  // Two half arcs make a circle 4.6 wide and bring the pen back to its right side at height 19.
  // The strokes that follow in the letters rely on this: they go up and then down to 21.4 as the
  // stem, to 16.7 for a short one and to 13.6 for a tall one.
  const bowl = (right: number): string => `M${right} 19a2.3 2.3 0 1 0-4.6 0a2.3 2.3 0 1 0 4.6 0`;
  const letters = `M10 21.4V16.7M10 18.7a2 2 0 0 1 4 0V21.4M14 18.7a2 2 0 0 1 4 0V21.4${bowl(25)}V16.7V21.4${bowl(31.9)}V13.6V21.4${bowl(38.8)}V16.7V21.4`;
  return picture(
    48,
    32,
    box(0.5, 0.5, 47, 31, 5, '#E3E1EE') +
      box(1, 1, 46, 30, 4.5, palette.white) +
      box(9, 8, 14, 3, 0.8, '#259BD6') +
      box(25, 8, 14, 3, 0.8, '#84B740') +
      `<path d="${letters}" fill="none" stroke="#2E2D2C" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round"/>`,
  );
}
