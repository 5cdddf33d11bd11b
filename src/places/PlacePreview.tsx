import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { MapPicture } from './map/MapPicture.tsx';
import { dotOfArea, type FixedPin } from './map/open_map.ts';
import styles from './PlacePreview.module.css';
import type { MapPoint } from './point.ts';

interface PlacePreviewProps {
  point: MapPoint;
  /** "Al Olaya, Riyadh": for who can't see the map. */
  name: string;
  /** For who may know the very place: its address, line by line. For others it is only shown about. */
  address?: readonly string[];
}

const pinSize = { width: 36, height: 46 };
const addressPin: FixedPin = { ...pinSize, anchor: 'bottom' };

/** A still piece of the map, as wide as the page. A tap opens the whole map. */
export function PlacePreview({ point, name, address }: PlacePreviewProps): ReactNode {
  const { latitude: lat, longitude: lng } = point;
  return (
    <button
      type="button"
      className={styles.preview}
      data-exact={address !== undefined}
      aria-label={name || pair('Map', 'خريطة')}
      onClick={() => void pushPage('ItemLocationMapScreen', { lat, lng, canZoom: address !== undefined })}
    >
      <span className={styles.ground}>
        <MapPicture
          point={point}
          zoom={address ? 15 : 11.5}
          pin={address ? addressPin : dotOfArea}
          withoutMap={!address && <span className={classNames(text.inkRegular15, styles.name)}>{name}</span>}
        />
      </span>
      {address ? (
        <>
          <span className={styles.address}>
            {address.map((line, index) => (
              <span key={line} className={index === 0 ? text.inkBold13 : text.inkRegular12}>
                {line}
              </span>
            ))}
          </span>
          <AssetPicture name="icons/ic_pin_map" {...pinSize} className={styles.pin} />
        </>
      ) : (
        <AssetPicture name="icons/ic_location_area" width={120} className={styles.area} />
      )}
    </button>
  );
}
