/*
 * Lists the market's categories with their subcategories in the language of the request. The
 * categories themselves come from the code, and the store only tells which of them have items.
 */
import type { Category } from '#backend/models/catalogue.ts';
import type { Part } from '#backend/models/record.ts';

import type { ApiRequest } from '../api_request.ts';
import { type Handlers, visitors } from '../handling.ts';
import { categories, type Category as MarketCategory } from '../market/categories.ts';

export const categoryEndpoints = {
  getAllCategories: visitors((request) => ({ categoriesList: listedCategories(request) })),
} satisfies Handlers;

export function listedCategories({ store, say, picture }: ApiRequest): Part<Category>[] {
  // One query covers all subcategories, so the loop below needs none of its own.
  const filled = new Set(
    store.query('select distinct categoryId from productCategories').map((each) => each['categoryId']),
  );
  // The analytics name is the same in both languages, unlike the name that is shown.
  const listed = ({ id, name, arabicName, image, tags }: MarketCategory) => ({
    id,
    name: say(name, arabicName),
    image: picture(image),
    analyticsName: name,
    tags: tags.map((tag) => ({ id: tag.id, name: say(tag.name, tag.arabicName) })),
    selected: false,
  });
  // Only subcategories carry hasItems, and empty ones stay in the list.
  return categories.map((category) => ({
    ...listed(category),
    subCategories: category.subcategories.map((each) => ({ ...listed(each), hasItems: filled.has(each.id) })),
    selectedSubCategories: [],
  }));
}
