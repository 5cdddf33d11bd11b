import type { Category, Subcategory } from '#backend/models/catalogue.ts';
import { present } from '#backend/models/record.ts';
import { propertyCategoryId } from '#items/property_category.ts';

import { type AddItemForm, type FormChanges, rulesOf, stepNumbers } from '../../add_item_form.ts';
import { noLenderDelivery } from '../delivery/delivery_methods.ts';

const mostCategories = 2;

type Choice = Pick<AddItemForm, 'selectedCategories' | 'categoryIds'>;

export function isChosen({ selectedCategories }: Choice, { id }: Category): boolean {
  return selectedCategories.some((category) => category.id === id);
}

/** In all categories, or only in these. */
export function chosenSubcategories(
  { selectedCategories, categoryIds }: Choice,
  within: readonly Category[] = selectedCategories,
): Subcategory[] {
  return within
    .flatMap(({ subCategories }) => subCategories)
    .filter(({ id }) => id !== null && categoryIds.includes(id));
}

/** The choice without what was withdrawn since: the back end would refuse the listing for ever. */
export function stillOffered(choice: Choice, offered: readonly Category[]): Choice {
  const selectedCategories = choice.selectedCategories.flatMap((chosen) =>
    offered.filter((each) => each.id === chosen.id && chosenSubcategories(choice, [each]).length > 0),
  );
  return { selectedCategories, categoryIds: idsOf(chosenSubcategories(choice, selectedCategories)) };
}

export const idsOf = (subcategories: readonly Subcategory[]): string[] =>
  present(subcategories.map(({ id }) => id));

/** "alone": property stands beside no other category. */
export function mayChoose({ selectedCategories }: Choice, { id }: Category): 'yes' | 'no' | 'alone' {
  if (selectedCategories.length === 0) return 'yes';
  const ids = [id, ...selectedCategories.map((category) => category.id)];
  if (ids.includes(propertyCategoryId)) return 'alone';
  return selectedCategories.length < mostCategories ? 'yes' : 'no';
}

/** Chooses these subcategories of a category; without any, the category isn't chosen. */
export function chooseSubcategories(
  choice: Choice,
  category: Category,
  subcategoryIds: readonly string[],
): Choice {
  const others = choice.selectedCategories.filter(({ id }) => id !== category.id);
  const ownIds = category.subCategories.map(({ id }) => id);
  return {
    selectedCategories: subcategoryIds.length > 0 ? [...others, category] : others,
    categoryIds: [...choice.categoryIds.filter((id) => !ownIds.includes(id)), ...subcategoryIds],
  };
}

/** What has to be answered anew once the lender has confirmed other categories than before. */
export function afterOtherCategories(
  before: AddItemForm,
  now: Pick<AddItemForm, 'categoryIds'>,
  returnToOverview: boolean,
): FormChanges {
  const isSame =
    before.categoryIds.length === now.categoryIds.length &&
    before.categoryIds.every((id) => now.categoryIds.includes(id));
  if (isSame) return {};
  return {
    tags: [],
    ...(returnToOverview && {
      packageDimensions: '',
      deliveryMethodIds: [],
      ...noLenderDelivery,
      // The lender has to say anew how renters get the item, also when they may fetch it.
      doneSteps: before.doneSteps.filter((step) => step !== stepNumbers.delivery),
    }),
    // Property isn't picked up; what takes its place may be.
    ...(!rulesOf(before).deliveryStepApplies && { borrowerPickupFlag: true }),
  };
}
