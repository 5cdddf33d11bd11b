import type { ReactNode } from 'react';

import { fetchData } from '#backend/client.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { type RentalItem, rentalItemOf } from '#orders/request/rental_item.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { StepPage } from '#ui_kit/frames/StepPage.tsx';

interface ExtensionPageProps {
  order: RentalOrder;
  /** Draws the whole page, once it is known when the item can be had. */
  children: (item: RentalItem) => ReactNode;
}

/** Both pages that add time to a rental begin with the item as it is now: others may have taken what follows. */
export function ExtensionPage({ order, children }: ExtensionPageProps): ReactNode {
  const { productId } = order;
  const item = useLoading(() => fetchData('getProduct', { body: { Id: productId } }), productId);
  if (item.value) return children(rentalItemOf(item.value));
  return (
    <ExtensionFrame footer={null}>
      <LoadedView loading={item}>{() => null}</LoadedView>
    </ExtensionFrame>
  );
}

export function ExtensionFrame({ footer, children }: { footer: ReactNode; children: ReactNode }): ReactNode {
  return (
    <StepPage title={pair('Choose Rental Period', 'اختر فترة الايجار')} end={<CloseButton />} footer={footer}>
      {children}
    </StepPage>
  );
}
