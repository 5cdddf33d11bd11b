/**
 * Parts of the soft, round look that the market's objects share: each part has a gradient, a lit edge above and a
 * violet shade below. The grid is 320 x 320.
 */
let count = 0;

/**
 * Both filter definitions as one string. part() and tube() point at the ids large and small, so a
 * drawing that uses them must carry this string too.
 */
export const SOFT_FILTERS = (['large', 'small'] as const)
  .map((name) => {
    const [reach, blur] = name === 'large' ? [9, 9] : [3, 3];
    // Shifts and blurs the shape's silhouette, then keeps only what of the shape that copy no
    // longer covers, which leaves a crescent on the side away from the shift. The shade moves up
    // and left, by 6.3 and 9 in the large filter, so it darkens the lower right.
    const edge = (id: string, dx: number, dy: number, colour: string, opacity: number) =>
      `<feOffset in="SourceAlpha" dx="${dx}" dy="${dy}"/><feGaussianBlur stdDeviation="${blur}"/><feComposite in="SourceAlpha" operator="out" result="${id}a"/>` +
      `<feFlood flood-color="${colour}" flood-opacity="${opacity}"/><feComposite in2="${id}a" operator="in" result="${id}"/>`;
    return (
      `<filter id="${name}" filterUnits="userSpaceOnUse" x="-60" y="-60" width="440" height="440" color-interpolation-filters="sRGB">` +
      edge('shade', -reach * 0.7, -reach, '#3B1466', 0.55) +
      edge('light', reach * 0.6, reach, '#FFFFFF', 0.6) +
      '<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="shade"/><feMergeNode in="light"/></feMerge></filter>'
    );
  })
  .join('');

export type Fill = string | [string, string];

function paint(fill: Fill, across: boolean): { definition: string; reference: string } {
  if (typeof fill === 'string') return { definition: '', reference: fill };
  // The count runs on across calls, so gradients made in one run don't share an id when many parts
  // are joined in one drawing.
  const id = `paint${++count}`;
  const end = across ? 'x2="1" y2="0"' : 'x2="0" y2="1"';
  return {
    definition: `<linearGradient id="${id}" x1="0" y1="0" ${end}><stop stop-color="${fill[0]}"/><stop offset="1" stop-color="${fill[1]}"/></linearGradient>`,
    reference: `url(#${id})`,
  };
}

type Finish = { soft?: 'large' | 'small' | 'none'; across?: boolean; opacity?: number };

export function part(
  path: string,
  fill: Fill,
  { soft = 'large', across = false, opacity = 1 }: Finish = {},
): string {
  const { definition, reference } = paint(fill, across);
  const filter = soft === 'none' ? '' : ` filter="url(#${soft})"`;
  return `${definition}<path d="${path}" fill="${reference}"${filter}${opacity < 1 ? ` opacity="${opacity}"` : ''}/>`;
}

/** A bar, cord or tube along a line. */
export function tube(
  path: string,
  thickness: number,
  fill: string,
  { soft = 'small', butt = false }: { soft?: 'large' | 'small' | 'none'; butt?: boolean } = {},
): string {
  const filter = soft === 'none' ? '' : ` filter="url(#${soft})"`;
  return `<g${filter}><path d="${path}" fill="none" stroke="${fill}" stroke-width="${thickness}" stroke-linecap="${butt ? 'butt' : 'round'}" stroke-linejoin="round"/></g>`;
}

export function block(x: number, y: number, width: number, height: number, radius: number): string {
  // At most half the shorter side, or the arcs would overlap: a 40 x 20 block asked for 50 gets 10
  // and so has round ends.
  const r = Math.min(radius, width / 2, height / 2);
  return `M${x + r} ${y}H${x + width - r}A${r} ${r} 0 0 1 ${x + width} ${y + r}V${y + height - r}A${r} ${r} 0 0 1 ${x + width - r} ${y + height}H${x + r}A${r} ${r} 0 0 1 ${x} ${y + height - r}V${y + r}A${r} ${r} 0 0 1 ${x + r} ${y}Z`;
}

export function round(x: number, y: number, halfWidth: number, halfHeight = halfWidth): string {
  // Two half arcs, since a single arc that ends where it starts draws nothing.
  return `M${x - halfWidth} ${y}A${halfWidth} ${halfHeight} 0 1 1 ${x + halfWidth} ${y}A${halfWidth} ${halfHeight} 0 1 1 ${x - halfWidth} ${y}Z`;
}

export function turned(drawing: string, degrees: number, x = 160, y = 160): string {
  return `<g transform="rotate(${degrees} ${x} ${y})">${drawing}</g>`;
}

/**
 * Scales about the drawing's own 0,0 and then shifts, so x and y stay unscaled: with 10, 20 and
 * scale 0.5 the point 100,100 lands on 60,70.
 */
export function moved(drawing: string, x: number, y: number, scale = 1): string {
  return `<g transform="translate(${x} ${y}) scale(${scale})">${drawing}</g>`;
}
