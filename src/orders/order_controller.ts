import { appController } from '#core/controller.ts';
import { memberValue } from '#core/observable.ts';

import { lifeHandlers, type LifeEvent, type LifeState } from './life/life_events.ts';
import { paymentHandlers, type PaymentEvent, type PaymentState } from './payment/payment_events.ts';
import { requestHandlers, type RequestEvent, type RequestState } from './request/request_events.ts';

export type OrderEvent = RequestEvent | PaymentEvent | LifeEvent;
export type OrderState = { type: 'OrderInitial' } | RequestState | PaymentState | LifeState;

/** Every change of an order goes through here. Each theme has its events, states and handlers in a file of its own. */
export const orderController = appController<OrderEvent, OrderState>({
  initial: { type: 'OrderInitial' },
  on: { ...requestHandlers, ...paymentHandlers, ...lifeHandlers },
});

/** Orders that the renter has asked to extend since the app was opened. */
export const extendedOrders = memberValue<readonly string[]>([]);
