export interface ImageEdit {
  /** Degrees clockwise, a multiple of 90. */
  turn?: number;
  /** The part that stays, in pixels of the turned picture. */
  area?: { x: number; y: number; width: number; height: number };
  /** In pixels; a larger picture is scaled down. */
  longestSide?: number;
  /** Of the JPEG, from 0 to 1. */
  quality: number;
}

/**
 * Makes a JPEG out of any picture that the device can read; nothing when it can't. It stands upright whatever its camera
 * noted about that, and nothing else the camera noted stays in it, such as where it was taken.
 */
export async function editImage(
  image: Blob,
  { turn = 0, area, longestSide = Infinity, quality }: ImageEdit,
): Promise<Blob | null> {
  const source = await createImageBitmap(image).catch(() => null);
  if (!source) return null;
  const isSideways = turn % 180 !== 0;
  const turned = {
    x: 0,
    y: 0,
    width: isSideways ? source.height : source.width,
    height: isSideways ? source.width : source.height,
  };
  const { x, y, width, height } = area ?? turned;
  const scale = Math.min(1, longestSide / Math.max(width, height));
  const canvas = Object.assign(document.createElement('canvas'), {
    width: Math.round(width * scale),
    height: Math.round(height * scale),
  });
  const context = canvas.getContext('2d');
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
  const edited = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
  // An iPhone has little memory for all canvases, and takes that of an unused one back late.
  canvas.width = 0;
  return edited;
}
