import { callBackend, type DataAnswer, fetchData } from '#backend/client.ts';
import { mapNetworkError } from '#backend/failure.ts';
import { present } from '#backend/models/record.ts';
import { encodePhotos } from '#backend/uploaded_photo.ts';
import type { LoadingFailure } from '#core/loading.ts';
import { currentSession } from '#core/session.ts';
import { HttpFailure } from '#platform/http.ts';

import { type AddItemForm, newItemId } from '../add_item_form.ts';
import { loadPhotos } from '../steps/photos/listing_photos.ts';
import { buildSaveProductRequest } from './save_request.ts';

interface Saving {
  publishes: boolean;
  /** Hears which share has been sent, 0 to 1. A phone doesn't tell. */
  onSent?: ((share: number) => void) | undefined;
}

/** The form as it is afterwards: also a save that fails may have found out something about the item. */
interface SavingEnd {
  form: AddItemForm;
  /** Why it isn't saved; absent when it is. */
  failure?: LoadingFailure;
}

/**
 * Sends the listing to the back end. A new item must not become two: when an answer gets lost, the lender's own items
 * tell whether the item is there, at once or, if they can't be had either, before it is sent again.
 */
export async function saveItem(given: AddItemForm, { publishes, onSent }: Saving): Promise<SavingEnd> {
  const session = currentSession();
  // The back end takes all photos or none, so those that it has go out again with the others.
  const photos = await loadPhotos(given.photos);
  session.end.throwIfAborted();
  if (!photos) return { form: given, failure: noPhotos() };

  const known = await findEarlierSave({ ...given, photos });
  if (known.failure) return known;
  const { form } = known;

  const encoded = await encodePhotos(photos);
  session.end.throwIfAborted();
  if (encoded.kind !== 'done') return { form, failure: encoded };
  const body = buildSaveProductRequest(form, encoded.data, publishes);
  const answer = await callBackend('saveProduct', { body, onSent });
  if (answer.kind === 'done') return { form: savedForm(form, answer.data) };
  if (answer.kind === 'refused') {
    const [message = answer.message] = answer.reply.errors ?? [];
    return { form, failure: { kind: 'refused', message } };
  }

  const isNew = form.id === newItemId;
  const arrived = isNew ? (await findEarlierSave(form)).form : form;
  const isDone = isNew ? arrived.id !== newItemId : publishes && (await isPublished(form.id));
  return isDone ? { form: savedForm(arrived, arrived.id) } : { form, failure: answer };
}

function noPhotos(): LoadingFailure {
  return { kind: 'unreachable', message: mapNetworkError(new HttpFailure('no connection')) };
}

function savedForm(form: AddItemForm, id: string | null): AddItemForm {
  // The address is added to the member's own ones only once.
  return {
    ...form,
    id: id || form.id,
    addAddressToMemberAddressesFlag: false,
    hasUnsavedChanges: false,
    loadedAs: '',
  };
}

/** Before the first save it notes which items there are; after one without an answer, a further one is this item. */
async function findEarlierSave(form: AddItemForm): Promise<SavingEnd> {
  if (form.id !== newItemId) return { form };
  const own = await listOwnItems();
  if (own.kind !== 'done') return { form, failure: own };
  if (!form.itemsBefore) return { form: { ...form, itemsBefore: own.ids } };
  const arrived = own.ids.find((id) => !form.itemsBefore?.includes(id));
  return { form: arrived ? { ...form, id: arrived } : form };
}

async function listOwnItems() {
  const [drafts, items] = await Promise.all([
    fetchData('getDraftProducts'),
    fetchData('getMyProducts', { body: {} }),
  ]);
  if (drafts.kind !== 'done') return drafts;
  if (items.kind !== 'done') return items;
  const draftIds = present(drafts.data.draftProducts).map(({ id }) => id);
  const itemIds = present(items.data.products).map(({ productId }) => productId);
  return { kind: 'done', ids: present([...draftIds, ...itemIds]) } as const;
}

async function isPublished(id: string): Promise<boolean> {
  const item: DataAnswer<'getProduct'> = await fetchData('getProduct', { body: { Id: id } });
  return item.kind === 'done' && item.data.details?.published === true;
}
