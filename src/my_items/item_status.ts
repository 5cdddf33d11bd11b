import { appValues } from '#core/app_values.ts';
import { configuredColor } from '#ui_kit/styles/configured_color.ts';

/** Of the status that a card tells: the item's own, or that of its rental. */
export function itemStatusColor(statusId: string | null): string {
  const { configuredOrderStatuses, configuredProductStatuses } = appValues;
  const statuses = [...configuredOrderStatuses, ...configuredProductStatuses];
  return configuredColor(statuses.find(({ id }) => id === statusId)?.color) ?? '#42368c';
}
