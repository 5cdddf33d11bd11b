import type { ContentItem } from '#backend/models/configuration.ts';

import { appValues } from './app_values.ts';
import { pushPage } from './navigation/navigation.ts';

/** The configured page with this key or English title, in whatever letter case. */
function findContentPageByTitle(title: string): ContentItem | undefined {
  const isMeant = (text: string | null): boolean => text?.toLowerCase() === title.toLowerCase();
  return appValues.configuredContentPages.find((page) => isMeant(page.key) || isMeant(page.title));
}

/** Opens the page of that title; without one nothing happens. */
export function openContentPage(title: string): void {
  const item = findContentPageByTitle(title);
  if (item) void pushPage('WebContentPage', { item });
}
