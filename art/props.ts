import { palette } from './palette.ts';
import { at, box, disc, line, shape } from './svg.ts';

/** Each thing stands with its foot's middle at 0,0 unless it says otherwise. */

/** 76 wide, 61 high; 0,0 is the middle of its lens. */
export function camera(): string {
  return (
    shape('M-11 -33.5H11L16.5 -24H-16.5Z', palette.brand, 5) +
    box(-38, -26, 76, 51, 13, palette.brand) +
    `<path d="M-38 -14.8H38V-5.8H-38Z" fill="${palette.softPurple}"/>` +
    disc(0, 0, 19, palette.peach) +
    disc(0, 0, 12.7, palette.ink) +
    disc(4.7, -4.5, 3.7, palette.white) +
    disc(27.2, -18.5, 3.1, palette.warmOrange)
  );
}

/** 100 wide, 82 high. */
export function tent(): string {
  return (
    shape('M-46.5 -3.5H46.5L0 -71Z', palette.warmOrange, 7) +
    shape('M-17.5 -2H17.5L0 -56Z', palette.accent, 4) +
    line('M0 -50V-2.6', palette.peach, 3.2) +
    line('M-6.5 -83L0 -72.5L6.5 -83', palette.ink, 4)
  );
}

/** 108 long, upright; 0,0 is the middle of its body. */
export function guitar(): string {
  return (
    `<path d="M-3.5 -66H3.5V-30H-3.5Z" fill="${palette.ink}"/>` +
    box(-6, -76, 12, 12.5, 4, palette.brand) +
    disc(0, 0, 20, palette.accent) +
    disc(0, -22, 14.2, palette.accent) +
    disc(0, -12, 6.7, palette.peach) +
    line('M-6 5.4H6', palette.ink, 4.2)
  );
}

/** 49 wide, 70 high. */
export function lamp(): string {
  return (
    line('M0 -38V-3', palette.ink, 4.4) +
    line('M-13.5 -2.9H13.5', palette.ink, 5.8) +
    shape('M-22.3 -38.5H22.3L12 -67.5H-12Z', palette.warmOrange, 4.5)
  );
}

/** 60 wide, 31 high; 0,0 is its top's middle. */
export function controller(): string {
  return (
    shape(
      'M-12 23.3L-17.5 28.3C-19.5 30.2 -21.3 31 -23.3 31C-27.4 31 -30 27.5 -30 21.5C-30 10 -24.5 0 -15 0H15C24.5 0 30 10 30 21.5C30 27.5 27.4 31 23.3 31C21.3 31 19.5 30.2 17.5 28.3L12 23.3Z',
      palette.lightPurple,
    ) +
    line('M-18.9 12.5H-8M-13.4 7V18', palette.brand, 4) +
    disc(10.9, 15, 3.1, palette.accent) +
    disc(18.6, 9.6, 3.1, palette.brand)
  );
}

/** 45 wide, 38 high; 0,0 is its top's middle. */
export function parcel(): string {
  return (
    box(-22.5, 0, 45, 38, 5, palette.warmOrange) +
    `<path d="M-22.5 12.5V5a5 5 0 0 1 5-5h35a5 5 0 0 1 5 5v7.5z" fill="${palette.accent}"/>` +
    box(-5, 0, 10, 18.5, 1.2, palette.peach)
  );
}

/** 27 wide, 24 high; 0,0 is its middle. */
export function heart(colour: string = palette.accent): string {
  return shape(
    'M0 12C-9 5.5 -13.5 0.5 -13.5 -5C-13.5 -9.5 -10.5 -12 -7 -12C-4 -12 -1.5 -10.5 0 -7.5C1.5 -10.5 4 -12 7 -12C10.5 -12 13.5 -9.5 13.5 -5C13.5 0.5 9 5.5 0 12Z',
    colour,
  );
}

export function coin(x: number, y: number, radius: number): string {
  return (
    disc(x, y, radius, palette.coin) +
    `<circle cx="${x}" cy="${y}" r="${(radius * 0.71).toFixed(1)}" fill="none" stroke="#FDEBC2" stroke-width="${(radius * 0.13).toFixed(1)}"/>`
  );
}

export function spark(x: number, y: number, radius: number, colour: string): string {
  return at(
    x,
    y,
    `<path d="M0 -1Q.04 -.04 1 0Q.04 .04 0 1Q-.04 .04 -1 0Q-.04 -.04 0 -1Z" fill="${colour}" transform="scale(${radius})"/>`,
  );
}

/** A five-pointed star with soft corners; 0,0 is its middle. */
export function star(radius: number, colour: string = palette.coin): string {
  const inner = radius * 0.84;
  const points = Array.from({ length: 10 }, (_, index) => {
    const reach = index % 2 ? inner * 0.5 : inner;
    const angle = (index * Math.PI) / 5;
    return `${(reach * Math.sin(angle)).toFixed(2)} ${(-reach * Math.cos(angle)).toFixed(2)}`;
  });
  return shape(`M${points.join('L')}Z`, colour, Number((radius * 0.3).toFixed(2)));
}

/** 97 wide, 110 high: the walls of a desert house, its door at 0,0. */
export function house(wall: string = palette.warmOrange): string {
  const merlon = (x: number) => shape(`M${x - 6.5} -84V-94L${x} -101L${x + 6.5} -94V-84Z`, wall, 3);
  const window = (x: number) => shape(`M${x - 4.5} -61.5H${x + 4.5}L${x} -69Z`, palette.peach, 2.5);
  return (
    merlon(-36) +
    merlon(-12) +
    merlon(12) +
    merlon(36) +
    shape('M-43 -86H43V0H-43Z', wall, 2) +
    window(-20) +
    window(0) +
    window(20) +
    `<path d="M-16.5 0V-31a16.5 16.5 0 0 1 33 0V0Z" fill="${palette.brand}"/>` +
    disc(9.5, -20, 2.6, palette.coin)
  );
}

/** The trail that a jump leaves: an arch of dots from its foot at 0,0. */
export function trail(width: number, height: number, dots: number, radius: number, colour: string): string {
  return Array.from({ length: dots }, (_, index) => {
    const share = index / (dots - 1);
    return disc(share * width, -4 * height * share * (1 - share), radius, colour);
  }).join('');
}

/** The family's one dune line, from a height at the left to a little higher at the right, filled down to the floor. */
export function dune(width: number, top: number, wave: number, floor: number, colour: string): string {
  const y = (share: number) => Math.round((top - wave * share) * 100) / 100;
  const x = (share: number) => Math.round(width * share * 100) / 100;
  return `<path d="M0 ${y(0)}C${x(0.18)} ${y(1)} ${x(0.3)} ${y(0.95)} ${x(0.5)} ${y(0.24)}S${x(0.84)} ${y(0.25)} ${width} ${y(1)}V${floor}H0Z" fill="${colour}"/>`;
}

/** 116 wide, 229 high, from its top left corner: three boards of things that wait. */
export function shelf(): string {
  const board = (y: number) => box(10, y, 96, 58, 5.5, palette.softPurple);
  return (
    box(9, 200, 10, 29, 5, palette.brand) +
    box(97, 200, 10, 29, 5, palette.brand) +
    box(0, 0, 116, 212, 12, palette.brand) +
    board(10) +
    board(78) +
    board(146) +
    at(36, 61.5, lamp(), { scale: 0.62 }) +
    at(78, 34, parcel(), { scale: 0.74 }) +
    at(58, 98, controller(), { scale: 0.97 }) +
    at(36, 168, parcel(), { scale: 0.74 }) +
    at(80, 181.5, heart())
  );
}
