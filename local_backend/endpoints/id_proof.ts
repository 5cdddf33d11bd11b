/*
 * Lets a member send in a photo of an ID proof or delete it again, keeping at most one on the
 * member's row.
 */
import { randomUUID } from 'node:crypto';

import { forMembers, type Handlers } from '../handling.ts';
import { removeIdProof } from '../id_proofs.ts';
import { refuse } from '../refusal.ts';
import { members } from '../tables.ts';

export const idProofEndpoints = {
  /** Somebody has to look at it before others see that the member is known. */
  uploadIdProof: forMembers((request) => {
    const { store, member, objects, pictures, picture } = request;
    const [photo] = objects('uploadedImages');
    if (!photo) refuse('Please choose a photo first.', 'الرجاء اختيار صورة أولاً.');
    // The new photo is kept before the old proof is removed, so a failure here leaves the old one
    // in place.
    const idProofImage = pictures.keepPrivate(String(photo['base64']));
    removeIdProof(request, member);
    const idProofSentDate = new Date().toISOString();
    // A fresh id with each upload means that an id from an earlier photo no longer matches in
    // `deleteIdProof`.
    store.update(members, member.id, { idProofImage, idProofId: randomUUID(), idProofSentDate });
    return { image: picture(idProofImage) };
  }),

  deleteIdProof: forMembers((request) => {
    const { member, text } = request;
    if (text('IdProofId') !== member.idProofId) {
      refuse('This ID proof no longer exists.', 'إثبات الهوية هذا لم يعد موجوداً.', 404);
    }
    removeIdProof(request, member);
    return null;
  }),
} satisfies Handlers;
