/*
 * Shows the member's conversations and keeps them up to date. Loading goes through chatController,
 * which publishes the rows in an observable that the page watches, so rows from an earlier visit
 * show at once. The page loads again on a pull, on a retry and when messages change. A failure
 * fills the page only if there are no rows; otherwise it becomes a notice in the footer.
 */
import type { ReactNode } from 'react';

import type { Conversation } from '#backend/models/messages.ts';
import { useChangesInSight } from '#backend/use_changes.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { useObservable } from '#core/observable.ts';
import { askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { showFailure, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { LongList } from '#ui_kit/lists/LongList.tsx';
import { PullToRefresh } from '#ui_kit/lists/PullToRefresh.tsx';

import { chatController, conversations } from '../chat_controller.ts';
import { OutOfDateNotice } from '../OutOfDateNotice.tsx';
import { ConversationRow } from './ConversationRow.tsx';

/** Stands in place of an order's id. */
const supportConversationId = '00000000-0000-0000-0000-000000000000';

/** All that the member writes with others, with support on top. */
export function MessagesInboxPage(): ReactNode {
  const rows = useObservable(conversations);
  const loading = useLoading<true>(async () => {
    // The rows arrive through the observable, so the true only says that loading went well. A
    // ChatFailed is handed on as it is and turns up as loading.failure.
    const loaded = await chatController.add({ type: 'InboxRequested' });
    return loaded.type === 'ChatFailed' ? loaded : { kind: 'done', data: true };
  });
  useChangesInSight(['messages'], loading.load);

  return (
    <PageAppBar
      title={titleOfInbox()}
      footer={!!rows?.length && loading.failure && <OutOfDateNotice onRetry={() => void loading.load()} />}
    >
      <PullToRefresh onRefresh={loading.load} />
      {/* What was there before is there at once, and then up to date. */}
      {rows?.length ? (
        <Inbox rows={rows} />
      ) : (
        <LoadedView loading={loading}>
          {() => (
            <EmptyView
              picture="images/empty_message_img"
              message={pair('Your inbox is empty, you have no messages yet.', 'ليس لديك رسائل حتى الان.')}
            />
          )}
        </LoadedView>
      )}
    </PageAppBar>
  );
}

const titleOfInbox = (): string => pair('My Messages', 'الرسائل');

function Inbox({ rows }: { rows: readonly Conversation[] }): ReactNode {
  const [first] = rows;
  // Support is pinned only if it comes first and others follow. With support alone the length is
  // 1, pinned is null, and its row has a delete button like any other.
  const pinned = rows.length > 1 && first?.orderId === supportConversationId ? first : null;
  // A conversation without an order's id is keyed by its place in the list.
  return (
    <LongList items={rows} keyOf={({ orderId }, index) => orderId ?? index}>
      {(conversation) => (
        <ConversationRow
          conversation={conversation}
          isPinned={conversation === pinned}
          onDelete={() => void deleteConversation(conversation)}
        />
      )}
    </LongList>
  );
}

async function deleteConversation({ orderId }: Conversation): Promise<void> {
  const isSure = await askWhetherSure({
    icon: 'icons/ic_delete_dialog',
    title: titleOfInbox(),
    description: pair(
      'Are you sure you want to delete this message?',
      'هل أنت متأكد أنك تريد حذف هذه الرسالة؟',
    ),
  });
  // Nothing has been sent up to here, so a refusal leaves everything as it was.
  if (!isSure) return;
  const deleted = await whileLoading(chatController.add({ type: 'ConversationDeleted', orderId }));
  if (deleted.type === 'ChatFailed') await showFailure(deleted.message);
}
