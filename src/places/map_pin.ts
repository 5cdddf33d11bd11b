import { useState } from 'react';

import { pair } from '#core/language.ts';
import { memberValue } from '#core/observable.ts';
import { showInfoSheet } from '#ui_kit/feedback/feedback.tsx';

import { defaultMapPoint, isInServiceBox, type MapPoint } from './point.ts';

/** Where the last pin stood: the next map begins there. */
const lastPinnedPoint = memberValue<MapPoint>(defaultMapPoint);

/** The place that a member chooses on a `PinMap`. */
export interface MapPin {
  /** What the pin stands on; none as long as there is no map and no place was found by its name. */
  readonly point: MapPoint | null;
  /** Lets the pin stand there. A place that Zumbal doesn't serve is refused, and the member told. */
  put(point: MapPoint): boolean;
  /** The point, when the member says that it is the one. Without one they hear what to do. */
  confirm(): MapPoint | null;
}

/** Make it in the page that asks for the place: `<PinMap pin={pin} />`, then `pin.confirm()`. */
export function useMapPin(start?: MapPoint | null): MapPin {
  return useState(() => makeMapPin(start ?? null))[0];
}

function makeMapPin(start: MapPoint | null): MapPin {
  let point = start;
  return {
    get point() {
      return point;
    },
    put(next) {
      if (!isInServiceBox(next)) {
        tellServiceArea();
        return false;
      }
      point = next;
      lastPinnedPoint.publish(next);
      return true;
    },
    confirm() {
      if (!point) tellToSearch();
      return point;
    },
  };
}

export function startOfPin(pin: MapPin): MapPoint {
  return pin.point ?? lastPinnedPoint.value ?? defaultMapPoint;
}

function tellServiceArea(): void {
  void showInfoSheet(
    pair(
      'Zumbal serves Saudi Arabia only. Please choose a place there.',
      'تخدم زمبال المملكة العربية السعودية فقط. يرجى اختيار مكان داخلها.',
    ),
    pair('Location', 'العنوان'),
  );
}

function tellToSearch(): void {
  void showInfoSheet(
    pair('Please search for your place first.', 'يرجى البحث عن مكانك أولاً.'),
    pair('Location', 'العنوان'),
  );
}
