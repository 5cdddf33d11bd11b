/*
 * Decides from the kind and the chosen reason whether a choice, photos or words are needed. The
 * form shows its fields by the same functions that the check for gaps uses, so it can't demand a
 * field that is hidden.
 */
import type { ReasonItem } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import type { ReasonPurpose } from '#core/navigation/pages.ts';

type Kind = ReasonPurpose['kind'];

export function reasonsFor(kind: Kind): readonly ReasonItem[] {
  const lists: Record<Kind, readonly ReasonItem[]> = {
    report: appValues.configuredReportReasons,
    reject: appValues.configuredRejectionReasons,
    dispute: appValues.configuredDisputeReasons,
  };
  return lists[kind];
}

/** A rejection names its reason and nothing else. */
export function takesWords(kind: Kind, reason: ReasonItem | null): boolean {
  if (kind === 'reject') return false;
  // Without configured reasons the words take the place of the choice. Lowering the value lets
  // both "OTHER" and "Other" count.
  return reasonsFor(kind).length === 0 || reason?.value?.toLowerCase() === 'other';
}

export function needsPhotos(kind: Kind, reason: ReasonItem | null): boolean {
  return kind === 'dispute' && reason?.value === 'Item is damaged';
}

interface Given {
  readonly reason: ReasonItem | null;
  readonly words: string;
  readonly photos: readonly File[];
}

/** What is still missing, ready to show. */
export function missingOf(kind: Kind, { reason, words, photos }: Given): string | null {
  // The first gap found is the one told. With an empty list no choice can be demanded, so the
  // checks go on without a reason.
  if (!reason && reasonsFor(kind).length > 0) return pair('Please select a reason.', 'الرجاء تحديد السبب.');
  if (needsPhotos(kind, reason) && photos.length === 0) {
    return pair('Please upload images of the damaged item.', 'يرجى تحميل صور الغرض التالف.');
  }
  if (takesWords(kind, reason) && !words.trim()) return pair('Please enter a text.', 'الرجاء إدخال نص.');
  return null;
}
