/*
 * Tells the app's name, id, version and build: a phone is asked through its plugin, a browser gets
 * fixed values.
 */
import { runsOnPhone } from './device_answers.ts';

export interface AppInformation {
  readonly name: string;
  readonly packageName: string;
  readonly version: string;
  readonly build: string;
}

/** For the browser, which can't tell: the version of package.json. */
export const browserAppInformation: AppInformation = {
  name: 'Zumbal',
  packageName: 'com.zumbal.app',
  version: '1.0.0',
  build: '1',
};

async function askPhone(): Promise<AppInformation> {
  const { App } = await import('@capacitor/app');
  const { name, id, version, build } = await App.getInfo();
  return { name, packageName: id, version, build };
}

/**
 * The promise itself is kept, so callers that come before the phone has answered share one
 * question.
 */
let asked: Promise<AppInformation> | undefined;

export function readAppInformation(): Promise<AppInformation> {
  // A failure turns into the browser's values and is kept like an answer; the phone isn't asked
  // again.
  asked ??= runsOnPhone
    ? askPhone().catch(() => browserAppInformation)
    : Promise.resolve(browserAppInformation);
  return asked;
}
