import { callBackend } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import { pair, upperLabel } from '#core/language.ts';
import { popToFirstRoute, pushPage } from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { ImagePromptSheet, showMessageSheet } from '#ui_kit/feedback/feedback.tsx';

import { askedExtensionOf } from '../extension/extensions.ts';
import { lookupOrderStatusValue } from '../order_statuses.ts';
import { rentalItemOf } from '../request/rental_item.ts';
import { changeOrder } from '../request/request_flow.ts';
import { acceptRequest, carryOut } from './carry_out.ts';
import { openOrderReview } from './open_review.ts';
import type { OrderAction } from './order_actions.ts';
import { trackBorrowerCancelledRequest, trackOrderEvent } from './order_analytics.ts';
import styles from './order_steps.module.css';

type Step = (order: RentalOrder, item: ProductDetails | undefined) => Promise<void>;

/**
 * What happens at a tap in the bar of an order's page. Each step has the order that the page showed at the tap, and
 * works on no other. The page asks for the order again by itself.
 */
export const orderSteps: Record<OrderAction, Step> = {
  async cancelRequest(order) {
    const { orderId, isLender } = order;
    const extension = askedExtensionOf(order);
    const isSure = await askWhetherSure({
      icon: 'icons/ic_reject',
      title: pair('Cancel Request', 'إلغاء الطلب'),
      description: extension
        ? pair(
            'Are you sure you want to cancel the extension? Your rental goes on as agreed.',
            'هل أنت متأكد أنك تريد إلغاء طلب التمديد؟ سيستمر إيجارك كما تم الاتفاق عليه.',
          )
        : pair('Are you sure you want to cancel this request?', 'هل أنت متأكد أنك تريد إلغاء هذا الطلب؟'),
    });
    if (!isSure || !(await carryOut({ type: 'OrderStatusChangeRequested', orderId, extension }))) return;
    if (isLender) trackOrderEvent('Lender Cancelled Request', order);
    else trackBorrowerCancelledRequest(order);
  },

  async edit(order, item) {
    if (item) await changeOrder(order, rentalItemOf(item), 'rentalDaysEdit');
  },

  async extendDates(order) {
    await pushPage(order.rentForDaysFlag ? 'ChangeDatesScreen' : 'HourSlotPicker', { order });
  },

  async confirmReturn(order, item) {
    const isSure = await askWhetherSure({
      icon: 'icons/ic_done',
      title: pair('Confirm Return', 'تأكيد إرجاع الغرض'),
      description: pair(
        'Are you sure you want to confirm return the item?',
        'هل أنت متأكد أنك تريد تأكيد إرجاع الغرض؟',
      ),
    });
    const { orderId } = order;
    if (!isSure || !(await carryOut({ type: 'ReturnConfirmationSubmitted', orderId }))) return;
    if (await showHappyRentingPrompt()) openOrderReview(order, item);
    else popToFirstRoute();
  },

  async acceptRequest(order) {
    const isAccepted = await acceptRequest(order.orderId, isAboutExtension(order), order);
    if (isAccepted) trackOrderEvent('Request Accepted', order);
  },

  async rejectRequest(order) {
    const isSure = await askWhetherSure({
      icon: 'icons/ic_reject',
      title: pair('Reject request', 'رفض'),
      description: pair(
        'Are you sure you want to reject this request?',
        'هل أنت متأكد أنك تريد رفض هذا الطلب؟',
      ),
    });
    if (!isSure) return;
    const extend = isAboutExtension(order);
    await pushPage('ReasonSheet', { kind: 'reject', orderId: order.orderId, extend, order });
  },

  async raiseDispute({ orderId }) {
    const isSure = await askWhetherSure({
      icon: 'icons/ic_hand',
      title: pair('Raise a dispute', 'رفع شكوى'),
      description: pair('Are you sure you want to raise a dispute?', 'هل أنت متأكد أنك تريد رفع شكوى؟'),
    });
    if (isSure) await pushPage('ReasonSheet', { kind: 'dispute', orderId });
  },

  async cancelDispute({ orderId }) {
    await carryOut({ type: 'DisputeCancellationSubmitted', orderId });
  },

  async returnIsBlocked(order, item) {
    const choice = await showReturnBlockedSheet();
    if (choice === 'support') await pushPage('ContactUsPage', { asMember: true });
    if (choice === 'cancel') await orderSteps.cancelDispute(order, item);
  },

  /** Nothing on the page changes with it. */
  async notifyBorrower({ orderId }) {
    await callBackend('sendNotification', { body: { orderId, RequestExpiredOrder: true } });
  },
};

export async function reportMember({ memberId }: RentalOrder): Promise<void> {
  const isSure = await askWhetherSure({
    icon: 'icons/ic_report',
    title: pair('Report this user', 'بلّغ عن هذا المستخدم'),
    description: pair(
      'Are you sure you want to report this user?',
      'هل أنت متأكد أنك تريد الإبلاغ عن هذا المستخدم؟',
    ),
  });
  if (isSure) await pushPage('ReasonSheet', { kind: 'report', memberId });
}

function isAboutExtension({ orderStatus }: RentalOrder): boolean {
  return lookupOrderStatusValue(orderStatus) === 'extendrequest';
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
          <AppButton width={160} label={upperLabel(pair('Rate', 'قيّم'))} onPressed={() => close(true)} />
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
    dismissible: true,
    buttons: (close) => (
      <>
        <AppButton
          tone="light"
          label={upperLabel(pair('Cancel Dispute', 'إلغاء الشكوى'))}
          onPressed={() => close('cancel')}
        />
        <AppButton
          label={upperLabel(pair('Contact Support', 'تواصل مع الدعم'))}
          onPressed={() => close('support')}
        />
      </>
    ),
  });
}
