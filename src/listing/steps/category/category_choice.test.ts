/*
 * Checks the rules for combining categories and what a changed choice resets. The forms build on
 * one another: one category, two categories, and property alone, each made by chooseSubcategories
 * itself, so a fault there shows in the other tests too.
 */
import { expect, test } from 'vitest';

import { Category } from '#backend/models/catalogue.ts';
import { propertyCategoryId } from '#items/property_category.ts';

import { emptyForm } from '../../add_item_form.ts';
import { afterOtherCategories, chooseSubcategories, mayChoose } from './category_choice.ts';

/**
 * Subcategory ids derive from the category's, so "camping 2" can only belong to camping.
 */
const category = (id: string) => Category.of({ id, subCategories: [{ id: `${id} 1` }, { id: `${id} 2` }] });
const [photography, camping, parties] = [category('photography'), category('camping'), category('parties')];
const property = category(propertyCategoryId);

const withOne = { ...emptyForm, ...chooseSubcategories(emptyForm, photography, ['photography 1']) };
/**
 * Holds "photography 1" and "camping 2", which is as many categories as mayChoose allows.
 */
const withTwo = { ...emptyForm, ...chooseSubcategories(withOne, camping, ['camping 2']) };
const withProperty = {
  ...emptyForm,
  ...chooseSubcategories(emptyForm, property, [`${propertyCategoryId} 1`]),
};

test.each([
  ['a second category', 'yes', withOne, camping],
  ['a third category', 'no', withTwo, parties],
  ['property beside another category', 'alone', withOne, property],
  ['another category beside property', 'alone', withProperty, camping],
])('%s may be chosen: %s', (_case, answer, form, chosen) => {
  expect(mayChoose(form, chosen)).toBe(answer);
});

test('a category that is taken away takes its subcategories along', () => {
  // Both photography ids are filtered out, chosen or not, and the empty list adds none; "camping
  // 2" is left.
  expect(chooseSubcategories(withTwo, photography, [])).toEqual({
    selectedCategories: [camping],
    categoryIds: ['camping 2'],
  });
});

test('only other categories ask for tags, size and delivery anew', () => {
  const answered = {
    ...withOne,
    tags: [{ id: '4k', name: '4K' }],
    packageDimensions: 'small',
    doneSteps: [1, 2, 9] as const,
  };
  expect(afterOtherCategories(answered, withOne, true)).toEqual({});
  // Step 9 is the delivery step and has to be done again; 1 and 2 stay done.
  expect(afterOtherCategories(answered, withTwo, true)).toEqual({
    tags: [],
    packageDimensions: '',
    deliveryMethodIds: [],
    lenderDelivery: null,
    deliveryFeesLessThen25: '0',
    deliveryFeesMoreThen25: '0',
    doneSteps: [1, 2],
  });
  // Without a return to the overview the delivery answers stay, but leaving property turns pickup
  // on.
  expect(afterOtherCategories(withProperty, withOne, false)).toMatchObject({ borrowerPickupFlag: true });
});
