/*
 * Loads one of the member's items and shows its photos, figures, sections and actions. Until the
 * answer comes, the page stands on a preview made from the card that was tapped. Changes that
 * concern getProduct load it again. The page closes with true after a deletion, which tells the
 * list to drop the item, and with no value in the other cases.
 */
import { useRef, useState, type ReactNode } from 'react';

import { noteChange } from '#backend/changes.ts';
import { fetchData } from '#backend/client.ts';
import { endpoints } from '#backend/endpoints.ts';
import type { MyProductItem } from '#backend/models/drafts.ts';
import { ProductDetails } from '#backend/models/product.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { useLoading } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { ItemFigures } from '#items/details/ItemFigures.tsx';
import { ItemPhotos } from '#items/details/ItemPhotos.tsx';
import { nameOfItem } from '#items/item_name.ts';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { ItemActions } from './ItemActions.tsx';
import { ItemBar } from './ItemBar.tsx';
import { ItemSections } from './ItemSections.tsx';
import styles from './LenderItemDetailsScreen.module.css';

/** One of the member's own items: everything they have told about it, and what they can do with it. */
export function LenderItemDetailsScreen({
  productId,
  item,
}: PageArguments<'LenderItemDetailsScreen'>): ReactNode {
  const { close } = usePage<boolean>();
  // productId is passed along as the key of this loading, apart from the request that uses it.
  const loading = useLoading(() => fetchData('getProduct', { body: { Id: productId } }), productId);
  useChangesInSight(endpoints.getProduct.shows, loading.load);
  // The photo and the name of its card answer the tap at once.
  const [preview] = useState(() => previewOf(item));
  // The preview is built once, in the state's initialiser, so later renders of the page don't make
  // a new one.
  const shown = loading.value ?? preview;
  // Taken from the loaded value and not from the preview, which knows just the id, name and image.
  // The figures and the action bar wait for it, as a preview can't say whether the item is
  // editable.
  const product = loading.value?.details ?? null;
  const pageRef = useRef<HTMLDivElement>(null);

  /** The list that has led here is out of date. */
  function leaveMissingItem(): void {
    // No value is given, so MyItemsScreen doesn't run its steps for a deleted item; the note on
    // 'ownItems' is what tells of the change instead.
    close();
    noteChange('ownItems');
  }

  return (
    <div className={styles.frame}>
      <ItemBar productId={productId} pageRef={pageRef} />
      <div ref={pageRef} className={styles.page}>
        <ItemPhotos product={shown} isLoading={!loading.value} />
        <div className={styles.summary}>
          <h1 className={classNames(text.inkRegular22, text.headline, styles.name)} dir="auto">
            {nameOfItem(shown.details)}
          </h1>
          {product && (
            <ItemFigures
              product={product}
              onReviews={() => void pushPage('ProductDetailsScreen', { productId, openOnReviews: true })}
            />
          )}
        </div>
        <LoadedView loading={loading} onLeave={leaveMissingItem}>
          {(details) => <ItemSections item={details} onFrozen={() => close()} />}
        </LoadedView>
      </div>
      {product && <ItemActions product={product} onDeleted={() => close(true)} />}
    </div>
  );
}

/** What the card in the list knows of the item. */
function previewOf({ productId, title, image }: MyProductItem): ProductDetails {
  // A card without an image gives an empty list of images, not a list with null in it.
  return ProductDetails.of({ images: image ? [image] : [], details: { id: productId, name: title } });
}
