import { deviceAnswers } from '../src/platform/device_answers.ts';
import { leaveDeviceThrough } from '../src/platform/http.ts';
import { sendFromNode } from './http_from_node.ts';

// A test that loads the configuration doesn't wait for anybody to see the splash.
deviceAnswers.splashMilliseconds = 0;

// Tests count days from today: a file that would begin right before midnight in Saudi Arabia waits for it.
const hour = 3_600_000;
const untilMidnight = 24 * hour - ((Date.now() + 3 * hour) % (24 * hour));
if (untilMidnight < 30_000) await new Promise((resolve) => setTimeout(resolve, untilMidnight));

leaveDeviceThrough(sendFromNode);
