/*
 * Tells from a listing's chosen delivery method ids which kinds of delivery it offers, and whether
 * the details given for them suffice. An id belongs to a kind when the configured option with that
 * id has the kind's name somewhere in its type, in upper or lower case; an id that isn't
 * configured belongs to neither.
 */
import type { DeliveryMethodOption } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';

import type { AddItemForm } from './add_item_form.ts';
import { categoryRules, needsTruck } from './category_rules.ts';

type DeliveryKind = 'zumbal' | 'lender';

export function isOfKind({ type }: DeliveryMethodOption, kind: DeliveryKind): boolean {
  return type?.toLowerCase().includes(kind) ?? false;
}

export function offersDelivery(form: AddItemForm, kind: DeliveryKind): boolean {
  // Of two ids with one of this kind, one is left, and 1 < 2.
  return withoutDelivery(form, kind).length < form.deliveryMethodIds.length;
}

export function withoutDelivery({ deliveryMethodIds }: AddItemForm, kind: DeliveryKind): string[] {
  const ids = appValues.configuredDeliveryMethods
    .filter((option) => isOfKind(option, kind))
    .map(({ id }) => id);
  return deliveryMethodIds.filter((id) => !ids.includes(id));
}

/** Whether renters have a way to get the item, and know what it costs. */
export function isDeliveryComplete(form: AddItemForm): boolean {
  // Lender delivery settles the answer by itself: neither truck nor category is looked at then.
  if (offersDelivery(form, 'lender')) {
    const hasFees = form.deliveryFeesLessThen25 !== '' && form.deliveryFeesMoreThen25 !== '';
    return form.lenderDelivery === 'free' || (form.lenderDelivery === 'charged' && hasFees);
  }
  if (needsTruck(form.packageDimensions)) return true;
  const { platformDeliveryAllowed } = categoryRules(form.selectedCategories);
  return platformDeliveryAllowed ? offersDelivery(form, 'zumbal') : form.borrowerPickupFlag;
}
