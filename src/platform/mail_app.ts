import { openAddress } from './address_opener.ts';
import { deviceAnswers, runsOnPhone } from './device_answers.ts';
import { isIos } from './platform_name.ts';

export interface MailApp {
  readonly name: string;
  /** On Android the app's package, on iOS the address that it answers to. */
  readonly target: string;
}

/** The phone projects name the same targets, or the system hides them from the app. */
const androidMailApps: readonly MailApp[] = [
  { name: 'Gmail', target: 'com.google.android.gm' },
  { name: 'Outlook', target: 'com.microsoft.office.outlook' },
  { name: 'Samsung Email', target: 'com.samsung.android.email.provider' },
  { name: 'Yahoo Mail', target: 'com.yahoo.mobile.client.android.mail' },
];

const iosMailApps: readonly MailApp[] = [
  { name: 'Mail', target: 'message://' },
  { name: 'Gmail', target: 'googlegmail://' },
  { name: 'Outlook', target: 'ms-outlook://' },
  { name: 'Yahoo Mail', target: 'ymail://' },
];

async function installedMailApps(): Promise<MailApp[]> {
  if (!runsOnPhone) return (deviceAnswers.mailApps ?? []).map((name) => ({ name, target: name }));
  const { AppLauncher } = await import('@capacitor/app-launcher');
  const known = isIos() ? iosMailApps : androidMailApps;
  const installed = await Promise.all(
    known.map(async ({ target }) => {
      const { value } = await AppLauncher.canOpenUrl({ url: target }).catch(() => ({ value: false }));
      return value;
    }),
  );
  return known.filter((_, index) => installed[index]);
}

/** Opens one mail app. */
export async function openMailApp(app: MailApp): Promise<boolean> {
  if (!runsOnPhone) return true;
  const { AppLauncher } = await import('@capacitor/app-launcher');
  const { completed } = await AppLauncher.openUrl({ url: app.target }).catch(() => ({ completed: false }));
  return completed;
}

/**
 * Opens the device's mail app. With several installed it opens none and gives them, for the member to choose. One that
 * isn't known here opens with a new mail.
 */
export async function openAnyMailApp(): Promise<{ opened: boolean; choices: MailApp[] }> {
  const installed = await installedMailApps();
  const [only] = installed;
  if (only && installed.length === 1) return { opened: await openMailApp(only), choices: [] };
  if (!only && runsOnPhone) return { opened: await openAddress('mailto:'), choices: [] };
  return { opened: false, choices: installed };
}
