/*
 * Draws the top of an order page: name, status, number and photo of the item, with its place where
 * that is of use. Three entrances feed one frame: a loaded order, a row from a list while the
 * order is loading, and an order of the past. Price and place depend on which side is looking and
 * on how far the order has come.
 */
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import type { ProductDetails } from '#backend/models/product.ts';
import type { RentalListItem } from '#backend/models/rentals.ts';
import { amountText } from '#core/amount_text.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { nameOfItem } from '#items/item_name.ts';
import { lendersPricesOf } from '#orders/fees/fee_breakdown.ts';
import { orderStatusColor, orderStatusTitle } from '#orders/order_statuses.ts';
import { formatFullAddress, formatShortAddress, isHandedOver } from '#orders/records/order_texts.ts';
import { deliveryKindOfOrder } from '#orders/request/delivery.ts';
import { readArea, readPoint } from '#places/point.ts';
import { StatusChip } from '#ui_kit/cards/StatusChip.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './OrderHeader.module.css';
import { PlaceLink } from './PlaceLink.tsx';

interface OrderHeaderProps {
  order: RentalOrder;
  /**
   * Undefined while the item isn't loaded, and for past orders. What is shown then comes from the
   * order alone.
   */
  item: ProductDetails | undefined;
}

/** The item, and how the order stands. */
export function OrderHeader({ order, item }: OrderHeaderProps): ReactNode {
  // A lender isn't told where their own item is; the place is for the other side.
  return (
    <FrameOfOrder order={order} item={item}>
      {!order.isLender && <ItemLocation order={order} item={item} />}
    </FrameOfOrder>
  );
}

/** What a list already knows of an order that is still on its way. */
export function OrderHeaderOfRow({ rental }: { rental: RentalListItem }): ReactNode {
  // A row gives neither price nor place, so the badge and the location appear only with the loaded
  // order.
  return (
    <HeaderFrame
      name={nameOfItem(rental)}
      image={rental.image}
      status={{ id: rental.orderStatus, title: rental.orderStatusName }}
      referenceNumber={rental.referenceNumber}
      onOpenItem={() => openItem(rental.productId)}
    />
  );
}

/** Of an order that is over: nobody has to find the item any more. */
export function OrderHeaderOfPast({ order }: { order: RentalOrder }): ReactNode {
  // Without a point and without zoom, the place is merely the address text that the order itself
  // carries. An order that has none shows no link.
  return (
    <FrameOfOrder order={order} item={undefined}>
      {order.productAddress && (
        <PlaceLink point={null} canZoom={false} className={classNames(text.inkRegular12, text.paragraph)}>
          {order.productAddress}
        </PlaceLink>
      )}
    </FrameOfOrder>
  );
}

function FrameOfOrder({ order, item, children }: OrderHeaderProps & { children: ReactNode }): ReactNode {
  // An empty product name falls through to the name of the loaded item, as || passes over empty
  // text and not just null.
  return (
    <HeaderFrame
      name={order.productName || nameOfItem(item?.details)}
      image={order.productImage}
      status={{ id: order.orderStatus, title: order.orderStatusStr }}
      referenceNumber={order.referenceNumber}
      onOpenItem={() => openItem(order.productId)}
      badge={dailyPrice(order, item)}
    >
      {children}
    </HeaderFrame>
  );
}

/** Each side reads its own: what the renter pays, or what the lender has asked for. */
function dailyPrice(order: RentalOrder, item: ProductDetails | undefined): string {
  // What hours have brought doesn't tell the price of a day.
  const listed = order.rentForDaysFlag ? null : item?.details?.originalRentalPerDay;
  // For a lender, a listed price that is missing or 0 gives way to the one worked out from the
  // order. Rented by the hour with 50 listed per day, the badge says 50; rented by days, listed is
  // null and the order's own price counts. Renters get the marked-up price in both cases.
  const price = order.isLender ? listed || lendersPricesOf(order).day : order.markedUpPerDay;
  // A price of 0 becomes empty text, for which the frame draws no badge.
  return price === 0 ? '' : `${amountText(price)}/${pair('day', 'يوم')}`;
}

/**
 * An order or row without a product id leaves the tap without effect.
 */
function openItem(productId: string | null): void {
  if (productId) void pushPage('ProductDetailsScreen', { productId });
}

interface HeaderFrameProps {
  name: string;
  image: string | null;
  /**
   * The id alone picks the colour; the title goes along with it for the wording.
   */
  status: { id: string | null; title: string | null };
  referenceNumber: string;
  onOpenItem: () => void;
  /** On the photo. */
  badge?: ReactNode;
  children?: ReactNode;
}

function HeaderFrame({
  name,
  image,
  status,
  referenceNumber,
  onOpenItem,
  badge,
  children,
}: HeaderFrameProps): ReactNode {
  // Name and photo open the same item. The photo is therefore hidden from screen readers and left
  // out of the tab order, so the same way isn't offered twice. The status sits in a live region,
  // which lets a change be read out while the page stays open.
  return (
    <header className={styles.header}>
      <div className={styles.about}>
        <button type="button" data-easy-tap onClick={onOpenItem}>
          <h1 className={classNames(text.inkBold17, text.headline)} dir="auto">
            {name}
          </h1>
        </button>
        <div aria-live="polite">
          <StatusChip color={orderStatusColor(status.id)} label={orderStatusTitle(status.id, status.title)} />
        </div>
        {referenceNumber && (
          <p className={text.quietRegular12}>
            {pair('Order ID', 'رقم الطلب')}: <bdi>{referenceNumber}</bdi>
          </p>
        )}
        {children}
      </div>
      <button type="button" className={styles.photo} onClick={onOpenItem} aria-hidden tabIndex={-1}>
        <NetworkImageView url={image} width={123} height={96} />
        {badge && <span className={classNames(text.whiteBold11, styles.badge)}>{badge}</span>}
      </button>
    </header>
  );
}

/** Where the item is: the house too, once the renter has to fetch it there. */
function ItemLocation({ order, item }: OrderHeaderProps): ReactNode {
  const address = item?.address;
  // Until the handover stage is reached the map gets an area and no zoom; from then on the exact
  // point.
  const canZoom = isHandedOver(order);
  // The full address needs both conditions. An item that is delivered to the renter keeps its
  // short address even when canZoom is true, though the map then has the exact point.
  const isFetched = deliveryKindOfOrder(order) === 'pickup' && canZoom;
  // Null without a loaded address; the link then falls back to the address text of the order.
  const place = address ? (isFetched ? formatFullAddress(address) : formatShortAddress(address)) : null;
  return (
    <PlaceLink
      point={canZoom ? readPoint(address) : readArea(address)}
      canZoom={canZoom}
      className={classNames(text.inkRegular12, text.paragraph)}
    >
      {place ?? order.productAddress}
    </PlaceLink>
  );
}
