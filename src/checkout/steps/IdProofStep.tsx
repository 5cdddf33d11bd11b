import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { replacePage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { idProofController } from '#member/id_proof_controller.ts';
import { IdProofPhoto, pickedIdProof } from '#member/IdProofPhoto.tsx';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showErrorSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { summaryLabel } from './confirm_update.tsx';
import styles from './IdProofStep.module.css';

/** A renter proves once who they are. From then on requests go without this page. */
export function IdProofStep({ draft }: { draft: RentalDraft }): ReactNode {
  const photo = useObservable(pickedIdProof);

  async function upload(picked: File): Promise<void> {
    const uploaded = await whileLoading(
      idProofController.add({ type: 'IdProofUploaded', photo: picked, isBorrower: true }),
    );
    if (uploaded.type === 'IdProofFailed') void showErrorSheet({ message: uploaded.message });
    if (uploaded.type !== 'IdProofSaved') return;
    pickedIdProof.publish(null);
    replacePage('OrderSummaryScreen', { draft });
  }

  return (
    <RequestStepPage
      draft={draft}
      step="identity proof"
      title={pair('Upload ID Proof', 'تحميل صورة إثبات هوية')}
      footer={
        <BottomBar>
          <AppButton
            label={upperLabel(summaryLabel(draft))}
            onPressed={photo ? () => void upload(photo) : undefined}
          />
        </BottomBar>
      }
    >
      <div className={styles.proof}>
        <IdProofPhoto />
      </div>
    </RequestStepPage>
  );
}
