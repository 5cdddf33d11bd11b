import type { ReactNode } from 'react';

interface AssetPictureProps {
  /** Folder and name below assets/, without the ending: "icons/ic_google". */
  name: string;
  /** Units; without them the picture has the size that its style gives it. */
  width?: number;
  height?: number;
  /** What it tells; empty when the text beside it says the same. */
  description?: string;
  /** Turned round in Arabic, for drawings that point along the line of reading. */
  mirrored?: boolean;
  className?: string;
}

/** One of the app's own drawings. */
export function AssetPicture({
  name,
  width,
  height,
  description = '',
  mirrored,
  className,
}: AssetPictureProps): ReactNode {
  return (
    <img
      src={assetAddress(name)}
      alt={description}
      className={className}
      style={{
        ...(width !== undefined && { inlineSize: `${width}rem` }),
        ...(height !== undefined && { blockSize: `${height}rem` }),
      }}
      draggable={false}
      data-mirrored={mirrored || undefined}
    />
  );
}

export function assetAddress(name: string): string {
  return `/assets/${name}.svg`;
}
