/*
 * Checks that the search of the categories tab and the full list stay in step: typing narrows what
 * is shown, a new list is narrowed in the same way, and a failed request leaves the old list
 * alone.
 */
import { beforeEach, expect, test } from 'vitest';

import { Category } from '#backend/models/catalogue.ts';
import { backendSays } from '#backend/testing.ts';

import {
  categoriesController,
  categoriesFullList,
  categoriesShownList,
  categorySearchText,
  filterCategories,
  showEveryCategory,
} from './categories_controller.ts';

/**
 * The name doubles as the id; null makes a category without a name, which a search must cope with.
 */
const list = (...names: (string | null)[]): Category[] =>
  names.map((name) => Category.of({ id: name, name }));

const restore = (...names: (string | null)[]) =>
  categoriesController.add({ type: 'CategoriesRestored', categories: list(...names) });

const shownNames = () => categoriesShownList.value?.map(({ name }) => name);

// The list comes first, because showEveryCategory publishes whatever the full list holds at that
// moment and also ends a search left by the test before.
beforeEach(async () => {
  await restore('Camping', 'Kids', null);
  showEveryCategory();
});

test('the search finds a name by any part of it', () => {
  expect(shownNames()).toEqual(['Camping', 'Kids', null]);
  for (const typed of ['Camp', 'camp', 'ping']) {
    filterCategories(typed);
    expect(shownNames(), typed).toEqual(['Camping']);
  }
  filterCategories('');
  expect(shownNames()).toEqual(['Camping', 'Kids', null]);
});

test('a list that comes during a search is searched as well', async () => {
  filterCategories('Ca');
  await restore('Camping', 'Kids', 'Cars');
  expect([categorySearchText.value, shownNames()]).toEqual(['Ca', ['Camping', 'Cars']]);
});

test('a reply without categories keeps those that are there', async () => {
  // A success without data counts as a failure, so keep is never reached and the three categories
  // stay.
  backendSays({ status: 200 });
  await expect(categoriesController.add({ type: 'CategoriesRequested' })).resolves.toMatchObject({
    type: 'CategoriesFailed',
    failure: { message: 'Unexpected error. Please try again later.' },
  });
  expect(categoriesFullList.value).toHaveLength(3);
});
