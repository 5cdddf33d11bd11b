import { createHmac, randomBytes, randomUUID } from 'node:crypto';

import { refuse } from './refusal.ts';
import type { Store } from './store.ts';
import { uploads } from './tables.ts';

const signatures: readonly (readonly [mediaType: string, bytes: readonly number[]])[] = [
  ['image/jpeg', [0xff, 0xd8, 0xff]],
  ['image/png', [0x89, 0x50, 0x4e, 0x47]],
  ['image/gif', [0x47, 0x49, 0x46, 0x38]],
  ['image/webp', [0x52, 0x49, 0x46, 0x46]],
];

interface StoredPicture {
  mediaType: string;
  content: Buffer;
  isPrivate: boolean;
}

export interface Pictures {
  /** Where a picture lies on this server, by the key that the rows carry: "items/tent-1.webp", "icons/truck.svg", "uploads/…". */
  path(key: string): string;
  /** Keeps a picture that a member sent as base64, and gives the key for the row that shows it: each time another one. */
  keep(base64: string): string;
  /** Keeps a picture that only its member may see, such as a proof of identity. */
  keepPrivate(base64: string): string;
  /** Whoever still knows its address finds nothing there. */
  forget(key: string): void;
  /** A private one needs the pass that its address carries. */
  read(key: string, pass?: string | null): StoredPicture | undefined;
}

const privatePrefix = 'uploads/private-';

/** How long a signed address holds. */
const signedMilliseconds = 10 * 60_000;

/**
 * Cloud stores sign the addresses of pictures anew with each answer. The demo doesn't: no browser can keep such pictures, nor
 * ask for them in another size.
 */
export function openPictures(store: Store, signsAddresses: boolean): Pictures {
  // Whoever has been told the address of a private picture can see it until this process ends.
  const secret = randomBytes(32);
  const passFor = (key: string): string => createHmac('sha256', secret).update(key).digest('base64url');

  function keepUnder(key: string, content: Buffer): string {
    // The kind is taken from the content: what a member calls a picture could be a page with scripts.
    const mediaType = signatures.find(([, bytes]) =>
      bytes.every((byte, index) => content[index] === byte),
    )?.[0];
    if (!mediaType)
      refuse(
        'This picture can’t be read. Please choose another one.',
        'تعذرت قراءة الصورة. يرجى اختيار صورة أخرى.',
      );
    store.insert(uploads, { id: idOf(key), mediaType, content: content.toString('base64') });
    return key;
  }

  return {
    path(key) {
      if (key.startsWith(privatePrefix)) return `/${key}?pass=${passFor(key)}`;
      const path = key.startsWith('uploads/') ? `/${key}` : `/pictures/${key}`;
      if (!signsAddresses) return path;
      return `${path}?expires=${Date.now() + signedMilliseconds}&sig=${randomUUID()}`;
    },
    // Each has an address of its own, so that it can be forgotten alone.
    keep: (base64) => keepUnder(`uploads/${randomUUID()}`, readBase64(base64)),
    keepPrivate: (base64) => keepUnder(privatePrefix + randomUUID(), readBase64(base64)),
    forget: (key) => store.remove(uploads, 'id = ?', idOf(key)),
    read(key, pass) {
      const isPrivate = key.startsWith(privatePrefix);
      const upload = isPrivate && pass !== passFor(key) ? undefined : store.find(uploads, idOf(key));
      return (
        upload && { mediaType: upload.mediaType, content: Buffer.from(upload.content, 'base64'), isPrivate }
      );
    },
  };
}

function readBase64(text: string): Buffer {
  return Buffer.from(text.replace(/^data:[^,]*,/, ''), 'base64');
}

function idOf(key: string): string {
  return key.slice('uploads/'.length);
}
