// npm run webkit: a short journey through the built app in WebKit, the engine of every browser on an iPhone. When it
// fails, test-results/webkit.png shows what was on the screen.
import { mkdirSync, writeFileSync } from 'node:fs';

import { startOwnBackend } from '../e2e/support/local_backend.ts';
import { settled } from '../e2e/support/open_app.ts';
import { demoEmails, demoPassword } from '../local_backend/market/people.ts';
import { type Browser, keepsWhatItGets, startWebKit } from './webkit_driver.ts';

/**
 * The listing that gets a photo in addPhoto and is published after the restart, found by this
 * label both times.
 */
const draft = 'Draft Interview mic';

/**
 * Preferences are stored before the app loads for the first time, so it already starts with them.
 */
async function openAsGuest(browser: Browser, address: string): Promise<void> {
  // A page of the same site, in which the app doesn't run yet.
  await browser.open(`${address}/icon.svg`);
  // The function travels to the page as source text and can't reach this file's variables, so the
  // preferences are handed over as an argument.
  await browser.run((preferences) => {
    for (const [name, value] of Object.entries(preferences))
      localStorage.setItem(`zumbal.preference.${name}`, String(value));
  }, settled);
  await browser.open(address);
  await browser.tap('button', 'EXPLORE THE APP');
}

/**
 * Ends on the Account tab, from where followLink goes on.
 */
async function lookAround(browser: Browser): Promise<void> {
  await browser.see('article');
  await browser.seeAllDrawn();
  await browser.tap('article');
  await browser.see('button', 'CHECK AVAILABILITY');
  await browser.seeAllDrawn();
  await browser.tap('button', 'Back');
  for (const tab of ['Categories', 'My Rentals', 'Account']) {
    await browser.tap('nav button', tab);
    await browser.seeAllDrawn();
  }
}

/**
 * The link's address is written to the body instead of being opened, so it can be waited for like
 * anything else on the page. tapInFrame has returned to the outer page by then, which is where the
 * attribute is.
 */
async function followLink(browser: Browser): Promise<void> {
  await browser.tap('button', 'Privacy & Policy');
  await browser.run(() => {
    window.open = (address) => {
      document.body.dataset['opened'] = String(address);
      return null;
    };
  });
  await browser.tapInFrame('a', 'Write to us');
  await browser.see('[data-opened^="mailto:"]');
  await browser.tap('button', 'Back');
}

/**
 * Signs in as the lender first; the restarted window relies on this sign-in.
 */
async function addPhoto(browser: Browser): Promise<void> {
  await browser.tap('button', 'HAVE AN ACCOUNT? SIGN IN');
  await browser.type('EMAIL ADDRESS*', demoEmails.lender);
  await browser.type('PASSWORD*', demoPassword);
  await browser.tap('button', 'SIGN IN');
  await browser.tap('nav button', 'Post');
  await browser.tap('button', draft);
  await browser.tap('button', 'Photos');
  // Nobody is there to choose one from the gallery.
  await browser.run(async () => {
    const picture = await fetch('/pictures/items/camera-1.webp');
    const chosen = new DataTransfer();
    chosen.items.add(new File([await picture.blob()], 'camera.webp', { type: 'image/webp' }));
    // Stands in for the file chooser on every input until the page is loaded again: the click sets
    // the files and sends the change event itself.
    HTMLInputElement.prototype.click = function choose() {
      this.files = chosen.files;
      this.dispatchEvent(new Event('change'));
    };
  });
  await browser.tap('button', 'UPLOAD PHOTOS FROM GALLERY');
  await browser.see('img[src^="blob:"]');
}

/**
 * Doesn't sign in or choose a photo again, so both must have been kept from the earlier window. A
 * blob: address ends with its page, so the picture seen here was made anew from what was stored.
 */
async function publishAfterRestart(browser: Browser, address: string): Promise<void> {
  await browser.open(address);
  await browser.tap('nav button', 'Post');
  await browser.tap('button', draft);
  await browser.see('img[src^="blob:"]');
  await browser.seeAllDrawn();
  await browser.tap('button', 'FINISH');
  await browser.tap('button', 'PUBLISH NOW!');
  await browser.see('h2', 'Your Item is now live');
}

/** This engine's software drawing crashes now and then: the browser is started anew, twice at most. */
async function travel(crashes = 0): Promise<void> {
  const backend = await startOwnBackend();
  const openWindow = await startWebKit();
  let browser = await openWindow();
  try {
    await openAsGuest(browser, backend.address);
    await lookAround(browser);
    await followLink(browser);
    await addPhoto(browser);
    // Safari keeps nothing between driven windows, so the journey ends there without publishing.
    if (keepsWhatItGets) {
      await browser.end();
      browser = await openWindow();
      await publishAfterRestart(browser, backend.address);
    }
  } catch (failure) {
    // A browser that can't even give a picture of its screen counts as crashed. With a picture,
    // the failure is the app's and is thrown at once. Without one, travel starts again while
    // crashes is 0 or 1, so the third run is the last.
    const screen = await browser.screen().catch(() => null);
    if (screen) {
      mkdirSync('test-results', { recursive: true });
      writeFileSync('test-results/webkit.png', screen, 'base64');
    } else if (crashes < 2) {
      return await travel(crashes + 1);
    }
    throw failure;
  } finally {
    // This is the second window if the restart took place. Its end() swallows failures, so the
    // back end is stopped even after a crash.
    await browser.end();
    await backend.stop();
  }
}

try {
  await travel();
  console.log('The app works in WebKit.');
} catch (failure) {
  console.error(failure);
  process.exitCode = 1;
}
// Driver programs that still run could keep the process alive. Leaving explicitly also triggers
// the exit handlers that kill them, and the exit code set above stays.
process.exit();
