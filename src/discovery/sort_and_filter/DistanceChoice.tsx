import Navigation from 'lucide-react/icons/navigation';
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pickMyLocation } from '#places/my_location.ts';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { Slider } from '#ui_kit/fields/Slider.tsx';
import { SliderThumb } from '#ui_kit/fields/SliderThumb.tsx';

import type { ItemFilters } from './browse_choices.ts';
import styles from './DistanceChoice.module.css';

const farthest = 100;

type Nearness = Pick<ItemFilters, 'position' | 'distance'>;

interface DistanceChoiceProps extends Nearness {
  label: string;
  onChoose: (nearness: Nearness) => void;
}

/** How far away an item may be. The distance counts once the member has told where they are. */
export function DistanceChoice({ label, position, distance = 1, onChoose }: DistanceChoiceProps): ReactNode {
  const [kilometres, setKilometres] = useState(distance);

  function move(to: number): void {
    setKilometres(to);
    if (position) onChoose({ distance: to });
  }

  async function locate(): Promise<void> {
    const found = await pickMyLocation();
    if (found) onChoose({ position: found, distance: kilometres });
  }

  const myLocation = pair('My Location', ' موقعي');
  return (
    <div className={styles.choice}>
      <Slider
        label={label}
        least={1}
        most={farthest}
        step={1}
        value={kilometres}
        valueText={`${kilometres} ${pair('KM', 'كم')}`}
        onChange={move}
        thumb={<SliderThumb />}
      />
      <AppFormField
        label=""
        hint={myLocation}
        // Not every place has a name.
        value={position ? position.description || myLocation : ''}
        readOnly
        onTap={() => void locate()}
        end={<Navigation size="20rem" strokeWidth={2} aria-hidden />}
      />
    </div>
  );
}
