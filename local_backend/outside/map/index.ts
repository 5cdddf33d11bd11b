import { readFileSync } from 'node:fs';

import { jsonReply } from '../../http/reply.ts';
import type { OutsideService } from '../service.ts';
import { signPlaces } from './signs.ts';
import { mapStyle } from './style.ts';
import { drawTile } from './tiles.ts';

/** A phone's web view asks from a site of its own. */
const forAll = { 'access-control-allow-origin': '*', 'cache-control': 'public, max-age=86400' };

const signs = readFileSync(new URL('signs.png', import.meta.url));

/** A map service: its style names the tiles and the signs, which lie beside it. */
export const map: OutsideService = {
  answer({ origin, path }) {
    if (path === 'style.json') return open(jsonReply(mapStyle(`${origin}/stand-ins/map`)));
    if (/^signs(?:@2x)?\.json$/.test(path)) return open(jsonReply(signPlaces));
    if (/^signs(?:@2x)?\.png$/.test(path))
      return { headers: { ...forAll, 'content-type': 'image/png' }, body: signs };
    const [, ...tile] = /^(\d+)\/(\d+)\/(\d+)\.pbf$/.exec(path) ?? [];
    const [zoom, column, row] = tile.map(Number);
    if (zoom === undefined || column === undefined || row === undefined) return undefined;
    return {
      headers: { ...forAll, 'content-type': 'application/x-protobuf' },
      body: Buffer.from(drawTile(zoom, column, row)),
    };
  },
};

function open(reply: ReturnType<typeof jsonReply>) {
  return { ...reply, headers: { ...reply.headers, ...forAll } };
}
