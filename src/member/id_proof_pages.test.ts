/*
 * Plays the page for the ID proof through against a local back end: a photo is picked, edited,
 * thrown away and sent, and a stored proof is removed. What the page shows is checked by its text,
 * and what has really been stored by the record in the back end's table. The photo in the second
 * test has to be published by hand, since the page is opened directly.
 */
import { expect, test } from 'vitest';

import { appForTests, photoChooser, press, pressAll, pressForPhotos, see, text } from '#app/testing.tsx';
import { currentMember } from '#core/current_member.ts';
import { deviceAnswers } from '#platform/device_answers.ts';

import { members } from '../../local_backend/tables.ts';
import { idProofImage } from './id_proof_image.ts';

const app = appForTests();

/**
 * Looks the member up anew at each call, so that an expectation sees the table as it is at that
 * moment.
 */
const record = (who: string) => app.backend.store.find(members, `member-${who}`);

test('the photo of a card can be looked at, thrown away and taken anew before it is sent', async () => {
  await app.open('layan', 'AddIdProofPage');
  expect(text()).toContain('Use room light\nNo flash\nHold the camera stable');
  await pressForPhotos('UPLOAD PHOTOS FROM GALLERY', 'tent-1');
  await see('[ID Proof]');
  await pressAll('Edit', 'SAVE CHANGES');
  await see('[ID Proof]');
  await pressAll('Edit', 'Delete');
  await pressForPhotos('TAKE A PHOTO', 'tent-1');
  await see('[ID Proof]');
  await press('Delete');
  await see('Use room light');
  // Two photos have been picked by now, and none has reached the back end.
  expect(record('layan')?.idProofId).toBeNull();

  // The system ends the app while its camera is open.
  await press('TAKE A PHOTO');
  const camera = await photoChooser();
  // The chooser goes away without a photo. The next start of the app finds the photo in
  // deviceAnswers instead, and the page shows it as if it had just been taken.
  camera.remove();
  deviceAnswers.photoOfEndedRun = `${app.backend.url}/pictures/items/tent-1.webp`;
  await app.open('layan', 'AddIdProofPage');
  await see('[ID Proof]');
  await press('UPLOAD ID PROOF');
  await see('Your ID card has been added properly.');
  expect(record('layan')?.idProofId).toBeTruthy();
});

test('a proof that the back end has is taken back only after a yes', async () => {
  await app.open('noura', 'AddIdProofPage');
  // The tabs have loaded it.
  idProofImage.publish(currentMember.value?.idProofImage ?? null);
  await press('Delete');
  await see('Are you sure you want to remove your ID proof?');
  await press('NO');
  expect(record('noura')?.idProofId).toBeTruthy();
  // The first yes leads to nothing, so the proof must still be there for the second round to
  // remove.
  await app.pressInVain('DeleteIdProof', 'Delete', 'YES');
  await pressAll('Delete', 'YES');
  await see('Your ID has been removed successfully');
  await press('GO BACK');
  await see('Use room light');
  expect(record('noura')?.idProofId).toBeNull();
});
