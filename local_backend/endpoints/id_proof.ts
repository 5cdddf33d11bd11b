import { randomUUID } from 'node:crypto';

import { type Handlers, members as forMembers } from '../handling.ts';
import { refuse } from '../refusal.ts';
import { members } from '../tables.ts';

export const idProofEndpoints = {
  uploadIdProof: forMembers(({ store, member, objects, pictures, picture }) => {
    const [photo] = objects('uploadedImages');
    if (!photo) refuse('Please choose a photo first.', 'الرجاء اختيار صورة أولاً.');
    const idProofImage = pictures.keepPrivate(String(photo['base64']));
    store.update(members, member.id, {
      idProofImage,
      idProofId: randomUUID(),
      // Somebody has to look at it first.
      idProofApproved: false,
    });
    return { image: picture(idProofImage) };
  }),

  deleteIdProof: forMembers(({ store, member, text }) => {
    if (text('IdProofId') !== member.idProofId) {
      refuse('This ID proof is gone.', 'إثبات الهوية هذا لم يعد موجوداً.', 404);
    }
    store.update(members, member.id, { idProofImage: null, idProofId: null, idProofApproved: false });
    return null;
  }),
} satisfies Handlers;
