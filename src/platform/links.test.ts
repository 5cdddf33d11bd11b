/*
 * Plays a phone that names its launch link and opens others, and checks which of them reach the
 * app. `load` stands for one loading of the page: the modules start anew, while the history made
 * before each test stays, so a second `load` within a test knows what was followed earlier.
 */
import { beforeEach, expect, test, vi } from 'vitest';

const link = { url: 'https://zumbal.example/verifyemail?verificationcode=123456' };
const newerLink = { url: 'https://zumbal.example/en/profile' };
const phone = vi.hoisted((): { launch?: { url: string }; open?: (link: { url: string }) => void } => ({}));

vi.mock('./device_answers.ts', () => ({ runsOnPhone: true }));
vi.mock('@capacitor/app', () => ({
  App: {
    getLaunchUrl: async () => phone.launch,
    addListener: async (_event: string, open: Required<typeof phone>['open']) => void (phone.open = open),
  },
}));

/** What the web view keeps of the page begins with the app. */
beforeEach(() => {
  const history = {
    state: null as unknown,
    // Keeps a copy, as a browser's history does.
    replaceState: (state: unknown) => void (history.state = structuredClone(state)),
  };
  vi.stubGlobal('window', { history });
  phone.launch = link;
});

/** The web view loads the page; gives the links that are followed from then on. */
async function load(): Promise<(string | undefined)[]> {
  vi.resetModules();
  delete phone.open;
  const { onLink, readLaunchLink } = await import('./links.ts');
  const followed = [(await readLaunchLink())?.href];
  onLink(({ href }) => followed.push(href));
  // `onLink` adds its listener only after several awaits, so a link opened sooner would find
  // nobody.
  await expect.poll(() => phone.open).toBeDefined();
  return followed;
}

test('the link that starts the app is followed once, though the phone tells it twice', async () => {
  const followed = await load();
  // The first opening repeats the launch link and is dropped; the second counts as a real one.
  phone.open?.(link);
  expect(followed).toEqual([link.url]);
  phone.open?.(link);
  expect(followed).toEqual([link.url, link.url]);
});

test('a web view that the phone has emptied and loads again follows no old link, but a new one', async () => {
  await load();
  const followed = await load();
  expect(followed).toEqual([undefined]);
  // After the reload there is no launch link to repeat, so even the first opening is followed.
  phone.open?.(link);
  expect(followed).toEqual([undefined, link.url]);
  phone.open?.(newerLink);
  phone.launch = newerLink;
  expect(await load()).toEqual([undefined]);
});

test('a link that finds the web view emptied is followed once it is loaded again', async () => {
  await load();
  phone.launch = newerLink;
  expect(await load()).toEqual([newerLink.url]);
});
