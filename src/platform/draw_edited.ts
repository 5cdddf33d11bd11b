export interface ImageArea {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface ImageEdit {
  /** Degrees clockwise, a multiple of 90. */
  turn?: number;
  /** The part that stays, in pixels of the turned picture. */
  area?: ImageArea;
  /** In pixels; a larger picture is scaled down. */
  longestSide?: number;
  /** Of the JPEG, from 0 to 1. */
  quality: number;
}

/**
 * The picture stands upright whatever its camera noted about that, and nothing else the camera noted stays in it, such
 * as where it was taken.
 */
export async function drawEdited(
  image: Blob,
  { turn = 0, area, longestSide = Infinity, quality }: ImageEdit,
): Promise<Blob | null> {
  const source = await createImageBitmap(image);
  const isSideways = turn % 180 !== 0;
  const turned = {
    x: 0,
    y: 0,
    width: isSideways ? source.height : source.width,
    height: isSideways ? source.width : source.height,
  };
  const { x, y, width, height } = area ?? turned;
  const scale = Math.min(1, longestSide / Math.max(width, height));
  const { canvas, encode } = makeCanvas(Math.round(width * scale), Math.round(height * scale));
  const context = canvas.getContext('2d') as CanvasRenderingContext2D | null;
  if (!context) return null;

  // A JPEG has no transparency: what was see-through would turn black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.imageSmoothingQuality = 'high';
  context.scale(canvas.width / width, canvas.height / height);
  context.translate(turned.width / 2 - x, turned.height / 2 - y);
  context.rotate((turn * Math.PI) / 180);
  context.drawImage(source, -source.width / 2, -source.height / 2);
  source.close();
  return encode(quality);
}

interface Canvas {
  canvas: OffscreenCanvas | HTMLCanvasElement;
  encode: (quality: number) => Promise<Blob | null>;
}

function makeCanvas(width: number, height: number): Canvas {
  if (typeof OffscreenCanvas !== 'undefined') {
    const canvas = new OffscreenCanvas(width, height);
    return { canvas, encode: (quality) => canvas.convertToBlob({ type: 'image/jpeg', quality }) };
  }
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  return {
    canvas,
    encode: (quality) => new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality)),
  };
}
