import { callBackend } from '#backend/client.ts';
import { encodePhotos } from '#backend/uploaded_photo.ts';
import { pair } from '#core/language.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { currentSession } from '#core/session.ts';
import { isGone } from '#items/item_failure.ts';
import { newItemId } from '#items/new_listing.ts';
import { noteOffMarket } from '#items/off_market.ts';

import { type AddItemForm, stepNumbers } from '../add_item_form.ts';
import { stepsToDo } from '../add_item_steps.ts';
import { type LoadedItem, loadItem } from '../drafts/load_item.ts';
import { addsToOwnAddresses, differingParts, hasSameSteps, marksOf, unsavedParts } from '../listing_parts.ts';
import { finishTranslations } from '../steps/description/translation.ts';
import { loadPhotos } from '../steps/photos/listing_photos.ts';
import { type PartChoices, withChangesElsewhere } from './changes_elsewhere.ts';
import { findEarlierSave } from './first_save.ts';
import { buildSaveProductRequest } from './save_request.ts';

export interface Saving {
  publishes: boolean;
  /** The lender's word about parts that were changed on another device, too. */
  choices?: PartChoices | undefined;
  /** Gets the form as it is sent, with all by which it will be known again: the phone may end the app any moment. */
  onSending?: (form: AddItemForm) => void;
  /** Hears which share has been sent, 0 to 1. A phone doesn't tell. */
  onSent?: ((share: number) => void) | undefined;
}

export interface Conflict {
  parts: readonly string[];
  /** The listing as the other device has saved it. */
  elsewhere: AddItemForm;
}

/** The form as it is afterwards: also a save that fails may have found out something about the item. */
interface SavingEnd {
  form: AddItemForm;
  /** Whether renters see it; only once it is saved. */
  isPublished?: boolean;
  /** Why it isn't saved; absent when it is. */
  failure?: LoadingFailure;
  /** Nothing was sent, since these parts were changed on another device, too. */
  conflict?: Conflict;
}

/**
 * Sends the listing to the back end, with what was changed on other devices meanwhile. When an answer gets lost, the
 * lender's items tell what has arrived: a new item must not become two, and no change counts as made that isn't there.
 */
export async function saveItem(
  given: AddItemForm,
  { publishes, choices, onSending, onSent }: Saving,
): Promise<SavingEnd> {
  const session = currentSession();
  const translations = await finishTranslations(given);
  const known = await findEarlierSave({ ...given, ...translations });
  if (known.failure) return known;
  const before = known.form.id === newItemId ? null : await loadItem(known.form.id);
  if (before && before.kind !== 'done') {
    return isGone(before) ? deletedElsewhere(known.form) : { form: known.form, failure: before };
  }
  const { form, conflictingParts } = before
    ? withChangesElsewhere(known.form, before.data.form, choices)
    : { form: known.form, conflictingParts: [] };
  if (before && conflictingParts.length > 0) {
    return { form, conflict: { parts: conflictingParts, elsewhere: before.data.form } };
  }
  // The last step is about the lender, not about the item.
  const isComplete = stepsToDo(form).every(({ number }) => number === stepNumbers.idProof);
  if (before && publishes && !isComplete) return incompleteSince(form);

  const photos = await readPhotos(form);
  session.end.throwIfAborted();
  if (photos.kind !== 'done') return { form, failure: photos };

  // What another device has published stays on the market, unless something has to be answered anew.
  const wasPublished = before?.data.isPublished ?? false;
  const isPublished = publishes || (isComplete && wasPublished);
  // Another device has published it. Its lender hears that it is off the market again.
  if (wasPublished && !isPublished) noteOffMarket(form.id);
  const body = buildSaveProductRequest(form, photos.data, isPublished);
  const held = withPhotos(form, photos.files);
  const sent = withSent(held, known.itemsBefore);
  onSending?.(sent);
  const answer = await callBackend('saveProduct', { body, onSent });
  if (answer.kind === 'done') return { form: savedForm(sent, answer.data), isPublished };
  if (answer.kind === 'refused') {
    const [message = answer.message] = answer.reply.errors ?? [];
    return { form, failure: { kind: 'refused', message } };
  }
  const { id } = before ? form : (await findEarlierSave(sent)).form;
  const isSaved = before ? await hasArrived(held, before.data, isPublished) : id !== newItemId;
  return isSaved ? { form: savedForm(held, id), isPublished } : { form: sent, failure: answer };
}

