/** The members' portraits, round when shown: hair and scarves keep clear of the corners. */
import { mkdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

import * as avataaars from '@dicebear/avataaars';
import { createAvatar } from '@dicebear/core';
import sharp from 'sharp';

import { palette } from '../palette.ts';
import { PORTRAITS } from './catalogue.ts';
import { PICTURES_FOLDER } from './index.ts';

/**
 * Holds one value per part, while the avatar library takes a list of candidates; the loop below
 * does the wrapping. A hijab takes its colour from hatColor, the hair styles from hairColor.
 */
type Look = Partial<
  Record<
    | 'top'
    | 'hatColor'
    | 'hairColor'
    | 'skinColor'
    | 'clothing'
    | 'clothesColor'
    | 'facialHair'
    | 'facialHairColor'
    | 'accessories'
    | 'accessoriesColor'
    | 'mouth'
    | 'eyes',
    string
  >
>;

/**
 * Skin tones as hex without a hash, the form the library takes for colours.
 */
const light = 'edb98a';
const warm = 'd08b5b';
const deep = 'ae5d29';

/**
 * Looked up by the keys in PORTRAITS; a portrait with no entry here stops the run. Leaving out
 * facialHair or accessories means none are drawn, while a missing mouth or eyes falls back to the
 * loop's defaults.
 */
const LOOKS: Record<string, Look> = {
  'woman-1': {
    top: 'hijab',
    hatColor: 'b3afd1',
    skinColor: light,
    clothing: 'shirtScoopNeck',
    clothesColor: '42368c',
  },
  'woman-2': {
    top: 'hijab',
    hatColor: 'f19574',
    skinColor: warm,
    clothing: 'blazerAndShirt',
    clothesColor: '2e2d2c',
  },
  'woman-3': {
    top: 'hijab',
    hatColor: '3b3548',
    skinColor: light,
    clothing: 'shirtCrewNeck',
    clothesColor: '2e2d2c',
    mouth: 'twinkle',
  },
  'woman-4': {
    top: 'hijab',
    hatColor: 'e9a7b8',
    skinColor: deep,
    clothing: 'shirtScoopNeck',
    clothesColor: '8a3a55',
    accessories: 'round',
    accessoriesColor: '42368c',
  },
  'woman-5': {
    top: 'straight01',
    hairColor: '4a312c',
    skinColor: light,
    clothing: 'blazerAndShirt',
    clothesColor: 'e84e17',
  },
  'woman-6': {
    top: 'hijab',
    hatColor: 'f7f5fb',
    skinColor: warm,
    clothing: 'collarAndSweater',
    clothesColor: '685ea3',
    mouth: 'twinkle',
  },
  'woman-7': {
    top: 'curly',
    hairColor: '2c1b18',
    skinColor: warm,
    clothing: 'shirtVNeck',
    clothesColor: '42368c',
  },
  'man-1': {
    top: 'shortFlat',
    hairColor: '2c1b18',
    facialHair: 'beardLight',
    facialHairColor: '2c1b18',
    skinColor: light,
    clothing: 'shirtCrewNeck',
    clothesColor: 'ffffff',
  },
  'man-2': {
    top: 'shortWaved',
    hairColor: '2c1b18',
    facialHair: 'beardMedium',
    facialHairColor: '2c1b18',
    skinColor: warm,
    clothing: 'collarAndSweater',
    clothesColor: '685ea3',
  },
  'man-3': {
    top: 'shortRound',
    hairColor: '2c1b18',
    facialHair: 'beardLight',
    facialHairColor: '2c1b18',
    skinColor: light,
    clothing: 'blazerAndShirt',
    clothesColor: '2e2d2c',
    accessories: 'prescription02',
    accessoriesColor: '42368c',
  },
  'man-4': {
    top: 'shortWaved',
    hairColor: '4a312c',
    skinColor: warm,
    clothing: 'hoodie',
    clothesColor: 'f19574',
    mouth: 'twinkle',
  },
  'man-5': {
    top: 'theCaesar',
    hairColor: '9a94a0',
    facialHair: 'beardMedium',
    facialHairColor: '9a94a0',
    skinColor: light,
    clothing: 'blazerAndSweater',
    clothesColor: '42368c',
  },
  'man-6': {
    top: 'shortCurly',
    hairColor: '2c1b18',
    skinColor: deep,
    clothing: 'shirtVNeck',
    clothesColor: 'e84e17',
  },
  'man-7': {
    top: 'frizzle',
    hairColor: '2c1b18',
    facialHair: 'moustacheFancy',
    facialHairColor: '2c1b18',
    skinColor: warm,
    clothing: 'shirtCrewNeck',
    clothesColor: 'f7f5fb',
  },
};

const GROUNDS = [palette.peach, palette.lightPurple, palette.lightButton];

// sharp doesn't create folders, so this one has to exist before the first portrait is written.
mkdirSync(new URL('portraits/', PICTURES_FOLDER), { recursive: true });
for (const [index, { key }] of PORTRAITS.entries()) {
  const look = LOOKS[key];
  if (!look) throw new Error(`people.ts doesn't say what "${key}" looks like`);
  // The look is spread after the defaults and so wins over them: woman-3 ends up with mouth
  // ['twinkle'], woman-1 with ['smile']. A list of one leaves the library's seeded choice nothing
  // to pick between.
  const chosen = Object.fromEntries(
    Object.entries({ eyes: 'default', mouth: 'smile', ...look }).map(([name, value]) => [name, [value]]),
  );
  // Left alone, the seed would decide whether beard, glasses and hair appear, so the probabilities
  // are pinned to 100 or 0. Backgrounds rotate by position in PORTRAITS: index 4 gives 4 % 3 = 1,
  // lightPurple, so reordering the catalogue recolours portraits. slice(1) drops the colour's
  // first character, as the library wants hex without a hash.
  const avatar = createAvatar(avataaars, {
    seed: key,
    size: 320,
    eyebrows: ['defaultNatural'],
    backgroundColor: [GROUNDS[index % GROUNDS.length]!.slice(1)],
    facialHairProbability: look.facialHair ? 100 : 0,
    accessoriesProbability: look.accessories ? 100 : 0,
    topProbability: 100,
    ...chosen,
  });
  // The resize settles the file at 240 by 240, whatever size the SVG was rasterised at.
  await sharp(Buffer.from(avatar.toString()), { density: 96 })
    .resize(240, 240)
    .webp({ quality: 84, effort: 6 })
    .toFile(fileURLToPath(new URL(`portraits/${key}.webp`, PICTURES_FOLDER)));
}
