import type { Backend } from './backend.ts';
import { addNotification } from './notifications/notify.ts';
import { members, type Member } from './tables.ts';

const minutesToCheck = 2;

/** Takes the place of the team that looks at each photo: after a while the member's identity is proven. */
export function approveIdProofs({ store }: Backend): void {
  const sentBefore = new Date(Date.now() - minutesToCheck * 60_000).toISOString();
  // Old data files don't know when a photo was sent.
  const waiting = `where idProofImage is not null and idProofApproved = 0 and coalesce(idProofSentDate, '') < ?`;
  for (const { id } of store.select(members, waiting, sentBefore)) {
    store.update(members, id, { idProofApproved: true });
    addNotification(store, { memberId: id, kind: 'idVerified' });
  }
}

/** Nobody can open the photo any more, whoever still knows its address. */
export function removeIdProof({ store, pictures }: Backend, { id, idProofImage }: Member): void {
  if (idProofImage) pictures.forget(idProofImage);
  store.update(members, id, {
    idProofImage: null,
    idProofId: null,
    idProofSentDate: null,
    idProofApproved: false,
  });
}
