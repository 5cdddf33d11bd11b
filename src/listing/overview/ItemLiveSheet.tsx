import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { startNewListing } from '#items/new_listing.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { currentForm } from '../current_listing.ts';
import { leaveWizard } from '../leave_wizard.tsx';
import styles from './ItemLiveSheet.module.css';

/** The end of every listing. Whichever way it is closed, the wizard is left. */
export async function showItemLive(): Promise<void> {
  const { openedFromMyItems } = currentForm();
  const wantsMore = await showSheet<true>((close) => (
    <ItemLiveSheet onMore={() => close(true)} onLater={() => close()} />
  ));
  leaveWizard();
  if (wantsMore && !openedFromMyItems) startNewListing();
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
      <AppButton label={upperLabel(pair('Add more items', 'أضف أغراض أخرى'))} onPressed={onMore} />
      <TextButton label={upperLabel(pair('Later', 'لاحقا'))} onPressed={onLater} />
    </div>
  );
}
