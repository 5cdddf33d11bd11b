import { type CityPlan, cityPlans, type Named } from '../outside/map/cities.ts';

export type Area = Named;

export interface City extends Area {
  readonly id: string;
  readonly isAvailable: boolean;
  /** Where the market's items are. */
  readonly areas: readonly Area[];
  /** All that members can live in. */
  readonly districts: readonly Area[];
  readonly streets: readonly Pick<Area, 'name' | 'arabicName'>[];
}

export const countryId = 'sa';

/** How many of the city's districts have items. Zumbal is still to come to the last two cities. */
const reach: Readonly<Record<string, readonly [areas: number, isAvailable: boolean]>> = {
  riyadh: [7, true],
  jeddah: [5, true],
  makkah: [3, true],
  madinah: [3, true],
  dammam: [3, true],
  khobar: [3, true],
  taif: [3, true],
  buraydah: [2, true],
  abha: [2, false],
  tabuk: [2, false],
};

/** The cities that the map has streets of. */
export const cities: readonly City[] = cityPlans.map((plan: CityPlan) => {
  const { id, name, arabicName, latitude, longitude, districts, roads } = plan;
  const [areas = 0, isAvailable = false] = reach[id] ?? [];
  return {
    id,
    name,
    arabicName,
    latitude,
    longitude,
    isAvailable,
    areas: districts.slice(0, areas),
    districts,
    streets: roads,
  };
});

export const cityOf = (id: string | null): City | undefined => cities.find((each) => each.id === id);

/** By its id or by its name in either language. */
export const findCity = (called: string | null): City | undefined =>
  cities.find(({ id, name, arabicName }) => [id, name, arabicName].includes(called ?? ''));
