import { fetchData } from '#backend/client.ts';
import type { Category } from '#backend/models/catalogue.ts';
import { appController } from '#core/controller.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { ObservableValue } from '#core/observable.ts';
import { holdsText } from '#core/plain_letters.ts';

type CategoriesEvent =
  | { type: 'CategoriesRequested' }
  /** The home load brought the list along. */
  | { type: 'CategoriesRestored'; categories: Category[] }
  /** The app has changed its language, and the categories' names haven't. */
  | { type: 'CategoriesForgotten' };

export type CategoriesState =
  | { type: 'CategoriesInitial' }
  | { type: 'CategoriesLoading' }
  | { type: 'CategoriesLoaded' }
  | { type: 'CategoriesFailed'; failure: LoadingFailure };

/** Every category with its subcategories, whatever the categories tab's search shows. */
export const categoriesFullList = new ObservableValue<Category[]>([]);
/** What the categories tab shows: all of them, or those that its search found. */
export const categoriesShownList = new ObservableValue<Category[]>();
/** What is typed into the search field of the categories tab. */
export const categorySearchText = new ObservableValue<string>('');

export const categoriesController = appController<CategoriesEvent, CategoriesState>({
  initial: { type: 'CategoriesInitial' },
  on: {
    async CategoriesRequested(_event, { show }) {
      show({ type: 'CategoriesLoading' });
      const reply = await fetchData('getAllCategories');
      if (reply.kind !== 'done') return { type: 'CategoriesFailed', failure: reply };
      return keep(reply.data.categoriesList);
    },
    CategoriesRestored: ({ categories }) => keep(categories),
    CategoriesForgotten() {
      categoriesFullList.clear();
      showEveryCategory();
      return { type: 'CategoriesInitial' };
    },
  },
});

/** A list that comes while the member searches doesn't end the search. */
function keep(categories: Category[]): CategoriesState {
  categoriesFullList.publish(categories);
  const typed = categorySearchText.value;
  if (typed) filterCategories(typed);
  else showEveryCategory();
  return { type: 'CategoriesLoaded' };
}

/** Shows the categories whose names hold the text. */
export function filterCategories(typed: string): void {
  categorySearchText.publish(typed);
  categoriesShownList.publish((categoriesFullList.value ?? []).filter(({ name }) => holdsText(name, typed)));
}

/** Ends a search of the categories tab. */
export function showEveryCategory(): void {
  categorySearchText.publish('');
  categoriesShownList.publish(categoriesFullList.value);
}
