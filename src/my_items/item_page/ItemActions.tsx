/*
 * Offers editing and deleting at the foot of the item's page, or says why neither is possible.
 * Deletion is left to deleteItem, which asks and reports by itself, so the bar just passes on its
 * success. Editing takes one of two ways: a draft opens at once, while a listing first needs the
 * lender's consent to being unpublished.
 */
import Trash2 from 'lucide-react/icons/trash-2';
import type { ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { pair, upperLabel } from '#core/language.ts';
import { editDraft, editListing } from '#items/edit_listing.ts';
import { FeaturedBadge } from '#items/ItemBadges.tsx';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { deleteItem } from '../delete_item.ts';
import styles from './ItemActions.module.css';

interface ItemActionsProps {
  product: Product;
  /**
   * Called once the item is really gone, not when the lender says no or the deletion fails.
   */
  onDeleted: () => void;
}

/** The bar at the foot of the item's page. */
export function ItemActions({ product, onDeleted }: ItemActionsProps): ReactNode {
  const id = product.id ?? '';

  async function remove(): Promise<void> {
    if (await deleteItem(id)) onDeleted();
  }

  /** A draft isn't in the market, so there is nothing to warn of. */
  async function edit(): Promise<void> {
    // Strictly false: a product that doesn't say whether it is published counts as a listing, so
    // the lender is warned rather than surprised.
    if (product.published === false) return editDraft(id);
    if (await confirmUnpublishing()) await editListing(id);
  }

  // The notice takes the place of both buttons, so neither remove nor edit can be reached from
  // here while the item isn't editable.
  if (!product.isEditable) {
    return (
      <BottomBar>
        <p className={classNames(text.quietRegular13, text.paragraph, text.centred, styles.obstacle)}>
          {pair(
            'This item can’t be edited or deleted while it is requested or rented.',
            'لا يمكن تعديل هذا الغرض أو حذفه ما دام مطلوباً أو مؤجراً.',
          )}
        </p>
      </BottomBar>
    );
  }
  return (
    <BottomBar
      start={
        <TextButton
          icon={<Trash2 size="17rem" strokeWidth={2.3} aria-hidden />}
          label={upperLabel(pair('Delete Item', 'حذف الغرض'))}
          onPressed={() => void remove()}
        />
      }
    >
      {product.featured && <FeaturedBadge />}
      <AppButton label={pair('Edit item', 'عدّل الغرض')} width={118} onPressed={() => void edit()} />
    </BottomBar>
  );
}

/**
 * Resolves to the lender's answer and changes nothing itself; edit goes on to editListing if it is
 * true.
 */
function confirmUnpublishing(): Promise<boolean> {
  return askWhetherSure({
    icon: 'icons/ic_info',
    title: pair('Edit item', 'عدّل الغرض'),
    description: pair(
      'Once you edit an item it will be unpublished; proceed?',
      'عند تعديل غرضك، سيتحول إلى مسودة',
    ),
  });
}
