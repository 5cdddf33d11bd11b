import { Address } from '#backend/models/member.ts';
import { amountText } from '#core/amount_text.ts';
import { counted } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { pictureName } from '#core/picture_name.ts';
import { findItemCondition, findPackageDimension } from '#items/item_lookups.ts';
import { addressLines, inOneLine } from '#places/addresses/address_lines.ts';
import { cityAndRegionOf, isCompleteAddress } from '#places/addresses/typed_address.ts';

import {
  type AddItemForm,
  emptyForm,
  type FormChanges,
  type ListingNotes,
  type PartMarks,
} from './add_item_form.ts';
import { chosenSubcategories } from './steps/category/category_choice.ts';
import { usualMaxRental, usualMinRental } from './steps/details/item_details.ts';
import { minimumHours } from './steps/hours/hourly_availability.ts';
import { readAddress } from './steps/location/item_address.ts';

/** What counts as one thing when a listing was changed on two devices. */
export interface ListingPart {
  readonly title: () => string;
  readonly fields: readonly (keyof AddItemForm)[];
  /** What tells two versions apart at the back end, where that isn't simply the fields. */
  readonly told?: (form: AddItemForm) => unknown;
  /** In few words, where it can be said so: the lender may have to choose between two versions. */
  readonly shown?: (form: AddItemForm) => string;
}

const price = (amount: string): string => amountText(Number(amount));

const none = (): string => pair('No', 'لا');

/** Two versions may differ in the translation alone. */
const inLines = (...texts: readonly string[]): string => texts.filter(Boolean).join('\n');

/** A text and its translation, in whichever order the language of the app puts them. One that repeats the other is none. */
const inBothLanguages = (...texts: readonly string[]): string[] =>
  [...new Set(texts.map((text) => text.trim()))].filter(Boolean).sort();

/** A photo on this device says nothing by itself, and the address of any other one may be signed anew. */
function inWords(value: unknown): unknown {
  if (value instanceof File) return [value.name, value.size, value.lastModified];
  return typeof value === 'string' ? pictureName(value) : value;
}

const parts = {
  categories: {
    title: () => pair('Category and tags', 'الفئة والعلامات'),
    fields: ['selectedCategories', 'categoryIds', 'tags'],
    shown: (form) => inOneLine([...chosenSubcategories(form), ...form.tags].map(({ name }) => name)),
    told: ({ categoryIds, tags }) => [[...categoryIds].sort(), tags.map(({ id, name }) => id || name)],
  },
  name: {
    title: () => pair('Item Name', 'اسم الغرض'),
    fields: ['name', 'secondName', 'translatedName'],
    shown: ({ name, secondName }) => inLines(name, secondName),
    told: ({ name, secondName }) => inBothLanguages(name, secondName),
  },
  description: {
    title: () => pair('Item Description', 'وصف الغرض'),
    fields: ['description', 'secondDescription', 'translatedDescription'],
    shown: ({ description, secondDescription }) => inLines(description, secondDescription),
    told: ({ description, secondDescription }) => inBothLanguages(description, secondDescription),
  },
  condition: {
    title: () => pair('Item Condition', 'وضع الغرض'),
    fields: ['itemConditionId'],
    shown: (form) => findItemCondition(form)?.title ?? '',
  },
  quantity: {
    title: () => pair('Available Quantity', 'الكمية المتوفرة'),
    fields: ['quantity'],
    told: ({ quantity }) => quantity || '1',
    shown: ({ quantity }) => quantity || '1',
  },
  size: {
    title: () => pair('Package Dimensions', 'مقاسات الغرض'),
    fields: ['packageDimensions'],
    shown: (form) => findPackageDimension(form)?.title ?? '',
  },
  period: {
    title: () => pair('Rental Period', 'مدة التأجير'),
    fields: ['minRental', 'maxRental'],
    told: ({ minRental, maxRental }) => [minRental || usualMinRental, maxRental || usualMaxRental],
    shown: ({ minRental, maxRental }) =>
      `${minRental || usualMinRental} – ${pair(...counted(Number(maxRental || usualMaxRental), 'day'))}`,
  },
  pricePerDay: {
    title: () => pair('Price per day', 'السعر في اليوم'),
    fields: ['rentalPerDay'],
    shown: ({ rentalPerDay }) => price(rentalPerDay),
  },
  pricePerWeek: {
    title: () => pair('Price per week', 'السعر في الأسبوع'),
    fields: ['rentalPerWeek'],
    shown: ({ rentalPerWeek }) => price(rentalPerWeek),
  },
  pricePerMonth: {
    title: () => pair('Price per month', 'السعر في الشهر'),
    fields: ['rentalPerMonth'],
    shown: ({ rentalPerMonth }) => price(rentalPerMonth),
  },
  pricePerHour: {
    title: () => pair('Hourly Rental Price', 'سعر الإيجار بالساعة'),
    fields: ['rentalPerHourFlag', 'rentalPerHour'],
    shown: ({ rentalPerHourFlag, rentalPerHour }) => (rentalPerHourFlag ? price(rentalPerHour) : none()),
  },
  retailPrice: {
    title: () => pair('Retail Price', 'القيمة السوقية'),
    fields: ['retailPrice'],
    shown: ({ retailPrice }) => (retailPrice ? price(retailPrice) : none()),
  },
  deposit: {
    title: () => pair('Security Deposit', 'مبلغ التأمين'),
    fields: ['securityDepositFlag', 'securityDepositValue'],
    shown: ({ securityDepositFlag, securityDepositValue }) =>
      securityDepositFlag ? price(securityDepositValue) : none(),
  },
  schedule: {
    title: () => pair('Hourly Availability', 'التوافر بالساعة'),
    fields: ['availability'],
    // One that was answered before the lender took the hours back isn't sent, nor are hours of their own that they gave up.
    told: ({ rentalPerHourFlag, availability }) =>
      rentalPerHourFlag && {
        ...availability,
        minRentalPeriod: minimumHours(availability),
        ownHours: availability.workingHours === 'own' && availability.ownHours,
      },
  },
  photos: {
    title: () => pair('Photos', 'الصور'),
    fields: ['photos'],
    told: ({ photos }) => photos.map(inWords),
  },
  location: {
    title: () => pair('Location', 'العنوان'),
    fields: ['address', 'latitude', 'longitude'],
    shown: ({ address }) => inOneLine(addressLines(Address.read(address))),
    told: ({ address, latitude, longitude }) => {
      const typed = readAddress(address);
      const { street, buildingAndFloor, zipCode } = typed;
      return [latitude, longitude, ...cityAndRegionOf(typed), street, buildingAndFloor, zipCode];
    },
  },
  delivery: {
    title: () => pair('Delivery Methods', 'طرق التوصيل'),
    fields: [
      'borrowerPickupFlag',
      'deliveryMethodIds',
      'lenderDelivery',
      'deliveryFeesLessThen25',
      'deliveryFeesMoreThen25',
    ],
    // An empty fee and "0" mean the same.
    told: (form) => [
      form.borrowerPickupFlag,
      [...form.deliveryMethodIds].sort(),
      form.lenderDelivery,
      Number(form.deliveryFeesLessThen25),
      Number(form.deliveryFeesMoreThen25),
    ],
  },
} satisfies Record<string, ListingPart>;

