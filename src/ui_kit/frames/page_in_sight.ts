import { createContext, use } from 'react';

import { usePage } from '#core/navigation/PageStack.tsx';

/** False inside a tab that is not the selected one. */
export const SelectedTabContext = createContext(true);

/** True while the member sees this page: it is on top, and the selected tab when it is one. */
export function useIsInSight(): boolean {
  const { isTop } = usePage();
  return use(SelectedTabContext) && isTop;
}
