import type { ReactNode } from 'react';

import { AppButton } from '../buttons/AppButton.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { TextWithNames } from '../texts/TextWithNames.tsx';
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
        <TextWithNames>{message}</TextWithNames>
      </p>
      <AppButton label={buttonLabel} onPressed={onPressed} className={styles.button} />
    </div>
  );
}

/** The red disc of every failure. Part of the code, since it has to show when nothing can be fetched. */
function ErrorMark(): ReactNode {
  return (
    <svg viewBox="0 0 56 56" style={{ inlineSize: '56rem', blockSize: '56rem' }} aria-hidden>
      <circle cx="28" cy="28" r="28" fill="#fde7e4" />
      <circle cx="28" cy="28" r="19.3" fill="#f44336" />
      <path d="M28 18.6v11.2M28 36.6v.1" stroke="white" strokeWidth="4.8" strokeLinecap="round" />
    </svg>
  );
}
