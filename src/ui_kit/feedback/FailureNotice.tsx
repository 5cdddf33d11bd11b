import type { ReactNode } from 'react';

import { AppButton } from '../buttons/AppButton.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { ErrorMark } from './ErrorMark.tsx';
import styles from './FailureNotice.module.css';

interface FailureNoticeProps {
  /** What it stands in place of, or on: each gives it another amount of air. */
  place: 'part' | 'page' | 'sheet';
  title: string;
  message: string;
  buttonLabel: string;
  onPressed: () => void;
}

/** How every failure looks: what it is, why, and the way on. */
export function FailureNotice({
  place,
  title,
  message,
  buttonLabel,
  onPressed,
}: FailureNoticeProps): ReactNode {
  const Title = place === 'page' ? 'h1' : 'h2';
  return (
    <div className={styles.notice} data-place={place} role={place === 'part' ? 'alert' : undefined}>
      <ErrorMark />
      <Title className={classNames(text.errorBold20, text.headline, text.centred, styles.title)}>
        {title}
      </Title>
      <p
        className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.message)}
        dir="auto"
        data-message={place === 'sheet' || undefined}
      >
        {message}
      </p>
      <AppButton label={buttonLabel} onPressed={onPressed} className={styles.button} />
    </div>
  );
}
