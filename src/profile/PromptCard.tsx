import type { LucideIcon } from 'lucide-react';
import ArrowRight from 'lucide-react/icons/arrow-right';
import type { ReactNode } from 'react';

import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './PromptCard.module.css';

interface PromptCardProps {
  Icon: LucideIcon;
  label: string;
  /** What a tap does, where the label doesn't say so. */
  action?: string;
  /** accent: something is required. */
  tone?: 'purple' | 'accent';
  onTap: () => void;
}

/** Asks the member for what is still missing. The whole card is the button. */
export function PromptCard({ Icon, label, action, tone = 'purple', onTap }: PromptCardProps): ReactNode {
  return (
    <button type="button" className={styles.card} data-tone={tone} onClick={onTap}>
      <span className={styles.curve}>
        <Icon size="24rem" strokeWidth={2} aria-hidden />
      </span>
      <span className={styles.words}>
        <span className={classNames(text.whiteBold15, text.headline)}>{label}</span>
        {action && <span className={classNames(text.whiteRegular13, text.headline)}>{action}</span>}
      </span>
      <ArrowRight size="20rem" strokeWidth={2.4} aria-hidden data-mirrored />
    </button>
  );
}
