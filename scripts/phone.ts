import type { Browser, CDPSession, Page } from '@playwright/test';

/** What most members have: a phone four times slower than this machine, on a mobile network. */
const slownessOfProcessor = 4;
const mobileNetwork = {
  offline: false,
  /** Milliseconds there and back. */
  latency: 150,
  /** Bytes a second: 1.6 and 0.75 Mbit/s. */
  downloadThroughput: 200_000,
  uploadThroughput: 94_000,
};

/** Android's web views draw no text smaller than 8 px, and tell no smaller font size. */
export const webViewSettings = '--blink-settings=minimumFontSize=8,minimumLogicalFontSize=8';

/** A page of its own in the browser. It is as fast as this machine until `slowDown`. */
export interface Phone {
  readonly page: Page;
  readonly session: CDPSession;
  slowDown(): Promise<void>;
  /** As fast as this machine again, to prepare the next thing. */
  speedUp(): Promise<void>;
}

export async function openPhone(browser: Browser, baseURL: string): Promise<Phone> {
  const context = await browser.newContext({
    baseURL,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
  });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  const setSpeed = async (rate: number, network: typeof mobileNetwork): Promise<void> => {
    await session.send('Emulation.setCPUThrottlingRate', { rate });
    await session.send('Network.emulateNetworkConditions', network);
  };
  return {
    page,
    session,
    slowDown: () => setSpeed(slownessOfProcessor, mobileNetwork),
    speedUp: () => setSpeed(1, { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 }),
  };
}
