import LocateFixed from 'lucide-react/icons/locate-fixed';
import { useEffect, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { Position } from '#platform/position.ts';
import { showSnackbar } from '#ui_kit/feedback/feedback.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { LocationSearchField, locatePlace } from './LocationSearchField.tsx';
import { MapView } from './map/MapView.tsx';
import type { Camera, OpenMap } from './map/open_map.ts';
import type { MapPin } from './map_pin.ts';
import { approximateLocation, pickMyPosition } from './my_location.ts';
import styles from './PinMap.module.css';
import { type FoundPlace, nothingTyped } from './places_client.ts';
import type { MapPoint } from './point.ts';

const zoomOfStreets = 15;
/** A phone that knows its place any better is in sight of the pin. */
const exactMetres = 200;

/** Shows all of the surroundings in which the device may be, on the narrowest phone, too. */
function zoomOf({ latitude, accuracy = 0 }: Position): number {
  const metresInSight = 320 * 78_271 * Math.cos((latitude * Math.PI) / 180);
  return Math.min(zoomOfStreets, Math.log2(metresInSight / (2 * accuracy)));
}

/**
 * A map that moves under a fixed pin, with a field that finds places and a button that finds the member. It fills its
 * place. What the pin stands on is in `pin`.
 */
export function PinMap({ pin }: { pin: MapPin }): ReactNode {
  const [map, setMap] = useState<OpenMap | null>(null);
  const [typed, setTyped] = useState(nothingTyped);
  const [found, setFound] = useState<(Camera & { name: string }) | null>(null);

  useEffect(() => {
    if (!map) return;
    pin.begin();
    return map.onMove((middle, isByMember) => {
      if (!isByMember) return;
      pin.put(middle);
      setTyped(nothingTyped);
    });
  }, [map, pin]);

  // The map may come after the place, or while it is looked for.
  useEffect(() => {
    if (found) map?.show({ point: found.point, zoom: found.zoom });
  }, [map, found]);

  /** The map may stop a little beside a place at its edge; the pin's point is the place itself. */
  function showPlace(point: MapPoint, name: string, zoom = zoomOfStreets): boolean {
    if (!pin.put(point)) return false;
    setFound({ point, name, zoom });
    return true;
  }

  async function showMyself(): Promise<void> {
    const position = await pickMyPosition();
    if (!position) return;
    const { latitude, longitude, accuracy = 0 } = position;
    const name = pair('My Location', 'موقعي');
    if (!showPlace({ latitude, longitude }, name, zoomOf(position))) return;
    setTyped(nothingTyped);
    if (accuracy <= exactMetres) return;
    const advice = map ? pair(' Please move the pin.', ' يرجى تحريك الدبوس.') : '';
    showSnackbar(name, approximateLocation() + advice);
  }

  function type(place: FoundPlace): void {
    setTyped(place);
    const isPlace = place.name.trim() !== '';
    pin.expect(isPlace ? () => lookUp(place) : undefined);
  }

  async function lookUp(place: FoundPlace): Promise<void> {
    const point = await locatePlace(place);
    if (point) showPlace(point, place.name);
  }

  return (
    <div className={styles.map}>
      <MapView
        ref={setMap}
        start={{ point: pin.start, zoom: 10 }}
        zooms={[5, 20]}
        pin={{ width: 40, height: 51, anchor: 'bottom' }}
        withoutMap={pair(
          'This phone can’t show maps. Search for your place by its name.',
          'لا يمكن لهذا الهاتف عرض الخرائط. ابحث عن مكانك بالاسم.',
        )}
      />
      {map ? (
        <AssetPicture name="icons/ic_pin_map" width={40} className={styles.pin} />
      ) : (
        <p className={classNames(text.brandBold16, text.headline, text.centred, styles.placeName)}>
          {found?.name}
        </p>
      )}
      <div className={styles.search}>
        <LocationSearchField typed={typed} onType={type} onFound={showPlace} />
      </div>
      <button
        type="button"
        className={styles.locate}
        aria-label={pair('My Location', 'موقعي')}
        onClick={() => void showMyself()}
      >
        <LocateFixed size="22rem" strokeWidth={2.2} aria-hidden />
      </button>
    </div>
  );
}