/** Fields that are in no part would never be sent. */
type Forgotten = Exclude<
  keyof AddItemForm,
  keyof ListingNotes | (typeof parts)[keyof typeof parts]['fields'][number]
>;
export const listingParts: Readonly<Record<string, ListingPart>> = parts satisfies Record<Forgotten, never>;

/** By these a lender tells their own items apart, and the back end keeps them as they were sent. */
export const tellingParts = ['name', 'description', 'pricePerDay', 'pricePerWeek', 'pricePerMonth'];

export function marksOf(form: AddItemForm): PartMarks {
  const marks = Object.entries(listingParts).map(([name, { fields, told }]) => [
    name,
    JSON.stringify(told ? told(form) : fields.map((field) => form[field])),
  ]);
  return { ...Object.fromEntries(marks), steps: JSON.stringify([form.stepNumber, form.doneSteps]) };
}

/** The parts that differ between two versions. How far the lender has come is none: nobody has to choose there. */
export function differingParts(one: PartMarks, other: PartMarks): string[] {
  return Object.keys(listingParts).filter((name) => one[name] !== other[name]);
}

/** The parts that the back end hasn't got yet, or may have got otherwise by a save without an answer. */
export function unsavedParts(form: AddItemForm): string[] {
  const { here, sent = here } = form.lastSaved ?? { here: marksOf(emptyForm) };
  const now = marksOf(form);
  return [...new Set([...differingParts(now, here), ...differingParts(now, sent)])];
}

/** The lender wants the item's address among their own ones. Half an address can't be there. */
export function addsToOwnAddresses({ addAddressToMemberAddressesFlag, address }: AddItemForm): boolean {
  return addAddressToMemberAddressesFlag && isCompleteAddress(readAddress(address));
}

/** Whether a save of either would come to the same. */
export function isSameListing(one: AddItemForm, other: AddItemForm): boolean {
  const differing = differingParts(marksOf(one), marksOf(other));
  return differing.length === 0 && addsToOwnAddresses(one) === addsToOwnAddresses(other);
}

/** Whether the listing has these answers already, as they are written. */
export function hasAnswers(form: AddItemForm, answers: FormChanges): boolean {
  const write = (value: unknown): string => JSON.stringify([value], (_, part: unknown) => inWords(part));
  return Object.entries(answers).every(
    ([name, value]) => write(value) === write(form[name as keyof AddItemForm]),
  );
}

/** Whether the lender has come equally far, as long as both tell. A step may be confirmed without any answer. */
export function hasSameSteps(one: PartMarks, other: PartMarks): boolean {
  const [steps, others] = [one['steps'], other['steps']];
  return !steps || !others || steps === others;
}

/** Whether something would be lost without a further save. */
export function hasUnsavedChanges(form: AddItemForm): boolean {
  const { here } = form.lastSaved ?? { here: marksOf(emptyForm) };
  return unsavedParts(form).length > 0 || !hasSameSteps(marksOf(form), here) || addsToOwnAddresses(form);
}
