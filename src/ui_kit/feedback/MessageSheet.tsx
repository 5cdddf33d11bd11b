import type { ReactNode } from 'react';

import { CloseButton } from '../buttons/IconButton.tsx';
import { AssetPicture } from '../pictures/AssetPicture.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { TextWithNames } from '../texts/TextWithNames.tsx';
import styles from './MessageSheet.module.css';

interface SheetTextProps {
  title?: string | undefined;
  /** One of the text styles; brand 22 bold when absent. */
  titleStyle?: string | undefined;
  /** A text, or a body of its own. */
  description: ReactNode;
  /** One fills the sheet's width; several stand side by side. */
  buttons?: ReactNode;
  /** Shows the cross in the corner. */
  onClose?: (() => void) | undefined;
}

export interface MessageSheetProps extends SheetTextProps {
  /** Below assets/: "icons/ic_info". */
  iconAsset?: string | undefined;
  /** Units; 38 when absent. */
  iconSize?: number | undefined;
}

/** What a sheet with a message holds. `showMessageSheet` opens one. */
export function MessageSheet({ iconAsset, iconSize = 38, ...texts }: MessageSheetProps): ReactNode {
  return (
    <SheetFrame {...texts}>
      {iconAsset && <AssetPicture name={iconAsset} width={iconSize} height={iconSize} />}
    </SheetFrame>
  );
}

/** A sheet with a message and a large picture above its title. */
export function ImagePromptSheet({
  imageAsset,
  ...texts
}: SheetTextProps & { imageAsset: string }): ReactNode {
  return (
    <SheetFrame {...texts}>
      <AssetPicture name={imageAsset} className={styles.image} />
    </SheetFrame>
  );
}

function SheetFrame({
  title,
  titleStyle = text.brandBold22,
  description,
  buttons,
  onClose,
  children,
}: SheetTextProps & { children: ReactNode }): ReactNode {
  return (
    <div className={styles.sheet}>
      {onClose && (
        <div className={styles.closeRow}>
          <CloseButton onPressed={onClose} />
        </div>
      )}
      {children}
      <div className={styles.texts}>
        {title && (
          <h2 className={classNames(titleStyle, text.headline, text.centred, styles.title)}>{title}</h2>
        )}
        {description && (
          <div className={styles.message} data-message>
            {typeof description === 'string' ? (
              <p
                className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.description)}
                dir="auto"
              >
                <TextWithNames>{description}</TextWithNames>
              </p>
            ) : (
              description
            )}
          </div>
        )}
      </div>
      {buttons && <div className={styles.buttons}>{buttons}</div>}
    </div>
  );
}
