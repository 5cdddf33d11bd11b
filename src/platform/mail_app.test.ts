/*
 * Runs the mail app choice as on an iPhone, with a launcher that knows the addresses in
 * `phone.installed` and notes each one opened. One installed app opens directly, none leads to a
 * new mail, and several are only offered.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { openAnyMailApp, openMailApp } from './mail_app.ts';

const phone = vi.hoisted(() => ({ installed: [] as string[], opened: [] as string[] }));

vi.mock('./device_answers.ts', () => ({ runsOnPhone: true, deviceAnswers: {} }));
vi.mock('./platform_name.ts', () => ({ isIos: () => true, isAndroid: () => false }));
vi.mock('@capacitor/app-launcher', () => ({
  AppLauncher: {
    canOpenUrl: async ({ url }: { url: string }) => ({ value: phone.installed.includes(url) }),
    async openUrl({ url }: { url: string }) {
      phone.opened.push(url);
      return { completed: true };
    },
  },
}));

// A fresh list keeps the openings of one row out of the next.
beforeEach(() => void (phone.opened = []));

test.each([
  ['the only mail app', ['googlegmail://'], ['googlegmail://'], []],
  ['a new mail where none is known', [], ['mailto:'], []],
  ['nothing where there is a choice', ['message://', 'ms-outlook://'], [], ['Mail', 'Outlook']],
])('a phone opens %s', async (_what, installed, opened, choices) => {
  phone.installed = installed;
  const answer = await openAnyMailApp();
  expect([answer.opened, phone.opened]).toEqual([opened.length > 0, opened]);
  expect(answer.choices.map(({ name }) => name)).toEqual(choices);
  const last = answer.choices.at(-1);
  if (last) await openMailApp(last);
  // Where there was a choice, the last one, Outlook, has now been opened by hand; otherwise the
  // first opening still stands alone.
  expect(phone.opened.at(-1)).toBe(opened[0] ?? 'ms-outlook://');
});
