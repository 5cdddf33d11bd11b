import { useMemo, useSyncExternalStore, type ReactNode } from 'react';

import { counted } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { MapPoint } from '../point.ts';
import { clustersAt, createClusterIndex, type Cluster } from './clusters.ts';
import styles from './MapPins.module.css';
import { MapMarker, useMap } from './MapView.tsx';

interface MapPinsProps {
  /** One for each thing on the map; what has no point isn't shown. */
  points: readonly (MapPoint | null)[];
  /** Draws the pin of a thing, by its place in the list. */
  children: (place: number) => ReactNode;
  /** The one whose pin stands above the others. */
  raised: number;
  onRaise: (place: number) => void;
}

/**
 * Pins inside a `MapView`. Where they would cover each other, a disc counts them; a tap on it goes closer. What the
 * closest zoom can't tell apart is raised one after the other.
 */
export function MapPins({ points, children, raised, onRaise }: MapPinsProps): ReactNode {
  const map = useMap();
  const index = useMemo(() => createClusterIndex(points), [points]);
  // Between two whole zooms nothing changes.
  const zoom = useSyncExternalStore(map.onMove, () => Math.trunc(map.zoom));
  const clusters = useMemo(() => clustersAt(index, zoom), [index, zoom]);

  function openCluster({ point, members }: Cluster): void {
    if (zoom < map.closestZoom) return map.show({ point, zoom: zoom + 2 });
    const next = members[members.indexOf(raised) + 1] ?? members[0];
    if (next !== undefined) onRaise(next);
  }

  return clusters.map((cluster) => {
    const { id, point, members } = cluster;
    const [first = 0] = members;
    return members.length === 1 ? (
      <MapMarker key={id} point={point} isRaised={first === raised}>
        {children(first)}
      </MapMarker>
    ) : (
      <MapMarker key={id} point={point} anchor="center" isRaised={members.includes(raised)}>
        <button
          type="button"
          className={classNames(text.whiteBold14, styles.cluster)}
          data-chosen={members.includes(raised)}
          aria-label={itemsHereText(members.length)}
          onClick={() => openCluster(cluster)}
          data-easy-tap
        >
          {members.length}
        </button>
      </MapMarker>
    );
  });
}

function itemsHereText(count: number): string {
  const [english, arabic] = counted(count, 'item');
  return pair(`${english} here`, `${arabic} هنا`);
}
