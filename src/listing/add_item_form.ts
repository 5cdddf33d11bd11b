import type { Category, Tag } from '#backend/models/catalogue.ts';
import { Address } from '#backend/models/member.ts';
import type { JsonObject } from '#backend/models/record.ts';
import type { LanguageCode } from '#core/language.ts';
import { newItemId } from '#items/new_listing.ts';
import { defaultMapPoint, readPoint } from '#places/point.ts';

import { type CategoryRules, categoryRules, needsTruck } from './steps/category/category_rules.ts';
import { noAvailability } from './steps/hours/hourly_availability.ts';

/** The back end's numbers. Those that the lender sees count only the steps that apply to the item. */
export const stepNumbers = {
  category: 1,
  description: 2,
  tags: 3,
  details: 4,
  price: 5,
  hours: 6,
  photos: 7,
  location: 8,
  delivery: 9,
  idProof: 10,
} as const;
export type StepNumber = (typeof stepNumbers)[keyof typeof stepNumbers];

/** A photo on this device, or the address of one that the back end has. */
export type ListingPhoto = File | string;

/** Each part of a listing in few words, to tell two versions of it apart. */
export type PartMarks = Readonly<Record<string, string>>;

interface LastSaved {
  /** How the listing stood on this device when it was the same as at the back end. */
  readonly here: PartMarks;
  /** How the back end gave it then; null while it hasn't been asked. */
  readonly there: PartMarks | null;
  /** How it was sent since, as long as no answer has come: it may have arrived. */
  readonly sent?: PartMarks;
}

interface FirstSending {
  /** The lender's other items at that moment: this one isn't among them. */
  readonly itemsBefore: readonly string[];
  readonly sent: PartMarks;
}

/** What the app notes for itself about a listing. */
export interface ListingNotes {
  readonly id: string;
  /** Where the lender took it up: anew, from the drafts, or from the market, which it left for the changes. */
  readonly origin: 'new' | 'draft' | 'published';
  readonly openedFromMyItems: boolean;
  /** The furthest step that the lender has reached. */
  readonly stepNumber: StepNumber;
  /** The steps that the lender has confirmed, and that have all they ask for. */
  readonly doneSteps: readonly StepNumber[];
  /** Renters can't have it before the lender takes it out of the freezer, whatever else is published. */
  readonly isFrozenForever: boolean;
  /** The version that the back end has; null for a listing that it doesn't have. */
  readonly lastSaved: LastSaved | null;
  /** A listing that was sent for the first time, and may have arrived without an answer. */
  readonly firstSending?: FirstSending;
  /** The language that the name and the description are written in. */
  readonly language: LanguageCode;
  /** A tag that still stands in the field. */
  readonly typedTag: string;
  /** Asked with the address, and sent once. */
  readonly addAddressToMemberAddressesFlag: boolean;
}

/** What the lender answers, before they have answered anything. Prices and counts are texts, as they are typed and sent. */
const noAnswers = {
  selectedCategories: [] as readonly Category[],
  /** The chosen subcategories. */
  categoryIds: [] as readonly string[],

  name: '',
  description: '',
  /** The name in the other language, when the lender has given it. */
  secondName: '',
  secondDescription: '',

  tags: [] as readonly Tag[],

  itemConditionId: '',
  quantity: '',
  packageDimensions: '',
  /** Days. */
  minRental: '',
  maxRental: '',

  rentalPerDay: '',
  rentalPerWeek: '',
  rentalPerMonth: '',
  rentalPerHourFlag: false,
  rentalPerHour: '',
  retailPrice: '',
  securityDepositFlag: false,
  securityDepositValue: '',

  availability: noAvailability,

  /** The first one is the cover. */
  photos: [] as readonly ListingPhoto[],

  /** As it is sent; empty until the lender has given one. */
  address: {} as JsonObject,
  ...defaultMapPoint,

  borrowerPickupFlag: true,
  deliveryMethodIds: [] as readonly string[],
  /** What the lender takes for their own delivery; null until they have said so. */
  lenderDelivery: null as 'free' | 'charged' | null,
  deliveryFeesLessThen25: '',
  deliveryFeesMoreThen25: '',
};

/** One listing as far as the lender has come with it. It never changes: each confirmed step makes the next one. */
export interface AddItemForm extends ListingNotes, Readonly<typeof noAnswers> {
  /** What the second texts translate, where the lender has changed it since; empty where a translation is still wanted. */
  readonly translatedName?: string;
  readonly translatedDescription?: string;
}

export type FormChanges = Partial<AddItemForm>;

export const newNotes: ListingNotes = {
  id: newItemId,
  origin: 'new',
  openedFromMyItems: false,
  stepNumber: 1,
  doneSteps: [],
  isFrozenForever: false,
  lastSaved: null,
  language: 'en',
  typedTag: '',
  addAddressToMemberAddressesFlag: false,
};

export const emptyForm: AddItemForm = { ...newNotes, ...noAnswers };

/** Once the texts have changed places, the one that the app has translated isn't the second one any longer. */
const noneTranslated: FormChanges = { translatedName: undefined, translatedDescription: undefined };

/** The listing for a lender who now uses the app in this language. What is written in one only serves in both. */
export function inLanguage(form: AddItemForm, language: LanguageCode): AddItemForm {
  const { name, description, secondName, secondDescription } = form;
  if (form.language === language) return form;
  return {
    ...form,
    language,
    name: secondName || name,
    description: secondDescription || description,
    secondName: secondName && name,
    secondDescription: secondDescription && description,
    ...noneTranslated,
  };
}

/** An address may come without its point. */
export function hasPlace({ address }: AddItemForm): boolean {
  return readPoint(Address.read(address)) !== null;
}

/** What was changed while the app spoke another language, for the listing as it is shown now. */
export function changesInLanguage(
  form: AddItemForm,
  changes: FormChanges,
  language: LanguageCode,
): FormChanges {
  const { language: written = language } = changes;
  if (written === language) return changes;
  const { name, secondName, description, secondDescription } = inLanguage(
    { ...inLanguage(form, written), ...changes },
    language,
  );
  const isNamed = 'name' in changes || 'secondName' in changes;
  const isDescribed = 'description' in changes || 'secondDescription' in changes;
  return {
    ...changes,
    language,
    ...(isNamed && { name, secondName }),
    ...(isDescribed && { description, secondDescription }),
    ...noneTranslated,
  };
}

/** What the chosen categories and the item's size make of the questions. */
export function rulesOf({ selectedCategories, packageDimensions }: AddItemForm): CategoryRules {
  const rules = categoryRules(selectedCategories);
  return {
    ...rules,
    platformDeliveryAllowed: rules.platformDeliveryAllowed && !needsTruck(packageDimensions),
  };
}
