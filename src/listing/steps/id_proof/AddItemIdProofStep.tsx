/*
 * Shows the page on which a lender gives a proof of identity, and ends the listing's steps once
 * the proof is uploaded. The page follows the observable pickedIdProof, so its button gets a label
 * as soon as a proof is picked. Tapping the button runs finish, which uploads before it lets the
 * step go on.
 */
import { useEffect, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { useObservable } from '#core/observable.ts';
import { pickedIdProof, uploadPickedIdProof } from '#member/id_proof.ts';
import { IdProofView } from '#member/IdProofView.tsx';

import { stepNumbers } from '../../add_item_form.ts';
import { isKnownMember } from '../../add_item_steps.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { forgetKeptStep, keepStep } from '../ended_camera.ts';
import { type StepArguments, useStep } from '../step_state.ts';

/** Who lends for the first time shows who they are. */
export function AddItemIdProofStep(opening: StepArguments): ReactNode {
  const step = useStep(stepNumbers.idProof, opening);
  const { returnToOverview } = step;
  const picked = useObservable(pickedIdProof);

  useEffect(() => {
    // Cleanup forgets the kept step when the page goes, and also before a changed returnToOverview
    // is kept anew.
    keepStep({ page: 'AddItemIdProofStep', returnToOverview });
    return forgetKeptStep;
  }, [returnToOverview]);

  // A falsy upload result leaves the lender on this page, where they can tap again.
  async function finish(): Promise<void> {
    // The proof may have arrived while the listing hasn't.
    if (isKnownMember() || (await uploadPickedIdProof(false))) await step.goOn();
  }

  return (
    <AddItemStepHeader
      step={step}
      title={pair('Upload ID Proof', 'تحميل صورة إثبات هوية')}
      onSaveAndExit={null}
      showTips={false}
      isWide
      next={(picked || isKnownMember()) && pair('Finish', 'تم')}
      nextWidth={150}
      onNext={() => void finish()}
    >
      <IdProofView />
    </AddItemStepHeader>
  );
}
