import { deviceAnswers } from '../src/platform/device_answers.ts';
import { HttpFailure, leaveDeviceThrough } from '../src/platform/http.ts';

// A test that loads the configuration doesn't wait for anybody to see the splash.
deviceAnswers.splashMilliseconds = 0;

// Tests count days from today: a file that would begin right before midnight in Saudi Arabia waits for it.
const hour = 3_600_000;
const untilMidnight = 24 * hour - ((Date.now() + 3 * hour) % (24 * hour));
if (untilMidnight < 30_000) await new Promise((resolve) => setTimeout(resolve, untilMidnight));

/** The unit tests run in Node, which has no `XMLHttpRequest`. */
leaveDeviceThrough(async ({ method, address, headers, body, signal }) => {
  try {
    const reply = await fetch(new URL(address, globalThis.location?.href), {
      method,
      headers,
      body: body ?? null,
      redirect: 'manual',
      ...(signal && { signal }),
    });
    return { status: reply.status, headers: Object.fromEntries(reply.headers), body: await reply.text() };
  } catch (error) {
    throw new HttpFailure(signal?.aborted ? 'cancelled' : 'no connection', error);
  }
});
