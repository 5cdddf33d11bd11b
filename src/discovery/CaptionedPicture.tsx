import type { ReactNode } from 'react';

import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './CaptionedPicture.module.css';

interface CaptionedPictureProps {
  url: string | null;
  caption: string | null;
  /** A white text style. */
  captionStyle: string;
  /** Without it the picture can't be tapped. */
  onTap?: (() => void) | undefined;
  /** It takes more than half of the column's width. */
  isWide?: boolean;
  /** The size, and where the caption stands: "--caption-inset". */
  className?: string | undefined;
  children?: ReactNode;
}

/** A picture that opens something, with its name written over it. */
export function CaptionedPicture(props: CaptionedPictureProps): ReactNode {
  const { url, caption, captionStyle, onTap, isWide = false, className, children } = props;
  return (
    <button type="button" className={classNames(styles.picture, className)} disabled={!onTap} onClick={onTap}>
      <NetworkImageView isWide={isWide} url={url} />
      <span className={classNames(captionStyle, text.headline, text.threeLines, styles.caption)}>
        {caption}
      </span>
      {children}
    </button>
  );
}
