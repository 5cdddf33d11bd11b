/*
 * Checks that `removeIdProof` asks first and removes the proof only after a yes. Closing the
 * question without an answer counts as a no.
 */
import { expect, test } from 'vitest';

import { memberRecord } from '#backend/models/testing.ts';
import { backendSays } from '#backend/testing.ts';
import { currentMember } from '#core/current_member.ts';
import { closeEverything, goBack } from '#core/navigation/navigation.ts';
import { openOverlays } from '#core/navigation/stack.ts';

import { removeIdProof } from './id_proof.ts';

test.each([
  [true, false],
  [undefined, true],
])('the proof is taken back only after a yes: %s leaves one: %s', async (answer, isLeft) => {
  currentMember.publish(memberRecord({ memberId: 'm1', hasIdProof: true, idProofId: 'p1' }));
  backendSays({ status: 200 });
  const removed = removeIdProof();
  goBack(answer);
  // `removeIdProof` also waits for its success sheet, so that has to be open before everything is
  // closed.
  if (answer) await expect.poll(() => openOverlays().map(({ kind }) => kind)).toEqual(['sheet']);
  closeEverything();
  await removed;
  expect(currentMember.value?.hasIdProof).toBe(isLeft);
});
