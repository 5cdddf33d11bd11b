import type { Page } from '@playwright/test';

import { compose, composeOn } from './support/composed_word.ts';
import { holdNext } from './support/held_request.ts';
import { expect, test } from './support/journey.ts';
import { openApp, opened, returnToApp, settled, signIn, tab } from './support/open_app.ts';

/** By the renter, on another phone: as long as before, and a day later. Gives the new last day of its month. */
async function moveByADay(page: Page, token: string, item: string): Promise<number> {
  const ask = async <Data>(name: string, data: object): Promise<Data> => {
    const reply = await page.request.post(`/api/Order/${name}`, { headers: { token, lang: 'en' }, data });
    return ((await reply.json()) as { data: Data }).data;
  };
  const { rentals } = await ask<{ rentals: { id: string; name: string }[] }>('GetRentals', {
    rentingFlag: true,
  });
  const OrderId = rentals.find(({ name }) => name.includes(item))?.id;
  const order = await ask<{ fromDate: string; toDate: string }>('GetOrderDetails', { OrderId });
  const later = (date: string) => new Date(Date.parse(date) + 86_400_000).toISOString().slice(0, 10);
  const moved = { fromDate: later(order.fromDate), toDate: later(order.toDate) };
  await ask('EditOrderDetails', { ...order, ...moved });
  return Number(moved.toDate.slice(-2));
}

interface SentPush {
  text: string;
  link: string;
}

