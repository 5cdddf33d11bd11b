import { expect, test, vi } from 'vitest';

import {
  appForTests,
  fields,
  inOneLine,
  isChosen,
  press,
  pressAll,
  pressEnter,
  pressForPhotos,
  see,
  type,
  whileTimeFlies,
} from '#app/testing.tsx';
import { readPushEnabled, readRememberMe, readSavedEmail, rememberSignIn } from '#core/member_store.ts';
import { pushPage, systemBack } from '#core/navigation/navigation.ts';
import { isSignedIn } from '#core/session.ts';
import { pickedIdProof } from '#member/id_proof.ts';
import { keptPrivately } from '#platform/testing.ts';

import { isPasswordOf } from '../../local_backend/credentials.ts';
import { demoPassword } from '../../local_backend/market/people.ts';
import { members } from '../../local_backend/tables.ts';

/**
 * vi.mock is moved above the imports, so the list it uses has to be hoisted as well, or it
 * wouldn't exist yet.
 */
const atApple = vi.hoisted((): string[] => []);
// Revocation has two steps: permission is asked first, and the function that comes back is called
// later. Each step leaves a line in the list, the second with whether the member was still signed
// in at that moment.
vi.mock('#platform/apple_revocation.ts', () => ({
  async askAppleForRevocation() {
    atApple.push('asks');
    return async () => {
      atApple.push(`revokes, signed in: ${isSignedIn()}`);
      // This never settles, so a deletion that waited for it without a limit would hang the test.
      await new Promise(() => {});
    };
  },
}));

const app = appForTests();

/** What the back end has of Layan, who has just joined. */
const record = () => app.backend.store.find(members, 'member-layan');

/**
 * Drafts are kept under keys that begin with "unsent", so an empty list means that none was left
 * behind.
 */
const unsent = () => [...keptPrivately.keys()].filter((key) => key.startsWith('unsent'));

test('what a member tells about themselves is kept while they look elsewhere, and others read it once it is saved', async () => {
  await app.open('layan', 'EditProfilePage');
  await press('Edit: Name');
  await see('Only the first letter of your last name will appear');
  expect(fields()).toEqual(['FIRST NAME*: Layan', 'LAST NAME*: Al-Amri']);
  // A single space is trimmed away, so the last name counts as blank and saving is switched off.
  await type('LAST NAME', ' ');
  await see('✗\nSAVE');
  await type('LAST NAME', 'Al-Harbi');
  await type('FIRST NAME', '');
  await see('✗\nSAVE');
  expect(fields()[0]).toBe('FIRST NAME*: [Enter First Name]');
  await type('FIRST NAME', 'Lulu');
  // Leaving without saving must keep both typed names, which the next visit then shows.
  systemBack();
  await press('Edit: Name');
  await see('Enter the name');
  expect(fields()).toEqual(['FIRST NAME*: Lulu', 'LAST NAME*: Al-Harbi']);
  // Enter in the last field saves just like the button.
  await pressEnter('LAST NAME');
  await press('Edit: Biography');
  await type('Describe yourself', 'I paint.');
  systemBack();
  await press('Edit: Biography');
  await see('Tell us more about you.');
  expect(fields()).toEqual([expect.stringMatching(/other users trust you more\.: I paint\.$/)]);
  await press('SAVE');
  await see('Biography [Edit: Biography] I paint.');
  // The header and the name section both show the new name, since both are drawn from the same
  // record.
  expect(inOneLine()).toMatch(/^\[Back\] Lulu Al-Harbi \[Account Settings\] .*Lulu Al-Harbi Individual/);
  expect(unsent()).toEqual([]);
  // How much of the name others see comes from the back end.
  await press('VIEW PROFILE AS PUBLIC');
  // Others see "Lulu H": the last name is cut to its first letter, and the member's own preview
  // must already agree with that.
  await see('Lulu H Zumbaler Since');

  await app.open('faisal', 'MemberProfilePage', { memberId: 'member-layan' });
  expect(inOneLine()).toMatch(/^Lulu H .*Biography I paint\./);
});

