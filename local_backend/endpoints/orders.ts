import type { RentalOrder } from '#backend/models/order.ts';
import type { MemberRequest } from '../api_request.ts';
import { Answer, type Handlers, members } from '../handling.ts';
import { paymentMethods } from '../market/configuration/options.ts';
import { discountsOf, type Order } from '../orders/fees.ts';
import { listRentals } from '../orders/lists.ts';
import { feesRecord, orderRecord } from '../orders/records.ts';
import { readChange, readLonger, readOrder, saveDraft, sendDraft } from '../orders/requests.ts';
import { currentStatuses, type OrderStatus } from '../orders/status.ts';
import { Refusal, refuse } from '../refusal.ts';
import { orders, products } from '../tables.ts';

const changeable: readonly OrderStatus[] = ['draft', 'pendingapproval', 'expired'];
const extendable: readonly OrderStatus[] = ['scheduledforrent', 'onrent'];

export const orderEndpoints = {
  getRentals: members(listRentals),

  getOrderDetails: members((request) => orderRecord(request, findOrder(request, request.text('OrderId')))),

  requestOrder: members((request) => {
    const { id, referenceNumber } = saveDraft(request, readOrder(request.body));
    return { orderId: id, referenceNumber };
  }),

  submitPromoCode: members((request) => {
    const { store, text } = request;
    const order = findRented(request, text('orderId'));
    const product = store.find(products, order.productId);
    if (!product || order.status !== 'draft') {
      refuse('This request has been sent already.', 'لقد تم إرسال هذا الطلب من قبل.');
    }
    const discounts = discountsOf(text('code'), product, order);
    if (discounts instanceof Refusal) throw discounts;
    const fees = { ...order.fees, discounts };
    store.update(orders, order.id, { fees });
    const { rentalFees, deliveryFees, total } = feesRecord({ ...order, fees });
    const saved = discounts.rental + discounts.delivery;
    return new Answer(
      {
        rentalFee: rentalFees ?? null,
        zumbalDeliveryFee: deliveryFees ?? null,
        code: discounts.code,
        discountedPercentage: discounts.percent,
        approved: true,
        subTotal: rentalFees ?? null,
        total: total ?? null,
      },
      { message: [`Your code saves you ${saved} SAR.`, `وفّر لك الكود ${saved} ريال.`] },
    );
  }),

  saveOrderPayment: members((request) => {
    const order = findRented(request, request.text('orderId'));
    const paymentId = request.text('paymentId');
    if (!paymentMethods.some(({ id }) => id === paymentId)) {
      refuse('Please choose how to pay.', 'الرجاء اختيار طريقة الدفع.');
    }
    // Sent again, for instance because the first answer got lost.
    if (currentStatuses.includes(order.status)) return null;
    if (order.status !== 'draft' && order.status !== 'expired') {
      refuse('This request has ended. Please ask again.', 'انتهى هذا الطلب. الرجاء إرسال طلب جديد.');
    }
    sendDraft(request, order, { paymentId, cardId: request.optionalText('cardId') });
    return null;
  }),

  editOrderDetails: members((request) => {
    const sent = readOrder(request.body);
    const order = findRented(request, sent.orderId);
    return feesRecord(sent.extension ? askForLonger(request, order, sent) : change(request, order, sent));
  }),
} satisfies Handlers;

function findOrder({ store, member }: MemberRequest, id: string): Order {
  const order = store.find(orders, id);
  const isTheirs = order && [order.renterId, order.lenderId].includes(member.id);
  return isTheirs ? order : refuse('There is no such order.', 'لا يوجد طلب بهذا الرقم.', 404);
}

function findRented(request: MemberRequest, id: string): Order {
  const order = findOrder(request, id);
  return order.renterId === request.member.id
    ? order
    : refuse('Only the renter can do this.', 'هذا متاح للمستأجر فقط.', 403);
}

function change(request: MemberRequest, order: Order, sent: RentalOrder): Order {
  if (!changeable.includes(order.status)) {
    refuse('This request can’t be changed any more.', 'لم يعد بالإمكان تعديل هذا الطلب.');
  }
  const status = order.status === 'draft' ? 'draft' : 'pendingapproval';
  const changes = {
    ...readChange(request, sent, order),
    status,
    changedDate: new Date().toISOString(),
  } as const;
  request.store.update(orders, order.id, changes);
  return { ...order, ...changes };
}

function askForLonger(request: MemberRequest, order: Order, sent: RentalOrder): Order {
  if (!extendable.includes(order.status)) {
    refuse('This rental can’t be extended now.', 'لا يمكن تمديد هذا الإيجار الآن.');
  }
  const changes = {
    askedExtension: readLonger(request, sent, order),
    status: 'extendrequest',
    changedDate: new Date().toISOString(),
  } as const;
  request.store.update(orders, order.id, changes);
  return { ...order, ...changes };
}
