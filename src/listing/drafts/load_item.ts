import { fetchData, type Refused, type Unreachable } from '#backend/client.ts';
import type { Category } from '#backend/models/catalogue.ts';
import { Product, ProductAddress, type ProductDetails } from '#backend/models/product.ts';
import { present } from '#backend/models/record.ts';
import { currentLanguageCode } from '#core/language.ts';
import { offeredDaysOf } from '#items/longest_rental.ts';
import { newItemId } from '#items/new_listing.ts';
import { readScheduleType } from '#items/schedule_types.ts';
import { isCompleteAddress } from '#places/addresses/typed_address.ts';
import { defaultMapPoint, readPoint } from '#places/point.ts';

import { type AddItemForm, newNotes, stepNumbers } from '../add_item_form.ts';
import { doneStepsAmong, furthestStep, keepToRules } from '../add_item_steps.ts';
import { marksOf } from '../listing_parts.ts';
import { chosenSubcategories, idsOf } from '../steps/category/category_choice.ts';
import { usualMaxRental, usualMinRental } from '../steps/details/item_details.ts';
import { type HourlyAvailability, noAvailability, readTime } from '../steps/hours/hourly_availability.ts';
import { readAddress } from '../steps/location/item_address.ts';

export interface LoadedItem {
  form: AddItemForm;
  /** Renters can see it. */
  isPublished: boolean;
}

/** The item as the back end has it now. */
export async function loadItem(
  id: string,
): Promise<{ kind: 'done'; data: LoadedItem } | Refused | Unreachable> {
  const [item, categories] = await Promise.all([
    fetchData('getProduct', { body: { Id: id } }),
    fetchData('getAllCategories', { query: { searchCategories: true } }),
  ]);
  if (item.kind !== 'done') return item;
  if (categories.kind !== 'done') return categories;
  const form = loadItemIntoForm(item.data, categories.data.categoriesList);
  return { kind: 'done', data: { form, isPublished: item.data.details?.published ?? false } };
}

/** An item of the back end as the form that the lender goes on with. */
export function loadItemIntoForm(loaded: ProductDetails, categories: readonly Category[]): AddItemForm {
  const item = loaded.details ?? Product.of({});
  const categoryIds = present(item.subCategoriesList ?? loaded.subCategoriesList);
  const chosen = new Set(present(item.categoriesList ?? loaded.categoriesList));
  const feeWithin25 = wholeAmount(item.deliveryFeesLessThen25);
  const place = readPlace(loaded.address);
  const listedSteps = item.doneStepsList ?? [];
  // Older versions of the app publish an item without the list, and with the step that was corrected last. A lender who has
  // given the whole address has been through all steps.
  const isFinished =
    listedSteps.length === 0 &&
    item.stepNumber !== stepNumbers.location &&
    isCompleteAddress(readAddress(place.address ?? {}));
  const stepNumber = furthestStep(isFinished ? stepNumbers.idProof : (item.stepNumber ?? 1), ...listedSteps);
  const answeredSteps =
    listedSteps.length > 0 ? listedSteps : Array.from({ length: stepNumber }, (_, index) => index + 1);

  // What is written in one language only serves in both.
  const name = item.name || item.secondName || '';
  const description = item.description || item.secondDescription || '';
  // Second texts that only repeat the first ones are no translation.
  const isTranslated = [
    [name, item.secondName],
    [description, item.secondDescription],
  ].some(([text, second]) => second && second !== text);

  const form: AddItemForm = {
    ...newNotes,
    id: item.id || newItemId,
    isFrozenForever: item.isFreezedForever ?? false,
    stepNumber,

    selectedCategories: categories.filter(({ id }) => id !== null && chosen.has(id)),
    // Without those that were withdrawn, which the back end would refuse.
    categoryIds: idsOf(chosenSubcategories({ selectedCategories: categories, categoryIds })),

    language: currentLanguageCode(),
    name,
    description,
    secondName: (isTranslated && item.secondName) || '',
    secondDescription: (isTranslated && item.secondDescription) || '',
    tags: present(loaded.tags),

    itemConditionId: item.itemConditionId ?? '',
    // A draft has 0 pieces until its lender is asked.
    quantity: String(item.quantity || 1),
    // An item without a size may carry the id that stands for none.
    packageDimensions: item.packageDimensions === newItemId ? '' : (item.packageDimensions ?? ''),
    minRental: String(item.minRental || usualMinRental),
    maxRental: String(item.maxRental || usualMaxRental),

    // The lender's own amounts: renters see others, with the platform's share in them.
    rentalPerDay: wholeAmount(item.originalRentalPerDay),
    rentalPerWeek: wholeAmount(item.originalRentalPerWeek),
    rentalPerMonth: wholeAmount(item.originalRentalPerMonth),
    rentalPerHourFlag: item.rentalPerHourFlag ?? false,
    rentalPerHour: wholeAmount(item.originalRentalPerHour),
    retailPrice: wholeAmount(item.retailPrice),
    securityDepositFlag: item.securityDepositFlag ?? false,
    securityDepositValue: wholeAmount(item.securityDepositValue),

    availability: readAvailability(item, offeredDaysOf(loaded)),
    photos: present(loaded.images),

    address: {},
    ...defaultMapPoint,
    ...place,

    borrowerPickupFlag: item.borrowerPickupFlag ?? true,
    deliveryMethodIds: present(loaded.deliveryMethods),
    lenderDelivery: feeWithin25 ? 'charged' : item.freeDeliveryFlag ? 'free' : null,
    deliveryFeesLessThen25: feeWithin25 || '0',
    deliveryFeesMoreThen25: wholeAmount(item.deliveryFeesMoreThen25) || '0',
  };
  const answered = keepToRules({ ...form, doneSteps: doneStepsAmong(answeredSteps, form) });
  const marks = marksOf(answered);
  return { ...answered, lastSaved: { here: marks, there: marks } };
}

function wholeAmount(amount: number | null): string {
  return amount ? String(Math.trunc(amount)) : '';
}

/** A draft whose place isn't chosen yet may come with an address that says nothing. */
function readPlace(address: ProductAddress | null): Partial<AddItemForm> {
  const point = readPoint(address);
  if (!address || (!point && !address.cityName && !address.street)) return {};
  const written = ProductAddress.write(address);
  return {
    address: written,
    ...point,
    // Half an address never got to the lender's own ones, which is what most of them want.
    addAddressToMemberAddressesFlag: !isCompleteAddress(readAddress(written)),
  };
}

function readAvailability(item: Product, days: ProductDetails['Days']): HourlyAvailability {
  const scheduleType = readScheduleType(item.scheduleType);
  if (!scheduleType) return noAvailability;
  const loadedDays = present(days).map(({ dayNumber, hours }) => ({
    dayNumber: dayNumber ?? 0,
    hours: present(hours).map(({ from, to }) => ({ from: readTime(from), to: readTime(to) })),
  }));
  const answered = {
    ...noAvailability,
    scheduleType,
    minRentalPeriod: item.minRentalPeriod === null ? '' : String(item.minRentalPeriod),
  };
  if (scheduleType === 'Customized') return { ...answered, days: loadedDays };
  if (item.defaultWorkingHourFlag) return { ...answered, workingHours: 'default' };
  const ownHours = loadedDays[0]?.hours[0];
  return ownHours ? { ...answered, workingHours: 'own', ownHours } : answered;
}
