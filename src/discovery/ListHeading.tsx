import ArrowDownUp from 'lucide-react/icons/arrow-down-up';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';

import styles from './ListHeading.module.css';

interface ListHeadingProps {
  /** Without it the list has one order. */
  onSort?: (() => void) | undefined;
  /** The title: a category, or whose items they are. */
  children: ReactNode;
}

/** Stands above a list of what can be found, and scrolls away with it. */
export function ListHeading({ onSort, children }: ListHeadingProps): ReactNode {
  return (
    <div className={styles.heading}>
      <h1 className={classNames(text.blackBold20, text.headline, styles.title)}>
        <CutText lines={2}>{children}</CutText>
      </h1>
      {onSort && (
        <IconButton label={pair('Sort', 'الترتيب')} className={styles.sort} onPressed={onSort}>
          <ArrowDownUp size="18rem" strokeWidth={2.2} aria-hidden />
        </IconButton>
      )}
    </div>
  );
}
