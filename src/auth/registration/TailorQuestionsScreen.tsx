/*
 * Lets a member edit the answers already on their account. The outer component follows the member
 * record and shows MissingRecord while there is none; the inner one copies the record into
 * editable answers, sends them on finishing and closes the page.
 */
import { useState, type ReactNode } from 'react';

import type { MemberInfo } from '#backend/models/member.ts';
import { currentMember } from '#core/current_member.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { readPlainDate } from '#core/plain_date.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import { accountController } from '#member/account_controller.ts';
import { isCompany } from '#member/company.ts';
import { MissingRecord } from '#member/MissingRecord.tsx';
import { untilSent } from '#ui_kit/feedback/feedback.tsx';
import { PlainPage } from '#ui_kit/frames/PlainPage.tsx';

import { answersOf, categoriesBody, changedInfoBody } from './tailor_answers.ts';
import { TailorQuestions } from './TailorQuestions.tsx';

/** A member changes what they have answered about themselves. */
export function TailorQuestionsScreen(): ReactNode {
  const member = useObservable(currentMember);
  // With the split, OwnAnswers is mounted only when there is a member, so its starting answers can
  // be read without a null check.
  if (member) return <OwnAnswers member={member} />;
  return (
    <PlainPage>
      <MissingRecord />
    </PlainPage>
  );
}

function OwnAnswers({ member }: { member: MemberInfo }): ReactNode {
  const { close } = usePage();
  // Read from the member on the first render only: a record that is updated while the page is open
  // doesn't overwrite the answers being edited.
  const [answers, setAnswers] = useState(() => answersOf(member));

  async function submitTailorAnswers(): Promise<void> {
    const isSaved = await untilSent(() =>
      accountController.add({
        type: 'PreferencesSaved',
        categoriesRequest: categoriesBody(answers, categoriesFullList.value),
        // Companies are only asked for their categories.
        personalInfo: isCompany(member) ? null : changedInfoBody(answers, member),
      }),
    );
    // Closes only after a successful save; otherwise the page stays with the edits in it.
    if (isSaved) close();
  }

  // Leaving out onSkip gives the page a close button instead of Skip. The birth date is locked
  // only if the stored one can be read as a date; an empty or unreadable one can still be filled
  // in.
  return (
    <TailorQuestions
      answers={answers}
      onChange={setAnswers}
      isCorporate={isCompany(member)}
      keepsBirthDate={readPlainDate(member.birthDate) !== null}
      onFinish={() => void submitTailorAnswers()}
    />
  );
}
