import { callBackend } from '#backend/client.ts';
import { appController } from '#core/controller.ts';

import { homeToDoList } from './home_controller.ts';

type TodoListEvent = { type: 'TodoListRequested' };

type TodoListState =
  | { type: 'TodoListInitial' }
  | { type: 'TodoListLoading' }
  | { type: 'TodoListLoaded' }
  | { type: 'TodoListFailed' };

/** Renews the to-do list that the home load has brought. A failure leaves it as it was. */
export const todoListController = appController<TodoListEvent, TodoListState>({
  initial: { type: 'TodoListInitial' },
  on: {
    async TodoListRequested(_event, { show }) {
      show({ type: 'TodoListLoading' });
      const answer = await callBackend('getTodoList');
      if (answer.kind === 'done') homeToDoList.publish(answer.data ?? []);
      return { type: answer.kind === 'unreachable' ? 'TodoListFailed' : 'TodoListLoaded' };
    },
  },
});
