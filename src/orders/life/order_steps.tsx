import { noteChange } from '#backend/changes.ts';
import { callBackend, fetchData } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import type { EditType, Term } from '#core/enumerations.ts';
import { pair, upperLabel } from '#core/language.ts';
import { marketTime } from '#core/market_time.ts';
import { isStillThereAfter, popToFirstRoute, pushPage } from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { memberValue } from '#core/observable.ts';
import { writePlainDate } from '#core/plain_date.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import {
  ImagePromptSheet,
  offerRetry,
  showFailure,
  showMessageSheet,
  showSnackbar,
  whileLoading,
} from '#ui_kit/feedback/feedback.tsx';

import { askedExtensionOf } from '../extension/extensions.ts';
import { fetchOrder } from '../order_details.ts';
import { rentalItemOf } from '../request/rental_item.ts';
import { changeOrder } from '../request/request_flow.ts';
import { carryOut } from './carry_out.ts';
import { askToDecide, orderDecidedOn } from './lenders_decision.tsx';
import { tellMovedOn } from './look_again.ts';
import { openOrderReview } from './open_review.ts';
import type { OrderAction } from './order_actions.ts';
import { trackBorrowerCancelledRequest, trackOrderEvent } from './order_analytics.ts';
import styles from './order_steps.module.css';

/** Where a step was begun. */
export interface StepOptions {
  /** Absent until it has come, and in the notifications. */
  readonly item?: ProductDetails | undefined;
  /** What the notification told else than the order says by now. */
  readonly changed?: readonly Term[];
  /** The member is led back to the notifications, and not to the tabs. */
  readonly isFromNotification?: boolean;
}

type Step = (order: RentalOrder, options?: StepOptions) => Promise<void>;

/**
 * What happens at a tap in the bar of an order's page, or on a notification's button. Each step has the order that the
 * member was shown, and works on no other. Whoever shows the order asks for it again by themselves.
 */
export const orderSteps: Record<OrderAction, Step> = {
  async cancelRequest(order) {
    const { orderId, isLender } = order;
    const extension = askedExtensionOf(order);
    const isSure = await askAboutOrder({
      icon: 'icons/ic_reject',
      title: pair('Cancel Request', 'إلغاء الطلب'),
      description: extension
        ? pair(
            'Are you sure you want to cancel the extension? Your rental goes on as agreed.',
            'هل أنت متأكد أنك تريد إلغاء طلب التمديد؟ سيستمر إيجارك كما تم الاتفاق عليه.',
          )
        : pair('Are you sure you want to cancel this request?', 'هل أنت متأكد أنك تريد إلغاء هذا الطلب؟'),
      isWeighty: true,
    });
    const cancelled = isSure && (await carryOut({ type: 'OrderStatusChangeRequested', orderId, extension }));
    if (!cancelled || cancelled.wasDoneBefore) return;
    if (isLender) trackOrderEvent('Lender Cancelled Request', order);
    else trackBorrowerCancelledRequest(order);
  },

  async edit(order) {
    await changeRequest(order, 'rentalDaysEdit');
  },

  async extendDates(order) {
    await pushPage(order.rentForDaysFlag ? 'ChangeDatesScreen' : 'HourSlotPicker', { order });
  },

  async confirmReturn(order, options) {
    const isSure = await askAboutOrder({
      icon: 'icons/ic_done',
      title: pair('Confirm Return', 'تأكيد إرجاع الغرض'),
      description: pair(
        'Are you sure you want to confirm return the item?',
        'هل أنت متأكد أنك تريد تأكيد إرجاع الغرض؟',
      ),
    });
    const { orderId } = order;
    if (!isSure || !(await carryOut({ type: 'ReturnConfirmationSubmitted', orderId }))) return;
    const rates = showHappyRentingPrompt();
    if (!(await isStillThereAfter(rates))) return;
    if (await rates) openOrderReview(order, options);
    else if (!options?.isFromNotification) popToFirstRoute();
  },

  /** The lender says yes to what the question names, and to nothing else. */
  async acceptRequest(order, { changed, isFromNotification } = {}) {
    const isSure = await askToDecide('accept', order, changed, isFromNotification);
    const agreed = isSure && (await orderDecidedOn('accept', order));
    if (!agreed) return;
    const decision = { accept: true, rejectionReason: '' } as const;
    const accepted = await carryOut({ type: 'RequestDecisionSubmitted', order: agreed, ...decision });
    if (accepted && !accepted.wasDoneBefore) trackOrderEvent('Request Accepted', agreed);
  },

  async rejectRequest(order, { changed, isFromNotification = false } = {}) {
    const isSure = await askToDecide('reject', order, changed);
    if (isSure) await pushPage('ReasonSheet', { kind: 'reject', order, isFromNotification });
  },

  async raiseDispute({ orderId }) {
    const isSure = await askAboutOrder({
      icon: 'icons/ic_hand',
      title: pair('Raise a dispute', 'رفع شكوى'),
      description: pair('Are you sure you want to raise a dispute?', 'هل أنت متأكد أنك تريد رفع شكوى؟'),
    });
    if (isSure) await pushPage('ReasonSheet', { kind: 'dispute', orderId });
  },

  async cancelDispute({ orderId }) {
    await carryOut({ type: 'DisputeCancellationSubmitted', orderId });
  },

  async returnIsBlocked(order) {
    const choice = await showReturnBlockedSheet();
    if (choice === 'support') await pushPage('ContactUsPage', { asMember: true });
    if (choice === 'cancel') await orderSteps.cancelDispute(order);
  },

  /** The request has expired; the lender would still say yes. */
  async notifyBorrower({ orderId }) {
    const body = { orderId, RequestExpiredOrder: true } as const;
    const sent = await whileLoading(callBackend('sendNotification', { body }));
    if (sent.kind !== 'done') return showFailure(sent.message);
    notifiedOrders.publish([...(notifiedOrders.value ?? []), notifiedToday(orderId)]);
    showSnackbar(
      pair('Submitted', 'تم الإرسال'),
      pair('The borrower has been notified.', 'تم إبلاغ المستأجر.'),
    );
  },
};

