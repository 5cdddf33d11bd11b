/*
 * Turns a member's stored notifications into the records that are shown, with texts and buttons
 * made afresh on each request. Every row is tried as a system notice first and as one about an
 * order second, and is left out if it is neither. For orders, the reader's side chooses the words,
 * the buttons and whose picture appears.
 */
import type { NotificationItem } from '#backend/models/messages.ts';
import type { Part } from '#backend/models/record.ts';

import type { MemberRequest } from '../api_request.ts';
import { sideOf } from '../orders/find_order.ts';
import { memberOn, oppositeOf } from '../orders/sides.ts';
import type { Row } from '../store.ts';
import { notifications, orders } from '../tables.ts';
import { orderButtons, systemButtons } from './buttons.ts';
import { noticeText, wordsOf } from './notice_text.ts';
import { orderNotices, systemNotices } from './notices.ts';

/**
 * Counts the rows read, not those shown: if three of 100 rows give no record, 97 are listed.
 */
const mostNotifications = 100;

/** The newest first. */
export function listNotifications(request: MemberRequest): Part<NotificationItem>[] {
  const { store, member } = request;
  return store
    .select(
      notifications,
      'where memberId = ? order by createdDate desc limit ?',
      member.id,
      mostNotifications,
    )
    .flatMap((each) => {
      // A kind that has a system notice never gets as far as the order.
      const record = systemRecord(request, each) ?? orderRecord(request, each);
      return record ? { ...record, destinationId: member.id, receptionDate: each.createdDate } : [];
    });
}

type Record = Part<NotificationItem> | undefined;

function systemRecord(request: MemberRequest, { kind }: Row<typeof notifications>): Record {
  const notice = systemNotices[kind];
  return (
    notice && {
      notificationType: 'system',
      isLender: false,
      message: request.say(...notice.text),
      image: request.picture('icons/zumbal.svg'),
      buttons: systemButtons(request, notice.buttons),
    }
  );
}

function orderRecord(
  request: MemberRequest,
  { kind, orderId, orderPeriod }: Row<typeof notifications>,
): Record {
  const { store, picture } = request;
  const order = store.find(orders, orderId);
  if (!order) return undefined;
  const side = sideOf(request, order);
  // The same kind may have a notice for one side only; for the other the row is skipped.
  const notice = orderNotices[kind]?.[side];
  if (!notice) return undefined;
  const other = memberOn(oppositeOf(side), order, store);
  // Needed before the record is built, since the note below the message appears only while at
  // least one button is left.
  const buttons = orderButtons(request, notice.buttons, order);
  return {
    notificationType: side === 'lender' ? 'lender' : 'borrower',
    isLender: side === 'lender',
    message: noticeText(request, wordsOf(request, notice, order), order, side, orderPeriod ?? undefined),
    subMessage: notice.note && buttons.length > 0 ? noticeText(request, notice.note, order, side) : null,
    buttons,
    orderId,
    productId: order.productId,
    image: picture(other?.profileImage),
    isVerified: other?.emailVerified ?? false,
  };
}
