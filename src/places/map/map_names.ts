import type { Map as LibraryMap } from 'maplibre-gl';

import { currentLanguageCode } from '#core/language.ts';

export const namePrefix = 'name ';
export const cityNamePrefix = 'city ';

/**
 * Draws the names that the map asks for. The browser writes them: it joins Arabic letters as their font does, which
 * the library, setting letter by letter, can't.
 */
export function drawNamesOf(map: LibraryMap, unit: number): void {
  map.setMissingStyleImageResolver(async (id) => {
    const isCity = id.startsWith(cityNamePrefix);
    if (!isCity && !id.startsWith(namePrefix)) return;
    const name = id.slice(namePrefix.length);
    const font = `${isCity ? 700 : 500} ${(isCity ? 13 : 11) * unit}px ${currentLanguageCode() === 'ar' ? 'Tajawal' : 'Nunito Variable'}`;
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
