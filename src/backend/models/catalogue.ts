import { bool, dataReply, list, listOrNull, type Of, or, record, text, texts } from './record.ts';

/** A tag made in the app may lack its identifier. */
export const Tag = record({ name: or(text, ''), id: or(text, '') });
export type Tag = Of<typeof Tag>;

/** "selected" is the app's own mark in a picker; a subcategory without items is one that is coming soon. */
export const Subcategory = record({
  ...texts('id', 'name', 'image', 'analyticsName'),
  tags: or(listOrNull(Tag), []),
  hasItems: or(bool, true),
  selected: or(bool, false),
});
export type Subcategory = Of<typeof Subcategory>;

/** "selected" and "selectedSubCategories" hold what is chosen in a picker, and travel like the other keys. */
export const Category = record({
  ...texts('id', 'name', 'image', 'analyticsName'),
  subCategories: or(list(Subcategory), []),
  tags: or(listOrNull(Tag), []),
  selectedSubCategories: or(list(Subcategory), []),
  selected: or(bool, false),
});
export type Category = Of<typeof Category>;

/** The short reference to a category or subcategory that items carry. */
export const CategoryRef = record(texts('id', 'name', 'analyticsName'));
export type CategoryRef = Of<typeof CategoryRef>;

export const CategoryList = record({ categoriesList: or(list(Category), []) });

export const CategoriesResponse = dataReply(CategoryList);
