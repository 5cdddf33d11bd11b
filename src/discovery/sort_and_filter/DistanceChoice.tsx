/*
 * Lets the member set a distance with a slider and a position with a field below it. Both report
 * through onChoose, each with its own part, and the owner of the filters merges them. Releasing
 * the slider without a position asks for one, unless the last attempt gave nothing; tapping the
 * field asks in any case.
 */
import Navigation from 'lucide-react/icons/navigation';
import X from 'lucide-react/icons/x';
import { useRef, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { approximateLocation, pickMyLocation } from '#places/my_location.ts';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { FieldButton } from '#ui_kit/fields/FieldButton.tsx';
import { Slider } from '#ui_kit/fields/Slider.tsx';
import { SliderThumb } from '#ui_kit/fields/SliderThumb.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { ItemFilters } from './browse_choices.ts';
import styles from './DistanceChoice.module.css';

/**
 * In kilometres, like the slider's value.
 */
const farthest = 100;

type Nearness = Pick<ItemFilters, 'position' | 'distance'>;

interface DistanceChoiceProps extends Nearness {
  label: string;
  /**
   * Gets only the part that changed. Whoever receives it must keep the other one.
   */
  onChoose: (nearness: Nearness) => void;
}

/** How far away an item may be. The distance counts once the member has told where they are. */
export function DistanceChoice({ label, position, distance = 1, onChoose }: DistanceChoiceProps): ReactNode {
  // Who doesn't tell is asked again only by the field below, not with each step of the slider.
  const isUntold = useRef(false);

  // A later success lifts the block again, so the slider may ask once more after the position has
  // been removed.
  async function locate(): Promise<void> {
    const found = await pickMyLocation();
    isUntold.current = !found;
    if (found) onChoose({ position: found });
  }

  const myLocation = pair('My Location', ' موقعي');
  // Removing the position passes it as undefined on purpose: a merge overwrites the old one only
  // if the key is there. The doubt below compares metres: at 1 km an accuracy of 1,500 exceeds
  // 1,000 and the note shows, at 2 km it doesn't. A position without an accuracy counts as 0 and
  // raises no doubt.
  return (
    <div className={styles.choice}>
      <Slider
        label={label}
        least={1}
        most={farthest}
        value={distance}
        valueText={`${distance} ${pair('KM', 'كم')}`}
        onChange={(kilometres) => onChoose({ distance: kilometres })}
        onRelease={() => !position && !isUntold.current && void locate()}
        thumb={<SliderThumb />}
      />
      <AppFormField
        label=""
        hint={myLocation}
        // Not every place has a name.
        value={position ? position.description || myLocation : ''}
        readOnly
        onTap={() => void locate()}
        end={
          position ? (
            <FieldButton
              label={pair('Search everywhere', 'البحث في كل مكان')}
              onTap={() => onChoose({ position: undefined })}
            >
              <X size="20rem" strokeWidth={2} aria-hidden />
            </FieldButton>
          ) : (
            <Navigation size="20rem" strokeWidth={2} aria-hidden />
          )
        }
      />
      {(position?.accuracy ?? 0) > distance * 1000 && (
        <p className={classNames(text.quietRegular13, text.paragraph, styles.doubt)} role="status">
          {approximateLocation()}
        </p>
      )}
    </div>
  );
}
