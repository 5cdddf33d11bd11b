import type { KeyboardEvent } from 'react';

import { startSide } from '#core/navigation/motion.ts';

/** The next of several buttons in a row or column when an arrow key was pressed on one of them; round at the ends. */
export function nextByArrow(event: KeyboardEvent<HTMLElement>): HTMLElement | undefined {
  const steps: Record<string, number> = {
    ArrowDown: 1,
    ArrowUp: -1,
    ArrowRight: startSide(),
    ArrowLeft: -startSide(),
  };
  const step = steps[event.key];
  const buttons = [...event.currentTarget.querySelectorAll<HTMLElement>('button:not(:disabled)')];
  const place = buttons.indexOf(event.target as HTMLElement);
  if (step === undefined || place < 0) return undefined;
  event.preventDefault();
  return buttons[(place + step + buttons.length) % buttons.length];
}
