import type { Tag } from '#backend/models/catalogue.ts';
import { present } from '#backend/models/record.ts';
import { holdsText } from '#core/plain_letters.ts';

import type { AddItemForm, FormChanges } from '../../add_item_form.ts';
import { chosenSubcategories } from '../category/category_choice.ts';

function isCalled(name: string): (tag: Tag) => boolean {
  return (tag) => tag.name.toLowerCase() === name.toLowerCase();
}

/** A tag that was chosen in the other language has another name now. */
function isSameAs({ id, name }: Tag): (tag: Tag) => boolean {
  return (tag) => (id !== '' && tag.id === id) || isCalled(name)(tag);
}

/** The tags of the chosen categories and subcategories, each once and without those that the item has. */
export function suggestedTags(form: AddItemForm): Tag[] {
  const categories = [...form.selectedCategories, ...chosenSubcategories(form)];
  const all = categories.flatMap((category) => present(category.tags));
  return all.filter(
    (tag, index) => all.findIndex(isCalled(tag.name)) === index && !form.tags.some(isSameAs(tag)),
  );
}

/** The tags that hold what is typed; all of them while nothing is. */
export function matchingTags(tags: readonly Tag[], typed: string): Tag[] {
  return tags.filter(({ name }) => holdsText(name, typed));
}

export const longestTag = 30;

/**
 * A word that still stands in the field was meant to be one of them. The lender's own get a "#"; one that is known under
 * this name is taken as it is. Phones' keyboards write it longer than the field.
 */
export function withTypedTag(form: AddItemForm): FormChanges {
  const { tags, typedTag } = form;
  const name = typedTag.slice(0, longestTag).trim();
  const own = `#${name.replace(/^#+/, '')}`;
  if (own === '#' || tags.some(isCalled(name)) || tags.some(isCalled(own))) return { tags, typedTag: '' };
  const known = suggestedTags(form).find(isCalled(name));
  return { tags: [...tags, known ?? { id: '', name: own }], typedTag: '' };
}
