/*
 * Shows the requested item and the answers given for it, as cards with an edit where there is
 * something to change. Nothing is stored here: an edit hands the kind of answer to the caller,
 * which asks the question again and passes down the changed request. The item, the period and the
 * delivery answers decide which cards appear.
 */
import MapPin from 'lucide-react/icons/map-pin';
import type { ReactNode } from 'react';

import type { EditType } from '#core/enumerations.ts';
import { pair } from '#core/language.ts';
import { flexibleTimesText } from '#orders/period/hand_over_times.ts';
import { HandOverTimes } from '#orders/records/HandOverTimes.tsx';
import { PeriodRecord } from '#orders/records/PeriodRecord.tsx';
import { RecordCard } from '#orders/records/RecordCard.tsx';
import { deliveryMethodTitle } from '#orders/request/delivery.ts';
import type { RentalItem } from '#orders/request/rental_item.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';
import { addressLines } from '#places/addresses/address_lines.ts';
import { ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './RequestRecords.module.css';

/** What is asked for, as its own page shows it. */
export function RequestedItem({ item }: { item: RentalItem }): ReactNode {
  // The name takes its direction from its own script, so an Arabic name reads correctly on an
  // English screen and the other way round.
  return (
    <section className={styles.item}>
      <div className={styles.about}>
        <h2 className={classNames(text.inkRegular17, text.headline)} dir="auto">
          {item.productName}
        </h2>
        <ProductRating rating={item.itemRating} />
        <p className={classNames(text.quietRegular13, styles.place)}>
          <MapPin size="16rem" strokeWidth={2.2} aria-hidden />
          <span className={classNames(text.paragraph, text.twoLines)}>{item.itemPlace}</span>
        </p>
      </div>
      <NetworkImageView url={item.firstImage} width={120} height={120} className={styles.photo} />
    </section>
  );
}

interface RequestRecordsProps {
  request: RentalRequest;
  /**
   * Gets the kind of answer to ask for again, not a new value.
   */
  onEdit: (edited: EditType) => void;
}

/** The answers of all steps. Nobody brings a place to stay. */
export function RequestRecords({ request, onEdit }: RequestRecordsProps): ReactNode {
  // A property has neither a delivery card nor an address card. Other items show the address only
  // when the renter doesn't pick up and has given one.
  const { item, period, borrowerPickup, deliveryAddress } = request;
  // The quantity can be edited while either the available or the requested number is above 1. With
  // 1 left and 2 requested the larger is 2, so the renter can still go down; with 1 and 1 there is
  // nothing to choose. Pickup times need a period with rentForDays.
  return (
    <>
      {period && <PeriodRecord period={period} onEdit={() => onEdit('rentalDaysEdit')} />}
      <RecordCard
        title={pair('Quantity', 'الكمية')}
        onEdit={Math.max(item.availableQuantity, request.quantity) > 1 ? () => onEdit('qtyEdit') : undefined}
      >
        {request.quantity}
      </RecordCard>
      {!item.isProperty && (
        <RecordCard
          title={pair('Delivery Method', 'طرق التوصيل')}
          onEdit={() => onEdit('deliveryMethodEdit')}
        >
          {deliveryMethodTitle(request.deliveryMethod)}
        </RecordCard>
      )}
      {!item.isProperty && !borrowerPickup && deliveryAddress && (
        <RecordCard title={pair('My Address', 'عنواني')} onEdit={() => onEdit('addressEdit')}>
          {addressLines(deliveryAddress).join('\n')}
        </RecordCard>
      )}
      {period?.rentForDays && (
        <RecordCard title={pair('Pickup Time', 'وقت الاستلام')} onEdit={() => onEdit('pickUpTimeEdit')}>
          {request.flexibleTimes ? (
            flexibleTimesText()
          ) : (
            <HandOverTimes
              receiveTimes={request.preferredReceiveTimes}
              returnTimes={request.preferredReturnTimes}
            />
          )}
        </RecordCard>
      )}
    </>
  );
}
