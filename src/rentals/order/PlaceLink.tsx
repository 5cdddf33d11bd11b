import MapPin from 'lucide-react/icons/map-pin';
import type { ReactNode } from 'react';

import { pushPage } from '#core/navigation/navigation.ts';
import type { MapPoint } from '#places/point.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';

import styles from './PlaceLink.module.css';

interface PlaceLinkProps {
  /** None where only the words are known. */
  point: MapPoint | null;
  /** Whoever needn't know the house sees its surroundings alone. */
  canZoom: boolean;
  className?: string;
  children: ReactNode;
}

/** Where something is. A tap shows it on the map. */
export function PlaceLink({ point, canZoom, className, children }: PlaceLinkProps): ReactNode {
  function openMap({ latitude: lat, longitude: lng }: MapPoint): void {
    void pushPage('ItemLocationMapScreen', { lat, lng, canZoom });
  }

  return (
    <button
      type="button"
      className={classNames(styles.place, className)}
      data-easy-tap
      disabled={!point}
      onClick={() => point && openMap(point)}
    >
      <MapPin size="16rem" strokeWidth={2.2} aria-hidden />
      <span>{children}</span>
    </button>
  );
}
