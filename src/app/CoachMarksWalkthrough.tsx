import type { ReactNode } from 'react';

export function CoachMarksWalkthrough(): ReactNode {
  return null;
}
