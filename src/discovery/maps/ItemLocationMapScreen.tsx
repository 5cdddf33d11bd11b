import type { ReactNode } from 'react';

import type { PageArguments } from '#core/navigation/pages.ts';
import { MapMarker, MapView } from '#places/map/MapView.tsx';
import { defaultMapPoint } from '#places/point.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';

import styles from './ItemLocationMapScreen.module.css';
import { MapCloseButton } from './MapCloseButton.tsx';

/** Where an item is: exactly for who may know it, for others about. */
export function ItemLocationMapScreen(props: PageArguments<'ItemLocationMapScreen'>): ReactNode {
  const { lat, lng, canZoom } = props;
  const point = lat === undefined || lng === undefined ? null : { latitude: lat, longitude: lng };
  return (
    <div className={styles.page}>
      <MapView start={{ point: point ?? defaultMapPoint, zoom: 10 }} zooms={[10, canZoom ? 20 : 15]}>
        {point &&
          (canZoom ? (
            <MapMarker point={point}>
              <AssetPicture name="icons/ic_map_pin" width={36} height={46} />
            </MapMarker>
          ) : (
            <MapMarker point={point} anchor="center" isClear>
              <AssetPicture name="icons/ic_location_area" width={120} />
            </MapMarker>
          ))}
      </MapView>
      <div className={styles.top}>
        <MapCloseButton />
      </div>
    </div>
  );
}
