/*
 * Frames one titled piece of a record as a section and puts an edit button in its head when the
 * caller passes onEdit.
 */
import SquarePen from 'lucide-react/icons/square-pen';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './RecordCard.module.css';

interface RecordCardProps {
  title: string;
  /** Without it there is nothing to change. */
  onEdit?: (() => void) | undefined;
  children: ReactNode;
}

/** One answer of a record, with the way to change it. */
export function RecordCard({ title, onEdit, children }: RecordCardProps): ReactNode {
  // The button's label joins "Edit" with the title, so that a screen reader can tell the buttons
  // of several cards apart. The icon is hidden from it, as the label already names the action.
  return (
    <section className={styles.card}>
      <header className={styles.head}>
        <h2 className={text.inkBold15}>{title}</h2>
        {onEdit && (
          <IconButton label={`${pair('Edit', 'عدّل')}: ${title}`} onPressed={onEdit}>
            <SquarePen size="20rem" strokeWidth={2.1} aria-hidden />
          </IconButton>
        )}
      </header>
      <div className={classNames(text.inkRegular14, text.paragraph, styles.value)}>{children}</div>
    </section>
  );
}
