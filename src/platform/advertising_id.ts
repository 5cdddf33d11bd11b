import { deviceAnswers } from './device_answers.ts';

/**
 * The id by which advertisers know the device, after the system's question whether the app may follow the member.
 * Null: refused, or the device has none. The phone projects carry no plugin for it so far, so that is the answer
 * there, and the system's question isn't asked.
 */
export async function getAdvertisingId(): Promise<string | null> {
  return deviceAnswers.advertisingId ?? null;
}
