/*
 * Builds the two-level category tree once, while the module loads, and answers lookups in it. The
 * index of drawings is read first, because `category` looks up each picture in it as the tree is
 * made. The finished tree is then turned into a map from subcategory to main category, which both
 * lookup functions use. The declarations therefore depend on their order, and an unreadable or
 * malformed index stops the import with an error.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { type MarketTag, tagsOf } from './tags.ts';

export interface Category {
  /**
   * The key itself for a subcategory and for a main category without an id of its own. Lookups
   * compare it exactly, so it has to be unique across both levels.
   */
  readonly id: string;
  readonly name: string;
  readonly arabicName: string;
  /** A picture's key; none when nobody has drawn it yet. */
  readonly image: string | null;
  /** Proposed to members who list something here. */
  readonly tags: readonly MarketTag[];
}

export interface MainCategory extends Category {
  readonly subcategories: readonly Category[];
}

interface Drawing {
  readonly file: string;
  readonly kind: string;
  /**
   * Matched together with `kind`, so a category and an item may share a key without getting each
   * other's pictures.
   */
  readonly key: string;
}

/**
 * The path starts from this module's own directory, so it doesn't matter where the process was
 * started. The type is only asserted: an entry without these fields would pass here and just never
 * match.
 */
const drawings = JSON.parse(
  readFileSync(join(import.meta.dirname, '..', 'pictures', 'index.json'), 'utf8'),
) as readonly Drawing[];

/**
 * The first match in the index wins when a key has several drawings. The fallback turns the
 * `undefined` of `find` into the `null` that `image` allows.
 */
const drawingOf = (kind: string, key: string) =>
  drawings.find((each) => each.kind === kind && each.key === key)?.file ?? null;

/** The photos of an object, its cover first; empty when nobody has drawn it. */
export const photosOf = (key: string): string[] =>
  drawings.filter((each) => each.kind === 'item' && each.key === key).map((each) => each.file);

type Named = readonly [key: string, name: string, arabicName: string];

/**
 * `id` falls back to the key, and passing one changes nothing but the id. Vehicles, for example,
 * gets `vehiclesId`, while its picture and tags are still found under 'vehicles'. Subcategories
 * have no such choice: their key is their id.
 */
function category([key, name, arabicName]: Named, subcategories: readonly Named[], id = key): MainCategory {
  return {
    id,
    name,
    arabicName,
    image: drawingOf('category', key),
    tags: tagsOf(key),
    subcategories: subcategories.map(([subKey, subName, subArabicName]) => ({
      id: subKey,
      name: subName,
      arabicName: subArabicName,
      image: drawingOf('subcategory', subKey),
      tags: tagsOf(subKey),
    })),
  };
}

/** The client treats these two by their ids: property has no quantity and no delivery, vehicles no package size. */
export const propertyId = '128ad892-df1c-4ce4-2a9c-08d563ccc3c9';
/**
 * Has to stand above `categories`, which reads it during loading; a `const` read before its
 * declaration throws.
 */
const vehiclesId = '25eee152-1a5f-4347-6fd6-08da0cae2ff4';

