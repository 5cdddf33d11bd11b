import { useLayoutEffect, type ReactNode } from 'react';

import { currentTextDirection, pair, useLanguage } from '#core/language.ts';
import { OverlayHost } from '#core/navigation/OverlayHost.tsx';
import { PageStack } from '#core/navigation/PageStack.tsx';

import styles from './RootApp.module.css';
import { routes } from './routes.ts';

/** What is the same on every page: the column, the language with its direction and font, the page stack. */
export function RootApp(): ReactNode {
  const language = useLanguage();

  useLayoutEffect(() => {
    document.documentElement.lang = language;
    document.documentElement.dir = currentTextDirection();
  }, [language]);

  return (
    <div className={styles.column}>
      <PageStack pages={routes} failure={(retry) => <UnloadedPage retry={retry} />} />
      <OverlayHost />
    </div>
  );
}

function UnloadedPage({ retry }: { retry: () => void }): ReactNode {
  return <button onClick={retry}>{pair('Retry', 'اعادة المحاولة')}</button>;
}
