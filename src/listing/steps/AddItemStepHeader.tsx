import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { useBackAction, usePage } from '#core/navigation/PageStack.tsx';
import { BackButton, CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { StepPage } from '#ui_kit/frames/StepPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';

import { stepsOf } from '../add_item_steps.ts';
import { AddItemBottomBar } from './AddItemBottomBar.tsx';
import styles from './AddItemStepHeader.module.css';
import { showListingTips, tipsOf } from './ListingTipsSheet.tsx';
import { closeStep, type StepState } from './step_state.ts';
import { TipsButton } from './TipsButton.tsx';

interface AddItemStepHeaderProps {
  step: StepState;
  title: string;
  /** Null: the step can't be saved for later. */
  onSaveAndExit?: (() => void) | null;
  /** The first step has a cross in its place: there is nothing to go back to. */
  showBack?: boolean;
  showTips?: boolean;
  /** Going back leads to the same step's first page, where nothing is lost yet. */
  isSecondPage?: boolean;
  /** What it holds brings its own margins. */
  isWide?: boolean;
  /** What the button at the foot says; there is none while there is nothing to go on with. */
  next?: string | false;
  /** Units. */
  nextWidth?: number;
  /** Without it the button is disabled. */
  onNext?: (() => void) | undefined;
  children: ReactNode;
}

/** The page of a step of the listing wizard. */
export function AddItemStepHeader(props: AddItemStepHeaderProps): ReactNode {
  const { step, title, showBack = true, showTips = true, isWide = false, isSecondPage = false } = props;
  const { onSaveAndExit = () => void step.saveAndExit(), next, nextWidth, onNext, children } = props;
  const steps = stepsOf(step.form);
  // Once the last step is answered, it no longer counts.
  const position = steps.findIndex(({ number }) => number === step.number) + 1 || steps.length;

  const { close } = usePage();
  const back = (): void => void (isSecondPage ? close() : step.leave(close));
  useBackAction(() => {
    back();
    return true;
  });

  return (
    <StepPage
      title={title}
      step={{ number: position, total: steps.length }}
      start={showBack ? <BackButton onPressed={back} /> : null}
      end={
        step.returnToOverview || !showBack ? (
          <CloseButton onPressed={() => void step.leave(() => closeStep(step))} />
        ) : (
          onSaveAndExit && (
            <TextButton label={upperLabel(pair('Save and Exit', 'حفظ وخروج'))} onPressed={onSaveAndExit} />
          )
        )
      }
      foldedTone="white"
      footer={
        next && (
          <AddItemBottomBar
            form={step.form}
            showPreview={showBack}
            label={next}
            width={nextWidth}
            onPressed={onNext}
          />
        )
      }
    >
      <div className={styles.head}>
        <p className={classNames(text.inkRegular16, text.headline)}>
          <CutText lines={3}>{step.form.name}</CutText>
        </p>
        {showTips && tipsOf(step.number).length > 0 && (
          <TipsButton onPressed={() => showListingTips(step.number)} />
        )}
      </div>
      <div className={styles.body} data-wide={isWide}>
        {children}
      </div>
    </StepPage>
  );
}
