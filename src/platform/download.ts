import { CapacitorHttp } from '@capacitor/core';

import { runsOnPhone } from './device_answers.ts';

/** A picture of the web, to be sent elsewhere. Nothing when it can't be had, or when what comes is no picture. */
export async function downloadPicture(address: string): Promise<Blob | null> {
  const picture = await (runsOnPhone ? downloadOnPhone : downloadInBrowser)(address).catch(() => null);
  return picture?.type.startsWith('image/') ? picture : null;
}

async function downloadInBrowser(address: string): Promise<Blob | null> {
  const reply = await fetch(address);
  return reply.status === 200 ? reply.blob() : null;
}

/** The phone's own client: a place for pictures needn't allow other sites to read them. */
async function downloadOnPhone(address: string): Promise<Blob | null> {
  const { status, data, headers } = await CapacitorHttp.get({ url: address, responseType: 'blob' });
  if (status !== 200 || typeof data !== 'string') return null;
  const [, type = ''] = Object.entries(headers).find(([name]) => name.toLowerCase() === 'content-type') ?? [];
  const letters = atob(data);
  return new Blob([Uint8Array.from(letters, (letter) => letter.charCodeAt(0))], { type });
}
