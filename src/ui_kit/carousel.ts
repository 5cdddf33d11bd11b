import useEmblaCarousel from 'embla-carousel-react';
import { useEffect, useState, type RefCallback } from 'react';

import { currentTextDirection } from '#core/language.ts';
import { prefersStillness } from '#core/navigation/motion.ts';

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
  });
  const [current, setCurrent] = useState(0);

  useEffect(() => {
    if (!embla) return;
    const follow = (): void => setCurrent(embla.selectedScrollSnap());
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

function playAlone(embla: Embla, period: number): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = (): void => clearTimeout(timer);
  const wait = (): void => {
    stop();
    timer = setTimeout(() => {
      if (isSeen(embla.rootNode())) {
        embla.scrollNext();
        // The share of the way that is left shrinks with each frame; by this measure it is gone when the period is.
        embla.internalEngine().scrollBody.useDuration((period / 1000) * 28);
      }
      wait();
    }, period);
  };
  embla.on('pointerDown', stop).on('pointerUp', wait);
  wait();
  return () => {
    stop();
    embla.off('pointerDown', stop).off('pointerUp', wait);
  };
}

/** Not while it is covered, scrolled away or walked through with the keyboard. */
function isSeen(root: HTMLElement): boolean {
  const { top, bottom } = root.getBoundingClientRect();
  const isOnScreen = !document.hidden && bottom > 0 && top < window.innerHeight;
  return isOnScreen && !root.closest('[inert]') && !root.querySelector(':focus-visible');
}
