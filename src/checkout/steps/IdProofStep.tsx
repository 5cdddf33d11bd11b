/*
 * Has the renter pick and upload a proof of identity during a request, then moves on to the order
 * summary. The pick is held in an observable outside this component, which the page watches so
 * that the button gets its handler only once there is something to upload.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { replacePage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { pickedIdProof, uploadPickedIdProof } from '#member/id_proof.ts';
import { IdProofView } from '#member/IdProofView.tsx';
import { useKeptWhileOpen } from '#orders/request/interrupted_request.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { summaryLabel } from './next_step_labels.ts';

/** A renter proves once who they are. From then on requests go without this page. */
export function IdProofStep({ draft }: { draft: RentalDraft }): ReactNode {
  const picked = useObservable(pickedIdProof);
  useKeptWhileOpen(draft);

  async function upload(): Promise<void> {
    // The summary takes this page's place instead of lying on top of it, so going back doesn't
    // lead here again. An upload that doesn't report success leaves the renter on this page.
    if (await uploadPickedIdProof(true)) replacePage('OrderSummaryScreen', { draft });
  }

  return (
    <RequestStepPage
      draft={draft}
      step="identity proof"
      title={pair('Upload ID Proof', 'تحميل صورة إثبات هوية')}
      footer={
        <BottomButton
          commits
          label={summaryLabel(draft)}
          onPressed={picked ? () => void upload() : undefined}
        />
      }
    >
      <IdProofView />
    </RequestStepPage>
  );
}