test('a renter and a lender settle a request and write to each other, in two languages', async ({
  page: faisal,
  browser,
  backend,
  baseURL,
}) => {
  const noura = await browser.newPage({ baseURL: baseURL ?? '' });
  const device = { notificationPermission: 'granted' } as const;
  const token = await signIn(faisal);
  await openApp(faisal, { device, preferences: settled, token });
  await openApp(noura, { preferences: { ...settled, lanCode: 'ar' }, token: await signIn(noura, 'lender') });

  // The lender answers from her notifications, and is offered nothing more there.
  const bell = noura.getByRole('button', { name: 'التنبيهات' });
  await expect(bell).toHaveClass(/unread/);
  await bell.click();
  // Once he has changed it, the new notice takes the place of the first one.
  const request = /(لديك|تعديل) طلب (من )?فيصل ح/;
  const tile = opened(noura, 'NotificationsPage').getByRole('listitem').filter({ hasText: request });
  await expect(tab(faisal, 'Home')).toBeVisible();
  await expect(tile).toContainText('3 أيام');
  await moveByADay(faisal, token, 'Zoom lens');
  await tile.getByRole('button', { name: 'رفض' }).click();
  await expect(opened(noura, 'ReasonSheet')).toContainText('رفض هذا الطلب');
  await noura.goBack();
  await tile.getByRole('button', { name: 'قبول' }).click();
  // She says yes to what she reads, and is told that it was something else before.
  await expect(noura.getByRole('dialog')).toContainText('غيّر المستأجر هذا الطلب');
  await expect(noura.getByRole('dialog')).toContainText('3 أيام');
  // What he changes before she has answered isn't what she says yes to, either.
  const lastDay = await moveByADay(faisal, token, 'Zoom lens');
  await noura.getByRole('button', { name: 'نعم أنا متأكد' }).click();
  await expect(noura.getByRole('dialog')).toContainText(new RegExp(`–\\s*${lastDay} `));
  await noura.getByRole('button', { name: 'نعم أنا متأكد' }).click();
  await expect(tile).toBeVisible();
  await expect(tile.getByRole('button', { name: 'قبول' })).toHaveCount(0);
  await tile.getByRole('button', { name: request }).click();
  await opened(noura, 'OrderDetailsScreen').waitFor();
  await noura.goBack();

  // The renter hears of it while his app is open.
  await faisal.getByRole('button', { name: /Noura O\S* accepted your request/ }).click();
  const order = opened(faisal, 'RequestDetailsScreen');
  await expect(order).toContainText('Scheduled for rent');

  // A message that fails to go stays where it was typed.
  await order.getByRole('button', { name: 'SEND MESSAGE' }).click();
  const chat = opened(faisal, 'ChatPage');
  const field = chat.getByRole('textbox');
  await compose(field, 'Thank you! I’ll come at five.');
  await backend.failNext({ path: 'api/Order/SendMessage', refusal: 'Please try again.' });
  await field.press('Enter');
  await faisal.getByRole('dialog').getByRole('button', { name: 'CLOSE' }).click();
  await expect(field).toHaveValue('Thank you! I’ll come at five.');

  // While it travels it can't be sent again, also not by leaving and coming back. What is typed meanwhile stays.
  const letSend = await holdNext(faisal, 'api/Order/SendMessage');
  const sent = faisal.waitForRequest('**/SendMessage');
  await chat.getByRole('button', { name: 'Send' }).click();
  expect((await sent).postDataJSON()).toMatchObject({ DestinationId: 'member-noura' });
  await faisal.goBack();
  await order.getByRole('button', { name: 'SEND MESSAGE' }).click();
  await expect(field).toHaveValue('Thank you! I’ll come at five.');
  await expect(chat.getByRole('button', { name: 'Send' })).toBeDisabled();
  await field.press('Control+End');
  await field.press('Space');
  await composeOn(field, 'Plea');
  letSend();
  await expect(chat.getByRole('listitem').last()).toContainText('Thank you! I’ll come at five.');
  // The keyboard still has the word open, and writes it once more with the next letter.
  await composeOn(field, 'Please', 4);
  await chat.getByRole('button', { name: 'Send' }).click();
  await expect(chat.getByRole('listitem').last().getByText('Please')).toHaveText(/^ Please$/);
  await expect(field).toHaveValue('');

  // A page that is left takes the focus away itself. The open words stay, also when they begin like the message before.
  await field.fill('Please!');
  const letNext = await holdNext(faisal, 'api/Order/SendMessage');
  await chat.getByRole('button', { name: 'Send' }).click();
  await field.press('Control+End');
  await composeOn(field, 'Please! Thanks');
  letNext();
  await expect(chat.getByRole('listitem').last()).toContainText('Please!');
  await faisal.goBack();
  await order.getByRole('button', { name: 'SEND MESSAGE' }).click();
  await expect(field).toHaveValue('Please! Thanks');

  // It is new to the lender, who answers.
  const openInbox = async () => {
    await tab(noura, 'حسابي').click();
    await noura.getByRole('button', { name: 'الرسائل' }).click();
  };
  await noura.goBack();
  await expect(bell).toHaveClass(/unread/);
  await openInbox();
  const row = opened(noura, 'MessagesInboxPage').getByRole('listitem').filter({ hasText: 'Please' });
  await expect(row.getByRole('article')).toHaveAttribute('data-unread', 'true');
  await row.getByRole('heading', { name: 'فيصل ح' }).click();
  await opened(noura, 'ChatPage').getByRole('textbox').fill('أهلاً وسهلاً');
  await opened(noura, 'ChatPage').getByRole('button', { name: 'إرسال' }).click();
  await expect(opened(noura, 'ChatPage').getByRole('listitem').last()).toContainText('أهلاً وسهلاً');
  await noura.goBack();
  const answered = opened(noura, 'MessagesInboxPage').getByRole('listitem').filter({ hasText: 'أهلاً' });
  await expect(answered.getByRole('article')).toHaveAttribute('data-unread', 'false');
  // What she has read there is no news at the bell, either.
  await noura.goBack();
  await tab(noura, 'الرئيسية').click();
  await expect(bell).not.toHaveClass(/unread/);
  await openInbox();
  // What she deletes, after a second thought, stays with him.
  await answered.getByRole('button', { name: 'حذف' }).click();
  await noura.getByRole('button', { name: 'لا', exact: true }).click();
  await expect(noura.getByRole('dialog')).toHaveCount(0);
  await answered.getByRole('button', { name: 'حذف' }).click();
  await noura.getByRole('button', { name: 'نعم أنا متأكد' }).click();
  await expect(answered).toHaveCount(0);
  const support = noura.getByRole('article').filter({ hasText: 'فريق زمبال' });
  await expect(support.getByRole('button', { name: 'حذف' })).toHaveCount(0);
  // Nobody writes to each other about a rental that was called off.
  await noura.getByRole('article').filter({ hasText: 'ألف مبروك' }).getByRole('button').first().click();
  await expect(opened(noura, 'ChatPage')).toContainText('لم يعد بإمكانك مراسلة المستخدم');
  await expect(opened(noura, 'ChatPage').getByRole('textbox')).toHaveCount(0);
  await noura.context().close();

  // The renter has closed the app. A tap on the push opens it with the answer, above the tabs.
  await faisal.goto('/icon.svg');
  const [push] = await backend.read<SentPush[]>('/outbox.json?to=member-faisal');
  expect(push?.text).toContain('has written to you');
  await faisal.goto(push?.link ?? '');
  await expect(chat.getByRole('listitem').last()).toContainText('أهلاً وسهلاً');
  await expect(field).toHaveValue('Please! Thanks');
  await faisal.goBack();
  await expect(tab(faisal, 'Home')).toBeVisible();
});

