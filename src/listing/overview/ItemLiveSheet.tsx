/*
 * Closes off the publishing of an item: it tells the lender that the item is live, leaves the
 * wizard and, if asked, starts another listing. An item that is frozen for ever takes a detour
 * first, where the lender may unfreeze it, and the sheet is shown only once that has worked. Each
 * answer travels back as the value that a dialog or sheet was closed with, and a missing value
 * counts as no.
 */
import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { isStillThereAfter } from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { myProductsController } from '#items/my_products_controller.ts';
import { startAnotherListing } from '#items/new_listing.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { currentForm } from '../current_listing.ts';
import { leaveWizard } from '../leave_wizard.tsx';
import styles from './ItemLiveSheet.module.css';

/** The end of every listing. Whichever way it is closed, the wizard is left. */
export async function showItemLive(): Promise<void> {
  // Not awaited here, as isStillThereAfter takes the promise itself. The answer is read once the
  // wizard has been left.
  const wantsMore = tellItemIsLive();
  if (!(await isStillThereAfter(wantsMore))) return;
  // Leaving comes first, so that the next listing opens on top of what remains and not on the
  // finished wizard.
  leaveWizard();
  if (await wantsMore) startAnotherListing();
}

/** True for "Add more items". */
async function tellItemIsLive(): Promise<boolean> {
  // Read before anything is awaited, so the id stays that of this listing even if the current form
  // changes while a dialog is open.
  const { id, isFrozenForever } = currentForm();
  const isLive = !isFrozenForever || (await offerToUnfreeze(id));
  const wantsMore =
    isLive &&
    (await showSheet<true>((close) => <ItemLiveSheet onMore={() => close(true)} onLater={() => close()} />));
  // Three results come down to two: false for an item still frozen and undefined for a sheet
  // closed without a choice both mean no.
  return wantsMore === true;
}

/** What is frozen for ever stays so when it was edited. Tells whether renters can have the item now. */
async function offerToUnfreeze(id: string): Promise<boolean> {
  const wantsTo = await askToConfirm({
    icon: 'icons/ic_freeze',
    title: pair('Saved, and still frozen', 'تم الحفظ، وغرضك لا يزال مجمداً'),
    description: pair(
      'You froze this item forever. Borrowers can request it once you unfreeze it.',
      'لقد جمدت هذا الغرض إلى الأبد. يمكن للمستأجرين طلبه بعد فك التجميد.',
    ),
    yes: pair('Unfreeze', 'فك التجميد'),
    no: pair('Later', 'لاحقا'),
  });
  // Also reached when the question is dismissed without an answer. Nothing is sent then.
  if (!wantsTo) return false;
  const event = { type: 'ProductUnfreezeRequested', id, period: 'forever' } as const;
  const unfrozen = await whileLoading(myProductsController.add(event));
  if (unfrozen.type !== 'MyProductsFailed') return true;
  await showFailure(unfrozen.message);
  // A failure leads back to the question, not straight to another request, so the lender can still
  // give up with "Later". The last round decides the result.
  return offerToUnfreeze(id);
}

function ItemLiveSheet({ onMore, onLater }: { onMore: () => void; onLater: () => void }): ReactNode {
  return (
    <div className={styles.sheet}>
      <CloseButton onPressed={onLater} className={styles.close} />
      <AssetPicture name="icons/ic_item_live" className={styles.picture} />
      <h2 className={classNames(text.brandBold20, text.headline, text.centred)}>
        {pair('Your Item is now live', 'أصبح غرضك متوفر للايجار على زمبال')}
      </h2>
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred)}>
        {pair(
          'Add more items to increase your chances of rentals.',
          'أضف المزيد من الأغراض لزيادة فرصك في الايجار.',
        )}
      </p>
      <AppButton label={pair('Add more items', 'أضف أغراض أخرى')} onPressed={onMore} />
      <TextButton label={upperLabel(pair('Later', 'لاحقا'))} onPressed={onLater} />
    </div>
  );
}
