import type { ReactNode } from 'react';

import type { Loading } from '#core/loading.ts';

import { FailureView } from './FailureView.tsx';
import { Loader } from './LoadingView.tsx';

interface LoadedViewProps<Value> {
  loading: Loading<Value>;
  /** Draws what has come; an `EmptyView` when there is nothing in it. */
  children: (value: Value) => ReactNode;
  /** In place of the hopping mascot, for a part of a page. */
  loader?: ReactNode;
  /** See `FailureView`. */
  onLeave?: () => void;
  leaveLabel?: string;
}

/** What a page has asked for with `useLoading`, and until it has come the loader, or why it can't be had. */
export function LoadedView<Value>({
  loading,
  children,
  loader,
  ...leaving
}: LoadedViewProps<Value>): ReactNode {
  const { value, isLoading, failure, load } = loading;
  if (value !== undefined) return children(value);
  if (failure && !isLoading)
    return <FailureView failure={failure} onRetry={() => void load()} {...leaving} />;
  return (
    loader ?? (
      <div data-late>
        <Loader />
      </div>
    )
  );
}
