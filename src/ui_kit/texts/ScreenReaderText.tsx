import { useEffect, useState, type ReactNode } from 'react';

import styles from './ScreenReaderText.module.css';

/** What a colour or a place tells those who see the page, for those who hear it. */
export function ScreenReaderText({ children }: { children: ReactNode }): ReactNode {
  return <span className={styles.heard}>{children}</span>;
}

const restMilliseconds = 500;
const staysMilliseconds = 5000;

/**
 * Said wherever on the page the member is, each time that it becomes another text. It waits until the text rests: a list
 * comes page by page. Screen readers pass over what is there together with its place, so that is empty at first; and
 * empty again afterwards, since the page shows the same elsewhere.
 */
export function ScreenReaderNews({ children }: { children: string }): ReactNode {
  const [said, setSaid] = useState('');
  useEffect(() => {
    const timers = [
      setTimeout(() => setSaid(children), restMilliseconds),
      setTimeout(() => setSaid(''), staysMilliseconds),
    ];
    return () => timers.forEach(clearTimeout);
  }, [children]);
  return (
    <span className={styles.heard} aria-live="polite">
      {said}
    </span>
  );
}
