import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import type { OverlayLook } from '#core/navigation/stack.ts';

import { AppButton } from '../buttons/AppButton.tsx';
import { CloseButton } from '../buttons/IconButton.tsx';
import { TextButton } from '../buttons/TextButton.tsx';
import { BottomBar } from '../frames/BottomBar.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './SelectionSheet.module.css';

/** How `showSheet` shows a `SelectionSheet`. */
export const selectionSheetLook: OverlayLook = { draggable: true, ground: 'none' };

interface SelectionSheetProps {
  /** A `SelectionHead`, or one of its own. */
  head?: ReactNode;
  onClear: () => void;
  /** "SHOW RESULT" */
  doneLabel: string;
  /** Without it the button is disabled. */
  onDone: (() => void) | undefined;
  children: ReactNode;
}

/** A sheet in which something is chosen. It scrolls above its two buttons. */
export function SelectionSheet(props: SelectionSheetProps): ReactNode {
  const { head, onClear, doneLabel, onDone, children } = props;
  return (
    <div className={styles.sheet}>
      <div className={styles.grip} data-grip>
        <SheetHandle />
        {head}
      </div>
      {children}
      <div className={styles.foot}>
        <BottomBar
          start={
            <TextButton label={upperLabel(pair('Clear Selection', 'مسح الاختيار'))} onPressed={onClear} />
          }
        >
          <AppButton label={doneLabel} width={168} onPressed={onDone} />
        </BottomBar>
      </div>
    </div>
  );
}

/** The short bar at the top of a sheet that can be pulled down. */
export function SheetHandle(): ReactNode {
  return <div className={styles.handle} />;
}

/** The sheet's title in the middle, and the cross. */
export function SelectionHead({ title, onClose }: { title: string; onClose: () => void }): ReactNode {
  return (
    <div className={styles.head}>
      <h2 className={text.brandBold20}>{title}</h2>
      <CloseButton onPressed={onClose} className={styles.close} />
    </div>
  );
}

/** What belongs to one question. */
export function SelectionSection({ title, children }: { title?: string; children: ReactNode }): ReactNode {
  return (
    <section className={styles.section}>
      {title && <h3 className={classNames(text.inkBold16, styles.title)}>{title}</h3>}
      {children}
    </section>
  );
}
