import { useEffect, useEffectEvent, useRef } from 'react';

import { useIsTop } from '#core/navigation/PageStack.tsx';

import { onChange, type Subject } from './changes.ts';

/** Calls back after each change of the subjects, wherever in the app it was made: who shows them asks for them again. */
export function useChanges(subjects: readonly Subject[], onChanged: () => unknown): void {
  const take = useEffectEvent((changed: readonly Subject[]) => {
    if (changed.some((each) => subjects.includes(each))) onChanged();
  });
  useEffect(() => onChange((changed) => take(changed)), []);
}

/**
 * `useChanges` for a page that may be covered: it calls back when it is in sight again, once for all that has changed
 * meanwhile. So nothing counts as seen that lies below another page.
 */
export function useChangesInSight(subjects: readonly Subject[], onChanged: () => unknown): void {
  const isTop = useIsTop();
  const hasMissed = useRef(false);
  const askAgain = useEffectEvent(onChanged);
  useChanges(subjects, () => {
    if (isTop) onChanged();
    else hasMissed.current = true;
  });
  useEffect(() => {
    if (!isTop || !hasMissed.current) return;
    hasMissed.current = false;
    askAgain();
  }, [isTop]);
}
