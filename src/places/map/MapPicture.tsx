import { useEffect, useRef, useState, type ReactNode } from 'react';

import { scrollerAround } from '#ui_kit/lists/scroller_around.ts';

import { loadMapEngine } from './load_map_engine.ts';
import styles from './MapPicture.module.css';
import mapStyles from './MapView.module.css';
import type { Camera, FixedPin, MapOptions } from './open_map.ts';

interface MapPictureProps extends Camera {
  /** What stands on its middle. */
  pin: FixedPin;
  /** In place of the picture, on a phone that can't draw maps. */
  withoutMap: ReactNode;
}

/**
 * A still picture of a place that fills its own. The map is drawn once it is about to be seen, and is gone afterwards:
 * many pages can have one.
 */
export function MapPicture({ point, zoom, pin, withoutMap }: MapPictureProps): ReactNode {
  const canvasRef = useRef<HTMLCanvasElement>(null);
  /** Empty until the picture is drawn, null when it can't be. */
  const [notice, setNotice] = useState<string | null>('');
  const { latitude, longitude } = point;

  useEffect(() => {
    const canvas = canvasRef.current;
    if (!canvas) return;
    const drawing = new AbortController();
    const draw: IntersectionObserverCallback = ([entry], observer) => {
      if (!entry?.isIntersecting) return;
      observer.disconnect();
      const start = { point: { latitude, longitude }, zoom };
      void drawInto(canvas, { start, zooms: [zoom, zoom], pin, isStill: true }, drawing.signal).then(
        setNotice,
      );
    };
    const observer = new IntersectionObserver(draw, { root: scrollerAround(canvas), rootMargin: '10%' });
    observer.observe(canvas);
    return () => {
      observer.disconnect();
      drawing.abort();
    };
  }, [latitude, longitude, zoom, pin]);

  if (notice === null) return withoutMap;
  return (
    <>
      <canvas ref={canvasRef} className={styles.picture} />
      {notice && <small className={mapStyles.notice}>{notice}</small>}
    </>
  );
}

/** Gives the notice that belongs on the picture. Null when this phone can't draw it, or when there is no map. */
async function drawInto(
  canvas: HTMLCanvasElement,
  options: MapOptions,
  end: AbortSignal,
): Promise<string | null> {
  const place = document.createElement('div');
  try {
    const { openMap } = await loadMapEngine();
    // It may have just left the page.
    if (end.aborted || !canvas.isConnected) return '';
    const { clientWidth, clientHeight } = canvas;
    Object.assign(place.style, { inlineSize: `${clientWidth}px`, blockSize: `${clientHeight}px` });
    place.className = `${mapStyles.place} ${styles.workshop}`;
    canvas.after(place);
    const map = await openMap(place, options);
    if (!map) return null;
    if (end.aborted) map.close();
    end.addEventListener('abort', map.close);
    const drawn = await map.drawn();
    if (!drawn) return '';
    Object.assign(canvas, { width: drawn.width, height: drawn.height });
    canvas.getContext('2d')?.drawImage(drawn, 0, 0);
    const { notice } = map;
    end.removeEventListener('abort', map.close);
    map.close();
    return notice;
  } catch {
    return null;
  } finally {
    place.remove();
  }
}
