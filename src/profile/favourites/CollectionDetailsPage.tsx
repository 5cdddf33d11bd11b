import { lazy, Suspense, useCallback, useEffect, useState, type ReactNode } from 'react';

import type { Collection } from '#backend/models/collections.ts';
import type { ProductListItem } from '#backend/models/lists.ts';
import { collections, collectionsController } from '#controllers/collections_controller.ts';
import { useStillFavourites } from '#controllers/favourites.ts';
import { pair, upperLabel } from '#core/language.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { ProductTile } from '#discovery/ProductTile.tsx';
import { AppButton } from '#ui_kit/AppButton.tsx';
import { AssetPicture } from '#ui_kit/AssetPicture.tsx';
import { showErrorSheet, showMessageSheet, whileLoading } from '#ui_kit/feedback.tsx';
import { PageAppBar } from '#ui_kit/PageAppBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './CollectionDetailsPage.module.css';
import { renameWishList } from './list_name.tsx';
import { Missing } from './Missing.tsx';

/** Its library is many times as large as this page, so the items don't wait for it. */
const ListMenu = lazy(async () => {
  const file = await import('#ui_kit/ListMenu.tsx');
  return { default: file.ListMenu };
});

/** One wish list with its items. An item leaves it at the tap on its heart. */
export function CollectionDetailsPage({ collection }: { collection: Collection }): ReactNode {
  const { close } = usePage();
  const lists = useObservable(collections) ?? [];
  const list = lists.find(({ id }) => id === collection.id) ?? collection;
  const isFirst = lists[0]?.id === list.id;
  const { products, hasFailed, load } = useItemsOf(list);

  async function deleteList(): Promise<void> {
    if (!(await confirmDeletion())) return;
    const deletion = collectionsController.add({
      type: 'CollectionDeleted',
      collectionId: list.id,
      products: products ?? [],
    });
    const deleted = await whileLoading(deletion);
    if (deleted.type === 'CollectionRemoved') close();
    else if (deleted.type === 'CollectionsFailed') void showErrorSheet({ message: deleted.message });
  }

  return (
    <PageAppBar
      expandedHeight={150}
      title={list.name ?? ''}
      action={
        isFirst ? undefined : (
          <Suspense>
            <ListMenu onRename={() => void renameWishList(list)} onDelete={() => void deleteList()} />
          </Suspense>
        )
      }
    >
      {products ? (
        <Products products={products} />
      ) : (
        <Missing hasFailed={hasFailed} onRetry={() => void load()} />
      )}
    </PageAppBar>
  );
}

interface LoadedItems {
  products: ProductListItem[] | undefined;
  hasFailed: boolean;
  load: () => Promise<void>;
}

/** The items are loaded again whenever the page comes back to the top: some may have moved to another list. */
function useItemsOf({ id }: Collection): LoadedItems {
  const { isTop } = usePage();
  const [products, setProducts] = useState<ProductListItem[]>();
  const [hasFailed, setHasFailed] = useState(false);

  const load = useCallback(async () => {
    setHasFailed(false);
    const loaded = await collectionsController.add({ type: 'CollectionRequested', collectionId: id });
    if (loaded.type === 'CollectionLoaded') setProducts(loaded.products);
    setHasFailed(loaded.type === 'CollectionsFailed');
  }, [id]);

  useEffect(() => {
    if (isTop) void load();
  }, [isTop, load]);

  return { products, hasFailed, load };
}

function Products({ products }: { products: ProductListItem[] }): ReactNode {
  const favourites = useStillFavourites(products);
  if (favourites.length === 0) {
    return (
      <div className={styles.empty}>
        <AssetPicture name="icons/no_items" width={200} height={170} />
        <p className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.message)}>
          {pair('You have not added any product to this collection', 'لم تقم بإضافة أي غرض لهذه المجموعة')}
        </p>
      </div>
    );
  }
  return (
    <ul className={styles.products}>
      {favourites.map((item) => (
        <li key={item.productId}>
          <ProductTile item={item} />
        </li>
      ))}
    </ul>
  );
}

function confirmDeletion(): Promise<true | undefined> {
  return showMessageSheet<true>({
    iconAsset: 'icons/ic_remove_list',
    iconWidth: 56,
    iconHeight: 56,
    title: pair('Delete List?', 'حذف القائمة؟'),
    description: pair(
      'Are you sure you would like to delete the list? All items will be removed.',
      'هل أنت متأكد أنك تريد حذف القائمة؟ ستتم إزالة جميع الأغراض.',
    ),
    buttons: (close) => (
      <>
        <AppButton tone="light" label={upperLabel(pair('No', 'لا'))} onPressed={() => close()} />
        <AppButton label={upperLabel(pair("Yes, I'm sure", 'نعم أنا متأكد'))} onPressed={() => close(true)} />
      </>
    ),
    draggable: true,
    dismissible: true,
  });
}
