/*
 * Shows the products of one wish list in rows of two, and lets the member rename or delete any
 * list but the first. The list's own data comes from the shared collections, while its products
 * are requested by id through collectionsController. Products then drops those that are no longer
 * favourites, so the display can shrink without a new request. Deleting asks for confirmation,
 * sends the event and closes the page once the removal is reported.
 */
import type { ReactNode } from 'react';

import type { Collection } from '#backend/models/collections.ts';
import type { ProductListItem } from '#backend/models/lists.ts';
import { pair } from '#core/language.ts';
import { useLoading, useReloadOnReturn, type Loading } from '#core/loading.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { ProductTile } from '#items/ProductTile.tsx';
import { collections, collectionsController } from '#items/wish_lists/collections_controller.ts';
import { useStillFavourites } from '#items/wish_lists/favourites.ts';
import { renameWishList } from '#items/wish_lists/list_name.tsx';
import { MoreMenu } from '#ui_kit/buttons/MoreMenu.tsx';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { offerRetry, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { LongList } from '#ui_kit/lists/LongList.tsx';

import styles from './CollectionDetailsPage.module.css';

/** One wish list with its items. An item leaves it at the tap on its heart. */
export function CollectionDetailsPage({ collection }: { collection: Collection }): ReactNode {
  const { close } = usePage();
  const lists = useObservable(collections) ?? [];
  // Takes the current entry from the shared lists, so that a changed name shows in the title. The
  // collection passed to the page serves while the lists are missing or don't contain it.
  const list = lists.find(({ id }) => id === collection.id) ?? collection;
  // The first list gets no menu, so it can be neither renamed nor deleted here.
  const isFirst = lists[0]?.id === list.id;
  const items = useItemsOf(list);

  async function deleteList(): Promise<void> {
    const deletion = collectionsController.add({ type: 'CollectionDeleted', collectionId: list.id });
    const deleted = await whileLoading(deletion);
    // The page closes only on a confirmed removal; otherwise it stays open on the same list.
    if (deleted.type === 'CollectionRemoved') close();
    else if (deleted.type === 'CollectionsFailed' && (await offerRetry(deleted.failure))) await deleteList();
  }

  async function askToDelete(): Promise<void> {
    if (await confirmDeletion()) await deleteList();
  }

  return (
    <PageAppBar
      title={list.name ?? ''}
      action={
        isFirst ? undefined : (
          <MoreMenu
            entries={[
              {
                label: pair('Rename List', 'إعادة تسمية القائمة'),
                onChosen: () => void renameWishList(list),
              },
              { label: pair('Delete List', 'حذف القائمة'), onChosen: () => void askToDelete() },
            ]}
          />
        )
      }
    >
      <LoadedView loading={items} onLeave={() => close()}>
        {(products) => <Products products={products} />}
      </LoadedView>
    </PageAppBar>
  );
}

/**
 * Requests the products of the list with this id. The id is also passed to useLoading, tying the
 * loading to that list.
 */
function useItemsOf({ id }: Collection): Loading<ProductListItem[]> {
  const items = useLoading<ProductListItem[]>(async () => {
    const loaded = await collectionsController.add({ type: 'CollectionRequested', collectionId: id });
    if (loaded.type === 'CollectionLoaded') return { kind: 'done', data: loaded.products };
    // A failure is returned in the form useLoading expects. An event that is neither loaded nor
    // failed counts as an empty list.
    return loaded.type === 'CollectionsFailed' ? loaded.failure : { kind: 'done', data: [] };
  }, id);
  // Some may have moved to another list.
  useReloadOnReturn(items);
  return items;
}

function Products({ products }: { products: ProductListItem[] }): ReactNode {
  // The emptiness check below uses this filtered array, not the loaded one: when the last heart is
  // taken away, the empty message replaces the tiles.
  const favourites = useStillFavourites(products);
  if (favourites.length === 0) {
    return (
      <EmptyView
        message={pair(
          'You have not added any product to this collection',
          'لم تقم بإضافة أي غرض لهذه المجموعة',
        )}
      />
    );
  }
  return (
    <div className={styles.products}>
      <LongList items={inPairs(favourites)} keyOf={(_pair, index) => index}>
        {(items) => (
          <div className={styles.pair}>
            {items.map((item) => (
              <ProductTile key={item.productId} item={item} />
            ))}
          </div>
        )}
      </LongList>
    </div>
  );
}

/** Two stand side by side. */
function inPairs<Item>(items: readonly Item[]): Item[][] {
  // Each even index starts a pair and each odd one adds nothing. Five items give slices at 0, 2
  // and 4: two pairs and a last row of one, as slice stops at the end of the array. No items give
  // no rows.
  return items.flatMap((_item, index) => (index % 2 === 0 ? [items.slice(index, index + 2)] : []));
}

/**
 * Resolves to the member's answer and deletes nothing itself; askToDelete acts on it.
 */
function confirmDeletion(): Promise<boolean> {
  return askWhetherSure({
    icon: 'icons/ic_remove_list',
    title: pair('Delete List?', 'حذف القائمة؟'),
    description: pair(
      'Are you sure you would like to delete the list? All items will be removed.',
      'هل أنت متأكد أنك تريد حذف القائمة؟ ستتم إزالة جميع الأغراض.',
    ),
  });
}
