import { useEffect, useMemo, useRef, useState, type ReactNode } from 'react';

import type { ProductListItem } from '#backend/models/lists.ts';
import { appValues } from '#core/app_values.ts';
import { counted } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { dailyAmount, ProductTile } from '#items/ProductTile.tsx';
import { LocationSearchField } from '#places/LocationSearchField.tsx';
import { MapPins } from '#places/map/MapPins.tsx';
import { MapView } from '#places/map/MapView.tsx';
import type { OpenMap } from '#places/map/open_map.ts';
import { nothingTyped } from '#places/places_client.ts';
import { defaultMapPoint, type MapPoint, readArea } from '#places/point.ts';
import { useCarousel } from '#ui_kit/pictures/carousel.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import carousel from '#ui_kit/pictures/Carousel.module.css';
import { MapCloseButton } from './MapCloseButton.tsx';
import styles from './MapSearchScreen.module.css';

const mostCards = 30;

/** The items of a list on the map, and their cards below it. The card in front and its pin belong together. */
export function MapSearchScreen({ items }: { items: readonly ProductListItem[] }): ReactNode {
  const cards = useMemo(() => items.slice(0, mostCards), [items]);
  const points = useMemo(() => cards.map(readArea), [cards]);
  const topRef = useRef<HTMLDivElement>(null);
  const [map, setMap] = useState<OpenMap | null>(null);
  const [typed, setTyped] = useState(nothingTyped);
  const [found, setFound] = useState<MapPoint | null>(null);
  const { viewportRef, current, show } = useCarousel({ centred: true, endless: true });

  const lastShown = useRef(current);
  const tapped = useRef<number>(undefined);
  useEffect(() => {
    // A map that comes late shows the card that is in front by then.
    if (!map || lastShown.current === current) return;
    lastShown.current = current;
    const point = points[current];
    // Who taps one price after the other compares what is in sight.
    if (point) map.show({ point, zoom: tapped.current === current ? map.zoom : 14 });
    tapped.current = undefined;
  }, [map, points, current]);

  useEffect(() => {
    if (found) map?.show({ point: found, zoom: 10 });
  }, [map, found]);

  function raise(card: number): void {
    tapped.current = card;
    show(card);
  }

  return (
    <div className={styles.page}>
      <section className={styles.map}>
        <MapView
          ref={setMap}
          start={{ point: points[0] ?? defaultMapPoint, zoom: 10 }}
          zooms={[10, 14]}
          cover={topRef}
        >
          <MapPins points={points} raised={current} onRaise={raise}>
            {(card) => <PricePin item={cards[card]} isChosen={card === current} onTap={() => raise(card)} />}
          </MapPins>
        </MapView>
        <div ref={topRef} className={styles.top}>
          <MapCloseButton />
          <LocationSearchField typed={typed} onType={setTyped} onFound={setFound} />
        </div>
      </section>

      <h1 className={classNames(text.inkBold17, styles.count)}>{pair(...counted(cards.length, 'Item'))}</h1>
      <p className={classNames(text.quietRegular14, styles.area)}>
        {pair('to show in this area', 'لتظهر في هذه المنطقة')}
      </p>

      <div ref={viewportRef} className={classNames(carousel.viewport, styles.cards)}>
        <ul className={classNames(carousel.track, styles.track)}>
          {cards.map((item, index) => (
            <li key={item.productId ?? index} className={styles.card} data-front={index === current}>
              <ProductTile item={item} />
            </li>
          ))}
        </ul>
      </div>
    </div>
  );
}

interface PricePinProps {
  item: ProductListItem | undefined;
  isChosen: boolean;
  onTap: () => void;
}

function PricePin({ item, isChosen, onTap }: PricePinProps): ReactNode {
  const price = dailyAmount(item?.rentalPerDay ?? 0);
  return (
    <button
      type="button"
      className={styles.pin}
      data-chosen={isChosen}
      aria-label={`${item?.title ?? ''}${pair(', ', '، ')}${price} ${appValues.currencyCode}`}
      onClick={onTap}
    >
      <span>
        {price} <small>{appValues.currencyCode}</small>
      </span>
    </button>
  );
}
