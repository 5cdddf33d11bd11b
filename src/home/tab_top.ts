import { type RefObject, useLayoutEffect, useRef } from 'react';

import { ObservableValue, useObservable } from '#core/observable.ts';

import { openTab } from './open_tab.ts';

const arrivals = new ObservableValue(0);

/** For links: whoever comes back to a tab by its button finds it scrolled as they have left it. */
export function openTabAtTop(index: number): void {
  openTab(index);
  arrivals.publish((arrivals.value ?? 0) + 1);
}

/** For the element of a tab that scrolls. */
export function useTabTop(): RefObject<(HTMLElement & HTMLDivElement) | null> {
  const ref = useRef<HTMLElement & HTMLDivElement>(null);
  const arrival = useObservable(arrivals);
  useLayoutEffect(() => {
    if (ref.current) ref.current.scrollTop = 0;
  }, [arrival]);
  return ref;
}