/** Whatever hangs on it, each of these questions has a cross. */
const askAboutOrder: typeof askWhetherSure = (question) =>
  askWhetherSure({ ...question, showCloseIcon: true });

/** The orders whose renters have been told that the lender would still say yes, each with the day. */
export const notifiedOrders = memberValue<readonly string[]>([]);

/** Once a day is enough. Later the renter may have asked again, and that request expired as well. */
export const notifiedToday = (orderId: string): string => `${writePlainDate(marketTime().today)} ${orderId}`;

/**
 * Opens the step of the request that asks for this. The whole request is sent with the change, so it begins with what was
 * changed on another phone, and with prices and days as the lender offers them now.
 */
export async function changeRequest(
  shown: Pick<RentalOrder, 'orderId' | 'productId' | 'orderStatus'>,
  edited: EditType,
): Promise<void> {
  const { orderId, productId, orderStatus } = shown;
  const [order, item] = await whileLoading(
    Promise.all([fetchOrder(orderId), fetchData('getProduct', { body: { Id: productId } })]),
  );
  if (order.kind === 'done' && order.data.orderStatus !== orderStatus) {
    noteChange('orders');
    return tellMovedOn(order.data);
  }
  const failure = order.kind !== 'done' ? order : item.kind !== 'done' ? item : null;
  if (order.kind === 'done' && item.kind === 'done') {
    await changeOrder(order.data, rentalItemOf(item.data), edited);
  } else if (failure && (await offerRetry(failure))) {
    await changeRequest(shown, edited);
  }
}

export async function reportMember({ memberId }: RentalOrder): Promise<void> {
  const isSure = await askAboutOrder({
    icon: 'icons/ic_report',
    title: pair('Report this user', 'بلّغ عن هذا المستخدم'),
    description: pair(
      'Are you sure you want to report this user?',
      'هل أنت متأكد أنك تريد الإبلاغ عن هذا المستخدم؟',
    ),
    isWeighty: true,
  });
  if (isSure) await pushPage('ReasonSheet', { kind: 'report', memberId });
}

/** True for "Rate". */
async function showHappyRentingPrompt(): Promise<boolean> {
  const rates = await showSheet<boolean>((close) => (
    <ImagePromptSheet
      imageAsset="images/rate_img"
      title={pair('Happy Renting!', 'ايجار ممتع!')}
      description={pair('Tell other users about your renting experience.', 'أخبر الآخرين عن تجربة الإيجار.')}
      buttons={
        <div className={styles.answers}>
          <AppButton width={160} label={pair('Rate', 'قيّم')} onPressed={() => close(true)} />
          <TextButton label={upperLabel(pair('Not Now', 'لاحقا'))} onPressed={() => close(false)} />
        </div>
      }
    />
  ));
  return rates === true;
}

function showReturnBlockedSheet(): Promise<'support' | 'cancel' | undefined> {
  return showMessageSheet<'support' | 'cancel'>({
    iconAsset: 'icons/ic_dispute',
    title: pair('Unable to confirm return item.', 'ليس من الممكن تأكيد إرجاع الغرض.'),
    description: pair(
      "You can't confirm return until the dispute is solved.",
      'لا يمكنك تأكيد إرجاع الغرض حتى يتم حل الشكوى.',
    ),
    showCloseIcon: true,
    draggable: true,
    buttons: (close) => (
      <>
        <AppButton
          commits
          tone="light"
          label={pair('Cancel Dispute', 'إلغاء الشكوى')}
          onPressed={() => close('cancel')}
        />
        <AppButton label={pair('Contact Support', 'تواصل مع الدعم')} onPressed={() => close('support')} />
      </>
    ),
  });
}
