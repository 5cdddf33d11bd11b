/*
 * Pushes the catalogue's pages, with the view of a category or subcategory tracked just before.
 */
import type { Category, Subcategory } from '#backend/models/catalogue.ts';
import { trackCategoryViewed, trackSubcategoryViewed } from '#core/analytics_events.ts';
import { pushPage } from '#core/navigation/navigation.ts';

export function openSubcategories(category: Category): void {
  trackCategoryViewed(category);
  void pushPage('SubcategoriesScreen', { selectedCategory: category });
}

export function openSubcategoryProducts(category: Category, subcategory: Subcategory): void {
  trackSubcategoryViewed(category, subcategory);
  openProducts(subcategory);
}

/**
 * Needs just an id and a name, so a category fits as well as a subcategory. It tracks nothing
 * itself.
 */
export function openProducts({ id, name }: Category | Subcategory): void {
  void pushPage('ProductsScreen', { selectedCategoryId: id, selectedCategoryName: name });
}
