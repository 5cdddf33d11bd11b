import type { ReactNode } from 'react';

import { callBackend } from '#backend/client.ts';
import { endpoints } from '#backend/endpoints.ts';
import type { NotificationItem } from '#backend/models/messages.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { isOnTop } from '#core/navigation/navigation.ts';
import { hasUnreadNotificationsFlag } from '#member/push.ts';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { LongList } from '#ui_kit/lists/LongList.tsx';
import { PullToRefresh } from '#ui_kit/lists/PullToRefresh.tsx';

import { NotificationTile } from './NotificationTile.tsx';

const isInSight = (): boolean => isOnTop('NotificationsPage');

/** What has happened to the member's orders, each with what can be done about it. */
export function NotificationsPage(): ReactNode {
  const loading = useLoading(async () => {
    const loaded = await callBackend('getAllNotifications', { isInSight });
    // Below another page, or once the member has left, nobody has seen what came.
    if (loaded.kind === 'done' && isInSight()) hasUnreadNotificationsFlag.publish(false);
    return loaded;
  });
  // What was answered, here or on the order's page, has other buttons now.
  useChangesInSight(endpoints.getAllNotifications.shows, loading.load);

  return (
    <PageAppBar title={pair('My Notifications', 'الاشعارات')}>
      <PullToRefresh onRefresh={loading.load} />
      <LoadedView loading={loading}>
        {(list) => {
          const notifications = list?.notifications ?? [];
          const keys = keysOf(notifications);
          return notifications.length > 0 ? (
            <LongList items={notifications} keyOf={(_notification, index) => keys[index] ?? index}>
              {(notification) => <NotificationTile notification={notification} />}
            </LongList>
          ) : (
            <EmptyView
              picture="images/empty_notification_img"
              message={pair('You have no notifications yet.', 'ليس لديك أي إشعارات.')}
            />
          );
        }}
      </LoadedView>
    </PageAppBar>
  );
}

/** Notices have no ids. Those that say the same are numbered from the oldest on, so that a new one changes no other's. */
function keysOf(notifications: readonly NotificationItem[]): string[] {
  const copies = new Map<string, number>();
  const fromOldest = [...notifications].reverse().map(({ receptionDate, orderId, message }) => {
    const words = `${receptionDate} ${orderId} ${message}`;
    const copy = (copies.get(words) ?? 0) + 1;
    copies.set(words, copy);
    return `${words} ${copy}`;
  });
  return fromOldest.reverse();
}
