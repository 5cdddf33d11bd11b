import type { Locator } from '@playwright/test';

/** What a place tells in figures, by their labels. */
export function figuresIn(place: Locator): Promise<Record<string, string>> {
  return place
    .locator('dl > div')
    .evaluateAll((all) =>
      Object.fromEntries(
        all.map((figure) =>
          ['dt', 'dd'].map((part) => figure.querySelector(part)?.textContent?.trim() ?? ''),
        ),
      ),
    );
}