export const categories: readonly MainCategory[] = [
  category(
    ['photography', 'Photography', 'تصوير'],
    [
      ['cameras', 'Cameras', 'كاميرات'],
      ['lights', 'Lights', 'إضاءة'],
      ['projectors', 'Projectors', 'أجهزة عرض'],
    ],
  ),
  category(
    ['camping', 'Camping', 'تخييم'],
    [
      ['tents', 'Tents', 'خيام'],
      ['camp-cooking', 'Cooking', 'طبخ'],
      ['fishing', 'Fishing', 'صيد'],
      ['hiking', 'Hiking', 'هايكنج'],
    ],
  ),
  category(
    ['parties', 'Parties', 'حفلات'],
    [
      ['decoration', 'Decoration', 'زينة'],
      ['party-food', 'Food stands', 'أركان ضيافة'],
      ['party-fun', 'Fun', 'ترفيه'],
    ],
  ),
  category(
    ['gaming', 'Gaming', 'ألعاب'],
    [
      ['consoles', 'Consoles', 'أجهزة ألعاب'],
      ['board-games', 'Board games', 'ألعاب طاولة'],
    ],
  ),
  category(
    ['music', 'Music', 'موسيقى'],
    [
      ['strings', 'Strings', 'وتريات'],
      ['drums', 'Drums', 'إيقاع'],
      ['wind-and-keys', 'Keys & wind', 'بيانو ونفخ'],
      ['sound', 'Sound', 'صوتيات'],
    ],
  ),
  category(
    ['sports', 'Sports', 'رياضة'],
    [
      ['wheels', 'Bikes & scooters', 'دراجات وسكوترات'],
      ['ball-games', 'Ball games', 'ألعاب كرة'],
      ['fitness', 'Fitness', 'لياقة'],
      ['water', 'Water sports', 'رياضات مائية'],
    ],
  ),
  category(
    ['tools', 'Tools', 'عدد وأدوات'],
    [
      ['hand-tools', 'Hand tools', 'عدة يدوية'],
      ['power-tools', 'Power tools', 'عدة كهربائية'],
      ['building', 'Building', 'بناء'],
    ],
  ),
  category(
    ['fashion', 'Fashion', 'أزياء'],
    [
      ['dresses', 'Dresses', 'فساتين'],
      ['menswear', 'Menswear', 'ملابس رجالية'],
      ['accessories', 'Accessories', 'إكسسوارات'],
    ],
  ),
  category(
    ['kids', 'Kids', 'أطفال'],
    [
      ['baby', 'Baby', 'رضّع'],
      ['toys', 'Toys', 'ألعاب أطفال'],
      ['playground', 'Playground', 'ألعاب خارجية'],
    ],
  ),
  category(
    ['home', 'Home', 'منزل'],
    [
      ['furniture', 'Furniture', 'أثاث'],
      ['climate', 'Heating & cooling', 'تدفئة وتبريد'],
      ['cleaning', 'Cleaning', 'تنظيف'],
    ],
  ),
  category(
    ['kitchen', 'Kitchen', 'مطبخ'],
    [
      ['coffee-and-tea', 'Coffee & tea', 'قهوة وشاي'],
      ['cookware', 'Cookware', 'أواني طبخ'],
      ['tableware', 'Tableware', 'أدوات مائدة'],
    ],
  ),
  category(
    ['electronics', 'Electronics', 'إلكترونيات'],
    [
      ['computers', 'Computers', 'كمبيوترات'],
      ['audio-and-tv', 'Audio & TV', 'صوت وتلفاز'],
    ],
  ),
  category(
    ['travel', 'Travel', 'سفر'],
    [
      ['luggage', 'Luggage', 'حقائب سفر'],
      ['beach', 'Beach', 'شاطئ'],
    ],
  ),
  category(
    ['vehicles', 'Vehicles', 'مركبات'],
    [
      ['cars', 'Cars', 'سيارات'],
      ['vans', 'Vans & trucks', 'فانات وشاحنات'],
      ['motorbikes', 'Motorbikes', 'دراجات نارية'],
    ],
    vehiclesId,
  ),
  category(
    ['property', 'Property', 'عقارات'],
    [
      ['chalets', 'Chalets & rest houses', 'شاليهات واستراحات'],
      ['halls', 'Halls', 'قاعات'],
    ],
    propertyId,
  ),
  category(
    ['study', 'Books & study', 'كتب ودراسة'],
    [
      ['books', 'Books', 'كتب'],
      ['science', 'Science', 'علوم'],
      ['crafts', 'Arts & crafts', 'فنون وأشغال'],
    ],
  ),
  category(
    ['health', 'Health', 'صحة'],
    [
      ['mobility', 'Mobility', 'تنقل'],
      ['care', 'Care', 'رعاية'],
    ],
  ),
];

/**
 * `as const` keeps each entry a pair, which the `Map` constructor needs for its types. If two main
 * categories listed the same subcategory key, the later one would become its owner.
 */
const subcategoryOwners = new Map(
  categories.flatMap((main) => main.subcategories.map((each) => [each.id, main] as const)),
);

/**
 * Knows subcategories only: 'tents' gives camping, but 'camping' itself gives `undefined`.
 */
export const mainCategoryOf = (subcategoryId: string): MainCategory | undefined =>
  subcategoryOwners.get(subcategoryId);

/**
 * Main categories are tried first, then the subcategories of the owner. 'tents' matches no main
 * category, so its owner camping is looked up and searched. 'vehicles' finds nothing, because that
 * category goes by its longer id; an unknown id gives `undefined` too.
 */
export const findCategory = (id: string): Category | undefined =>
  categories.find((each) => each.id === id) ??
  mainCategoryOf(id)?.subcategories.find((each) => each.id === id);
