/*
 * Takes an ID proof through upload, failure, replacement and removal against the local back end.
 * The first test is one long story in which each step builds on the proof that the step before
 * left there, so the order of its lines matters. `currentMember` and `idProofImage` are checked
 * along the way, since both have to follow what the back end holds.
 */
import { expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { currentMember } from '#core/current_member.ts';
import { resetMember } from '#core/member_reset.ts';

import { backendForTests } from '../../local_backend/testing.ts';
import { idProofController } from './id_proof_controller.ts';
import { idProofImage } from './id_proof_image.ts';
import { userInfoController } from './user_info_controller.ts';

const backend = backendForTests();

const card = new File([new Uint8Array([0xff, 0xd8, 0xff, 0xe0])], 'card.jpg');

/**
 * Goes past the controller, so neither `currentMember` nor `idProofImage` hears of this proof,
 * just as if another phone had sent it.
 */
const addElsewhere = () =>
  callBackend('uploadIdProof', {
    body: { uploadedImages: [{ filename: 'card.jpg', base64: '/9j/4A==' }] },
  });
const remove = () => idProofController.add({ type: 'IdProofDeleted' });

test('a proof that was just added can be seen, and removed again', async () => {
  backend.callAs('faisal');
  await userInfoController.add({ type: 'UserInfoRequested' });
  const wasVerified = currentMember.value?.isVerified;

  const add = () => idProofController.add({ type: 'IdProofUploaded', photo: card, isBorrower: true });
  backend.standIns.failNext({ path: 'api/Account/UploadIdProof', status: 503 });
  expect((await add()).type).toBe('IdProofFailed');
  backend.standIns.failNext({ path: 'api/Account/UploadIdProof', lost: true });
  expect(await add()).toEqual({ type: 'IdProofSaved' });
  // Adding a proof leaves `isVerified` as it was.
  expect(currentMember.value).toMatchObject({ hasIdProof: true, isVerified: wasVerified });
  expect(idProofImage.value).toBe(card);
  // What another phone has added meanwhile isn't this one.
  await addElsewhere();
  backend.standIns.failNext({ path: 'api/Account/UploadIdProof', status: 503 });
  expect((await add()).type).toBe('IdProofFailed');
  // The record, with the new proof's id, may have to be asked for once more.
  backend.standIns.failNext({ path: 'api/Account/GetUserInfo', status: 503, times: 2 });
  // The upload counts as saved even though the record couldn't be read. The removal that follows
  // asks for it again, and fails with the back end's message when that fails too.
  expect(await add()).toEqual({ type: 'IdProofSaved' });
  backend.standIns.failNext({ path: 'api/Account/GetUserInfo', status: 503 });
  expect(await remove()).toMatchObject({ message: expect.stringContaining('unavailable') });

  backend.standIns.failNext({ path: 'api/Account/DeleteIdProof', status: 503 });
  expect((await remove()).type).toBe('IdProofFailed');
  // Another phone has replaced it meanwhile.
  await addElsewhere();
  backend.standIns.failNext({ path: 'api/Account/DeleteIdProof', lost: true });
  expect(await remove()).toEqual({ type: 'IdProofRemoved' });
  expect(currentMember.value).toMatchObject({ hasIdProof: false, idProofImage: null });
  // Null says that there is no proof; after a sign-out the value is undefined instead.
  expect(idProofImage.value).toBeNull();
  // By now there is none, whoever has removed it.
  expect(await remove()).toEqual({ type: 'IdProofRemoved' });
});

test('what isn’t a picture is refused, and an upload that ends after a sign-out shows nobody’s card', async () => {
  backend.callAs('faisal');
  await userInfoController.add({ type: 'UserInfoRequested' });
  // The name promises a photo and the content is HTML, so the name can't be what gets it refused.
  const page = new File(['<html>'], 'card.jpg');
  const refused = await idProofController.add({ type: 'IdProofUploaded', photo: page, isBorrower: false });
  expect(refused).toMatchObject({ type: 'IdProofFailed' });

  // Not awaited, so the member is reset while the upload is under way.
  const late = idProofController.add({ type: 'IdProofUploaded', photo: card, isBorrower: false });
  resetMember();
  await late;
  expect([idProofImage.value, currentMember.value]).toEqual([undefined, undefined]);
});