/** As long as no answer has come, it may have arrived. */
function withSent(form: AddItemForm, itemsBefore: readonly string[] = []): AddItemForm {
  const sent = marksOf(form);
  if (form.id === newItemId) return { ...form, firstSending: { itemsBefore, sent } };
  return form.lastSaved ? { ...form, lastSaved: { ...form.lastSaved, sent } } : form;
}

/** The back end takes all photos or none, so those that it has go out again with the others. */
async function readPhotos({ photos }: AddItemForm) {
  const loaded = await loadPhotos(photos);
  if (loaded.kind !== 'done') return loaded;
  const encoded = await encodePhotos(loaded.data);
  return encoded.kind === 'done' ? { ...encoded, files: loaded.data } : encoded;
}

/**
 * The listing with all its photos on this device: the back end may store those that are sent again at other addresses, and
 * drop the earlier ones. That isn't a change of the lender's.
 */
function withPhotos(form: AddItemForm, photos: readonly File[]): AddItemForm {
  const { lastSaved } = form;
  const held = { ...form, photos };
  if (!lastSaved || lastSaved.here['photos'] !== marksOf(form)['photos']) return held;
  const here = { ...lastSaved.here, photos: marksOf(held)['photos'] ?? '' };
  return { ...held, lastSaved: { ...lastSaved, here } };
}

/** Whether changes without an answer were made: then the item is another one than before wherever it was changed. */
async function hasArrived(form: AddItemForm, before: LoadedItem, isPublished: boolean): Promise<boolean> {
  const after = await loadItem(form.id);
  if (after.kind !== 'done' || after.data.isPublished !== isPublished) return false;
  const there = marksOf(after.data.form);
  const changed = differingParts(there, marksOf(before.form));
  const expected = unsavedParts(form);
  // By the item alone, nobody can tell whether its address was added to the lender's own ones.
  if (expected.length === 0 && before.isPublished === isPublished) {
    return !addsToOwnAddresses(form) && hasSameSteps(there, marksOf(form));
  }
  return expected.every((name) => changed.includes(name));
}

/** What the lender has written isn't lost with the item: the next save lists it anew. */
function deletedElsewhere(form: AddItemForm): SavingEnd {
  const message = pair(
    'This item was deleted on another device. To keep it, save it again.',
    'تم حذف هذا الغرض من جهاز آخر. للاحتفاظ به، احفظه مرة أخرى.',
  );
  return {
    form: { ...form, id: newItemId, lastSaved: null, isFrozenForever: false },
    failure: { kind: 'refused', message },
  };
}

/** The lender has left out something on the other device, and sees now what it is. */
function incompleteSince(form: AddItemForm): SavingEnd {
  const message = pair(
    'This item was changed on another device, and something is missing now. Please add it before you publish.',
    'تم تعديل هذا الغرض من جهاز آخر، وتنقصه الآن بعض المعلومات. يرجى إضافتها قبل النشر.',
  );
  return { form, failure: { kind: 'refused', message } };
}

function savedForm(form: AddItemForm, id: string | null): AddItemForm {
  const { firstSending: _, ...rest } = form;
  return {
    // Without an id, the item has to be found among the lender's own ones by the next save.
    ...(id ? rest : form),
    id: id || form.id,
    // The address is added to the member's own ones only once.
    addAddressToMemberAddressesFlag: false,
    lastSaved: { here: marksOf(form), there: null },
  };
}
