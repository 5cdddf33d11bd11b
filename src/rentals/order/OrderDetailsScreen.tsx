/*
 * Shows one order and the bar of actions that its state allows. useOrder supplies the order and
 * its item as separate loadings; a row handed over from a list fills the header until the order is
 * there. The bar depends on that loading: none without an order, a retry after a failed reload,
 * otherwise buttons that run the matching entry of orderSteps. Apart from this, a renter may be
 * told of a request that they missed.
 */
import { useEffect, useRef, type ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import { pair, upperLabel } from '#core/language.ts';
import type { Loading } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { useIsTop, usePage } from '#core/navigation/PageStack.tsx';
import { useObservable } from '#core/observable.ts';
import { wantsPushes } from '#member/push.ts';
import { actionsOf, endsSomething, labelOf, type OrderAction } from '#orders/life/order_actions.ts';
import { notifiedOrders, notifiedToday, orderSteps } from '#orders/life/order_steps.tsx';
import { extendedOrders } from '#orders/order_controller.ts';
import { lookupOrderStatusValue } from '#orders/order_statuses.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { CollapsingHeaderPage } from '#ui_kit/frames/CollapsingHeaderPage.tsx';

import { useOrder } from './order_loading.ts';
import { OrderHeaderOfRow } from './OrderHeader.tsx';
import styles from './OrderView.module.css';
import { OrderView } from './OrderView.tsx';
import { OutOfDateBar } from './OutOfDateBar.tsx';

/** One order, as either of its members sees it, with what they can do now. */
export function OrderDetailsScreen({ orderId, rental }: PageArguments<'OrderDetailsScreen'>): ReactNode {
  const { close } = usePage();
  const { order, item } = useOrder(orderId, rental);
  // Called on every render, also before there is an order, as hooks must keep their order.
  useMissedRequestNotice(order.value);

  // An order may have a value and a failure at once, when asking again has failed. It then stays
  // visible but read-only.
  return (
    <CollapsingHeaderPage headerHeight={88} showBack footer={<OrderBar order={order} item={item.value} />}>
      {!order.value && rental && (
        <div className={styles.order}>
          <OrderHeaderOfRow rental={rental} />
        </div>
      )}
      <LoadedView loading={order} onLeave={() => close()}>
        {(loaded) => <OrderView order={loaded} item={item} isReadOnly={order.failure !== undefined} />}
      </LoadedView>
    </CollapsingHeaderPage>
  );
}

interface OrderBarProps {
  order: Loading<RentalOrder>;
  item: ProductDetails | undefined;
}

/** What can be done with the order. Where it couldn't be loaded again, nobody knows what that is. */
function OrderBar({ order, item }: OrderBarProps): ReactNode {
  // The order of the checks matters: a failed first load has no value and gets no bar here, while
  // a failed reload gets the one for trying again. During a retry that bar has no onRetry, so a
  // second one can't be started from it.
  if (!order.value) return null;
  if (order.failure) return <OutOfDateBar onRetry={order.isLoading ? undefined : () => void order.load()} />;
  return <OrderActionBar order={order.value} item={item} isStale={order.isLoading} />;
}

interface OrderActionBarProps {
  order: RentalOrder;
  item: ProductDetails | undefined;
  /** The order is being asked for again: what it offered may be over. */
  isStale: boolean;
}

function OrderActionBar({ order, item, isStale }: OrderActionBarProps): ReactNode {
  // The list holds keys made by notifiedToday, not bare order ids. A list that isn't there counts
  // as not notified.
  const isNotified = useObservable(notifiedOrders)?.includes(notifiedToday(order.orderId)) ?? false;
  // The list of extended orders is read as it stands at each render, whereas the notified ones are
  // observed.
  const actions = actionsOf(order, {
    status: lookupOrderStatusValue(order.orderStatus),
    isExtensionSent: extendedOrders.value?.includes(order.orderId) ?? false,
  });
  if (!actions || (!actions.text && actions.filled.length === 0)) return null;
  // Without onPressed a button has nothing to do. That holds for all of them while the order is
  // stale, and for notifying the borrower once that is done for today.
  const buttonFor = (action: OrderAction) => ({
    // All others open a page, or ask first.
    commits: action === 'cancelDispute' || action === 'notifyBorrower',
    label: upperLabel(labelOf(action)),
    onPressed:
      isStale || (action === 'notifyBorrower' && isNotified)
        ? undefined
        : () => void orderSteps[action](order, { item }),
  });
  // Counts the filled buttons only; a text button may still stand beside the one that gets the
  // fixed width.
  const isAlone = actions.filled.length === 1;
  // A status that the app doesn't know may allow more than stands in one row.
  if (actions.filled.length > (actions.text ? 1 : 2)) {
    // One row takes a text action and one filled, or two filled. A text action with two filled
    // makes 2 > 1, so all three are stacked, the text action first and as a full button.
    const all = [...(actions.text ? [actions.text] : []), ...actions.filled];
    return (
      <BottomBar>
        <div className={styles.manyActions}>
          {all.map((action) => (
            <AppButton
              key={action}
              {...buttonFor(action)}
              tone={endsSomething(action) ? 'light' : undefined}
            />
          ))}
        </div>
      </BottomBar>
    );
  }
  return (
    <BottomBar start={actions.text && <TextButton {...buttonFor(actions.text)} />}>
      {actions.filled.map((action) => (
        <AppButton key={action} {...buttonFor(action)} width={isAlone ? 169 : undefined} />
      ))}
    </BottomBar>
  );
}

/**
 * A renter who gets no pushes may have missed the lender's answer, and learns it here once. The order may have expired
 * while they were busy on a page above.
 */
function useMissedRequestNotice(order: RentalOrder | undefined): void {
  // While another page lies above, the effect returns without marking anything as told. It runs
  // again when isTop changes, so the notice waits for the way back.
  const isTop = useIsTop();
  // A ref outlives renders without causing one. It belongs to this opening of the page, so an
  // order opened anew can tell again.
  const wasTold = useRef(false);
  // Compared with false, so that an order still missing, or one whose side isn't known, doesn't
  // count as a renter's.
  const isMissed = order?.isLender === false && lookupOrderStatusValue(order.orderStatus) === 'expired';
  useEffect(() => {
    if (!isMissed || !isTop || wasTold.current) return;
    // Set before the sheet is awaited, so that a later run of the effect can't show a second one.
    wasTold.current = true;
    void showMissedRequestNotice();
  }, [isMissed, isTop]);
}

/**
 * Members who want pushes are left alone. The sheet gives true only through its button; closed in
 * another way, it leads nowhere.
 */
async function showMissedRequestNotice(): Promise<void> {
  if (await wantsPushes()) return;
  const opensSettings = await showMessageSheet<true>({
    iconAsset: 'images/default_zumbal_image',
    title: pair('Notifications', 'إشعارات'),
    description: pair(
      "Hey, you missed this request. Turn on your notifications so you don't miss any future rentals!",
      'مرحبًا ، فاتك هذا الطلب. قم بتشغيل إشعاراتك حتى لا تفوتك أي إيجارات مستقبلية!',
    ),
    showCloseIcon: true,
    draggable: true,
    buttons: (close) => (
      <AppButton label={pair('Go to Settings', 'الذهاب الى الاعدادات')} onPressed={() => close(true)} />
    ),
  });
  if (opensSettings) void pushPage('NotificationSettingsPage');
}
