import { createHash } from 'node:crypto';
import { refuse } from './refusal.ts';
import type { Store } from './store.ts';
import { uploads } from './tables.ts';

const signatures: readonly (readonly [mediaType: string, bytes: readonly number[]])[] = [
  ['image/jpeg', [0xff, 0xd8, 0xff]],
  ['image/png', [0x89, 0x50, 0x4e, 0x47]],
  ['image/gif', [0x47, 0x49, 0x46, 0x38]],
  ['image/webp', [0x52, 0x49, 0x46, 0x46]],
];

export interface Pictures {
  /** Where a picture lies on this server, by the key that the rows carry: "items/tent-1.webp", "icons/truck.svg", "uploads/…". */
  path(key: string): string;
  /** Keeps a picture that a member sent as base64, and gives the key for the row that shows it. */
  keep(base64: string): string;
  read(id: string): { mediaType: string; content: Buffer } | undefined;
}

export function openPictures(store: Store): Pictures {
  return {
    path: (key) => (key.startsWith('uploads/') ? `/${key}` : `/pictures/${key}`),
    keep(base64) {
      const content = Buffer.from(base64.replace(/^data:[^,]*,/, ''), 'base64');
      // The kind is taken from the content: what a member calls a picture could be a page with scripts.
      const mediaType = signatures.find(([, bytes]) =>
        bytes.every((byte, index) => content[index] === byte),
      )?.[0];
      if (!mediaType)
        refuse(
          'This picture can’t be read. Please choose another one.',
          'تعذرت قراءة الصورة. يرجى اختيار صورة أخرى.',
        );
      // The same picture keeps its address, however often an item is saved.
      const id = createHash('sha256').update(content).digest('hex');
      if (store.count(uploads, 'where id = ?', id) === 0) {
        store.insert(uploads, { id, mediaType, content: content.toString('base64') });
      }
      return `uploads/${id}`;
    },
    read(id) {
      const upload = store.find(uploads, id);
      return upload && { mediaType: upload.mediaType, content: Buffer.from(upload.content, 'base64') };
    },
  };
}