test('a company’s name is that of its licence', async () => {
  await app.open('turki', 'EditProfilePage');
  // "Edit: Name" would stand between the title and the name if a company could change it.
  expect(inOneLine()).toContain('Name Qassim Wheels Corporate');
});

// Follows a number through an empty field, the unchanged number and abandoned codes up to the
// right code, and checks that the record changes only at the end.
test('a new mobile number counts once its code was typed', async () => {
  await app.open('layan', 'EditProfilePage');
  await press('Edit: Mobile Number');
  await see('Enter your new mobile number.');
  expect(fields()).toEqual([
    '✗ CURRENT MOBILE NUMBER*: 551203344',
    'NEW MOBILE NUMBER*: [Enter Mobile Number]',
  ]);
  const verify = 'VERIFY MOBILE NUMBER';
  await press(verify);
  // These are the digits that Layan already has, so a message must appear instead of a code being
  // sent.
  await type('NEW MOBILE NUMBER', '551203344');
  await pressEnter('NEW MOBILE NUMBER');
  await see('Edit Mobile Number Please enter a new mobile number');
  await press('OK');
  // Returns all messages that the number has received so far, not just the newest.
  const askForCode = async (number: string) => {
    await type('NEW MOBILE NUMBER', number);
    await press(verify);
    await see('One Time Password (OTP) has been sent');
    return app.backend.outbox.messages(`+966${number}`);
  };
  // The code page is left both times without a code, and the second number is asked for again
  // below.
  for (const typed of ['551203356', '551203355']) {
    await askForCode(typed);
    await press('Back');
  }
  // 551203355 was asked for twice, yet there is a single message, and its code is still the one
  // that counts.
  const [message, ...others] = await askForCode('551203355');
  expect(others).toEqual([]);
  // Asking for a code alone must not touch the stored number.
  expect(record()?.mobileNumber).toBe('551203344');
  await whileTimeFlies(async () => {
    await type('Verification code', message?.code ?? '');
    await see('Mobile Number [Edit: Mobile Number] +966551203355');
  });
  expect(record()).toMatchObject({ mobileCode: '+966', mobileCodeIso: 'SA', mobileNumber: '551203355' });
  // The draft is dropped after the code page has closed, a moment later than the profile shows the
  // number, so this has to be polled.
  await expect.poll(unsent).toEqual([]);
});

test('mails about orders go to another address, and the one that the member signs in with stays', async () => {
  // With no address for notifications, the page shows the one that Layan signs in with as the
  // current address.
  app.backend.store.update(members, 'member-layan', { notificationsEmail: '' });
  await app.open('layan', 'AccountSettingsPage');
  await press('Change Email');
  await see('to receive order notifications on');
  expect(fields()).toEqual([
    '✗ CURRENT EMAIL ADDRESS: layan@zumbal.example',
    'NEW EMAIL ADDRESS*: [Enter New Email]',
  ]);
  // The address differs from the current one only in its capital letter, and that doesn't make it
  // new.
  await type('NEW EMAIL', 'Layan@zumbal.example');
  await pressEnter('NEW EMAIL');
  await see('Change Email Please enter a new email address');
  await press('OK');
  await type('NEW EMAIL', 'lulu');
  await press('UPDATE');
  await see('Please enter a valid email address');
  // An address that isn't valid must be stopped before it reaches the record.
  expect(record()?.notificationsEmail).toBe('');
  await type('NEW EMAIL', 'lulu@zumbal.example');
  await press('UPDATE');
  await see('Email Change Request Your email change request has been submitted');
  await press('BACK TO ACCOUNT SETTINGS');
  await see('Notification Email lulu@zumbal.example Change Email > Username layan@zumbal.example');
  expect(unsent()).toEqual([]);
  void pushPage('NotificationSettingsPage');
  await see('Order Emails to: lulu@zumbal.example');
});

