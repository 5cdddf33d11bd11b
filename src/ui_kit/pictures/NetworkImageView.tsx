import { useEffect, useLayoutEffect, useRef, useState, type ReactNode } from 'react';

import { pictureName } from '#core/picture_name.ts';

import { classNames } from '../styles/class_names.ts';
import { assetAddress } from './AssetPicture.tsx';
import { onNextChance } from './failed_pictures.ts';
import styles from './NetworkImageView.module.css';
import { sizedAddress } from './sized_address.ts';

/** The browser has these at hand. */
const fetched = new Set<string>();
/** Sizes that couldn't be had, of pictures that could. */
const refusedSizes = new Set<string>();

/** As wide as it is shown, or as it is where the service that makes the sizes has refused that. */
function addressOf(url: string, share: 'half' | 'whole'): string {
  const sized = sizedAddress(url, share);
  return refusedSizes.has(sized) ? url : sized;
}

interface NetworkImageViewProps {
  url: string | null | undefined;
  fit?: 'cover' | 'fill' | 'contain' | 'scale-down';
  /** It takes more than half of the column's width. */
  isWide?: boolean;
  /** Units; as large as its place when absent. */
  width?: number;
  height?: number;
  /** For a portrait: the drawing below assets/ that takes its place, a round one when it can't be had. */
  placeholderAsset?: string;
  /** The drawing below assets/ for any other picture that can't be had. */
  errorAsset?: string;
  /** What the picture shows; empty when the text beside it says the same. */
  description?: string;
  className?: string | undefined;
  /** Drawn over the picture, once the picture is there. */
  children?: ReactNode;
}

/** A picture from the back end. It keeps its place, is fetched when it comes near the screen, and fades in. */
export function NetworkImageView({
  url,
  fit = 'cover',
  isWide = false,
  width,
  height,
  placeholderAsset,
  errorAsset,
  description = '',
  className,
  children,
}: NetworkImageViewProps): ReactNode {
  const defaultAsset = placeholderAsset ?? 'images/ic_default_image';
  const small = url ? addressOf(url, 'half') : '';
  return (
    <span
      className={classNames(styles.frame, className)}
      data-portrait={placeholderAsset !== undefined}
      style={{
        ...(width !== undefined && { inlineSize: `${width}rem` }),
        ...(height !== undefined && { blockSize: `${height}rem` }),
      }}
    >
      <Picture
        key={url && pictureName(url)}
        url={url && isWide ? addressOf(url, 'whole') : small}
        original={url ?? ''}
        // Whoever comes from a list sees the list's photo until the larger one has come.
        preview={isWide && fetched.has(small) ? small : null}
        fit={fit}
        waiting={assetAddress(defaultAsset)}
        failed={assetAddress(placeholderAsset ?? errorAsset ?? defaultAsset)}
        isPortrait={placeholderAsset !== undefined}
        description={description}
      >
        {children}
      </Picture>
    </span>
  );
}

interface PictureProps {
  url: string;
  /** Where it lies in its own size. */
  original: string;
  /** The picture in a smaller size. */
  preview: string | null;
  fit: 'cover' | 'fill' | 'contain' | 'scale-down';
  waiting: string;
  failed: string;
  isPortrait: boolean;
  description: string;
  children: ReactNode;
}

function Picture({
  url,
  original,
  preview,
  fit,
  waiting,
  failed,
  isPortrait,
  description,
  children,
}: PictureProps): ReactNode {
  const imageRef = useRef<HTMLImageElement>(null);
  const [refused, setRefused] = useState<string | null>(null);
  const address = refused === url ? original : url;
  // A picture that the browser still has needs no stand-in and no fading in: lists that scroll or come back stand still.
  const isKnown = fetched.has(address);
  const [condition, setCondition] = useState<'waiting' | 'fading' | 'shown' | 'failed'>(
    url ? (isKnown ? 'shown' : 'waiting') : 'failed',
  );

  /** Once it is drawn, a picture stays until the browser has it again from an address that is signed anew. */
  const drawnRef = useRef<HTMLImageElement>(null);

  useLayoutEffect(() => {
    const image = imageRef.current;
    if (!address || (image && image === drawnRef.current)) return;
    const isThere = image?.complete && image.naturalWidth > 0;
    setCondition(isThere ? 'shown' : 'waiting');
    if (!isThere) return;
    drawnRef.current = image;
    // It is drawn with the page, not a moment later.
    image.decoding = 'sync';
    fetched.add(address);
  }, [address]);

  useEffect(() => {
    if (!url || condition !== 'failed') return;
    return onNextChance(() => {
      setRefused(null);
      setCondition('waiting');
    });
  }, [url, condition]);

  /** Until the picture can be drawn its stand-in stays, or there would be a white moment between the two. */
  async function fadeIn(image: HTMLImageElement): Promise<void> {
    fetched.add(address);
    if (address !== url) refusedSizes.add(url);
    await image.decode().catch(() => undefined);
    drawnRef.current = image;
    // Else it would be gone for a moment when it comes anew.
    image.decoding = 'sync';
    setCondition((before) => (before === 'waiting' ? 'fading' : before));
  }

  return (
    <>
      {condition !== 'shown' && (
        <img
          className={styles.standIn}
          data-round={isPortrait && condition === 'failed'}
          data-preview={preview !== null}
          src={condition === 'failed' ? failed : (preview ?? waiting)}
          alt={condition === 'failed' ? description : ''}
          draggable={false}
        />
      )}
      {url && condition !== 'failed' && (
        <img
          ref={imageRef}
          className={styles.picture}
          style={{ objectFit: fit }}
          data-condition={condition}
          src={address}
          alt={description}
          loading={isKnown ? 'eager' : 'lazy'}
          decoding="async"
          draggable={false}
          onLoad={(event) => void fadeIn(event.currentTarget)}
          onAnimationEnd={() => setCondition('shown')}
          onError={() => (address === original ? setCondition('failed') : setRefused(url))}
        />
      )}
      {(condition === 'fading' || condition === 'shown') && children}
    </>
  );
}
