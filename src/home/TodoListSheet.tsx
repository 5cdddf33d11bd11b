/*
 * Shows the member's tasks in a sheet and runs the action of the tapped one after the sheet has
 * given its result. That result is the action itself: a card passes its function up through
 * onChoose, which is the sheet's close, and showTodoListSheet calls it after the wait. The tasks
 * are read from the shared homeToDoList, and mounting the sheet sends the controller a request for
 * them.
 */
import { useEffect, type ReactNode } from 'react';

import type { TodoItem } from '#backend/models/collections.ts';
import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { useObservable } from '#core/observable.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { SheetHandle } from '#ui_kit/sheets/SelectionSheet.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { EmphasisedText } from '#ui_kit/texts/EmphasisedText.tsx';

import { todoTarget } from './destinations.ts';
import { homeToDoList } from './home_controller.ts';
import { todoListController } from './todo_list_controller.ts';
import styles from './TodoListSheet.module.css';

/** What a member still has to do, each with the way to where it is done. */
export async function showTodoListSheet(): Promise<void> {
  const act = await showSheet<() => void>(
    (close) => <TodoListSheet onChoose={close} onClose={() => close()} />,
    { draggable: true },
  );
  // The sheet's cross closes it without an action, and then nothing runs.
  act?.();
}

interface TodoListSheetProps {
  onChoose: (action: () => void) => void;
  onClose: () => void;
}

function TodoListSheet({ onChoose, onClose }: TodoListSheetProps): ReactNode {
  // A list that is null or undefined counts as empty: the sheet shows its sentence instead of
  // cards, and redraws when homeToDoList changes.
  const items = useObservable(homeToDoList) ?? [];
  // The void drops whatever add returns, because React takes an effect's return value for its
  // clean-up function. The empty array keeps later redraws from asking again.
  useEffect(() => void todoListController.add({ type: 'TodoListRequested' }), []);
  return (
    <div className={styles.sheet}>
      <SheetHandle />
      <header className={styles.top}>
        <h2 className={text.blackBold17}>{pair('To do list', 'قائمة مهامي')}</h2>
        <CloseButton onPressed={onClose} />
      </header>
      {items.length === 0 && (
        <p className={classNames(text.inkRegular15, text.paragraph)}>
          {pair('You have nothing left to do.', 'لا توجد مهام متبقية.')}
        </p>
      )}
      <ul className={styles.cards}>
        {items.map((item, index) => (
          <TodoCard key={index} item={item} onChoose={onChoose} />
        ))}
      </ul>
    </div>
  );
}

function TodoCard({ item, onChoose }: { item: TodoItem; onChoose: (action: () => void) => void }): ReactNode {
  const { title, startImage, endImage } = item;
  // A task without a target stays in the list as a disabled button. The check inside onClick also
  // tells the compiler that action is there.
  const action = todoTarget(item.action);
  return (
    <li>
      <button
        type="button"
        className={styles.card}
        disabled={!action}
        onClick={() => action && onChoose(action)}
      >
        {startImage && <NetworkImageView url={startImage} fit="contain" width={15} height={15} />}
        <span className={classNames(text.headline, styles.title)}>
          <EmphasisedText>{title}</EmphasisedText>
        </span>
        {endImage && <NetworkImageView url={endImage} fit="contain" width={18} height={18} />}
      </button>
    </li>
  );
}
