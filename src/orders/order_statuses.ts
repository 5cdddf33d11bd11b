import type { OrderStatusItem } from '#backend/models/configuration.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { configuredColor } from '#ui_kit/styles/configured_color.ts';

/** The words by which the app knows a status. Orders carry its id, and its title is in the member's language. */
const orderStatusWords = [
  'draft',
  'pendingapproval',
  'scheduledforrent',
  'onrent',
  'pendingreturn',
  'extendrequest',
  'ondispute',
  'completed',
  'cancelled',
  'cancelledbyzumbal',
  'rejected',
  'expired',
  'void',
] as const;
export type OrderStatusWord = (typeof orderStatusWords)[number];

/** What an order carries whose status is not configured. */
const noStatusId = '00000000-0000-0000-0000-000000000000';

function wordOf(status: OrderStatusItem | undefined): string {
  return status?.value?.toLowerCase() ?? '';
}

/** Without an id there is only the filter for all of them. */
function configuredStatus(statusId: string | null): OrderStatusItem | undefined {
  return statusId === null ? undefined : appValues.configuredOrderStatuses.find(({ id }) => id === statusId);
}

/** The status word of an order, by the id that it carries; empty for one that the app doesn't know. */
export function lookupOrderStatusValue(statusId: string | null): OrderStatusWord | '' {
  const word = wordOf(configuredStatus(statusId));
  return orderStatusWords.find((known) => known === word) ?? '';
}

export function orderStatusIdOf(word: OrderStatusWord): string {
  return appValues.configuredOrderStatuses.find((status) => wordOf(status) === word)?.id ?? noStatusId;
}

/** Rentals of these statuses are among the past ones. */
export function isFinalOrderStatus(status: OrderStatusItem | undefined): boolean {
  return ['cancelled', 'completed', 'rejected'].includes(wordOf(status));
}

/** Nothing more comes of an order of these statuses. */
export function hasEnded({ orderStatus }: Pick<RentalOrder, 'orderStatus'>): boolean {
  const ended = ['completed', 'cancelled', 'cancelledbyzumbal', 'rejected', 'void'];
  return ended.includes(lookupOrderStatusValue(orderStatus));
}

/** As the back end tells it with the order, or else as it is configured. */
export function orderStatusTitle(statusId: string | null, told: string | null): string | null {
  return told || (configuredStatus(statusId)?.title ?? null);
}

/** Of a status that isn't configured, or has no colour. */
const plainStatusColor = '#f9b51f';

export function orderStatusColor(statusId: string | null): string {
  return configuredColor(configuredStatus(statusId)?.color) ?? plainStatusColor;
}
