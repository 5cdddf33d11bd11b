/*
 * Lets a member send in a picture of their ID. The picture is held in the shared observable
 * pickedIdProof, so the upload button works only while something is picked there. A successful
 * upload shows a thank-you sheet and then closes the page.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { pickedIdProof, uploadPickedIdProof } from '#member/id_proof.ts';
import { IdProofView } from '#member/IdProofView.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { StepPage } from '#ui_kit/frames/StepPage.tsx';

/** Members prove who they are before anybody asks. */
export function AddIdProofPage(): ReactNode {
  const { close } = usePage();
  const picked = useObservable(pickedIdProof);

  async function upload(): Promise<void> {
    // Without success the page stays open and nobody is thanked, so the member can press the
    // button again.
    if (!(await uploadPickedIdProof(false))) return;
    // The page closes once the sheet's promise has resolved; without the wait it would close while
    // the thanks are just appearing.
    await thank();
    close();
  }

  return (
    <StepPage
      title={pair('Add ID Proof', 'إضافة إثبات الهوية')}
      start={null}
      end={<CloseButton />}
      footer={
        <BottomButton
          commits
          label={pair('Upload ID Proof', 'تحميل صورة إثبات هوية')}
          onPressed={picked ? () => void upload() : undefined}
        />
      }
    >
      <IdProofView />
    </StepPage>
  );
}

function thank(): Promise<void> {
  return showMessageSheet({
    iconAsset: 'icons/ic_done',
    iconSize: 56,
    title: pair('Thank you', 'شكرا'),
    description: pair('Your ID card has been added properly.', 'تم إضافة بطاقة الهوية الخاصة بك'),
    buttonLabel: pair('Go back', 'عد الى الوراء'),
  });
}
