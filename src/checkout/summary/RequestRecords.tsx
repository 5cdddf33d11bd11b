import MapPin from 'lucide-react/icons/map-pin';
import Star from 'lucide-react/icons/star';
import type { ReactNode } from 'react';

import type { Address } from '#backend/models/member.ts';
import type { HourSlot } from '#backend/models/order.ts';
import type { EditType } from '#core/enumerations.ts';
import { formatDateString, formatDisplayDateShort, roundToOneDecimal } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import { readPlainDate } from '#core/plain_date.ts';
import {
  flexibleTimesText,
  receiveTimeTitle,
  returnTimeTitle,
  timeLabel,
} from '#orders/period/hand_over_times.ts';
import { countDays, type RentalPeriod } from '#orders/period/rental_period.ts';
import { deliveryMethodTitle } from '#orders/request/delivery.ts';
import type { RentalItem } from '#orders/request/rental_item.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { RecordCard } from './RecordCard.tsx';
import styles from './RequestRecords.module.css';

/** What is asked for, as its own page shows it. */
export function RequestedItem({ item }: { item: RentalItem }): ReactNode {
  return (
    <section className={styles.item}>
      <div className={styles.about}>
        <h2 className={classNames(text.inkRegular17, text.headline, styles.name)} dir="auto">
          {item.productName}
        </h2>
        {item.itemRating !== 0 && (
          <p className={classNames(text.inkRegular14, styles.rating)}>
            <Star size="14rem" fill="currentcolor" aria-hidden />
            <span className={text.levelled}>{roundToOneDecimal(item.itemRating)}</span>
          </p>
        )}
        <p className={classNames(text.inkRegular13, styles.place)}>
          <MapPin size="16rem" strokeWidth={2.2} aria-hidden />
          <span className={classNames(text.levelled, text.oneLine)}>{item.itemStreet}</span>
        </p>
      </div>
      <NetworkImageView url={item.firstImage} width={120} height={120} className={styles.photo} />
    </section>
  );
}

interface RequestRecordsProps {
  request: RentalRequest;
  onEdit: (edited: EditType) => void;
}

/** The answers of all steps. Nobody brings a place to stay. */
export function RequestRecords({ request, onEdit }: RequestRecordsProps): ReactNode {
  const { item, period, borrowerPickup, deliveryAddress } = request;
  return (
    <>
      {period && <PeriodRecord period={period} onEdit={() => onEdit('rentalDaysEdit')} />}
      <RecordCard
        title={pair('Quantity', 'الكمية')}
        onEdit={item.availableQuantity > 1 ? () => onEdit('qtyEdit') : undefined}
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
          {addressLines(deliveryAddress)}
        </RecordCard>
      )}
      {period?.rentForDays && (
        <RecordCard title={pair('Pickup Time', 'وقت الاستلام')} onEdit={() => onEdit('pickUpTimeEdit')}>
          <PreferredTimes request={request} />
        </RecordCard>
      )}
    </>
  );
}

function PeriodRecord({ period, onEdit }: { period: RentalPeriod; onEdit: () => void }): ReactNode {
  if (period.rentForDays) {
    return (
      <RecordCard title={pair('Rental Days', 'أيام الإيجار')} onEdit={onEdit}>
        <div className={styles.period}>
          <Labelled label={pair('from', 'من')} value={displayDate(period.fromDate)} />
          <Labelled label={pair('to', 'إلى')} value={displayDate(period.toDate)} />
          <strong className={text.brandBold15}>
            {countDays(period)} {pair('Days', 'أيام')}
          </strong>
        </div>
      </RecordCard>
    );
  }
  const { rentalDay, rentalHours } = period;
  return (
    <RecordCard title={pair('Rental Hours', 'ساعات الإيجار')} onEdit={onEdit}>
      <div className={styles.period}>
        <Labelled label={pair('Date', 'تاريخ')} value={formatDateString(rentalDay)} />
        <Labelled
          label={pair('Time', 'الوقت')}
          value={`${rentalHours[0]?.fromHour ?? ''} - ${rentalHours.at(-1)?.toHour ?? ''}`}
        />
        <strong className={text.brandBold15}>
          {rentalHours.length} {pair('Hours', 'ساعات')}
        </strong>
      </div>
    </RecordCard>
  );
}

function displayDate(written: string): string {
  const date = readPlainDate(written);
  return date ? formatDisplayDateShort(date) : '';
}

function Labelled({ label, value }: { label: string; value: string }): ReactNode {
  return (
    <p className={styles.labelled}>
      <span className={classNames(text.inkRegular11, text.capitals, styles.label)}>{upperLabel(label)}</span>
      <span className={text.inkRegular13}>
        <bdi>{value}</bdi>
      </span>
    </p>
  );
}

/** What is missing is left out, with its comma. */
function addressLines({ building, street, zipCode, region, cityName, countryName }: Address): string {
  return [[building, street], [zipCode, region, cityName], [countryName]]
    .map((parts) => parts.filter(Boolean).join(', '))
    .filter(Boolean)
    .join('\n');
}

function PreferredTimes({ request }: { request: RentalRequest }): ReactNode {
  if (request.flexibleTimes) return flexibleTimesText();
  return (
    <div className={styles.times}>
      <Times title={receiveTimeTitle()} times={request.preferredReceiveTimes} />
      <Times title={returnTimeTitle()} times={request.preferredReturnTimes} />
    </div>
  );
}

function Times({ title, times }: { title: string; times: readonly HourSlot[] }): ReactNode {
  return (
    <div>
      <h3 className={classNames(text.inkRegular11, text.capitals, text.paragraph, styles.label)}>
        {upperLabel(title)}
      </h3>
      <ul className={styles.slots}>
        {times.map((time) => (
          <li key={time.fromHour} className={text.inkRegular13}>
            {timeLabel(time)}
          </li>
        ))}
      </ul>
    </div>
  );
}
