/*
 * Lists the member's unfinished listings: first those begun on this device, then the drafts that
 * the back end has stored. Loading fetches the stored drafts and meanwhile finds out which begun
 * listings have already arrived there; the render then reads the begun ones. Opening a begun
 * listing makes it the current one and goes on with it, while a stored draft opens in its
 * overview. A deletion asks for a yes, and the list is loaded again afterwards.
 */
import Trash2 from 'lucide-react/icons/trash-2';
import { useState, type ReactNode } from 'react';

import type { DraftProduct } from '#backend/models/drafts.ts';
import { present } from '#backend/models/record.ts';
import { pair } from '#core/language.ts';
import { useLoading, useReloadOnReturn } from '#core/loading.ts';
import { isPageOpen, popUntilRouteNamed, pushPage } from '#core/navigation/navigation.ts';
import { loadDrafts, newItemId, startAnotherListing, startNewListing } from '#items/new_listing.ts';
import { CloseButton, IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { FailureView } from '#ui_kit/feedback/FailureView.tsx';
import { showFailure, untilSent, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { PlainPage } from '#ui_kit/frames/PlainPage.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { usePictureAddress } from '#ui_kit/pictures/picture_address.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';

import { addItemController } from '../add_item_controller.ts';
import { formOf } from '../current_listing.ts';
import styles from './DraftsSheet.module.css';
import { begunListings, deleteNewListing, goOnWith, recogniseListings } from './unsaved_listings.ts';

/** Listings that were left before they were published. */
export function DraftsSheet(): ReactNode {
  const loading = useLoading(async () => {
    // The page waits for both: a begun listing that turns out to have arrived would otherwise
    // stand here twice, once from the device and once from the back end. If either of them
    // rejects, the whole load does.
    const [drafts] = await Promise.all([loadDrafts(), recogniseListings()]);
    return drafts;
  });
  const { load } = loading;
  // Ids whose deletion succeeded while this page is open. The filter below hides them even where
  // an older answer still has them.
  const [deletedIds, setDeletedIds] = useState<readonly string[]>([]);
  const drafts = present(loading.value?.draftProducts).filter(({ id }) => !deletedIds.includes(id ?? ''));
  // This isn't state of the component: a listing deleted from the device goes from the screen with
  // the next render, such as the one that the load after it brings.
  const begun = begunListings();
  useReloadOnReturn(loading);
  const { failure } = loading;
  // Counted without the deleted ids: with one stored draft that was just deleted and nothing
  // begun, this is true before the new list arrives.
  const isEmpty = drafts.length === 0 && begun.length === 0;
  // What only this device has can go on without a connection.
  const known = loading.value ?? (failure && !isEmpty ? { draftProducts: null } : undefined);
  // A listing that was just saved is still on its way.
  const value = isEmpty && loading.isLoading ? undefined : known;

  // Looks first whether this listing has arrived at the back end in the meantime, since that
  // decides what there is to delete: an id other than `newItemId` stands for a stored item,
  // `newItemId` for one that is kept here alone.
  async function removeBegun(key: string): Promise<void> {
    const published = await untilSent(() => recogniseListings((each) => each.key === key));
    // Without a result it is unknown whether a stored copy exists, so nothing is deleted.
    if (!published) return;
    const { id } = formOf(key).value;
    if (id !== newItemId) {
      // What renters can see is deleted where its lender finds it.
      if (!published.includes(id)) await remove({ id });
    } else if (await confirmDeletion()) {
      deleteNewListing(key);
    }
    // Also after a no, since the check above may have turned the begun listing into a stored
    // draft.
    await load();
  }

  async function remove({ id }: Pick<DraftProduct, 'id'>): Promise<void> {
    // The order spares the lender a question about a draft without an id, which couldn't be
    // deleted anyway.
    if (!id || !(await confirmDeletion())) return;
    const deleted = await whileLoading(addItemController.add({ type: 'DraftDeleteRequested', id }));
    // The message isn't waited for: the list is loaded again behind it, and the card stays, as its
    // id isn't noted.
    if (deleted.type === 'AddItemFailed') void showFailure(deleted.message);
    // It is gone from the list even if that can't be loaded again.
    else setDeletedIds((before) => [...before, id]);
    await load();
  }

  return (
    <PlainPage
      start={<CloseButton />}
      footer={
        <BottomButton
          commits
          label={pair('Add new item', 'أضف غرض جديد')}
          width={169}
          onPressed={startAnew}
        />
      }
    >
      <LoadedView loading={{ ...loading, value }}>
        {() => (
          <div className={styles.drafts} aria-busy={loading.isLoading}>
            <h1 className={classNames(text.brandBold22, text.headline)}>
              {pair('My Drafts', 'أغراضي غير المنشورة')}
            </h1>
            <p className={classNames(text.inkRegular15, text.paragraph)}>
              {isEmpty
                ? pair('You have no draft items', 'ليس لديك أغراض غير منشورة')
                : pair(
                    'You have drafts not published yet. Continue where you left off.',
                    'لديك أغراض لم تنشر بعد. أضف التحديثات المطلوبة.',
                  )}
            </p>
            <ul className={styles.list}>
              {begun.map(({ key, name, photo }) => (
                <li key={key}>
                  <DraftCard
                    name={name}
                    image={photo}
                    onOpen={() => {
                      // This has to come first: `startNewListing` goes on with the listing that is
                      // current, which could be another one than the card that was pressed.
                      goOnWith(key);
                      startNewListing();
                    }}
                    onRemove={() => void removeBegun(key)}
                  />
                </li>
              ))}
              {drafts.map((draft) => (
                <li key={draft.id}>
                  <DraftCard
                    name={draft.name}
                    image={draft.image}
                    onOpen={openingOf(draft)}
                    onRemove={() => void remove(draft)}
                  />
                </li>
              ))}
            </ul>
            {failure && !loading.value && <FailureView failure={failure} onRetry={() => void load()} />}
          </div>
        )}
      </LoadedView>
    </PlainPage>
  );
}

function startAnew(): void {
  // To the first page where "My items" isn't open.
  popUntilRouteNamed('MyItemsScreen');
  startAnotherListing();
}

function confirmDeletion(): Promise<boolean> {
  return askToConfirm({
    icon: 'icons/ic_delete_dialog',
    title: pair('Delete Item', 'إزالة الغرض'),
    description: pair('Are you sure you want to delete this item?', 'هل أنت متأكد أنك تريد إزالة هذا الغرض؟'),
  });
}

function openingOf({ id }: DraftProduct): (() => void) | undefined {
  // Undefined disables the button that opens the card.
  if (!id) return undefined;
  // Whether "My items" is open is looked up at the press, not when the card is drawn.
  return () =>
    void pushPage('ListingOverviewScreen', {
      productId: id,
      openedFromMyItems: isPageOpen('MyItemsScreen'),
    });
}

interface DraftCardProps extends Pick<DraftProduct, 'name'> {
  /** A photo on this device, or an address. */
  image: Blob | string | null | undefined;
  /** Undefined for one that can't be opened. */
  onOpen: (() => void) | undefined;
  onRemove: () => void;
}

function DraftCard({ name: given, image, onOpen, onRemove }: DraftCardProps): ReactNode {
  // An empty name is replaced as well, which `??` wouldn't do; the label of the delete button
  // needs a word too.
  const name = given || pair('Item', 'الغرض');
  const address = usePictureAddress(image);
  return (
    <article className={styles.draft}>
      <button type="button" className={styles.open} disabled={!onOpen} onClick={onOpen}>
        <NetworkImageView url={address} className={styles.photo} />
        <span className={styles.texts}>
          <span className={classNames(text.whiteBold12, styles.badge)}>{pair('Draft', 'مسودة')}</span>
          <span className={classNames(text.inkRegular16, text.headline)}>
            <CutText lines={3}>{name}</CutText>
          </span>
        </span>
      </button>
      <IconButton label={`${pair('Delete', 'حذف')} ${name}`} onPressed={onRemove} className={styles.remove}>
        <Trash2 size="20rem" strokeWidth={2.2} aria-hidden />
      </IconButton>
    </article>
  );
}
