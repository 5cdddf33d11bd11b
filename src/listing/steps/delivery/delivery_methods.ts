import type { DeliveryMethodOption } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { validateFee } from '#core/validators.ts';
import { type DeliveryKind, kindOfOption } from '#items/delivery_kinds.ts';

import { type AddItemForm, type FormChanges, rulesOf } from '../../add_item_form.ts';

/** Of a lender who doesn't deliver, as the back end gives it. */
export const noLenderDelivery: FormChanges = {
  lenderDelivery: null,
  deliveryFeesLessThen25: '0',
  deliveryFeesMoreThen25: '0',
};

export function offersDelivery(form: AddItemForm, kind: DeliveryKind): boolean {
  return withoutDelivery(form, kind).length < form.deliveryMethodIds.length;
}

export function withoutDelivery({ deliveryMethodIds }: AddItemForm, kind: DeliveryKind): string[] {
  const ids = appValues.configuredDeliveryMethods
    .filter((option) => kindOfOption(option) === kind)
    .map(({ id }) => id);
  return deliveryMethodIds.filter((id) => !ids.includes(id));
}

/** Whether renters have a way to get the item, and know what it costs. */
export function isDeliveryComplete(form: AddItemForm): boolean {
  const fees = [form.deliveryFeesLessThen25, form.deliveryFeesMoreThen25];
  const isCharged = offersDelivery(form, 'lender') && form.lenderDelivery === 'charged';
  return isDeliveryAnswered(form) && !(isCharged && fees.some(validateFee));
}

/** The lender has said something to each question. The fields tell what is wrong with a fee. */
export function isDeliveryAnswered(form: AddItemForm): boolean {
  if (offersDelivery(form, 'lender')) {
    const hasFees = form.deliveryFeesLessThen25 !== '' && form.deliveryFeesMoreThen25 !== '';
    return form.lenderDelivery === 'free' || (form.lenderDelivery === 'charged' && hasFees);
  }
  if (form.borrowerPickupFlag || offersDelivery(form, 'other')) return true;
  return rulesOf(form).platformDeliveryAllowed && offersDelivery(form, 'zumbal');
}

/** Taking the lender's own delivery away takes its fees with it. */
export function toggleDelivery(form: AddItemForm, method: DeliveryMethodOption): FormChanges {
  const id = method.id ?? '';
  if (!form.deliveryMethodIds.includes(id)) return { deliveryMethodIds: [...form.deliveryMethodIds, id] };
  const deliveryMethodIds = form.deliveryMethodIds.filter((each) => each !== id);
  return { deliveryMethodIds, ...(kindOfOption(method) === 'lender' && noLenderDelivery) };
}
