import { useEffect, useLayoutEffect, useRef, type ReactNode } from 'react';

import { useBackAction } from '#core/navigation/PageStack.tsx';

import { classNames } from '../styles/class_names.ts';
import styles from './CoachMark.module.css';

interface CoachMarkProps {
  /** What it tells, for a screen reader. */
  words: string;
  /** The member goes back, or presses Escape. */
  onEnd: () => unknown;
  className?: string | undefined;
  children: ReactNode;
}

/** Points at something on the page beside which it stands. Until it ends, nothing else there can be reached. */
export function CoachMark({ words, onEnd, className, children }: CoachMarkProps): ReactNode {
  const ref = useRef<HTMLDivElement>(null);

  useBackAction(() => {
    void onEnd();
    return true;
  });

  useLayoutEffect(() => {
    const mark = ref.current;
    const covered = [...(mark?.parentElement?.children ?? [])].filter((each) => each !== mark);
    const focusedBefore = document.activeElement;
    for (const each of covered) each.toggleAttribute('inert', true);
    mark?.focus({ preventScroll: true });
    return () => {
      for (const each of covered) each.toggleAttribute('inert', false);
      if (focusedBefore instanceof HTMLElement) focusedBefore.focus({ preventScroll: true });
    };
  }, []);

  useEffect(() => {
    // After the mark's last button the Tab key leads to the page around it.
    const page = ref.current?.closest<HTMLElement>('[data-page]');
    const press = ({ key }: KeyboardEvent): void => {
      if (key === 'Escape') void onEnd();
    };
    page?.addEventListener('keydown', press);
    return () => page?.removeEventListener('keydown', press);
  }, [onEnd]);

  return (
    <div
      ref={ref}
      className={classNames(styles.mark, className)}
      role="dialog"
      aria-modal
      aria-label={words}
      tabIndex={-1}
    >
      {children}
    </div>
  );
}
