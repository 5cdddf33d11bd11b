import type { OrderStatusItem } from '#backend/models/configuration.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { appValues } from '#core/app_values.ts';
import { configuredColor } from '#ui_kit/styles/configured_color.ts';

export type RentalsList = 'renting' | 'lending' | 'requests';

interface StatusFacts {
  /** An "unsent" order is the renter's alone, also when its request has expired: nothing comes of it unless it is sent. */
  readonly stage: 'unsent' | 'asked' | 'agreed' | 'ended';
  /** The list of rentals that can be narrowed to this status. */
  readonly chipIn: 'current' | 'past' | null;
  /** Whether the back end looks for them among the past rentals. */
  readonly isFinal: boolean;
  /** The lists that tell the member to act. */
  readonly turnIn: readonly RentalsList[];
}

/** By the words by which the app knows them. Orders carry a status's id, and its title is in the member's language. */
const statuses = {
  draft: { stage: 'unsent', chipIn: null, isFinal: false, turnIn: [] },
  pendingapproval: { stage: 'asked', chipIn: 'current', isFinal: false, turnIn: ['lending', 'requests'] },
  scheduledforrent: { stage: 'agreed', chipIn: 'current', isFinal: false, turnIn: [] },
  onrent: { stage: 'agreed', chipIn: 'current', isFinal: false, turnIn: ['lending', 'requests'] },
  pendingreturn: { stage: 'agreed', chipIn: 'current', isFinal: false, turnIn: ['renting'] },
  extendrequest: { stage: 'agreed', chipIn: null, isFinal: false, turnIn: [] },
  ondispute: { stage: 'agreed', chipIn: 'current', isFinal: false, turnIn: ['lending'] },
  completed: { stage: 'ended', chipIn: 'past', isFinal: true, turnIn: [] },
  cancelled: { stage: 'ended', chipIn: 'past', isFinal: true, turnIn: [] },
  cancelledbyzumbal: { stage: 'ended', chipIn: null, isFinal: false, turnIn: [] },
  rejected: { stage: 'ended', chipIn: 'past', isFinal: true, turnIn: [] },
  expired: { stage: 'unsent', chipIn: 'past', isFinal: false, turnIn: [] },
  void: { stage: 'ended', chipIn: 'past', isFinal: false, turnIn: [] },
} satisfies Record<string, StatusFacts>;
export type OrderStatusWord = keyof typeof statuses;

/** What an order carries whose status is not configured. */
const noStatusId = '00000000-0000-0000-0000-000000000000';

function wordOf(status: OrderStatusItem | undefined): OrderStatusWord | '' {
  const word = status?.value?.toLowerCase() ?? '';
  return Object.hasOwn(statuses, word) ? (word as OrderStatusWord) : '';
}

/** Undefined for a status that the app doesn't know. */
function factsOf(word: OrderStatusWord | ''): StatusFacts | undefined {
  return word === '' ? undefined : statuses[word];
}

/** Without an id there is only the filter for all of them. */
function configuredStatus(statusId: string | null): OrderStatusItem | undefined {
  return statusId === null ? undefined : appValues.configuredOrderStatuses.find(({ id }) => id === statusId);
}

/** The status word of an order, by the id that it carries; empty for one that the app doesn't know. */
export function lookupOrderStatusValue(statusId: string | null): OrderStatusWord | '' {
  return wordOf(configuredStatus(statusId));
}

export function orderStatusIdOf(word: OrderStatusWord): string {
  return appValues.configuredOrderStatuses.find((status) => wordOf(status) === word)?.id ?? noStatusId;
}

export function isFinalOrderStatus(status: OrderStatusItem | undefined): boolean {
  return factsOf(wordOf(status))?.isFinal ?? false;
}

/** The statuses by which a list of rentals can be narrowed. Current ones begin with "All". */
export function statusChips(isPast: boolean): OrderStatusItem[] {
  return appValues.configuredOrderStatuses.filter((status) => {
    const { chipIn } = factsOf(wordOf(status)) ?? { chipIn: 'current' };
    return status.title && chipIn === (isPast ? 'past' : 'current');
  });
}

type WithStatus = Pick<RentalOrder, 'orderStatus'>;

export function stageOf({ orderStatus }: WithStatus): StatusFacts['stage'] | undefined {
  return factsOf(lookupOrderStatusValue(orderStatus))?.stage;
}

export function isTurnIn(list: RentalsList, { orderStatus }: WithStatus): boolean {
  return factsOf(lookupOrderStatusValue(orderStatus))?.turnIn.includes(list) ?? false;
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
