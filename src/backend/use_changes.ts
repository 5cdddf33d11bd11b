import { useEffect, useRef } from 'react';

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