test('who reads older messages stays with them', { tag: '@own-device' }, async ({ page }) => {
  const orderId = 'order-pendingapproval-zoom-lens-70-200-mm-faisal';
  const lender = await signIn(page, 'lender');
  const write = (text: string) =>
    page.request.post('/api/Order/SendMessage', {
      headers: { token: lender },
      data: { OrderId: orderId, Message: text, DestinationId: 'member-faisal' },
    });
  for (let count = 1; count <= 15; count += 1) await write(`Message ${count}`);
  await openApp(page, {
    preferences: settled,
    token: await signIn(page),
    path: `/en/orderdetails?orderId=${orderId}`,
  });
  await page.getByRole('button', { name: 'SEND MESSAGE' }).click();
  const chat = opened(page, 'ChatPage');
  await expect(chat.getByText('Message 15')).toBeInViewport();
  await chat.getByText('Message 15').hover();
  await page.mouse.wheel(0, -600);
  const older = chat.getByText('Message 5', { exact: true });
  await expect(older).toBeInViewport();

  await write('Are you there?');
  const loaded = page.waitForResponse('**/api/Order/GetMessages');
  await returnToApp(page);
  await loaded;
  await expect(chat.getByRole('log')).toContainText('Are you there?');
  await expect(chat.getByRole('listitem').filter({ hasText: 'Are you there?' })).not.toBeInViewport();
  await expect(older).toBeInViewport();
  await chat.getByRole('textbox').fill('Yes, I am.');
  await chat.getByRole('textbox').press('Enter');
  await expect(chat.getByRole('listitem').filter({ hasText: 'Yes, I am.' })).toBeInViewport();
  // Each writer has a side.
  const sideOf = async (words: string): Promise<number> =>
    (await chat.getByRole('listitem').getByText(words).boundingBox())?.x ?? NaN;
  expect(await sideOf('Yes, I am.')).toBeGreaterThan((await sideOf('Are you there?')) + 100);

  // On an iPhone, a tap on the clock leads to the first one, past rows whose height nobody knows yet.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.evaluate(() => window.dispatchEvent(new Event('statusTap')));
  await expect(chat.getByText('Hi Noura')).toBeInViewport({ ratio: 1 });
  await page.emulateMedia({ reducedMotion: 'reduce' });

  // The newest notice is the first one, and moves nothing for whoever reads further down.
  await page.goBack();
  await page.goBack();
  await page.getByRole('button', { name: 'Notifications' }).click();
  const notices = opened(page, 'NotificationsPage');
  await notices.getByRole('listitem').first().hover();
  // Two changes in one moment don't keep the page from following the next one.
  await page.evaluate(() => {
    const { open } = XMLHttpRequest.prototype;
    XMLHttpRequest.prototype.open = function (method: string, address: string | URL) {
      open.call(this, method, address, true);
      if (!String(address).endsWith('GetAllNotifications')) return;
      XMLHttpRequest.prototype.open = open;
      queueMicrotask(() => document.dispatchEvent(new Event('visibilitychange')));
    };
  });
  const asked = page.waitForResponse('**/GetAllNotifications');
  await returnToApp(page);
  await asked;
  await page.mouse.wheel(0, 700);
  const words = await notices.getByRole('article').nth(4).getByRole('button').first().innerText();
  const read = notices.getByRole('button', { name: words });
  await expect(read).toBeInViewport();
  const placeOfRead = async (): Promise<number> => (await read.boundingBox())?.y ?? NaN;
  const length = async (): Promise<number> => (await notices.getByRole('list').boundingBox())?.height ?? NaN;
  const [place, lengthBefore] = [await placeOfRead(), await length()];
  await page.request.post('/api/Order/AcceptRejectOrder', {
    headers: { token: lender },
    data: { orderId, accept: true, extend: false },
  });
  await returnToApp(page);
  await expect.poll(length).toBeGreaterThan(lengthBefore + 50);
  await expect.poll(async () => Math.abs((await placeOfRead()) - place)).toBeLessThan(5);

  // Nor does a conversation that comes up from further down, with what was just written there.
  await page.goBack();
  await page.setViewportSize({ width: 390, height: 320 });
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Messages' }).click();
  const rows = opened(page, 'MessagesInboxPage').getByRole('listitem');
  await rows.first().hover();
  await page.mouse.wheel(0, 180);
  const readRow = rows.filter({ hasText: 'Yes, I am.' });
  const placeOfRow = async (): Promise<number> => (await readRow.boundingBox())?.y ?? NaN;
  await expect.poll(placeOfRow).toBeLessThan(100);
  const rowPlace = await placeOfRow();
  await page.request.post('/api/Order/SendMessage', {
    headers: { token: lender },
    data: { OrderId: 'order-onrent-pair-of-studio-lights-faisal', Message: 'Are they bright enough?' },
  });
  await returnToApp(page);
  await expect(rows.nth(1)).toContainText('Are they bright enough?');
  await expect.poll(async () => Math.abs((await placeOfRow()) - rowPlace)).toBeLessThan(5);
});

