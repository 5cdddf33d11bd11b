/*
 * Lets the renter choose a payment and sends one of three things: a new request, a change to a
 * request, or an extension. The order comes from the caller or is loaded by its id, and the choice
 * is then checked against it on each render. "Reserve" acts on that checked choice. The result
 * closes the page, loads the order again or offers a changed request, depending on whether a
 * summary lies before this page.
 */
import { useEffect, useState, type ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { askForExtension, type ChosenExtension } from '#orders/extension/ask_for_extension.ts';
import { feesOf } from '#orders/fees/order_fees.ts';
import { fetchOrder } from '#orders/order_details.ts';
import {
  choiceStillPossible,
  forgetChoice,
  keepChoice,
  nothingChosen,
  savedChoiceFor,
} from '#orders/payment/payment_choice.ts';
import { lengthOf, selectedLengthText } from '#orders/period/rental_period.ts';
import { giveUpRequest } from '#orders/request/interrupted_request.ts';
import { periodOfOrder } from '#orders/request/rental_request.ts';
import { offerToChangeRequest } from '#orders/request/repeat_request.ts';
import { hasNewPrice, submitChange } from '#orders/request/request_flow.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { BarTotal, BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { StepPage } from '#ui_kit/frames/StepPage.tsx';

import { PaymentMethodSheet } from './PaymentMethodSheet.tsx';
import styles from './PaymentScreen.module.css';
import { RepeatedRequest } from './RepeatedRequest.tsx';
import { showRequestSentSheet } from './RequestSentSheet.tsx';
import { costsTheSame, sendRentalRequest } from './send_request.ts';

/** How a request, or more time for a rental, is paid. "Reserve" sends it to the lender. */
export function PaymentScreen({
  orderId,
  order,
  stepCount,
  extension,
  change,
}: PageArguments<'PaymentScreen'>): ReactNode {
  // With an order handed in, the key is null and that order is used; otherwise the id is the key.
  const loading = useLoading(() => fetchOrder(orderId), order ? null : orderId);
  const { close } = usePage<boolean>();
  // An extension starts with nothing chosen, even if a choice was saved for its order.
  const [chosen, setChosen] = useState(() => (order && !extension ? savedChoiceFor(order) : nothingChosen));
  const loaded = order ?? loading.value;
  // A copy with the extension's price as its total, so that the bar, the payment methods and
  // `reserve` all work with the amount due now.
  const shown = loaded && extension ? { ...loaded, total: extension.price } : loaded;
  // Derived on each render and not written back: `chosen` stays what the renter picked, while
  // `payment` is what the shown order still allows.
  const payment = shown ? choiceStillPossible(shown, chosen) : chosen;
  const repeatedOrder = loading.value;
  // Must stand before the effect that keeps the choice. Effects run in order, and when the order
  // arrives `chosen` is still `nothingChosen`, which that effect hands to `keepChoice`; the saved
  // choice has to be read by then.
  useEffect(() => {
    if (!repeatedOrder) return;
    const asBefore = savedChoiceFor(repeatedOrder);
    // Compared by reference, so a choice made in the meantime survives, also when the order is
    // loaded again.
    setChosen((before) => (before === nothingChosen ? asBefore : before));
  }, [repeatedOrder]);
  // Not before the renter can see what they have chosen the last time.
  const isKept = loaded !== undefined && !extension;
  useEffect(() => {
    if (isKept) keepChoice(orderId, chosen);
  }, [isKept, orderId, chosen]);

  // `paid` is the order as shown, so for an extension its total is already the added price.
  async function reserve(paid: RentalOrder): Promise<void> {
    if (extension) {
      if (await askForExtension(paid, extension, payment)) await showRequestSentSheet();
      return;
    }
    const { chosenPaymentMethodId: paymentId, chosenCardId: cardId } = payment;
    if (change) {
      // There are three outcomes: true goes back, false submits the change, and anything else
      // leaves the page open with nothing sent.
      const isOtherPrice = await hasNewPrice(change);
      // The step before names the new price.
      if (isOtherPrice) close();
      else if (isOtherPrice === false && (await submitChange(change, { paymentId, cardId }))) close(true);
      return;
    }
    // Without a difference nothing more happens here. "withdrawn" is looked at first, whether or
    // not an order was handed in; other differences close the page if there was one, and "changed"
    // reloads it if there wasn't.
    const difference = await sendRentalRequest(paid, { paymentId, cardId });
    if (difference?.reason === 'withdrawn') await lookAtTerms(paid, difference.message);
    // The summary saves the draft once more.
    else if (difference && order) close(true);
    else if (difference?.reason === 'changed') void loading.load();
  }

  /** The summary shows what has changed. Without one, this page shows a new price, and other days are offered for the rest. */
  async function lookAtTerms(paid: RentalOrder, message: string): Promise<void> {
    const title = pair('Please review it again', 'الرجاء المراجعة مرة أخرى');
    // Stays undefined where an order was handed in, which leads past the comparison to the message
    // and back to the summary.
    const now = order ? undefined : await whileLoading(fetchOrder(orderId));
    // If the price is the same, something else stands in the way, so a changed request is offered
    // with the payment chosen here. If the price differs or loading failed, the message comes
    // first and the order is loaded again after it.
    if (now?.kind === 'done' && costsTheSame(now.data, paid)) {
      close();
      const { chosenPaymentMethodId: paymentId, chosenCardId: cardId } = payment;
      const isCashOnDelivery = payment.option === 'cash';
      return offerToChangeRequest({ ...paid, paymentId, cardId, isCashOnDelivery }, { title, message });
    }
    await showFailure(message, title);
    if (order) close(true);
    else void loading.load();
  }

  function giveUp(): void {
    // This lasts, because the effect that keeps the choice runs again only when the choice, the id
    // or `isKept` changes.
    forgetChoice(orderId);
    // Where this is a step of its own, the renter goes on where they came from.
    if (stepCount) giveUpRequest(orderId);
    else close(false);
  }

  // Payment is the last step, so one count serves as number and total: 5 reads as step 5 of 5.
  // `LoadedView` gets `shown` in place of the loaded value, which covers an order that was handed
  // in and the extension's price.
  return (
    <StepPage
      title={pair('Choose payment method', 'اختر طريقة الدفع')}
      step={stepCount ? { number: stepCount, total: stepCount } : undefined}
      end={<CloseButton onPressed={giveUp} />}
      footer={
        shown && (
          <ReserveBar
            order={shown}
            extension={extension}
            onReserve={payment.reserveEnabled ? () => void reserve(shown) : undefined}
          />
        )
      }
    >
      <div className={styles.payment}>
        <LoadedView loading={{ ...loading, value: shown }}>
          {(paid) => (
            <>
              {!order && <RepeatedRequest order={paid} />}
              <PaymentMethodSheet
                order={paid}
                forExtension={extension !== undefined}
                payment={payment}
                onChange={setChosen}
              />
            </>
          )}
        </LoadedView>
      </div>
    </StepPage>
  );
}

interface ReserveBarProps {
  order: RentalOrder;
  extension: ChosenExtension | undefined;
  /**
   * Undefined while the payment isn't ready, which leaves the button without a handler.
   */
  onReserve: (() => void) | undefined;
}

function ReserveBar({ order, extension, onReserve }: ReserveBarProps): ReactNode {
  // An extension is captioned with the added time alone, to match its amount; a request with its
  // whole period.
  const caption = selectedLengthText(lengthOf(extension?.added ?? periodOfOrder(order)));
  return (
    <BottomBar start={<BarTotal caption={caption} amount={feesOf(order).totalAmount} />}>
      <AppButton commits label={pair('Reserve', 'اطلب الغرض')} onPressed={onReserve} />
    </BottomBar>
  );
}
