import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { showErrorSnackbar, showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { SuggestionSearchField } from '#ui_kit/fields/SuggestionSearchField.tsx';

import { autocompletePlaces, findPlacePoint } from './places_client.ts';
import type { MapPoint } from './point.ts';

interface LocationSearchFieldProps {
  /** What can't be found is told to the member; the owner hears of places only. */
  onFound: (point: MapPoint, name: string) => void;
}

/** Finds a place in Saudi Arabia by its name. */
export function LocationSearchField({ onFound }: LocationSearchFieldProps): ReactNode {
  const [typed, setTyped] = useState('');

  async function suggest(text: string): Promise<readonly string[]> {
    const found = await autocompletePlaces(text);
    if (found.kind === 'done') return found.data;
    showErrorSnackbar(found.message);
    throw new Error(found.message);
  }

  async function find(name: string): Promise<void> {
    const found = await whileLoading(findPlacePoint(name));
    if (found.kind === 'done') onFound(found.data, name);
    else await showFailure(found.message);
  }

  return (
    <SuggestionSearchField
      hint={pair('Search for location', 'ابحث عن الموقع')}
      value={typed}
      onChange={setTyped}
      source={suggest}
      onPicked={(name) => name && void find(name)}
    />
  );
}
