/*
 * Lists the ways an item can get to its renter: a row for pickup, a row for each delivery method,
 * and the lender's fees beneath. The same item is read in two forms, as the rental item that order
 * requests work with, for pickup, free delivery and fees, and as its list of methods. Each
 * method's subtitle is worded by the order request code from both.
 */
import HandHelping from 'lucide-react/icons/hand-helping';
import type { ReactNode } from 'react';

import type { ProductDetails } from '#backend/models/product.ts';
import { amountText } from '#core/amount_text.ts';
import { pair } from '#core/language.ts';
import { kindOfOption } from '#items/delivery_kinds.ts';
import { productDeliveryMethods } from '#items/item_lookups.ts';
import { deliveryOptionSubtitle, platformDeliveryFee } from '#orders/request/delivery.ts';
import { rentalItemOf } from '#orders/request/rental_item.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './DeliveryMethods.module.css';
import { ItemSection } from './ItemSection.tsx';
import { PictureRow } from './PictureRow.tsx';

/** How renters get the item, and what that costs them. */
export function DeliveryMethods({ item }: { item: ProductDetails }): ReactNode {
  const offered = rentalItemOf(item);
  const methods = productDeliveryMethods(item);
  // Pickup alone keeps the section. With no methods and pickupAllowed true there is one row and no
  // fee list, since some() on an empty list is false.
  if (methods.length === 0 && !offered.pickupAllowed) return null;
  // The two distance fees show if delivery isn't free and at least one method is of the kind
  // 'lender'. With other kinds alone, the cost is left to each method's subtitle.
  return (
    <ItemSection title={pair('Delivery Method', 'طريقة التوصيل')}>
      {offered.pickupAllowed && (
        <PictureRow picture={<HandHelping size="22rem" strokeWidth={2} aria-hidden />}>
          <p className={classNames(text.inkRegular14, text.headline)}>
            {pair('Allow borrower to pickup & return', 'السماح للمستأجر باستلام وإعادة الغرض')}
          </p>
        </PictureRow>
      )}
      {methods.map((method) => (
        <PictureRow
          key={method.id}
          picture={method.image && <img src={method.image} alt="" draggable={false} />}
        >
          <p className={classNames(text.inkRegular14, text.headline)}>{method.title?.trim()}</p>
          <p className={text.inkRegular12}>
            {deliveryOptionSubtitle(method, offered, platformDeliveryFee(method))}
          </p>
        </PictureRow>
      ))}
      {!offered.freeDelivery && methods.some((method) => kindOfOption(method) === 'lender') && (
        <dl className={styles.fees}>
          <Fee
            label={pair('Delivery fee within my 25km radius', 'رسوم التوصيل في حدود 25 كيلومتر')}
            amount={offered.deliveryFeeUnder25Km}
          />
          <Fee
            label={pair('Delivery fee outside my 25km radius', 'رسوم التوصيل خارج دائرة نصف قطرها 25 كم')}
            amount={offered.deliveryFeeFrom25Km}
          />
        </dl>
      )}
    </ItemSection>
  );
}

/**
 * A term with its value, so it has to stand inside a dl. The bdi keeps the direction of the amount
 * apart from the Arabic or English text around it.
 */
function Fee({ label, amount }: { label: string; amount: number }): ReactNode {
  return (
    <div className={styles.fee}>
      <dt className={classNames(text.inkRegular13, text.headline)}>{label}</dt>
      <dd className={text.inkBold14}>
        <bdi>{amountText(amount)}</bdi>
      </dd>
    </div>
  );
}
