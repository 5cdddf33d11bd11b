import type { ReactNode } from 'react';

import { unexpectedError } from '#backend/failure.ts';
import { pair } from '#core/language.ts';
import { canGoBack, goBack } from '#core/navigation/navigation.ts';

import styles from './BrokenPage.module.css';
import { ErrorSheet } from './feedback.tsx';
import { PoorConnectionPage } from './PoorConnectionPage.tsx';

/** Stands for a page or a tab that could not be drawn. It leads back, or where there is no way back, tries again. */
export function BrokenPage({ onRedraw }: { onRedraw: () => void }): ReactNode {
  const failure = { title: pair('Error', 'لم تتم العملية'), message: unexpectedError() };
  return canGoBack() ? (
    <PoorConnectionPage
      {...failure}
      buttonLabel={pair('Go back', 'عد الى الوراء')}
      onRetry={() => goBack()}
    />
  ) : (
    <PoorConnectionPage {...failure} onRetry={onRedraw} />
  );
}

/** Stands for the content of a sheet or a dialog that could not be drawn. */
export function BrokenSheet({ onClose }: { onClose: () => void }): ReactNode {
  return (
    <div className={styles.sheet}>
      <ErrorSheet
        message={unexpectedError()}
        buttonLabel={pair('Close', 'إغلاق')}
        onPressed={onClose}
        onClose={onClose}
      />
    </div>
  );
}
