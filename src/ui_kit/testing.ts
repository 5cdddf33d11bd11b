import type { ReactNode } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';

/**
 * What a member reads in a view, line by line. Pictures and buttons that only have a name are in brackets, "✓" stands
 * before what is chosen, and "✗" before what can't be tapped.
 */
export function readingOf(view: ReactNode): string {
  return reading(renderToStaticMarkup(view));
}

export const reading = (markup: string): string =>
  markup
    .replaceAll(/<[^>]* (?:alt|aria-label)="([^"]+)"[^>]*>/g, '$&[$1]')
    .replaceAll(/<[^>]* aria-pressed="true"[^>]*>/g, '$&✓ ')
    .replaceAll(/<[^>]* (?:disabled=""|aria-disabled="true")[^>]*>/g, '$&✗ ')
    .replaceAll(/<\/(?:bdi|strong|b|span)>|<(?:bdi|strong|b)\b[^>]*>/g, '')
    .replaceAll(/(?:\s*<[^>]*>\s*)+/g, '\n')
    .replaceAll(/&nbsp;|\u00A0/g, ' ')
    .replaceAll('&#x27;', "'")
    .replaceAll('&quot;', '"')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&amp;', '&')
    .trim();
