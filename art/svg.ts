/** Rounds what a turn or a scale left behind: two decimals are finer than any screen shows. */
export function number(value: number): string {
  // The number is scaled up, rounded and scaled down again: 0.30000000000000004 becomes 30, then
  // 0.3. No zeros are padded on, so 2 stays "2".
  return String(Math.round(value * 100) / 100);
}

/**
 * SVG applies a transform list from the right: the drawing is scaled or mirrored first, then
 * turned, and moved last. So the turn pivots on the drawing's own origin, and that origin lands on
 * x and y.
 */
export function at(
  x: number,
  y: number,
  drawing: string,
  { scale = 1, turn = 0, flip = false } = {},
): string {
  const steps = [`translate(${number(x)} ${number(y)})`];
  if (turn) steps.push(`rotate(${number(turn)})`);
  // Only x is negated, which mirrors the drawing about its own origin: moved by 200, a point at 70
  // lands on 130.
  if (flip) steps.push(`scale(${number(-scale)} ${number(scale)})`);
  else if (scale !== 1) steps.push(`scale(${number(scale)})`);
  return `<g transform="${steps.join(' ')}">${drawing}</g>`;
}

export function picture(
  width: number,
  height: number,
  drawing: string,
  viewBox = `0 0 ${width} ${height}`,
): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">${drawing}</svg>`;
  // Line breaks go together with the whitespace around them, so words parted by nothing but a line
  // break would run together.
  return `${svg.replace(/\s*\n\s*/g, '')}\n`;
}

/** Without a shape of its own: it fills any. */
export const stretched = (drawn: string): string => drawn.replace('<svg', '<svg preserveAspectRatio="none"');

export function disc(x: number, y: number, radius: number, fill: string, opacity = 1): string {
  return `<circle cx="${number(x)}" cy="${number(y)}" r="${number(radius)}" fill="${fill}"${opacity < 1 ? ` opacity="${opacity}"` : ''}/>`;
}

export function oval(
  x: number,
  y: number,
  halfWidth: number,
  halfHeight: number,
  fill: string,
  opacity = 1,
): string {
  return `<ellipse cx="${number(x)}" cy="${number(y)}" rx="${number(halfWidth)}" ry="${number(halfHeight)}" fill="${fill}"${opacity < 1 ? ` opacity="${opacity}"` : ''}/>`;
}

export function box(
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  fill: string,
): string {
  return `<rect x="${number(x)}" y="${number(y)}" width="${number(width)}" height="${number(height)}" rx="${number(radius)}" fill="${fill}"/>`;
}

export function shape(path: string, fill: string, roundness = 0): string {
  // The stroke has the fill's colour and straddles the outline, so a roundness of 3 also makes the
  // shape 1.5 larger all round.
  const rounding = roundness ? ` stroke="${fill}" stroke-width="${roundness}" stroke-linejoin="round"` : '';
  return `<path d="${path}" fill="${fill}"${rounding}/>`;
}

export function line(path: string, colour: string, thickness: number): string {
  return `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${thickness}" stroke-linecap="round" stroke-linejoin="round"/>`;
}
