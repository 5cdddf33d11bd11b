/*
 * Asks someone who has just joined the tailoring questions and holds the answers until they finish
 * or skip. Finishing saves them first, skipping saves nothing, and both end in enterAsMember.
 */
import { useState, type ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import { accountController } from '#member/account_controller.ts';
import { untilSent } from '#ui_kit/feedback/feedback.tsx';

import { enterAsMember } from '../enter_as_member.ts';
import { registeringIndividual } from './registration_controller.ts';
import { categoriesBody, firstInfoBody, noAnswers, type TailorAnswers } from './tailor_answers.ts';
import { TailorQuestions } from './TailorQuestions.tsx';

/** The last step of joining. */
export function RegistrationTailorScreen(mobile: PageArguments<'RegistrationTailorScreen'>): ReactNode {
  // The initialiser runs once, so a later change of registeringIndividual can't swap the questions
  // while they are being answered. An unset value counts as an individual.
  const [isIndividual] = useState(() => registeringIndividual.value ?? true);
  // Only nationality differs from noAnswers: an individual starts with the current country's name
  // if there is one, a company with an empty text.
  const [answers, setAnswers] = useState<TailorAnswers>(() => ({
    ...noAnswers,
    nationality: (isIndividual && appValues.currentCountryName) || '',
  }));

  async function submitTailorAnswers(): Promise<void> {
    const isSaved = await untilSent(() =>
      accountController.add({
        type: 'PreferencesSaved',
        categoriesRequest: categoriesBody(answers, categoriesFullList.value),
        personalInfo: isIndividual ? firstInfoBody(answers, mobile) : null,
      }),
    );
    // After a failed save the page stays with its answers, so Finish can be pressed again.
    if (isSaved) await enterAsMember();
  }

  return (
    <TailorQuestions
      answers={answers}
      onChange={setAnswers}
      isCorporate={!isIndividual}
      onFinish={() => void submitTailorAnswers()}
      onSkip={() => void enterAsMember()}
    />
  );
}
