import { useMemo, useSyncExternalStore, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { MapPoint } from '../point.ts';
import { clustersAt, createClusterIndex } from './clusters.ts';
import styles from './MapPins.module.css';
import { MapMarker, useMap } from './MapView.tsx';

interface MapPinsProps {
  /** One for each thing on the map; what has no point isn't shown. */
  points: readonly (MapPoint | null)[];
  /** Draws the pin of a thing, by its place in the list. */
  children: (place: number) => ReactNode;
  /** The one whose pin stands above the others. */
  raised?: number;
}

/** Pins inside a `MapView`. Where they would cover each other, a disc counts them; a tap on it goes closer. */
export function MapPins({ points, children, raised }: MapPinsProps): ReactNode {
  const map = useMap();
  const index = useMemo(() => createClusterIndex(points), [points]);
  // Between two whole zooms nothing changes.
  const zoom = useSyncExternalStore(map.onMove, () => Math.trunc(map.zoom));
  const clusters = useMemo(() => clustersAt(index, zoom), [index, zoom]);

  return clusters.map(({ id, point, members: [first = 0, ...others] }) =>
    others.length === 0 ? (
      <MapMarker key={id} point={point} isRaised={first === raised}>
        {children(first)}
      </MapMarker>
    ) : (
      <MapMarker key={id} point={point} anchor="center">
        <button
          type="button"
          className={classNames(text.whiteBold14, styles.cluster)}
          aria-label={pair(`${others.length + 1} items here`, `${others.length + 1} أغراض هنا`)}
          onClick={() => map.show({ point, zoom: zoom + 2 })}
          data-easy-tap
        >
          {others.length + 1}
        </button>
      </MapMarker>
    ),
  );
}
