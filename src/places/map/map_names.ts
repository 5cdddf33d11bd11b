import type { Map as LibraryMap } from 'maplibre-gl';

import { currentLanguageCode } from '#core/language.ts';

export const namePrefix = 'name ';
export const cityNamePrefix = 'city ';

/**
 * Draws the names that the map asks for. The browser writes them: it joins Arabic letters as their font does, which
 * the library, setting letter by letter, can't.
 */
export function drawNamesOf(map: LibraryMap, unit: number): void {
  const family = currentLanguageCode() === 'ar' ? 'Tajawal' : 'Nunito Variable';
  const fonts = [
    [namePrefix, `500 ${11 * unit}px ${family}`],
    [cityNamePrefix, `700 ${13 * unit}px ${family}`],
  ] as const;
  map.setMissingStyleImageResolver(async (id) => {
    const [prefix, font] = fonts.find(([start]) => id.startsWith(start)) ?? [];
    if (!prefix) return;
    const name = id.slice(prefix.length);
    await document.fonts.load(font, name);
    if (!map.hasImage(id)) map.addImage(id, writeName(name, font, unit), { pixelRatio });
  });
}

const pixelRatio = Math.min(globalThis.devicePixelRatio || 1, 3);

function writeName(name: string, font: string, unit: number): ImageData {
  const halo = 3.2 * unit;
  const canvas = document.createElement('canvas');
  const pen = canvas.getContext('2d', { willReadFrequently: true });
  if (!pen) return new ImageData(1, 1);
  pen.font = font;
  canvas.width = Math.ceil((pen.measureText(name).width + 2 * halo) * pixelRatio);
  canvas.height = Math.ceil((16 * unit + halo) * pixelRatio);
  // A new size empties the canvas and forgets the pen.
  pen.scale(pixelRatio, pixelRatio);
  Object.assign(pen, { font, textBaseline: 'middle', lineJoin: 'round', lineWidth: halo });
  pen.strokeStyle = 'rgb(255 255 255 / 90%)';
  pen.fillStyle = '#676577';
  const middle = canvas.height / pixelRatio / 2;
  pen.strokeText(name, halo, middle);
  pen.fillText(name, halo, middle);
  return pen.getImageData(0, 0, canvas.width, canvas.height);
}
