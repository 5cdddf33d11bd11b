import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { BackButton } from '../buttons/IconButton.tsx';
import { ProgressBar } from '../feedback/ProgressBar.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { CollapsingFrame } from './CollapsingFrame.tsx';
import styles from './StepPage.module.css';

interface StepPageProps {
  title: string;
  /** The place of this page on its way, for the line and the counter; neither is shown without it. */
  step?: { number: number; total: number };
  /** The way out: the back arrow when absent, null for none. */
  start?: ReactNode;
  /** At the end of the header: a `CloseButton` or a `TextButton`. */
  end?: ReactNode;
  /** What the header becomes when the page scrolls. */
  foldedTone?: 'orange' | 'white';
  /** A `BottomBar` with the way on. */
  footer?: ReactNode;
  children: ReactNode;
}

/** A page of a way with several steps: an orange header that tells how far the member has come, and a white body. */
export function StepPage(props: StepPageProps): ReactNode {
  const { title, step, start = <BackButton />, end, foldedTone, footer, children } = props;
  return (
    <CollapsingFrame
      headerHeight={150}
      lipHeight={25}
      title={title}
      start={start}
      end={end}
      heading={
        <div className={styles.heading}>
          <h1 className={classNames(text.whiteBold20, text.oneLine)}>{title}</h1>
          {step && (
            <div className={styles.progress} data-heading-line>
              <StepLine {...step} />
              <span className={classNames(text.whiteBold12, styles.counter)} dir="ltr">
                {step.number}/{step.total}
              </span>
            </div>
          )}
        </div>
      }
      {...(foldedTone === 'white' && { foldedTone, foldedLine: step && <StepLine {...step} isFolded /> })}
      footer={footer}
    >
      {children}
    </CollapsingFrame>
  );
}

function StepLine({
  number,
  total,
  isFolded = false,
}: {
  number: number;
  total: number;
  isFolded?: boolean;
}): ReactNode {
  return (
    <div className={styles.line} aria-hidden={isFolded} data-mirrored>
      <ProgressBar
        label={pair('Steps', 'الخطوات')}
        value={(number * 100) / total}
        size={isFolded ? 3 : 5}
        backgroundColor={isFolded ? 'var(--light-button)' : 'var(--warm-orange)'}
        progressColor={isFolded ? 'var(--brand)' : 'white'}
      />
    </div>
  );
}
