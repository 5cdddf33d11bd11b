/*
 * Shows one finished rental, with a bar at the foot for requesting the same product again. The
 * order is loaded by its id, with the rental that the caller already holds handed along, and its
 * view is drawn once the loading has a value to give. The bar stands outside the loaded view, so
 * it is there while the order is still on its way.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { startRentalRequest } from '#orders/request/request_flow.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { CollapsingHeaderPage } from '#ui_kit/frames/CollapsingHeaderPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { useOrder } from '../order/order_loading.ts';
import { OrderView } from '../order/OrderView.tsx';
import styles from './PastRentalDetailsScreen.module.css';

/** A rental that is over, to read and to repeat. */
export function PastRentalDetailsScreen({
  orderId,
  rental,
}: PageArguments<'PastRentalDetailsScreen'>): ReactNode {
  const { close } = usePage();
  const { order, item } = useOrder(orderId, rental);
  return (
    <CollapsingHeaderPage
      headerHeight={88}
      showBack
      footer={<RentAgainBar productId={order.value?.productId} />}
    >
      <LoadedView loading={order} onLeave={() => close()}>
        {(loaded) => <OrderView order={loaded} item={item} isOver />}
      </LoadedView>
    </CollapsingHeaderPage>
  );
}

/**
 * The id is undefined until the order has a value, and may be null or empty even then. In each of
 * these cases the button gets no handler, so no request can start without a product.
 */
function RentAgainBar({ productId }: { productId: string | null | undefined }): ReactNode {
  return (
    <BottomBar>
      <div className={styles.again}>
        <p className={classNames(text.inkBold14, text.headline, text.centred)}>
          {pair('Interested in borrowing this item again?', 'تريد طلب هذا الغرض مرة أخرى؟')}
        </p>
        <AppButton
          label={pair('Check availability', 'رزنامة التوفر')}
          onPressed={productId ? () => void startRentalRequest(productId) : undefined}
        />
      </div>
    </BottomBar>
  );
}
