import ArrowLeft from 'lucide-react/icons/arrow-left';
import X from 'lucide-react/icons/x';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { goBack } from '#core/navigation/navigation.ts';

import { classNames } from '../styles/class_names.ts';
import styles from './IconButton.module.css';

interface IconButtonProps {
  /** What a screen reader says. */
  label: string;
  /** Without it the button is disabled. */
  onPressed: (() => void) | undefined;
  className?: string | undefined;
  children: ReactNode;
}

/** A bare glyph that can be tapped. It is as large as the glyph, and takes touches around it. */
export function IconButton({ label, onPressed, className, children }: IconButtonProps): ReactNode {
  return (
    <button
      type="button"
      className={classNames(styles.button, className)}
      aria-label={label}
      disabled={!onPressed}
      onClick={onPressed}
      data-easy-tap
    >
      {children}
    </button>
  );
}

interface EdgeButtonProps {
  /** The step back when absent. */
  onPressed?: (() => void) | undefined;
  className?: string | undefined;
}

/** The arrow at the start of a page: brand on white, white in an orange header. */
export function BackButton({ onPressed = () => goBack(), className }: EdgeButtonProps): ReactNode {
  return (
    <IconButton
      label={pair('Back', 'رجوع')}
      onPressed={onPressed}
      className={classNames(styles.back, className)}
    >
      <ArrowLeft size="24rem" strokeWidth={2.4} aria-hidden data-mirrored />
    </IconButton>
  );
}

/** The cross at the end of a page or sheet: accent on white, white in an orange header. */
export function CloseButton({ onPressed = () => goBack(), className }: EdgeButtonProps): ReactNode {
  return (
    <IconButton
      label={pair('Close', 'إغلاق')}
      onPressed={onPressed}
      className={classNames(styles.close, className)}
    >
      <X size="24rem" strokeWidth={2.4} aria-hidden />
    </IconButton>
  );
}
