import { useEffect, useRef, useState } from 'react';

import { useIsTop } from '#core/navigation/PageStack.tsx';

import { onChange, type Subject } from './order_of_requests.ts';

/** Calls back after each change of the subject, wherever in the app it was made: who shows it asks for it again. */
export function useChanges(subject: Subject, onChanged: () => unknown): void {
  const latest = useRef(onChanged);
  useEffect(() => {
    latest.current = onChanged;
  });
  useEffect(
    () =>
      onChange((changed) => {
        if (changed === subject) latest.current();
      }),
    [subject],
  );
}

/**
 * The same for what counts as seen once it is loaded: a page that is covered calls back when it is in sight again, once
 * for all that has changed meanwhile.
 */
export function useChangesInSight(subjects: readonly Subject[], onChanged: () => unknown): void {
  const isTop = useIsTop();
  const [isMissed, setIsMissed] = useState(false);
  const latest = useRef({ subjects, onChanged });
  useEffect(() => {
    latest.current = { subjects, onChanged };
  });
  useEffect(() => onChange((changed) => latest.current.subjects.includes(changed) && setIsMissed(true)), []);
  useEffect(() => {
    if (!isTop || !isMissed) return;
    setIsMissed(false);
    latest.current.onChanged();
  }, [isTop, isMissed]);
}
