import { beforeEach, expect, test, vi } from 'vitest';

const phone = vi.hoisted((): { open?: (link: { url: string }) => void } => ({}));
const link = { url: 'https://zumbal.example/verifyemail?verificationcode=123456' };

vi.mock('./device_answers.ts', () => ({ runsOnPhone: true }));
vi.mock('@capacitor/app', () => ({
  App: {
    getLaunchUrl: async () => link,
    addListener: async (_event: string, open: Required<typeof phone>['open']) => void (phone.open = open),
  },
}));

beforeEach(() => {
  vi.resetModules();
  delete phone.open;
});

/** The web view loads the page; gives the links that are followed from then on. */
async function load(type: NavigationTimingType): Promise<(string | undefined)[]> {
  vi.spyOn(performance, 'getEntriesByType').mockReturnValue([{ type } as PerformanceNavigationTiming]);
  const { onLink, readLaunchLink } = await import('./links.ts');
  const followed = [(await readLaunchLink())?.href];
  onLink(({ href }) => followed.push(href));
  await expect.poll(() => phone.open).toBeDefined();
  return followed;
}

test('the link that starts the app is followed once, though the phone tells it twice', async () => {
  const followed = await load('navigate');
  phone.open?.(link);
  expect(followed).toEqual([link.url]);
  phone.open?.(link);
  expect(followed).toEqual([link.url, link.url]);
});

test('a web view that the phone has emptied and loads again follows no old link, but a new one', async () => {
  const followed = await load('back_forward');
  expect(followed).toEqual([undefined]);
  phone.open?.(link);
  expect(followed).toEqual([undefined, link.url]);
});