// Each row names a page, a field, what is typed, the button and the call that is made to fail.
// What was typed must stay in the field and in one draft, and the record must stay as it was.
test.each([
  ['EditNamePage', 'FIRST NAME', 'Lulu', 'SAVE', 'UpdatePersonalInfo'],
  ['EditBiographyPage', 'Describe yourself', 'I paint.', 'SAVE', 'UpdatePersonalInfo'],
  ['EditMobilePage', 'NEW MOBILE NUMBER', '551203355', 'VERIFY MOBILE NUMBER', 'SendOTP'],
  ['ChangeEmailPage', 'NEW EMAIL', 'lulu@zumbal.example', 'UPDATE', 'UpdatePersonalInfo'],
] as const)('%s: the %s that was refused is still typed', async (page, field, typed, button, path) => {
  await app.open('layan', page);
  const before = record();
  await type(field, typed);
  await app.pressInVain(path, button);
  await expect.poll(() => fields().join()).toContain(typed);
  expect(record()).toEqual(before);
  expect(unsent()).toHaveLength(1);
});

test('a new password is typed twice, and counts at once', async () => {
  const password = 'Tovark hops far';
  await app.open('layan', 'AccountSettingsPage');
  await press('Change Password');
  await see('CURRENT PASSWORD');
  expect(fields()).toEqual([
    'CURRENT PASSWORD*: [Enter Current Password]',
    'NEW PASSWORD*: [Enter New Password]',
    '✗ CONFIRM NEW PASSWORD*: [Enter New Password]',
  ]);
  // The current password and the repetition are both wrong here. The mismatch is told first, and
  // the wrong password only after the two new ones agree.
  await type('CURRENT PASSWORD', 'not this one');
  await type('NEW PASSWORD*', password);
  await type('CONFIRM NEW PASSWORD', 'Tovark');
  await press('SAVE');
  await see('The passwords entered don’t match');
  await type('CONFIRM NEW PASSWORD', password);
  await press('SAVE');
  await see('The current password is wrong.');
  await press('CLOSE');
  await type('CURRENT PASSWORD', demoPassword);
  await press('SAVE');
  await see('Delete Account');
  // The check is made against the stored credentials, so it holds only if the new password really
  // took effect.
  expect(await isPasswordOf(app.backend.store, record(), password)).toBe(true);
});

test('a proof of identity is reviewed before it counts', async () => {
  await app.open('layan', 'EditProfilePage');
  await press('Verify Now');
  // Nothing is picked yet, so the upload button is switched off.
  expect(await see('Add ID Proof')).toContain('✗\nUPLOAD ID PROOF');
  // The picture is published directly, which spares the test the picker; the page watches the same
  // observable.
  pickedIdProof.publish(
    new File([Uint8Array.of(0xff, 0xd8, 0xff, 0xe0)], 'card.jpg', { type: 'image/jpeg' }),
  );
  // The first upload fails and the second succeeds without another pick, so the picked file must
  // outlive a failure.
  await app.pressInVain('UploadIdProof', 'UPLOAD ID PROOF');
  await press('UPLOAD ID PROOF');
  await see('Thank you Your ID card has been added properly.');
  await press('GO BACK');
  await see('Our team is reviewing your ID.');
  systemBack();
  // The approval happens behind the app's back. Opening the profile again shows it, because an
  // unapproved proof makes the page ask for the record.
  app.backend.store.update(members, 'member-layan', { idProofApproved: true });
  void pushPage('EditProfilePage');
  await see('ID Verified');
});

