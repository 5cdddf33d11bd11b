import { pair } from '#core/language.ts';
import { memberValue } from '#core/observable.ts';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { showFailure, showMessageSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import { idProofController, type IdProofState } from './id_proof_controller.ts';

/**
 * The photo that the member has chosen and not sent yet. `IdProofView` shows it, and a page's main button sends it with
 * `uploadPickedIdProof`. It stays while the member looks elsewhere, and is gone once it is sent.
 */
export const pickedIdProof = memberValue<File>();

/** True when the proof is with the back end. The member is told otherwise, and can send the photo again. */
export async function uploadPickedIdProof(isBorrower: boolean): Promise<boolean> {
  const photo = pickedIdProof.value;
  if (!photo) return false;
  const sent = idProofController.add({ type: 'IdProofUploaded', photo, isBorrower });
  if (!(await isDone(sent, 'IdProofSaved'))) return false;
  pickedIdProof.publish(null);
  return true;
}

/** Takes the proof back from the back end, if that is what the member wants. */
export async function removeIdProof(): Promise<void> {
  if (!(await confirmRemoval())) return;
  const removed = idProofController.add({ type: 'IdProofDeleted' });
  if (!(await isDone(removed, 'IdProofRemoved'))) return;
  await showMessageSheet({
    iconAsset: 'icons/ic_done',
    iconSize: 56,
    title: pair('Remove ID', 'إزالة الهوية'),
    description: pair('Your ID has been removed successfully', 'تم إزالة هويتك بنجاح'),
    dismissible: true,
    buttonLabel: pair('Go back', 'عد الى الوراء'),
  });
}

async function isDone(asked: Promise<IdProofState>, success: IdProofState['type']): Promise<boolean> {
  const state = await whileLoading(asked);
  if (state.type === 'IdProofFailed') void showFailure(state.message);
  return state.type === success;
}

function confirmRemoval(): Promise<boolean> {
  return askToConfirm({
    icon: 'icons/ic_delete_dialog',
    title: pair('ID Proof', 'اثبات الهوية'),
    description: pair(
      'Are you sure you want to remove your ID proof?',
      'هل أنت متأكد من أنك تريد إزالة إثبات الهوية الخاص بك؟',
    ),
  });
}
