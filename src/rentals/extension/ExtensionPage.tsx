import type { ReactElement, ReactNode } from 'react';

import { callBackend, fetchData } from '#backend/client.ts';
import { endpoints } from '#backend/endpoints.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { pair } from '#core/language.ts';
import { type Outcome, useLoading } from '#core/loading.ts';
import { closePages, pushPage } from '#core/navigation/navigation.ts';
import type { ChosenExtension } from '#orders/extension/ask_for_extension.ts';
import { withPrices } from '#orders/extension/extension_price.ts';
import { fetchOrder } from '#orders/order_details.ts';
import { blockedTimeOf } from '#orders/period/availability.ts';
import { lengthOf, selectedLengthText } from '#orders/period/rental_period.ts';
import { rentalItemOf } from '#orders/request/rental_item.ts';
import { type RentalRequest, requestOfOrder } from '#orders/request/rental_request.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { BarTotal, BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { StepPage } from '#ui_kit/frames/StepPage.tsx';

interface ExtensionPageProps {
  order: RentalOrder;
  /**
   * Draws the whole page, once it is known until when the rental lasts and when the item can be had. Null when the back
   * end doesn't tell until when.
   */
  children: (request: RentalRequest, order: RentalOrder) => ReactElement | null;
}

/**
 * Both pages that add time to a rental begin with what is so now: others may have taken what follows, the lender may
 * have agreed to more time already, and the rental may be over.
 */
export function ExtensionPage({ order, children }: ExtensionPageProps): ReactNode {
  const rental = useLoading(() => loadRental(order), order.orderId);
  useChangesInSight(endpoints.getOrderDetails.shows, rental.load);
  const { order: now, request } = rental.value ?? {};
  const page = now?.extendDates && request ? children(request, now) : null;
  return (
    page ?? (
      <ExtensionFrame footer={null}>
        <LoadedView loading={rental}>
          {() => (
            <EmptyView message={pair('This rental can’t be extended now.', 'لا يمكن تمديد هذا الإيجار الآن.')} />
          )}
        </LoadedView>
      </ExtensionFrame>
    )
  );
}

interface Rental {
  readonly order: RentalOrder;
  readonly request: RentalRequest;
}

async function loadRental({ orderId, productId, quantity }: RentalOrder): Promise<Outcome<Rental>> {
  const [order, item, blocked] = await Promise.all([
    fetchOrder(orderId),
    fetchData('getProduct', { body: { Id: productId } }),
    // Without data nothing is taken.
    callBackend('getProductBlockedDays', { query: { productId, requestedQuantity: quantity } }),
  ]);
  if (order.kind !== 'done') return order;
  if (item.kind !== 'done') return item;
  if (blocked.kind !== 'done') return blocked;
  const rentalItem = rentalItemOf(item.data);
  const rental = withPrices(order.data, rentalItem);
  const request = requestOfOrder(rental, rentalItem);
  return {
    kind: 'done',
    data: { order: rental, request: { ...request, blocked: blockedTimeOf(blocked.data) } },
  };
}

interface ExtensionFrameProps {
  footer: ReactNode;
  children: ReactNode;
}

export function ExtensionFrame({ footer, children }: ExtensionFrameProps): ReactNode {
  return (
    <StepPage title={pair('Choose Rental Period', 'اختر فترة الايجار')} end={<CloseButton />} footer={footer}>
      {children}
    </StepPage>
  );
}

interface ExtensionBarProps {
  chosen: ChosenExtension | null;
  /** Absent until enough is chosen to go on. */
  onDone: (() => void) | undefined;
}

/** What the chosen time costs, and the way on. */
export function ExtensionBar({ chosen, onDone }: ExtensionBarProps): ReactNode {
  return (
    <BottomBar
      start={
        chosen && <BarTotal caption={selectedLengthText(lengthOf(chosen.added))} amount={chosen.price} />
      }
    >
      <AppButton label={pair('Done', 'تم')} onPressed={onDone} />
    </BottomBar>
  );
}

export async function choosePayment(order: RentalOrder, extension: ChosenExtension): Promise<void> {
  const isAsked = await pushPage('PaymentScreen', { orderId: order.orderId, order, extension });
  if (isAsked === false) closePages(['ChangeDatesScreen', 'HourSlotPicker']);
}
