import Supercluster from 'supercluster';

import type { MapPoint } from '../point.ts';

/** Points that would cover each other, or one that stands alone. */
export interface Cluster {
  readonly id: string;
  readonly point: MapPoint;
  /** Which of the points are in it, by their place in the list. */
  readonly members: readonly number[];
}

interface Pin {
  index: number;
}

export type ClusterIndex = Supercluster<Pin>;

/** Counts a point by its place in the list. Those without a point are left out. */
export function createClusterIndex(points: readonly (MapPoint | null)[]): ClusterIndex {
  const index: ClusterIndex = new Supercluster({
    minZoom: 0,
    maxZoom: 19,
    radius: 150,
    extent: 512,
    nodeSize: 64,
  });
  return index.load(
    points.flatMap((point, place) =>
      point
        ? [
            {
              type: 'Feature' as const,
              properties: { index: place },
              geometry: { type: 'Point' as const, coordinates: [point.longitude, point.latitude] },
            },
          ]
        : [],
    ),
  );
}

export function clustersAt(index: ClusterIndex, zoom: number): Cluster[] {
  return index.getClusters([-180, -85, 180, 85], Math.trunc(zoom)).map(({ properties, geometry }) => {
    const [longitude = 0, latitude = 0] = geometry.coordinates;
    const point = { latitude, longitude };
    if (!('cluster_id' in properties)) {
      return { id: String(properties.index), point, members: [properties.index] };
    }
    const inside = index.getLeaves(properties.cluster_id, Infinity).map((leaf) => leaf.properties.index);
    return { id: `cluster ${Math.min(...inside)}`, point, members: inside };
  });
}
