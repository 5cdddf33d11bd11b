import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { validateItemDescription, validateItemTitle } from '#core/validators.ts';
import { isCompleteAddress } from '#places/addresses/typed_address.ts';

import {
  type AddItemForm,
  type FormChanges,
  hasPlace,
  rulesOf,
  type StepNumber,
  stepNumbers,
} from './add_item_form.ts';
import {
  isDeliveryComplete,
  noLenderDelivery,
  offersDelivery,
  withoutDelivery,
} from './steps/delivery/delivery_methods.ts';
import { areDetailsComplete } from './steps/details/item_details.ts';
import { isAvailabilityComplete } from './steps/hours/hourly_availability.ts';
import { readAddress } from './steps/location/item_address.ts';
import { arePricesComplete } from './steps/price/prices.ts';
import { withTypedTag } from './steps/tags/item_tags.ts';

export interface AddItemStep {
  readonly number: StepNumber;
  readonly title: () => string;
  readonly page:
    | 'AddItemCategoryStep'
    | 'AddItemDescriptionStep'
    | 'AddItemTagsStep'
    | 'AddItemDetailsStep'
    | 'AddItemPriceStep'
    | 'HourlyAvailabilityStep'
    | 'AddItemPhotosStep'
    | 'AddItemLocationStep'
    | 'AddItemDeliveryStep'
    | 'AddItemIdProofStep';
  /** Every item has it when absent. */
  readonly applies?: (form: AddItemForm) => boolean;
  /** All that the step asks for is there. */
  readonly isComplete: (form: AddItemForm) => boolean;
  /** An item can be published without it. */
  readonly isOptional?: true;
}

const steps: readonly AddItemStep[] = [
  {
    number: 1,
    title: () => pair('Category', 'الفئة'),
    page: 'AddItemCategoryStep',
    isComplete: ({ categoryIds }) => categoryIds.length > 0,
  },
  {
    number: 2,
    title: () => pair('Description', 'الوصف'),
    page: 'AddItemDescriptionStep',
    isComplete: ({ name, description }) => !validateItemTitle(name) && !validateItemDescription(description),
  },
  {
    number: 3,
    title: () => pair('Tags', 'العلامات'),
    page: 'AddItemTagsStep',
    isComplete: ({ tags }) => tags.length > 0,
    isOptional: true,
  },
  {
    number: 4,
    title: () => pair('Item Details', 'تفاصيل الغرض'),
    page: 'AddItemDetailsStep',
    isComplete: areDetailsComplete,
  },
  {
    number: 5,
    title: () => pair('Price', 'السعر'),
    page: 'AddItemPriceStep',
    isComplete: arePricesComplete,
  },
  {
    number: 6,
    title: () => pair('Hourly Availability', 'التوافر بالساعة '),
    page: 'HourlyAvailabilityStep',
    applies: ({ rentalPerHourFlag }) => rentalPerHourFlag,
    isComplete: ({ availability }) => isAvailabilityComplete(availability),
  },
  {
    number: 7,
    title: () => pair('Photos', 'الصور'),
    page: 'AddItemPhotosStep',
    isComplete: ({ photos }) => photos.length > 0,
  },
  {
    number: 8,
    title: () => pair('Location', 'العنوان'),
    page: 'AddItemLocationStep',
    isComplete: (form) => hasPlace(form) && isCompleteAddress(readAddress(form.address)),
  },
  {
    number: 9,
    title: () => pair('Delivery Methods', 'طرق التوصيل'),
    page: 'AddItemDeliveryStep',
    applies: (form) => rulesOf(form).deliveryStepApplies,
    isComplete: isDeliveryComplete,
  },
  {
    number: 10,
    title: () => pair('ID Proof', 'اثبات الهوية'),
    page: 'AddItemIdProofStep',
    // Once there is one, nobody is asked again.
    applies: () => !isKnownMember(),
    isComplete: isKnownMember,
  },
];

/** A lender who is verified or has given a proof of identity. */
export function isKnownMember(): boolean {
  const { isVerified, hasIdProof } = currentMember.value ?? {};
  return Boolean(isVerified || hasIdProof);
}

/** The steps that the lender goes through for this item. How many there are is the step total. */
export function stepsOf(form: AddItemForm): AddItemStep[] {
  return steps.filter(({ applies }) => applies?.(form) ?? true);
}

/** The one after this step; none after the last. */
export function stepAfter(form: AddItemForm, number: StepNumber): AddItemStep | undefined {
  return stepsOf(form).find((step) => step.number > number);
}

/** What the lender has to do, or to look at, before the item can be published. */
export function stepsToDo(form: AddItemForm): AddItemStep[] {
  return stepsOf(form).filter(
    ({ number, isOptional }) => !form.doneSteps.includes(number) && (!isOptional || number > form.stepNumber),
  );
}

export function nextToDo(form: AddItemForm): AddItemStep | undefined {
  return stepsToDo(form)[0];
}

/** The lender may go back to any step, and on to the next one. */
export function mayOpenStep(form: AddItemForm, { number }: AddItemStep): boolean {
  return number <= (stepAfter(form, form.stepNumber)?.number ?? form.stepNumber);
}

/** The listing after the lender has answered a step: without what no longer applies, and with true marks. */
export function withAnswers(form: AddItemForm, number: StepNumber, changes: FormChanges): AddItemForm {
  const stepNumber = furthestStep(form.stepNumber, number);
  const answered = { ...form, ...changes };
  // The lender may save the listing from another page than that of its tags.
  const changed = { ...keepToRules({ ...answered, ...withTypedTag(answered) }), stepNumber };
  return { ...changed, doneSteps: doneStepsAmong([...changed.doneSteps, number], changed) };
}

/**
 * Of steps that the lender has been through, those that have all they ask for. One that missed something for a while
 * needn't be confirmed again. Only delivery may have to be, though it is complete: it counts when it is `confirmed`.
 */
export function doneStepsAmong(confirmed: readonly number[], form: AddItemForm): StepNumber[] {
  const wasAnswered = (step: StepNumber): boolean =>
    confirmed.includes(step) || (step <= form.stepNumber && step !== stepNumbers.delivery);
  return steps
    .filter(({ number, isComplete }) => wasAnswered(number) && isComplete(form))
    .map(({ number }) => number);
}

export function furthestStep(...numbers: readonly number[]): StepNumber {
  const furthest = Math.max(...numbers);
  return steps.findLast(({ number }) => number <= furthest)?.number ?? 1;
}

/** The listing without what the lender answered before another category or size ruled it out. */
export function keepToRules(form: AddItemForm): AddItemForm {
  const { packageDimensionsApply, deliveryStepApplies, platformDeliveryAllowed } = rulesOf(form);
  const packageDimensions = packageDimensionsApply ? form.packageDimensions : '';
  if (!deliveryStepApplies) {
    return {
      ...form,
      packageDimensions,
      ...noLenderDelivery,
      deliveryMethodIds: [],
      borrowerPickupFlag: false,
    };
  }
  if (platformDeliveryAllowed || !offersDelivery(form, 'zumbal')) return { ...form, packageDimensions };
  // The lender has to say anew how renters get the item.
  return {
    ...form,
    packageDimensions,
    deliveryMethodIds: withoutDelivery(form, 'zumbal'),
    doneSteps: form.doneSteps.filter((step) => step !== stepNumbers.delivery),
  };
}
