/*
 * Answers with a member's notifications after marking the unseen ones as seen, so the list is put
 * together only once that has been stored.
 */
import { forMembers, type Handlers } from '../handling.ts';
import { listNotifications } from '../notifications/listed.ts';
import { notifications } from '../tables.ts';

export const notificationEndpoints = {
  /** Who opens the list has seen what is in it. */
  getAllNotifications: forMembers((request) => {
    const { store, member } = request;
    for (const { id } of store.select(notifications, 'where memberId = ? and isSeen = 0', member.id)) {
      store.update(notifications, id, { isSeen: true });
    }
    return { notifications: listNotifications(request) };
  }),
} satisfies Handlers;
