import type { ReactNode } from 'react';

import { fetchData } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { pair, upperLabel } from '#core/language.ts';
import { type Outcome, useLoading, useReloadOnReturn } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { ChosenExtension } from '#orders/extension/ask_for_extension.ts';
import { blockedTimeOf } from '#orders/period/availability.ts';
import { lengthOf, selectedLengthText } from '#orders/period/rental_period.ts';
import { rentalItemOf } from '#orders/request/rental_item.ts';
import { type RentalRequest, requestOfOrder } from '#orders/request/rental_request.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { BarTotal, BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { StepPage } from '#ui_kit/frames/StepPage.tsx';

interface ExtensionPageProps {
  order: RentalOrder;
  /** Draws the whole page, once it is known when the item can be had. */
  children: (request: RentalRequest) => ReactNode;
}

/** Both pages that add time to a rental begin with the item as it is now: others may have taken what follows. */
export function ExtensionPage({ order, children }: ExtensionPageProps): ReactNode {
  const request = useLoading(() => loadRequest(order), order.orderId);
  useReloadOnReturn(request);
  if (request.value) return children(request.value);
  return (
    <ExtensionFrame footer={null}>
      <LoadedView loading={request}>{() => null}</LoadedView>
    </ExtensionFrame>
  );
}

async function loadRequest(order: RentalOrder): Promise<Outcome<RentalRequest>> {
  const { productId, quantity } = order;
  const [item, blocked] = await Promise.all([
    fetchData('getProduct', { body: { Id: productId } }),
    fetchData('getProductBlockedDays', { query: { productId, requestedQuantity: quantity } }),
  ]);
  if (item.kind !== 'done') return item;
  if (blocked.kind !== 'done') return blocked;
  const request = requestOfOrder(order, rentalItemOf(item.data));
  return { kind: 'done', data: { ...request, blocked: blockedTimeOf(blocked.data) } };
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
      <AppButton label={upperLabel(pair('Done', 'تم'))} onPressed={onDone} />
    </BottomBar>
  );
}

export function choosePayment(order: RentalOrder, extension: ChosenExtension): void {
  void pushPage('PaymentScreen', { orderId: order.orderId, order, extension });
}
