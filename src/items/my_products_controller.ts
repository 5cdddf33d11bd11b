import { callBackend, type Refused, type Unreachable } from '#backend/client.ts';
import type { DateRange, Product } from '#backend/models/product.ts';
import { present } from '#backend/models/record.ts';
import { appController } from '#core/controller.ts';
import { dayNumber } from '#core/day_arithmetic.ts';
import { type PlainDate, readPlainDates, writePlainDate } from '#core/plain_date.ts';

import { failureOf } from './item_failure.ts';
import { forgetDeletedItem } from './kept_listings.ts';

type MyProductsEvent =
  | { type: 'MyProductRemoveRequested'; id: string }
  /** Renters can't have the item on these days, or never again. */
  | { type: 'ProductFreezeRequested'; id: string; days: readonly PlainDate[] | 'forever' }
  /** One of the item's frozen periods, or the end of "for ever". */
  | { type: 'ProductUnfreezeRequested'; id: string; period: DateRange | 'forever' };

export type MyProductsState =
  | { type: 'MyProductsInitial' }
  | { type: 'MyProductRemoved' }
  | { type: 'ProductFrozen' }
  | { type: 'ProductUnfrozen' }
  /** "isWanted": renters have the item on days that were to be frozen, or have asked for them. */
  | { type: 'MyProductsFailed'; message: string; isWanted: boolean };

/** What the back end answers when renters come first. */
const wantedStatus = 210;

/** What a lender does with an item that is listed. */
export const myProductsController = appController<MyProductsEvent, MyProductsState>({
  initial: { type: 'MyProductsInitial' },
  on: {
    async MyProductRemoveRequested({ id }) {
      const answer = await callBackend('removeProduct', { body: { id } });
      const failure = await failureOf(answer, id, (item) => item === null);
      if (failure) return failed(failure);
      await forgetDeletedItem(id);
      return { type: 'MyProductRemoved' };
    },

    async ProductFreezeRequested({ id, days }) {
      const isForever = days === 'forever';
      const dateRanges = isForever ? [] : days.map(rangeOfDay);
      const answer = await callBackend('freezeProduct', {
        body: { productId: id, dateRanges, freezeForever: isForever, unfreezeAll: false },
      });
      const failure = await failureOf(answer, id, (item) => item !== null && isFrozen(item, days));
      return failure ? failed(failure) : { type: 'ProductFrozen' };
    },

    async ProductUnfreezeRequested({ id, period }) {
      const isForever = period === 'forever';
      const answer = await callBackend('unfreezeProduct', {
        body: { productId: id, dateRange: isForever ? null : period, unfreezeAll: isForever },
      });
      const failure = await failureOf(answer, id, (item) => item !== null && !isStillFrozen(item, period));
      return failure ? failed(failure) : { type: 'ProductUnfrozen' };
    },
  },
});

function failed(failure: Refused | Unreachable): MyProductsState {
  const isWanted = failure.kind === 'refused' && failure.status === wantedStatus;
  return { type: 'MyProductsFailed', message: failure.message, isWanted };
}

/** The back end reads the day as it is written, whatever the time zone. */
function rangeOfDay(day: PlainDate): DateRange {
  const text = `${writePlainDate(day)} 00:00:00.000`;
  return { fromDate: text, toDate: text };
}

function isFrozen(item: Product, days: readonly PlainDate[] | 'forever'): boolean {
  if (days === 'forever') return item.isFreezedForever === true;
  const taken = readPlainDates(item.nonAvailableDates).map(dayNumber);
  return days.every((day) => taken.includes(dayNumber(day)));
}

function isStillFrozen(item: Product, period: DateRange | 'forever'): boolean {
  if (period === 'forever') return item.isFreezedForever === true;
  return present(item.freezedDatesRanges).some(
    ({ fromDate, toDate }) => fromDate === period.fromDate && toDate === period.toDate,
  );
}
