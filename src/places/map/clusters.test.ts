import { expect, test } from 'vitest';

import { clustersAt, createClusterIndex } from './clusters.ts';

const olaya = { latitude: 24.6953, longitude: 46.6833 };
const besideOlaya = { latitude: 24.6993, longitude: 46.6833 };
const jeddah = { latitude: 21.5433, longitude: 39.1728 };

test('things that would cover each other are counted together until the map is close enough', () => {
  const index = createClusterIndex([olaya, null, jeddah, olaya, besideOlaya]);
  const membersAt = (zoom: number) =>
    clustersAt(index, zoom).map(({ members }) => members.toSorted((one, other) => one - other));
  expect(membersAt(10.9)).toEqual([[0, 3, 4], [2]]);
  expect(membersAt(16)).toEqual([[0, 3], [2], [4]]);
  // Two at one address are never apart.
  expect(membersAt(19)).toContainEqual([0, 3]);
});
