import Clock from 'lucide-react/icons/clock';
import type { ReactNode } from 'react';

import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './MessageTime.module.css';

/** A small clock and when something was written, if that is known. */
export function MessageTime({ children }: { children: string }): ReactNode {
  if (!children) return null;
  return (
    <p className={classNames(text.quietRegular11, styles.time)}>
      <Clock size="12rem" strokeWidth={2.2} aria-hidden />
      <bdi>{children}</bdi>
    </p>
  );
}
