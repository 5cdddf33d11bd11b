import { CapacitorHttp } from '@capacitor/core';

import { runsOnPhone } from './device_answers.ts';

/** Milliseconds without any part of the picture, after which its line counts as dead. */
const longestSilence = 15_000;

/** Some hosts name no type, or the one of any file. What comes in place of a missing picture is a page. */
const pictureTypes = /^(image\/|(application|binary)\/octet-stream|$)/;

/** A picture of the web, to be sent elsewhere. It is "gone" when its place answers with anything but a picture. */
export async function downloadPicture(address: string): Promise<Blob | 'gone' | 'out of reach'> {
  try {
    const { status, picture } = await (runsOnPhone ? downloadOnPhone : downloadInBrowser)(address);
    if (status >= 500) return 'out of reach';
    return status === 200 && pictureTypes.test(picture.type) ? picture : 'gone';
  } catch {
    return 'out of reach';
  }
}

interface Download {
  status: number;
  picture: Blob;
}

async function downloadInBrowser(address: string): Promise<Download> {
  const line = new AbortController();
  const unlessSilent = <Part>(part: Promise<Part>): Promise<Part> => {
    const timer = setTimeout(() => line.abort(), longestSilence);
    return part.finally(() => clearTimeout(timer));
  };
  // What an `<img>` has left in the cache may lack the header by which another host lets the app read it.
  const asked = fetch(address, { signal: line.signal, cache: 'no-cache' });
  const { status, headers, body } = await unlessSilent(asked);
  const reader = body?.getReader();
  const parts: Uint8Array<ArrayBuffer>[] = [];
  for (;;) {
    const part = reader && (await unlessSilent(reader.read()));
    if (!part?.value) break;
    parts.push(part.value);
  }
  return { status, picture: new Blob(parts, { type: headers.get('content-type') ?? '' }) };
}

/** The phone's own client: a place for pictures needn't allow other sites to read them. */
async function downloadOnPhone(address: string): Promise<Download> {
  const { status, data, headers } = await CapacitorHttp.get({
    url: address,
    responseType: 'blob',
    connectTimeout: longestSilence,
    readTimeout: longestSilence,
  });
  const [, type = ''] = Object.entries(headers).find(([name]) => name.toLowerCase() === 'content-type') ?? [];
  const letters = atob(typeof data === 'string' && status === 200 ? data : '');
  return {
    status,
    picture: new Blob([Uint8Array.from(letters, (letter) => letter.charCodeAt(0))], { type }),
  };
}
