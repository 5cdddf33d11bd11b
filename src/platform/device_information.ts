import { deviceAnswers } from './device_answers.ts';

export interface DeviceInformation {
  readonly operatingSystemVersion: string;
  readonly manufacturer: string;
  readonly model: string;
}

async function askDevice(): Promise<DeviceInformation> {
  try {
    const { Device } = await import('@capacitor/device');
    const { osVersion, manufacturer, model } = await Device.getInfo();
    return { operatingSystemVersion: osVersion, manufacturer, model };
  } catch {
    return { operatingSystemVersion: '', manufacturer: '', model: '' };
  }
}

let asked: Promise<DeviceInformation> | undefined;

/** What the device is. Its name is left out: the member gave it, and it often holds theirs. */
export async function readDeviceInformation(): Promise<DeviceInformation> {
  asked ??= askDevice();
  const { operatingSystemVersion, manufacturer, model } = await asked;
  return {
    operatingSystemVersion: deviceAnswers.operatingSystemVersion ?? operatingSystemVersion,
    manufacturer: deviceAnswers.manufacturer ?? manufacturer,
    model: deviceAnswers.model ?? model,
  };
}

/** The id that the system gives this installation; empty where there is none. */
export async function getDeviceId(): Promise<string> {
  if (deviceAnswers.deviceId !== undefined) return deviceAnswers.deviceId;
  try {
    const { Device } = await import('@capacitor/device');
    return (await Device.getId()).identifier;
  } catch {
    return '';
  }
}
