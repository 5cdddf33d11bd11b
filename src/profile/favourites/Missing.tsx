/*
 * Fills the place of absent content with a loader or, once hasFailed is set, with the poor
 * connection view, whose retry is left to the caller.
 */
import type { ReactNode } from 'react';

import { Loader } from '#ui_kit/LoadingView.tsx';
import { PoorConnectionView } from '#ui_kit/PoorConnectionView.tsx';

interface MissingProps {
  hasFailed: boolean;
  onRetry: () => void;
}

/** In place of what hasn't come yet. */
export function Missing({ hasFailed, onRetry }: MissingProps): ReactNode {
  if (hasFailed) return <PoorConnectionView onRetry={onRetry} />;
  return (
    <div data-late>
      <Loader />
    </div>
  );
}
