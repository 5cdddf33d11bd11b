import { useEffect, useRef } from 'react';

import { onChange } from '#backend/order_of_requests.ts';

/** Calls back after each change of an order, wherever in the app it was made: who shows orders asks for them again. */
export function useOrderChanges(onChanged: () => unknown): void {
  const latest = useRef(onChanged);
  useEffect(() => {
    latest.current = onChanged;
  });
  useEffect(
    () =>
      onChange((subject) => {
        if (subject === 'orders') latest.current();
      }),
    [],
  );
}
