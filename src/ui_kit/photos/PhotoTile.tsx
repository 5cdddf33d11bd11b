import Pencil from 'lucide-react/icons/pencil';
import Trash2 from 'lucide-react/icons/trash-2';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { IconButton } from '../buttons/IconButton.tsx';
import { NetworkImageView } from '../pictures/NetworkImageView.tsx';
import { usePictureAddress } from '../pictures/picture_address.ts';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './PhotoTile.module.css';

interface PhotoTileProps {
  /** A photo on this device, or an address. */
  photo: Blob | string;
  /** Says which one it is: "Photo 2". */
  label: string;
  isCover?: boolean;
  onEdit?: () => void;
  onDelete: () => void;
  className?: string | undefined;
}

/** A photo that the member is about to send. It fills its place; without a style it is a square. */
export function PhotoTile({
  photo,
  label,
  isCover = false,
  onEdit,
  onDelete,
  className,
}: PhotoTileProps): ReactNode {
  const address = usePictureAddress(photo);

  return (
    <figure className={classNames(styles.tile, className)} aria-label={label}>
      {address && <NetworkImageView url={address} />}
      {isCover && (
        <figcaption className={classNames(text.whiteBold12, styles.cover)}>
          {pair('Cover', 'صورة الغلاف')}
        </figcaption>
      )}
      <div className={styles.tools}>
        {onEdit && (
          <IconButton label={pair('Edit', 'عدّل')} onPressed={onEdit}>
            <Pencil size="15rem" strokeWidth={2.3} aria-hidden />
          </IconButton>
        )}
        <IconButton label={pair('Delete', 'حذف')} onPressed={onDelete}>
          <Trash2 size="15rem" strokeWidth={2.3} aria-hidden />
        </IconButton>
      </div>
    </figure>
  );
}
