/*
 * Turns the ways of handing over an item into tiles, and a tap on one of them into the answer to
 * the delivery question. The item decides what can be tapped: pickup stands first when it is
 * allowed, and otherwise drops below the delivery options as a tile without a tap handler. A taken
 * answer goes to the function from useProceed, pickup after confirmUpdate and a delivery option
 * straight away.
 */
import Handshake from 'lucide-react/icons/handshake';
import type { ReactNode } from 'react';

import type { DeliveryMethodOption } from '#backend/models/configuration.ts';
import { pair } from '#core/language.ts';
import { kindOfOption } from '#items/delivery_kinds.ts';
import { deliveryOptionsOf, deliveryOptionSubtitle, pickupTitle } from '#orders/request/delivery.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { pickup } from '#orders/request/rental_request.ts';
import { ListChoiceTile } from '#ui_kit/cards/ListChoiceTile.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';

import { RequestStepPage } from '../RequestStepPage.tsx';
import { useProceed } from '../use_proceed.ts';
import styles from './choices.module.css';
import { confirmUpdate } from './confirm_update.tsx';

/** How the item gets to the renter. What the lender doesn't offer says so. */
export function DeliveryMethodStep({ draft }: { draft: RentalDraft }): ReactNode {
  const { item } = draft.request;
  const proceed = useProceed(draft, 'delivery method');
  const pickupIcon = <Handshake size="19rem" strokeWidth={2.1} aria-hidden />;

  // The same pickup object goes to both calls, so what is confirmed is exactly what is taken. When
  // the renter declines, nothing is answered and the page stays as it was.
  async function fetchItem(): Promise<void> {
    // The address goes with it.
    if (await confirmUpdate(draft, 'delivery method', pickup)) void proceed(pickup);
  }

  function deliveryChoice(option: DeliveryMethodOption): ReactNode {
    // One value serves as the React key, the lookup in the item's list and the answer, so these
    // three can't drift apart.
    const deliveryMethod = option.id ?? '';
    const icon = <NetworkImageView url={option.image} width={20} height={20} fit="contain" />;
    // Without onTap the tile only informs: its label gives the reason in place of the option's
    // title.
    if (!item.deliveryMethods.includes(deliveryMethod)) {
      return <ListChoiceTile key={deliveryMethod} icon={icon} label={notOffered(option)} />;
    }
    return (
      <ListChoiceTile
        key={deliveryMethod}
        icon={icon}
        label={option.borrowerTitle ?? ''}
        detail={deliveryOptionSubtitle(option, item)}
        onTap={() => void proceed({ deliveryMethod, borrowerPickup: false })}
      />
    );
  }

  return (
    <RequestStepPage
      draft={draft}
      step="delivery method"
      title={pair('Choose Delivery Method', 'اختر طرق التوصيل')}
    >
      <div className={styles.choices}>
        {item.pickupAllowed && (
          <ListChoiceTile icon={pickupIcon} label={pickupTitle()} onTap={() => void fetchItem()} />
        )}
        {deliveryOptionsOf(item).map(deliveryChoice)}
        {!item.pickupAllowed && (
          <ListChoiceTile
            icon={pickupIcon}
            label={pair(
              'Borrower pickup is not available for this item',
              'استلام المستأجر غير متوفر لهذا الغرض',
            )}
          />
        )}
      </div>
      <AssetPicture name="images/onboarding3" mirrored className={styles.art} />
    </RequestStepPage>
  );
}

/**
 * Every kind other than 'zumbal' gets the lender's wording, so a further kind would need a case of
 * its own here.
 */
function notOffered(option: DeliveryMethodOption): string {
  return kindOfOption(option) === 'zumbal'
    ? pair('Zumbal delivery is not available for this item.', 'التوصيل عبر زمبال غير متوفر لهذا الغرض')
    : pair('Lender delivery is not available for this item', 'توصيل المؤجر غير متوفر لهذا الغرض');
}
