import { useEffect } from 'react';

import { colorStatusBarIcons } from '#platform/status_bar.ts';

import { useIsInSight } from './page_in_sight.ts';

/** For pages with a dark or orange top: white clock and signal marks while the page is in sight, dark ones after. */
export function useLightStatusBar(isTopDark = true): void {
  const isSeen = useIsInSight() && isTopDark;
  useEffect(() => {
    if (!isSeen) return;
    void colorStatusBarIcons('light');
    return () => void colorStatusBarIcons('dark');
  }, [isSeen]);
}
