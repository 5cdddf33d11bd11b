/*
 * Turns the form, the encoded photos and the decision to publish into a single request body.
 * saveItem calls it after merging changes from other devices and reading the photos, so nothing is
 * loaded or merged here. Answers that no longer apply are replaced by neutral values on the way
 * out, while the form itself stays untouched.
 */
import type { UploadedPhoto, SaveProductRequest } from '#backend/models/requests.ts';
import { appValues } from '#core/app_values.ts';

import { type AddItemForm, type ListingNotes, rulesOf } from '../add_item_form.ts';
import { addsToOwnAddresses } from '../listing_parts.ts';
import { usualMaxRental, usualMinRental } from '../steps/details/item_details.ts';
import { noAvailability, writeDays, writeShortTime } from '../steps/hours/hourly_availability.ts';

/** Answers that are sent in another shape, or not at all. All others have a key of their name, in capitals or not. */
type Reshaped =
  | 'selectedCategories'
  | 'translatedName'
  | 'translatedDescription'
  | 'availability'
  | 'photos'
  | 'latitude'
  | 'longitude'
  | 'lenderDelivery';
/**
 * Holds the form's fields that nobody has accounted for. Uncapitalize lets Quantity cover
 * quantity. While all are covered this is never, and the Record in the return type asks for
 * nothing. A new field named colour would become a required key there, so the builder wouldn't
 * compile until the field is sent or listed as an exception.
 */
type Forgotten = Exclude<
  keyof AddItemForm,
  keyof ListingNotes | Reshaped | Uncapitalize<keyof SaveProductRequest>
>;

/** The listing as the back end takes it, always whole. */
export function buildSaveProductRequest(
  form: AddItemForm,
  photos: readonly UploadedPhoto[],
  publishes: boolean,
): SaveProductRequest & Record<Forgotten, string> {
  // One that is no longer rented by the hour leaves no schedule behind.
  const availability = form.rentalPerHourFlag ? form.availability : noAvailability;
  // The order of the photos matters: the one at index 0 becomes the cover. A tag with an empty id
  // goes out with null, and a quantity that the rules don't apply to is sent as '1'. A configured
  // delivery method without an id is never marked as selected, whatever the form contains.
  return {
    id: form.id,
    // A published item has been through all of them, whatever the lender has corrected last.
    stepNumber: publishes ? '10' : String(form.stepNumber),
    categoryIds: [...form.categoryIds],
    name: form.name,
    description: form.description,
    secondName: form.secondName,
    secondDescription: form.secondDescription,
    tags: form.tags.map(({ id, name }) => ({ id: id || null, name })),
    itemConditionId: form.itemConditionId,
    Quantity: rulesOf(form).quantityApplies ? form.quantity : '1',
    packageDimensions: form.packageDimensions,
    minRental: form.minRental || usualMinRental,
    maxRental: form.maxRental || usualMaxRental,
    rentalPerDay: form.rentalPerDay,
    rentalPerWeek: form.rentalPerWeek,
    rentalPerMonth: form.rentalPerMonth,
    rentalPerHourFlag: form.rentalPerHourFlag,
    rentalPerHour: form.rentalPerHour,
    UploadedImages: photos.map(({ filename, base64 }, index) => ({
      filename: `${filename}.jpg`,
      isCoverImage: index === 0,
      base64,
    })),
    scheduleType: availability.scheduleType ?? '',
    defaultWorkingHourFlag: availability.workingHours === 'default',
    retailPrice: form.retailPrice,
    SecurityDepositFlag: form.securityDepositFlag,
    SecurityDepositValue: form.securityDepositValue,
    from: writeShortTime(availability.ownHours.from),
    to: writeShortTime(availability.ownHours.to),
    minRentalPeriod: availability.minRentalPeriod || '1',
    days: writeDays(availability),
    address: form.address,
    BorrowerPickupFlag: form.borrowerPickupFlag,
    DeliveryMethodIds: [...form.deliveryMethodIds],
    FreeDeliveryFlag: form.lenderDelivery === 'free',
    DeliveryFeesLessThen25: form.deliveryFeesLessThen25,
    DeliveryFeesMoreThen25: form.deliveryFeesMoreThen25,
    Published: publishes,
    AddAddressToMemberAddressesFlag: addsToOwnAddresses(form),
    DoneStepsList: form.doneSteps.map(String),
    deliveryMethods: appValues.configuredDeliveryMethods.map((method) => ({
      ...method,
      selected: method.id !== null && form.deliveryMethodIds.includes(method.id),
    })),
  };
}
