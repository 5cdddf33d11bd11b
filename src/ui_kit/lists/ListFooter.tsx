import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { LoadingPages } from '#core/loading.ts';

import { AppButton } from '../buttons/AppButton.tsx';
import { EmptyView } from '../feedback/EmptyView.tsx';
import { FailureView } from '../feedback/FailureView.tsx';
import { Spinner } from '../feedback/Spinner.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './ListFooter.module.css';

interface ListFooterProps {
  list: LoadingPages<unknown>;
  /** Shown when the list has nothing in it. */
  emptyMessage: string;
}

/** Below the items of a list that comes in pages: what is on its way, what has failed, or that there is nothing. */
export function ListFooter({ list, emptyMessage }: ListFooterProps): ReactNode {
  const { items, condition, failure, loadMore } = list;
  const isEmpty = items.length === 0;

  if (condition === 'loading more') {
    return (
      <div className={styles.row}>
        <Spinner />
      </div>
    );
  }
  if (condition === 'failed' && failure && loadMore) {
    if (isEmpty) return <FailureView failure={failure} onRetry={loadMore} />;
    return (
      <div className={styles.row} role="alert">
        <p className={classNames(text.inkRegular13, text.headline, text.centred)}>{failure.message}</p>
        <AppButton tone="light" width={113} label={pair('Retry', 'اعادة المحاولة')} onPressed={loadMore} />
      </div>
    );
  }
  return condition === 'still' && isEmpty && <EmptyView message={emptyMessage} />;
}
