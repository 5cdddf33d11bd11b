/** Writes the list of the market's pictures, from which its sample data is put together. */
import { writeFileSync } from 'node:fs';

import { BANNERS, CATEGORIES, PORTRAITS } from './catalogue.ts';

/**
 * Resolved against this module's own address, so the working directory does not matter. The
 * closing slash is needed: without it, index.json would replace the last folder name instead of
 * landing inside it.
 */
export const PICTURES_FOLDER = new URL('../../local_backend/pictures/', import.meta.url);
const VIEW_COUNT = 3;

const pictures: object[] = [
  { file: 'default.webp', kind: 'default', key: 'default', en: 'No picture yet', ar: 'لا توجد صورة بعد' },
];
for (const category of CATEGORIES) {
  pictures.push({
    file: `categories/${category.key}.webp`,
    kind: 'category',
    key: category.key,
    en: category.en,
    ar: category.ar,
    category: category.key,
  });
  for (const subcategory of category.subcategories) {
    // Both parent keys, spread into each item below; a subcategory entry carries its category
    // alone.
    const place = { category: category.key, subcategory: subcategory.key };
    pictures.push({
      file: `subcategories/${subcategory.key}.webp`,
      kind: 'subcategory',
      key: subcategory.key,
      en: subcategory.en,
      ar: subcategory.ar,
      category: category.key,
    });
    for (const item of subcategory.items) {
      // Views count from 1, so an item with key x gives x-1, x-2 and x-3.
      for (let view = 1; view <= VIEW_COUNT; view++) {
        pictures.push({
          file: `items/${item.key}-${view}.webp`,
          kind: 'item',
          key: item.key,
          view,
          en: item.en,
          ar: item.ar,
          ...place,
        });
      }
    }
  }
}
// The spread comes last, so a field of the portrait would win over a file or kind set here.
for (const portrait of PORTRAITS)
  pictures.push({ file: `portraits/${portrait.key}.webp`, kind: 'portrait', ...portrait });
for (const banner of BANNERS)
  pictures.push({ file: `banners/${banner.key}.webp`, kind: 'banner', ...banner });

// One object per line, joined without a trailing comma to stay valid JSON. The folder must already
// exist; an earlier index.json is overwritten.
writeFileSync(
  new URL('index.json', PICTURES_FOLDER),
  `[\n${pictures.map((picture) => `  ${JSON.stringify(picture)}`).join(',\n')}\n]\n`,
);
