/*
 * Leads through one or two steps, the categories and then the personal questions, and leaves
 * saving to the caller. The answers belong to the caller too; only the current step is kept here.
 * The footer button, the back action and swiping all change steps through turnTo. Whether onSkip
 * is given decides more than the Skip button: it also hides the close button and takes over the
 * back action on the first step.
 */
import { useRef, useState, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CollapsingHeaderPage } from '#ui_kit/frames/CollapsingHeaderPage.tsx';
import { SwipePages } from '#ui_kit/frames/SwipePages.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { CategoriesQuestion } from './CategoriesQuestion.tsx';
import { PersonalQuestions } from './PersonalQuestions.tsx';
import type { TailorAnswers } from './tailor_answers.ts';
import styles from './TailorQuestions.module.css';

interface TailorQuestionsProps {
  answers: TailorAnswers;
  /**
   * Gets the whole set of answers, already merged, unlike the partial changes that the questions
   * themselves report.
   */
  onChange: (answers: TailorAnswers) => void;
  /** A company is only asked for its categories. */
  isCorporate: boolean;
  /** A birthday that the account has once can't be changed. */
  keepsBirthDate?: boolean;
  /**
   * Called by the button of the last step with nothing checked before, so the caller must cope
   * with empty answers.
   */
  onFinish: () => void;
  /** For someone who has just joined; a member closes the page instead. */
  onSkip?: () => void;
}

/** "Let's tailor for you": what the member likes to rent, then who they are. No answer is required. */
export function TailorQuestions({
  answers,
  onChange,
  isCorporate,
  keepsBirthDate = false,
  onFinish,
  onSkip,
}: TailorQuestionsProps): ReactNode {
  // 0 stands for the categories, 1 for the personal questions. A company has a single page and
  // stays at 0.
  const [step, setStep] = useState(0);
  const questionsRef = useRef<HTMLDivElement>(null);
  // For a company the first step is also the last, so its button already says Finish and turnTo(1)
  // is never reached from there.
  const isLast = isCorporate || step === 1;

  /** Each question begins at its top, however far the one before was scrolled. */
  function turnTo(next: number): void {
    // Without this, a report of the page already shown would scroll the member back to the top.
    if (next === step) return;
    setStep(next);
    questionsRef.current?.scrollIntoView();
  }

  function goOn(): void {
    if (isLast) onFinish();
    else turnTo(1);
  }

  useBackAction(() => {
    // step is a constant of this render, so the return below still sees the old value after
    // turnTo(0): going back from step 1 answers true.
    if (step > 0) turnTo(0);
    else onSkip?.();
    // True means that back was dealt with here. That holds on step 1, and on step 0 when onSkip
    // was called; on step 0 without onSkip it is false, and the page may close as usual.
    return step > 0 || onSkip !== undefined;
  });

  function change(changed: Partial<TailorAnswers>): void {
    // Merges into the answers of this render. Two calls before the next render would both start
    // from the same answers and the later would undo the earlier, so fields that belong together
    // have to come in one call.
    onChange({ ...answers, ...changed });
  }

  const categories = (
    <CategoriesQuestion chosenIds={answers.categoryIds} onChange={(categoryIds) => change({ categoryIds })} />
  );
  // Built for a company as well, but left out of its pages below, so it isn't mounted.
  const personal = <PersonalQuestions answers={answers} onChange={change} keepsBirthDate={keepsBirthDate} />;

  return (
    <CollapsingHeaderPage
      headerHeight="max(0.25 * var(--screen-height), 182rem)"
      title={pair("Let's tailor for you", 'دعنا نعرفك أكثر')}
      subtitle={
        step === 0
          ? pair(
              'You’re almost there! Answer a few questions to\nhelp us personalize your experience on Zumbal!',
              'أنت على وشك الانتهاء! أجب على بعض الأسئلة لتحسين تجربتك على زمبال!',
            )
          : pair('Tell us more about you', 'أخبرنا المزيد عنك')
      }
      showBack={step === 1}
      onBack={() => turnTo(0)}
      showClose={!onSkip}
      footer={
        <footer className={styles.bar}>
          {onSkip && (
            <button
              type="button"
              className={classNames(text.brandBold13, text.capitals)}
              onClick={onSkip}
              data-easy-tap
            >
              {upperLabel(pair('Skip', 'تخطى'))}
            </button>
          )}
          <AppButton
            commits={isLast}
            label={isLast ? pair('Finish', 'تم') : pair('Next', 'التالي')}
            width={113}
            onPressed={goOn}
            className={styles.next}
          />
        </footer>
      }
    >
      <div ref={questionsRef} className={styles.questions}>
        <SwipePages
          pages={isCorporate ? [categories] : [categories, personal]}
          current={step}
          onPage={turnTo}
        />
      </div>
    </CollapsingHeaderPage>
  );
}
