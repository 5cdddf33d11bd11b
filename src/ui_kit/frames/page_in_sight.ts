import { createContext, use } from 'react';

import { useIsTop } from '#core/navigation/PageStack.tsx';

/** False inside a tab that is not the selected one. */
export const SelectedTabContext = createContext(true);

/** True while the member sees this page: it is on top, and the selected tab when it is one. */
export function useIsInSight(): boolean {
  return useIsTop(!use(SelectedTabContext));
}

/** True for an element that the member can't see. Its styles aren't asked for, which would hold up a touch. */
export function isOutOfSight(element: Element): boolean {
  return element.closest('[inert], [data-sight]:not([data-sight="shown"]), [data-selected="false"]') !== null;
}
