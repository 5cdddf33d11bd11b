import useEmblaCarousel from 'embla-carousel-react';
import { useEffect, useState, type RefCallback } from 'react';

import { currentTextDirection } from '#core/language.ts';
import { prefersStillness } from '#core/navigation/motion.ts';
import { beginsSwipeBack } from '#core/navigation/swipe_back.ts';

import { isOutOfSight } from '../frames/page_in_sight.ts';

interface CarouselOptions {
  /** After the last page comes the first. */
  endless?: boolean;
  /** Each page can come to the middle, also the first and the last: for pages narrower than their place. */
  centred?: boolean;
  /** Moves on by itself every so many milliseconds, and takes as long for each move. */
  period?: number;
}

interface Carousel {
  /** For the element that cuts off what is beside the page; its one child holds the pages side by side. */
  viewportRef: RefCallback<HTMLElement>;
  current: number;
  showNext: () => void;
  show: (page: number) => void;
}

type Embla = NonNullable<ReturnType<typeof useEmblaCarousel>[1]>;

/** Pages side by side, to be swiped through in the direction of reading. */
export function useCarousel({ endless = false, centred = false, period }: CarouselOptions = {}): Carousel {
  const [viewportRef, embla] = useEmblaCarousel({
    loop: endless,
    direction: currentTextDirection(),
    containScroll: centred ? false : 'trimSnaps',
    watchDrag: (_, event) => !('touches' in event && beginsSwipeBack(event)),
  });
  const [current, setCurrent] = useState(0);

  useEffect(() => {
    if (!embla) return;
    const follow = (): void => {
      setCurrent(embla.selectedScrollSnap());
      fetchNextPicture(embla);
    };
    fetchNextPicture(embla);
    embla.on('select', follow).on('reInit', follow);
    return () => {
      embla.off('select', follow).off('reInit', follow);
    };
  }, [embla]);

  useEffect(() => {
    if (embla && period !== undefined && !prefersStillness()) return playAlone(embla, period);
  }, [embla, period]);

  return {
    viewportRef,
    current,
    showNext: () => embla?.scrollNext(prefersStillness()),
    show: (page) => embla?.scrollTo(page, prefersStillness()),
  };
}

/** To the browser, what is cut off beside the page is far from the screen: it would be fetched when it is seen. */
function fetchNextPicture(embla: Embla): void {
  const next = embla.slideNodes()[embla.selectedScrollSnap() + 1];
  for (const picture of next?.querySelectorAll('img') ?? []) {
    picture.fetchPriority = 'low';
    picture.loading = 'eager';
  }
}

/** The next page sets off every period, and takes as long to arrive. */
function playAlone(embla: Embla, period: number): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let halt: (() => void) | undefined;
  const stop = (): void => {
    clearTimeout(timer);
    halt?.();
    halt = undefined;
  };
  const wait = (): void => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      stop();
      if (isSeen(embla.rootNode())) halt = glideToNext(embla, period);
      wait();
    }, period);
  };
  embla.on('pointerDown', stop).on('pointerUp', wait).on('reInit', stop).on('reInit', wait);
  wait();
  return () => {
    stop();
    embla.off('pointerDown', stop).off('pointerUp', wait).off('reInit', stop).off('reInit', wait);
  };
}

/**
 * The carousel's own way to move draws the whole screen anew with each frame. This one is left to the browser, so that
 * a page with moving banners costs no more than one that stands still. The answer ends it where it is by then.
 */
function glideToNext(embla: Embla, duration: number): () => void {
  const { animation, axis, location, offsetLocation, scrollBody, slideLooper, target } =
    embla.internalEngine();
  const begin = location.get();
  embla.scrollNext();
  animation.stop();
  const end = target.get();
  // Brings the first page behind the last one.
  offsetLocation.set(end);
  slideLooper.loop();
  const at = (place: number): Keyframe => ({ transform: `translateX(${axis.direction(place)}px)` });
  const glide = embla.containerNode().animate([at(begin), at(end)], {
    duration,
    easing: 'cubic-bezier(0.4, 0, 0.2, 1)',
    fill: 'forwards',
  });
  return () => {
    const share = glide.effect?.getComputedTiming().progress ?? 1;
    target.set(begin + (end - begin) * share);
    scrollBody.useDuration(0);
    animation.update();
    animation.render(1);
    glide.cancel();
  };
}

/** False while the carousel is covered, scrolled away or walked through with the keyboard. */
function isSeen(root: HTMLElement): boolean {
  // Asked first: to measure something on a covered page, all of that page would have to be laid out.
  if (document.hidden || isOutOfSight(root) || root.querySelector(':focus-visible')) return false;
  const { top, bottom } = root.getBoundingClientRect();
  return bottom > 0 && top < document.documentElement.clientHeight;
}
