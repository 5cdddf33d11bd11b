import { useState } from 'react';

import { pair } from '#core/language.ts';
import { memberValue } from '#core/observable.ts';
import { showInfoSheet } from '#ui_kit/feedback/feedback.tsx';

import { defaultMapPoint, type MapPoint } from './point.ts';
import { isInServiceBox, outsideServiceArea } from './service_area.ts';

/** Where the last pin stood: the next map begins there. */
const lastPinnedPoint = memberValue<MapPoint>(defaultMapPoint);

/** The place that a member chooses on a `PinMap`. */
export interface MapPin {
  /** What the pin stands on; none while there is neither a map nor a place that was found by its name. */
  readonly point: MapPoint | null;
  /** Where a map begins that has no place yet. */
  readonly start: MapPoint;
  /** The map is there. What is seen is what is chosen, also when it is never touched, unless a place was typed. */
  begin(): void;
  /** Lets the pin stand there. A place that Zumbal doesn't serve is refused, and the member told. */
  put(point: MapPoint): boolean;
  /** A place was typed but not looked up yet. It is what the member means, until the pin is put somewhere. */
  expect(lookUp: (() => Promise<void>) | undefined): void;
  /**
   * The point, once the member says that it is the one. Without one they hear what to do; a place that was only typed
   * is shown to them first.
   */
  confirm(): Promise<MapPoint | null>;
}

/** Make it in the page that asks for the place: `<PinMap pin={pin} />`, then `findPinnedPlace(pin)`. */
export function useMapPin(start: MapPoint | null = null): MapPin {
  return useState(() => makeMapPin(start))[0];
}

function makeMapPin(given: MapPoint | null): MapPin {
  const start = given ?? lastPinnedPoint.value ?? defaultMapPoint;
  let point = given;
  let lookUpTyped: (() => Promise<void>) | undefined;
  return {
    get point() {
      return point;
    },
    start,
    begin() {
      point ??= start;
    },
    put(next) {
      if (!isInServiceBox(next)) {
        explain(outsideServiceArea());
        return false;
      }
      point = next;
      lookUpTyped = undefined;
      lastPinnedPoint.publish(next);
      return true;
    },
    expect(lookUp) {
      lookUpTyped = lookUp;
    },
    async confirm() {
      if (lookUpTyped) {
        await lookUpTyped();
        return null;
      }
      if (!point) {
        explain(pair('Please search for your place first.', 'يرجى البحث عن مكانك أولاً.'));
      }
      return point;
    },
  };
}

function explain(message: string): void {
  void showInfoSheet(message, pair('Location', 'العنوان'));
}
