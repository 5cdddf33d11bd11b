import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { showErrorSnackbar, showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { SuggestionSearchField } from '#ui_kit/fields/SuggestionSearchField.tsx';

import { autocompletePlaces, findPlacePoint, type FoundPlace } from './places_client.ts';
import type { MapPoint } from './point.ts';

interface LocationSearchFieldProps {
  /** A place that was picked is known by its id as long as its name stands there. */
  typed: FoundPlace;
  onType: (typed: FoundPlace) => void;
  /** What can't be found is told to the member; the owner hears of places only. */
  onFound: (point: MapPoint, name: string) => void;
}

/** Finds a place in Saudi Arabia by its name. */
export function LocationSearchField({ typed, onType, onFound }: LocationSearchFieldProps): ReactNode {
  async function find(place: FoundPlace): Promise<void> {
    const point = await locatePlace(place);
    if (point) onFound(point, place.name);
  }

  return (
    <SuggestionSearchField
      hint={pair('Search for location', 'ابحث عن الموقع')}
      value={typed.name}
      onChange={(name) => onType({ name, placeId: null })}
      source={suggest}
      onPicked={(place) => {
        onType(place);
        void find(place);
      }}
      onSubmit={() => void find(typed)}
    />
  );
}

async function suggest(typed: string): Promise<readonly FoundPlace[]> {
  const found = await autocompletePlaces(typed);
  if (found.kind === 'done') return found.data;
  showErrorSnackbar(found.message);
  throw new Error(found.message);
}

/** None for a place that can't be found; the member then knows why. */
export async function locatePlace(place: FoundPlace): Promise<MapPoint | null> {
  const found = await whileLoading(findPlacePoint(place));
  if (found.kind === 'done') return found.data;
  await showFailure(found.message);
  return null;
}
