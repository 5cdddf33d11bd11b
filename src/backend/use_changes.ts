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

/** The same for what counts as seen once it is loaded: a page that is covered calls back when it is in sight again. */
export function useChangesInSight(subject: Subject, onChanged: () => unknown): void {
  const isTop = useIsTop();
  const [isMissed, setIsMissed] = useState(false);
  useChanges(subject, () => (isTop ? onChanged() : setIsMissed(true)));
  const latest = useRef(onChanged);
  useEffect(() => {
    latest.current = onChanged;
  });
  useEffect(() => {
    if (!isTop || !isMissed) return;
    setIsMissed(false);
    latest.current();
  }, [isTop, isMissed]);
}
