import type { Page } from '@playwright/test';

import { demoEmails, demoPassword } from '../local_backend/market/people.ts';
import { expect, test } from './support/journey.ts';
import { closeKeyboard, opened, openKeyboard, press, searchPrompt, tab } from './support/open_app.ts';
import { playPhone, Refusal } from './support/played_phone.ts';

// One build serves both systems.
test.describe.configure({ mode: 'default' });

const photos = (page: Page) => opened(page, 'AddIdProofPage').getByRole('figure');
const site = 'https://zumbal.com';

for (const system of ['android', 'ios'] as const) {
  test(`the app on a phone: ${system}`, async ({ browser, backend, phoneClient }) => {
    const phone = await playPhone(browser, { system, dist: phoneClient, backend: backend.address });

    // The first start, and signing in.
    await press(phone.page, 'GO!');
    // What follows the first choices loads as long as the splash.
    await expect(async () => {
      await phone.page.clock.fastForward(3000);
      await expect(opened(phone.page, 'IntroScreen')).toBeVisible({ timeout: 500 });
    }).toPass();
    await press(phone.page, 'SKIP');
    if (system === 'ios') await press(phone.page, 'NEXT');
    await press(phone.page, 'HAVE AN ACCOUNT? SIGN IN');
    // The phone's project isn't ready for Google and the others yet.
    await expect(phone.page.getByRole('button', { name: /^Sign in with/ })).toHaveCount(0);
    await phone.page.getByLabel('Email').fill(demoEmails.renter);
    await phone.page.getByPlaceholder('Enter Password').fill(demoPassword);
    await press(phone.page, 'SIGN IN');
    for (const step of ['NEXT', 'NEXT', 'NEXT', 'GOT IT']) await press(phone.page, step);
    await opened(phone.page, 'NotificationCategoriesPrompt').getByRole('button', { name: 'NEXT' }).click();
    await expect.poll(() => phone.calls).toContain('OneSignalCapacitor.optInPushSubscription');

    // A link. The phone hands over the one that starts the app twice; this one has found it open.
    await phone.notify('App', 'appUrlOpen', { url: `${site}/en/profile` });
    await expect.poll(() => phone.styleAfterUnfolding()).toBe('DARK');
    await phone.page.getByRole('button', { name: 'Verify Now' }).click();

    // Photos: one that the phone doesn't allow, one that the member doesn't want, one that is taken.
    const refusals = ['User denied access to camera', 'User cancelled photos app'];
    phone.answer({
      'Camera.getPhoto'(options) {
        const refusal = refusals.shift();
        if (refusal) throw new Refusal(refusal);
        return phone.camera.getPhoto(options);
      },
    });
    await press(phone.page, 'TAKE A PHOTO');
    await phone.page
      .getByRole('alert')
      .filter({ hasText: 'Zumbal isn’t allowed to use the camera.' })
      .click();
    await press(phone.page, 'TAKE A PHOTO');
    await expect(phone.page.getByRole('alert')).toHaveCount(0);
    await press(phone.page, 'TAKE A PHOTO');
    await expect(photos(phone.page)).toHaveCount(1);

    // No phone says that its line is dead while it writes a photo, but the member isn't kept waiting for long.
    await backend.failNext({ path: 'api/Account/UploadIdProof', silent: true });
    await press(phone.page, 'UPLOAD ID PROOF');
    const failure = phone.page.getByRole('dialog').filter({ hasText: 'check your internet connection' });
    await expect(async () => {
      await phone.page.clock.fastForward(100_000);
      await expect(failure).toBeVisible({ timeout: 1000 });
    }).toPass();
    await failure.getByRole('button').click();
    await expect(photos(phone.page)).toHaveCount(1);

    // Pushes: one without anything for the app, and one that starts it.
    const push = (additionalData?: object) => ({ notificationId: 'push-1', title: 'News', additionalData });
    await phone.notify('OneSignalCapacitor', 'notificationForegroundWillDisplay', push());
    await phone.notify('OneSignalCapacitor', 'notificationClick', { notification: push(), result: {} });
    await expect(opened(phone.page, 'AddIdProofPage')).toBeVisible();

    // The system ends the app while the camera is open. Android hands the photo to the next start.
    await phone.page.getByRole('button', { name: 'Delete' }).click();
    let options = {};
    phone.answer({
      'Camera.getPhoto'(asked) {
        options = asked;
        return new Promise(() => {});
      },
    });
    // Whoever taps twice gets one camera.
    const cameras = (): number => phone.calls.filter((call) => call === 'Camera.getPhoto').length;
    const camerasBefore = cameras();
    await phone.page.getByRole('button', { name: 'TAKE A PHOTO' }).dblclick();
    await expect.poll(() => phone.calls.at(-1)).toBe('Camera.getPhoto');
    expect(cameras()).toBe(camerasBefore + 1);
    const link = { url: `${site}/en/profile` };
    phone.answer({ 'App.getLaunchUrl': () => link });
    await phone.restart(
      // A phone hands over the link that starts the app a second time, as if it had just been opened.
      { plugin: 'App', event: 'appUrlOpen', data: link },
      {
        plugin: 'App',
        event: 'appRestoredResult',
        data: {
          pluginId: 'Camera',
          methodName: 'getPhoto',
          success: true,
          data: phone.camera.getPhoto(options),
        },
      },
    );
    await phone.page.getByRole('button', { name: 'Verify Now' }).click();
    await expect(photos(phone.page)).toHaveCount(system === 'android' ? 1 : 0);
    expect(phone.camera.keptFiles).toEqual([]);
    await press(phone.page, 'Close');

    // Two quick taps on Back close one page.
    await phone.notify('App', 'appUrlOpen', { url: `${site}/en/contactus` });
    const back = opened(phone.page, 'ContactUsPage').getByRole('button', { name: 'Back' });
    await back.hover({ trial: true });
    const { x = 0, y = 0 } = (await back.boundingBox()) ?? {};
    await phone.page.clock.pauseAt(await phone.page.evaluate(() => Date.now() + 1000));
    await phone.page.touchscreen.tap(x + 10, y + 10);
    await expect(opened(phone.page, 'ContactUsPage')).toHaveCount(0);
    await phone.page.touchscreen.tap(x + 10, y + 10);
    await phone.page.clock.resume();
    await expect(opened(phone.page, 'EditProfilePage')).toBeVisible();

    await press(phone.page, 'Back');
    await expect(opened(phone.page, 'MainShell')).toBeVisible();

    // A search for which the member looks something up in another app.
    await searchPrompt(phone.page).click();
    await openKeyboard(phone.page);
    await closeKeyboard(phone.page);
    await press(phone.page, 'Back');
    await expect(tab(phone.page, 'Post')).toBeVisible();
    expect(phone.calls.includes('Keyboard.setAccessoryBarVisible')).toBe(system === 'ios');

    // A push starts the app.
    phone.answer({ 'App.getLaunchUrl': () => undefined });
    await phone.restart({
      plugin: 'OneSignalCapacitor',
      event: 'notificationClick',
      data: { notification: push({ target: 'NotificationType.changePassword', object: '{}' }), result: {} },
    });
    await expect(opened(phone.page, 'ChangePasswordPage')).toBeVisible();

    // Back from the first page leaves the app as it is.
    if (system === 'android') {
      await phone.notify('App', 'backButton', { canGoBack: false });
      await expect(opened(phone.page, 'ChangePasswordPage')).toHaveCount(0);
      // While the page loads, the back action waits with it.
      await expect(phone.page.getByRole('button', { name: 'Search' })).toBeVisible();
      await phone.notify('App', 'backButton', { canGoBack: false });
      await expect.poll(() => phone.calls).toContain('App.minimizeApp');
    }
    await phone.close();
  });
}