test('nobody has seen what came while another page lay above it, and a tapped message is there or missed', async ({
  page,
  backend,
}) => {
  const orderId = 'order-scheduledforrent-camera-drone-with-three-batteries-faisal';
  const [renter, lender] = [await signIn(page), await signIn(page, 'lender')];
  const ask = async (path: string, token: string, data: object) =>
    (await page.request.post(path, { headers: { token }, data })).json();
  const write = (text: string) => ask('/api/Order/SendMessage', lender, { OrderId: orderId, Message: text });
  const pushes = page.getByRole('button', { name: /Noura O\S* has written to you/ });
  await openApp(page, {
    device: { notificationPermission: 'granted' },
    preferences: settled,
    token: renter,
  });
  const bell = page.getByRole('button', { name: 'Notifications' });
  await bell.click();
  const list = opened(page, 'NotificationsPage');
  await list.getByRole('button', { name: 'TIPS' }).first().click();
  await expect(page.getByRole('dialog')).toContainText('when you receive it & on the last day');
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
  // Those with tips lie further down.
  await page.keyboard.press('Home');
  await list.getByRole('button', { name: 'Noura O accepted your request' }).click();
  const toChat = opened(page, 'OrderDetailsScreen').getByRole('button', { name: 'SEND MESSAGE' });
  const chat = opened(page, 'ChatPage');
  // Asking again would bring the same refusal.
  await backend.failNext({ path: 'api/Order/GetMessages', refusal: 'This order no longer exists.' });
  await toChat.click();
  await chat.getByRole('button', { name: 'GO BACK' }).click();
  await toChat.click();
  await expect(chat.getByRole('listitem')).toHaveCount(3);
  await page.goBack();

  await write('I have a case for you.');
  await expect(pushes).toBeVisible();
  const { data } = await (
    await page.request.get('/api/Account/GetUserInfo', { headers: { token: renter } })
  ).json();
  expect(data.hasUnreadNotifications).toBe(true);

  // What is known of the conversation is older than the message.
  await page.route('**/GetMessages', (route) => route.abort(), { times: 1 });
  await pushes.click();
  await expect(chat).toContainText('New messages could not be loaded.');
  await chat.getByRole('button', { name: 'RETRY' }).click();
  await expect(chat.getByRole('listitem').last()).toContainText('I have a case for you.');
  await write('And a strap.');
  await expect(chat.getByRole('listitem').last()).toContainText('And a strap.');
  // Nobody writes to each other about a rental that was called off.
  await ask('/api/Order/UpdateStatus', lender, { orderId, cancel: true });
  await expect(chat.getByRole('textbox')).toHaveCount(0);
  await page.goBack();
  await page.goBack();
  await expect(list).toBeVisible();
  await page.mouse.wheel(0, -2000);
  await expect(list.getByRole('listitem').first()).toContainText('Noura O had to cancel');
  await expect(list.getByRole('listitem').nth(1)).toContainText('Noura O has written to you');
  await page.goBack();
  await expect(bell).not.toHaveClass(/unread/);
});
