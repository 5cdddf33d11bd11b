import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import type { OverlayLook } from '#core/navigation/stack.ts';
import { AppButton } from '../buttons/AppButton.tsx';
import { TextButton } from '../buttons/TextButton.tsx';
import { BottomBar } from '../frames/BottomBar.tsx';

import styles from './SelectionSheet.module.css';

/** How `showSheet` shows a `SelectionSheet`. */
export const selectionSheetLook: OverlayLook = { dismissible: true, draggable: true, ground: 'none' };

interface SelectionSheetProps {
  /** Title and close button. */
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
        <div className={styles.handle} />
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
