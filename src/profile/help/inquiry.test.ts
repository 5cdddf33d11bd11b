/*
 * Runs the inquiry helpers and the contact controller against a local test back end, from what was
 * typed to the mail that support gets. The first test takes a member's question about an item
 * through a lost answer, a failure and a refusal; the second starts without a member or an item.
 * Both need the setup, which fills the shared member and the configured inquiry types.
 */
import { beforeAll, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import { appValues } from '#core/app_values.ts';
import { currentMember } from '#core/current_member.ts';
import { userInfoController } from '#member/user_info_controller.ts';

import { backendForTests, dataOf } from '../../../local_backend/testing.ts';
import { contactUsController } from './contact_us_controller.ts';
import { canSubmit, firstInquiry, inquiryBody, letterCount, unsentInquiry } from './inquiry.ts';

const backend = backendForTests();

beforeAll(async () => {
  backend.callAs('faisal');
  await userInfoController.add({ type: 'UserInfoRequested' });
  appValues.configuredInquiryTypes = dataOf(await callBackend('getAllConfigurations'))?.inquiryTypes ?? [];
});

const noOrigin = { productId: null, memberId: null };

test('a question about an item reaches support with the item and the member', async () => {
  const origin = { productId: 'family-tent-for-6', memberId: 'member-faisal' };
  // It was typed before the member looked something up.
  unsentInquiry(origin).publish({ message: 'Is it waterproof?', email: 'guest@mail.example' });
  // Another item has a draft of its own, so this later message must not replace the one typed for
  // the tent.
  unsentInquiry({ productId: 'kayak-for-two' }).publish({ message: 'Is it heavy?' });
  const inquiry = firstInquiry(currentMember.value ?? null, origin);
  const body = inquiryBody(inquiry, origin);
  expect(body).toMatchObject({
    ...origin,
    fullName: 'Faisal Al-Harbi',
    email: 'faisal@zumbal.example',
    mobile: expect.stringMatching(/^\+966 5\d{8}$/),
    subject: '',
    inquiryType: 'ad05f775-c648-4adb-972b-e0baa534bf5a',
  });
  const send = () => contactUsController.add({ type: 'ContactUsSubmitted', body });
  backend.standIns.failNext({ path: 'api/ContactUs/SubmitContactUs', lost: true });
  expect((await send()).type).toBe('ContactUsSent');
  backend.standIns.failNext({ path: 'api/ContactUs/SubmitContactUs', status: 503 });
  expect((await send()).type).toBe('ContactUsFailed');
  backend.standIns.failNext({ path: 'api/ContactUs/SubmitContactUs', refusal: 'Closed' });
  expect(await send()).toEqual({ type: 'ContactUsFailed', message: 'Closed' });
  expect(await send()).toEqual({ type: 'ContactUsSent' });
  // Two of the four sends ended as ContactUsSent with the same body, yet support may have only one
  // mail.
  const [mail, repeated] = backend.outbox.messages('support@zumbal.example');
  expect(repeated).toBeUndefined();
  expect(mail?.subject).toBe('A question about an item: Family tent for 6');
  expect(mail?.text).toMatch(/Is it waterproof\?[^]*faisal@zumbal\.example[^]*member-faisal/);
});

test('outside an account nobody is named, and an address and a number are needed', () => {
  const subject = appValues.configuredInquiryTypes[1] ?? null;
  unsentInquiry(noOrigin).publish({ fullName: 'Huda' });
  const guest = { ...firstInquiry(null, noOrigin), subject, message: ' hi ' };
  expect(guest.fullName).toBe('Huda');
  // The spaces around "hi" aren't counted, so four characters make 2 letters.
  expect(letterCount(guest.message)).toBe(2);
  expect(inquiryBody(guest, noOrigin)).not.toHaveProperty('memberId');
  // Subject and message are there, but without a memberId an email and a number are both needed,
  // and the email is still empty.
  expect(canSubmit(guest, noOrigin)).toBe(false);
  expect(canSubmit(guest, { memberId: 'member-faisal' })).toBe(true);
  const phone = { ...guest.phone, number: '512345678' };
  expect(canSubmit({ ...guest, email: 'a@b.example', phone }, noOrigin)).toBe(true);
});
