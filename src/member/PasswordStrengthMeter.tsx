/*
 * Shows how strong a typed password is, as a word and a bar. The estimator is loaded on demand
 * after the first render; until it arrives there is no level, so the bar stands at 0 and the word
 * is absent. After that each render scores the current password anew, so nothing but the estimator
 * is kept in state.
 */
import { useEffect, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { ProgressBar } from '#ui_kit/feedback/ProgressBar.tsx';
import { text } from '#ui_kit/styles/text.ts';

import styles from './PasswordStrengthMeter.module.css';

interface StrengthLevel {
  word: string;
  /** Of the bar, out of 100. */
  value: number;
}

/**
 * Each bound belongs to the lower step: 0.3 gives Weak at 10, 0.31 gives Medium at 40. The middle
 * steps share a word, so going from 0.5 to 0.6 moves only the bar, from 40 to 70.
 */
export function passwordStrengthLevel(score: number): StrengthLevel {
  if (score <= 0.3) return { word: pair('Weak', 'ضعيف'), value: 10 };
  if (score <= 0.5) return { word: pair('Medium', 'متوسط'), value: 40 };
  if (score <= 0.8) return { word: pair('Medium', 'متوسط'), value: 70 };
  return { word: pair('Strong', 'قوي'), value: 100 };
}

/** Shows while a new password is typed how well it protects. */
export function PasswordStrengthMeter({ password }: { password: string }): ReactNode {
  const estimate = useEstimator();
  const level = estimate && passwordStrengthLevel(estimate(password));
  const title = pair('Password Strength', 'قوة كلمة المرور');
  return (
    <div className={styles.meter}>
      <div className={styles.row}>
        <span className={text.brandBold14}>{title}</span>
        <span className={text.brandRegular13} aria-live="polite">
          {level?.word}
        </span>
      </div>
      <ProgressBar
        value={level?.value ?? 0}
        label={title}
        backgroundColor="var(--peach)"
        progressColor="var(--warm-orange)"
        size={10}
      />
      <p className={text.quietRegular12}>{pair('Minimum of 8 characters long', '8 أحرف على الأقل')}</p>
    </div>
  );
}

type Estimator = (password: string) => number;

function useEstimator(): Estimator | undefined {
  const [estimator, setEstimator] = useState<Estimator>();
  // React calls a function given to a state setter, so the estimator is wrapped in another
  // function to be stored instead of run.
  useEffect(() => {
    // Without the word lists the meter stays empty; the password can be chosen all the same.
    import('./password_strength.ts').then(
      ({ estimatePassword }) => setEstimator(() => estimatePassword),
      () => {},
    );
  }, []);
  return estimator;
}
