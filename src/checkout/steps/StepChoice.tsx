import ChevronRight from 'lucide-react/icons/chevron-right';
import CircleAlert from 'lucide-react/icons/circle-alert';
import type { ReactNode } from 'react';

import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './StepChoice.module.css';

interface StepChoiceProps {
  /** 19 units. */
  icon: ReactNode;
  /** Where it can't be chosen, the reason why. */
  title: string;
  detail?: string;
  /** Without it the choice isn't there for this item. */
  onChosen?: () => void;
}

/** A choice that leads on at the tap. */
export function StepChoice({ icon, title, detail, onChosen }: StepChoiceProps): ReactNode {
  return (
    <button type="button" className={styles.choice} disabled={!onChosen} onClick={onChosen}>
      <span className={styles.disc}>{icon}</span>
      <span className={styles.texts}>
        <span className={classNames(onChosen ? text.inkRegular16 : text.inkRegular14, text.paragraph)}>
          {title}
        </span>
        {detail && <span className={classNames(text.inkRegular12, styles.detail)}>{detail}</span>}
      </span>
      {onChosen ? (
        <ChevronRight size="18rem" strokeWidth={2.8} aria-hidden data-mirrored />
      ) : (
        <CircleAlert size="18rem" strokeWidth={2.2} aria-hidden />
      )}
    </button>
  );
}
