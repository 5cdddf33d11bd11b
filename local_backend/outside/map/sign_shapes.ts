/*
 * Holds the picture for each kind of landmark, as SVG path data and the colour of the disc behind
 * it.
 */
import type { Sign } from './landmarks.ts';

interface SignShape {
  /** White on a disc, 24 wide and high. */
  readonly shape: string;
  /** Of the disc. */
  readonly colour: string;
}

/**
 * For the signs that need no colour of their own.
 */
const place = '#8d86bd';

/**
 * The order matters: signs.ts counts these keys to find each sign in signs.png, 60 pixels apart.
 * The airport is at 0, the mosque at 60, the school at 120. A new sign in between moves those
 * after it and the plate, so the picture must be made to match.
 */
export const signShapes: Readonly<Record<Sign, SignShape>> = {
  airport: {
    colour: place,
    shape:
      'M12 1.500c1 0 1.600 1 1.600 2.200v5.500l8.400 5.200v2.200l-8.400-2.600v4.800l2.600 1.900v1.700L12 21.200l-4.200 1.200v-1.700l2.600-1.900V14L2 16.600v-2.200l8.400-5.200V3.700c0-1.200.6-2.200 1.600-2.200z',
  },
  mosque: {
    colour: '#5fa08c',
    shape:
      'M10 3c.6 2.200 6.500 4 6.500 8.200 0 .7-.1 1.300-.4 1.800H3.900c-.3-.5-.4-1.100-.4-1.800C3.500 7 9.400 5.200 10 3zM3 14.500h14V22h-4.500v-2.500a2.500 2.500 0 0 0-5 0V22H3zM20.200 5l1.800 3v14h-3.600V8z',
  },
  school: {
    colour: place,
    shape:
      'M12 3.500 0 9.700l12 6.200 9-4.700V18h2V9.700zM4.500 14.200v4c2 2 4.700 3 7.500 3s5.500-1 7.500-3v-4L12 18.100z',
  },
  shop: {
    colour: place,
    shape: 'M7 8V7a5 5 0 0 1 10 0v1h3.500L22 22H2L3.500 8zm2 0h6V7a3 3 0 0 0-6 0z',
  },
  tower: {
    colour: place,
    shape: 'M7 22V7l5-6 5 6v15h-3.500v-4h-3v4zM10 9v2h4V9zm0 4v2h4v-2z',
  },
  beach: {
    colour: '#6ba3c6',
    shape:
      'M11 3.100V1h2v2.100A10 10 0 0 1 22 13H13v6a3.500 3.500 0 0 1-7 0h2a1.500 1.500 0 0 0 3 0v-6H2a10 10 0 0 1 9-9.900z',
  },
  museum: {
    colour: place,
    shape:
      'M12 2 2 7.500V10h20V7.500zM4 11.500h3.500V18H4zM10.200 11.500h3.600V18h-3.600zM16.500 11.500H20V18h-3.500zM2 19.500h20V22H2z',
  },
  park: {
    colour: '#7db27c',
    shape: 'M12 1.500 18.500 10H16l5 7.500h-7.500V22h-3v-4.500H3L8 10H5.500z',
  },
};
