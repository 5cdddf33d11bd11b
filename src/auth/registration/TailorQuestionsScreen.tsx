import { useState, type ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import { accountController } from '#member/account_controller.ts';
import { showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { answersOf, categoriesBody, changedInfoBody, flagsOf, isCorporateMember } from './tailor_answers.ts';
import { TailorQuestions } from './TailorQuestions.tsx';

/** A member changes what they have answered about themselves. */
export function TailorQuestionsScreen(): ReactNode {
  const { close } = usePage();
  const member = useObservable(currentMember);
  const [answers, setAnswers] = useState(() => answersOf(member));

  async function submitTailorAnswers(): Promise<void> {
    const saving = await whileLoading(
      accountController.add({
        type: 'PreferencesSaved',
        categoriesRequest: categoriesBody(answers, categoriesFullList.value ?? []),
        personalInfo: changedInfoBody(answers, member),
        nationality: answers.nationality || (member?.nationality ?? ''),
        nationalityCode: answers.nationalityCode,
        ...flagsOf(answers),
      }),
    );
    if (saving.type === 'AccountFailed') void showErrorSheet(saving);
    else close();
  }

  return (
    <TailorQuestions
      answers={answers}
      onChange={setAnswers}
      isCorporate={isCorporateMember(member)}
      keepsBirthDate={answers.birthDate !== ''}
      onFinish={() => void submitTailorAnswers()}
    />
  );
}
