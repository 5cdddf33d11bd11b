import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { MapPicture } from './map/MapPicture.tsx';
import styles from './PlacePreview.module.css';
import type { MapPoint } from './point.ts';

interface PlacePreviewProps {
  point: MapPoint;
  /** "Al Olaya, Riyadh": for who can't see the map. */
  name: string;
  /** For who may know the very place; for others it is only shown about. */
  isExact?: boolean;
}

/** A still piece of the map, as wide as the page. A tap opens the whole map. */
export function PlacePreview({ point, name, isExact = false }: PlacePreviewProps): ReactNode {
  const { latitude: lat, longitude: lng } = point;
  return (
    <button
      type="button"
      className={styles.preview}
      aria-label={name || pair('Map', 'خريطة')}
      onClick={() => void pushPage('ItemLocationMapScreen', { lat, lng, canZoom: isExact })}
    >
      <MapPicture
        point={point}
        zoom={11.5}
        withoutMap={<span className={classNames(text.inkRegular15, styles.name)}>{name}</span>}
      />
      {isExact ? (
        <AssetPicture name="icons/ic_custom_map_pin" width={30} className={styles.pin} />
      ) : (
        <AssetPicture name="icons/ic_location_area" width={120} className={styles.area} />
      )}
    </button>
  );
}
