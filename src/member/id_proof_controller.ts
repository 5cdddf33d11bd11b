/*
 * Uploads or deletes the photo that proves a member's identity, and carries the outcome over to
 * the member's record and to idProofImage. Both handlers get changeMember before their first wait,
 * send the request, and pass the answer to failureUnlessMade with a check that reloads the record.
 * What goes wrong with the request comes back as IdProofFailed with a message for the page. The
 * checks go through userInfoController and then read currentMember, so the reload has to come
 * before the reading.
 */
import { callBackend, fetchData } from '#backend/client.ts';
import { failureUnlessMade } from '#backend/lost_answer.ts';
import { encodePhotos } from '#backend/uploaded_photo.ts';
import { trackBorrowerIdProofAdded, trackLenderIdProofAdded } from '#core/analytics_events.ts';
import { appController } from '#core/controller.ts';
import { currentMember } from '#core/current_member.ts';

import { memberToChange } from './account_controller.ts';
import { idProofImage } from './id_proof_image.ts';
import { userInfoController } from './user_info_controller.ts';

type IdProofEvent =
  /** "isBorrower" while an item is being rented, not while one is listed or the profile is edited. */
  { type: 'IdProofUploaded'; photo: File; isBorrower: boolean } | { type: 'IdProofDeleted' };

export type IdProofState =
  | { type: 'IdProofInitial' }
  | { type: 'IdProofSaved' }
  | { type: 'IdProofRemoved' }
  | { type: 'IdProofFailed'; message: string };

/** One photo of an identity card proves who the member is. It is never written to the device. */
export const idProofController = appController<IdProofEvent, IdProofState>({
  initial: { type: 'IdProofInitial' },
  on: {
    async IdProofUploaded({ photo, isBorrower }) {
      const changeMember = memberToChange();
      // The earlier id has to be read before the upload, since hasNewProof compares with it. Read
      // afterwards, it would already be the new one, and an upload that was made would look as if
      // it wasn't. Neither of the two needs the other, so they run side by side.
      const [encoded, earlierId] = await Promise.all([encodePhotos([photo]), latestProofId()]);
      if (encoded.kind !== 'done') return { type: 'IdProofFailed', message: encoded.message };
      const uploaded = await callBackend('uploadIdProof', { body: { uploadedImages: encoded.data } });
      const failure = await failureUnlessMade(uploaded, () => hasNewProof(earlierId));
      if (failure) return { type: 'IdProofFailed', message: failure.message };

      // An answer that isn't "done" still gets here if failureUnlessMade reports no failure. It
      // carries no picture, so the one in the member's record is taken.
      const image = uploaded.kind === 'done' ? uploaded.data?.image : currentMember.value?.idProofImage;
      // The new proof's id comes only with the member's record.
      const withProof = { hasIdProof: true, hasApprovedIdProof: false, idProofId: null };
      if (changeMember({ ...withProof, idProofImage: image ?? null })) {
        idProofImage.publish(photo);
        // Its result isn't looked at: the upload counts as saved even if this reload fails.
        await userInfoController.add({ type: 'UserInfoRequested' });
      }
      if (isBorrower) trackBorrowerIdProofAdded();
      else trackLenderIdProofAdded();
      return { type: 'IdProofSaved' };
    },

    async IdProofDeleted() {
      const changeMember = memberToChange();
      // Another phone may have replaced it.
      const loaded = await userInfoController.add({ type: 'UserInfoRequested' });
      // Read only after the reload. If that failed, an id already known is still good enough to go
      // on with; without one, the member gets the message of the failed reload.
      const IdProofId = currentMember.value?.idProofId ?? null;
      if (!IdProofId && loaded.type === 'UserInfoFailed') {
        return { type: 'IdProofFailed', message: loaded.message };
      }
      const deleted = await callBackend('deleteIdProof', { body: { IdProofId } });
      const failure = await failureUnlessMade(deleted, hasNoProof);
      if (failure) return { type: 'IdProofFailed', message: failure.message };

      const withoutProof = { hasIdProof: false, hasApprovedIdProof: false, idProofId: null };
      if (changeMember({ ...withoutProof, idProofImage: null })) idProofImage.publish(null);
      return { type: 'IdProofRemoved' };
    },
  },
});

/** The proof that the back end has by now: another phone may have added one. */
async function latestProofId(): Promise<string | null | undefined> {
  const now = await fetchData('getUserInfo');
  // If the request fails, the record in memory has to do. Without a member the id is undefined.
  return (now.kind === 'done' ? now.data : currentMember.value)?.idProofId;
}

async function hasNewProof(earlierId: string | null | undefined): Promise<boolean> {
  const { type } = await userInfoController.add({ type: 'UserInfoRequested' });
  const { hasIdProof, idProofId } = currentMember.value ?? {};
  // All three have to hold. After a failed reload the record may be the old one, so it proves
  // nothing. With "a" before, "a" now is the old proof and gives false, while "b" gives true.
  return type === 'UserInfoLoaded' && hasIdProof === true && idProofId !== earlierId;
}

async function hasNoProof(): Promise<boolean> {
  const { type } = await userInfoController.add({ type: 'UserInfoRequested' });
  // Compared with false itself: without a member the value is undefined, and that doesn't count as
  // a deleted proof.
  return type === 'UserInfoLoaded' && currentMember.value?.hasIdProof === false;
}
