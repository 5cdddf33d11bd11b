import {
  createContext,
  use,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type ReactNode,
  type Ref,
} from 'react';
import { createPortal } from 'react-dom';

import { pair } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { Spinner } from '#ui_kit/feedback/Spinner.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { MapPoint } from '../point.ts';
import { loadMapEngine } from './load_map_engine.ts';
import styles from './MapView.module.css';
import type { MapOptions, MarkerLook, OpenMap } from './open_map.ts';

interface MapViewProps extends MapOptions {
  /** The map, once it is there: `const [map, setMap] = useState<OpenMap | null>(null)`. */
  ref?: Ref<OpenMap | null>;
  /** What there is to know or to do on a phone that can't draw maps. */
  withoutMap?: string;
  /** `MapMarker`s. */
  children?: ReactNode;
}

const MapContext = createContext<OpenMap | null>(null);

type Condition = OpenMap | 'loading' | 'not loaded' | 'not possible';

/** A map that fills its place. The library comes with the first one that is opened. */
export function MapView({ ref, withoutMap, children, ...options }: MapViewProps): ReactNode {
  const placeRef = useRef<HTMLDivElement>(null);
  const [map, setMap] = useState<Condition>('loading');
  const [attempt, setAttempt] = useState(0);
  const firstOptions = useRef(options);
  const open = typeof map === 'string' ? null : map;
  useImperativeHandle<OpenMap | null, OpenMap | null>(ref, () => open, [open]);

  useEffect(() => {
    let opened: OpenMap | undefined;
    let isGone = false;
    setMap('loading');
    const place = placeRef.current as HTMLElement;
    void openIn(place, { ...firstOptions.current, controls: () => controlsOver(place) }).then((answer) => {
      if (typeof answer !== 'string') opened = answer;
      if (isGone) opened?.close();
      else setMap(answer);
    });
    return () => {
      isGone = true;
      opened?.close();
    };
  }, [attempt]);

  return (
    <div className={styles.view}>
      <div ref={placeRef} className={styles.place} data-map={open ? 'open' : map} />
      <MapContext value={open}>{open && children}</MapContext>
      {map === 'loading' && (
        <div className={styles.message} data-late>
          <Spinner />
        </div>
      )}
      {map === 'not possible' && (
        <p className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.message)}>
          {withoutMap ?? pair('This phone can’t show maps.', 'لا يمكن لهذا الهاتف عرض الخرائط.')}
        </p>
      )}
      {map === 'not loaded' && (
        <div className={styles.message}>
          <p className={classNames(text.inkRegular15, text.paragraph, text.centred)}>
            {pair('The map could not be loaded.', 'تعذر تحميل الخريطة.')}
          </p>
          <AppButton
            label={pair('Retry', 'اعادة المحاولة')}
            onPressed={() => setAttempt((before) => before + 1)}
          />
        </div>
      )}
    </div>
  );
}

/** The page's own buttons and fields over the map: they stand beside it, and what is on the map stands within it. */
function controlsOver(place: HTMLElement): Element[] {
  const view = place.parentElement;
  const controls = view?.parentElement?.querySelectorAll('button, search') ?? [];
  return [...controls].filter((each) => !view?.contains(each));
}

async function openIn(place: HTMLElement, options: MapOptions): Promise<Condition> {
  try {
    const { openMap } = await loadMapEngine();
    try {
      return (await openMap(place, options)) ?? 'not loaded';
    } catch {
      return 'not possible';
    }
  } catch {
    return 'not loaded';
  }
}

/** The map around a view; only for what stands inside a `MapView`. */
export function useMap(): OpenMap {
  return use(MapContext) as OpenMap;
}

interface MapMarkerProps extends Partial<MarkerLook> {
  point: MapPoint;
  children: ReactNode;
}

/** Something that stays on its place while the map moves. */
export function MapMarker({
  point,
  anchor = 'bottom',
  isRaised = false,
  isClear = false,
  children,
}: MapMarkerProps): ReactNode {
  const map = useMap();
  const [element] = useState(() => document.createElement('div'));
  const { latitude, longitude } = point;

  useLayoutEffect(
    () => map.keepAt(element, { latitude, longitude }, { anchor, isRaised, isClear }),
    [map, element, latitude, longitude, anchor, isRaised, isClear],
  );

  return createPortal(children, element);
}