// Noura can't be deleted because of her rentals or requests and is led to the support form, which
// already has her name. Layan can, after one failed attempt.
test('who still lends is sent to support, and who leaves is gone', async () => {
  await app.open('noura', 'AccountSettingsPage');
  await pressAll('Delete Account', "YES, I'M SURE");
  await see('Delete Account You still have rentals or requests');
  await pressAll('LATER', 'Delete Account', "YES, I'M SURE", 'CONTACT SUPPORT');
  await see('HOW CAN WE HELP YOU?');
  expect(fields()).toContain('FULL NAME*: Noura Al-Otaibi');

  // Fills what is remembered for the next sign-in, so that the last check can prove it was
  // cleared.
  await rememberSignIn({ email: 'layan@zumbal.example', password: demoPassword });
  await app.open('layan', 'AccountSettingsPage');
  app.failNext('DeleteAccount', { status: 503 });
  await pressAll('Delete Account', "YES, I'M SURE");
  await see('Service is unavailable.');
  await pressAll('CLOSE', 'Delete Account', "YES, I'M SURE");
  await see('Delete Account Your account has been deleted successfully');
  // The message outlives a step back, as OK can still be pressed afterwards.
  systemBack();
  await press('OK');
  await see('EXPLORE THE APP');
  expect([isSignedIn(), await readRememberMe(), await readSavedEmail()]).toEqual([false, false, '']);
});

test('who joined with Apple has its tokens revoked once the account is gone, while still signed in, and doesn’t wait long for it', async () => {
  app.backend.store.update(members, 'member-layan', { socialType: 'Apple' });
  await app.open('layan', 'AccountSettingsPage');
  // The first deletion fails, so Apple has been asked but nothing may be revoked: the account
  // still exists.
  app.failNext('DeleteAccount', { status: 503 });
  await pressAll('Delete Account', "YES, I'M SURE", 'CLOSE');
  expect(atApple).toEqual(['asks']);
  await whileTimeFlies(async () => {
    await pressAll('Delete Account', "YES, I'M SURE");
    await see('Your account has been deleted successfully');
  });
  // The first entry belongs to the failed attempt. The second attempt asks anew, and revokes
  // before the member is signed out.
  expect(atApple.slice(1)).toEqual(['asks', 'revokes, signed in: true']);
});

test('a photo is cut out before others see it, and who leaves halfway keeps the one before', async () => {
  // Reads the record anew at each call, so it can be polled and compared over time.
  const photo = () => record()?.profileImage;
  await app.open('layan', 'EditProfilePage');
  await pressForPhotos('Add a photo', 'tent-1');
  // Closing the crop page gives no image, so nothing is sent and the photo stays null.
  await press('Close');
  expect(photo()).toBeNull();
  await pressForPhotos('Add a photo', 'tent-1');
  await press('CROP');
  await see('[Remove photo]');
  const first = photo();
  expect(first).toBeTruthy();
  await pressForPhotos('Change photo', 'lens-1');
  app.failNext('UpdatePersonalInfo', { status: 503 });
  // The cropped picture is sent again by RETRY, without being picked or cut out a second time.
  await pressAll('CROP', 'RETRY');
  await expect.poll(photo).not.toBe(first);
  expect(photo()).toBeTruthy();
});

test('what a member doesn’t want to be told of is switched off, unless the back end refuses', async () => {
  await app.open('layan', 'NotificationSettingsPage');
  const names = ['Push Notifications', 'Order Emails', 'Promotional Emails'];
  const before = names.map(isChosen);
  // The order matches the names above, since both lists are read by the same index.
  const wants = () => [record()?.pushNotifications, record()?.orderEmails, record()?.promotionalEmails];
  for (const [index, name] of names.entries()) {
    // Flips one value in a copy and leaves the other two, so the comparison also fails if a switch
    // changes its neighbour.
    const changed = wants().with(index, !before[index]);
    await press(name);
    await expect.poll(wants).toEqual(changed);
  }
  await expect.poll(() => names.map(isChosen)).toEqual(before.map((wanted) => !wanted));
  // The choice about push notifications is also kept in the app's own store, apart from the
  // record.
  expect(await readPushEnabled()).toBe(!before[0]);
  await app.pressInVain('UpdatePersonalInfo', 'Order Emails');
  // After the refused change the switch must show what is stored, not what was pressed.
  await expect.poll(() => isChosen('Order Emails')).toBe(!before[1]);
});
