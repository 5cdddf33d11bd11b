import { useSyncExternalStore } from 'react';

import { onMemberReset } from './member_reset.ts';
import { SessionEnded } from './session.ts';

interface Named {
  readonly type: string;
}

interface Handling<State> {
  /** Shows an intermediate state, such as "loading", to the views that watch the controller. */
  show(state: State): void;
  /** The state that the views see at this moment. */
  readonly state: State;
}

type Handlers<Event extends Named, State> = {
  [Type in Event['type']]: (
    event: Extract<Event, { type: Type }>,
    handling: Handling<State>,
  ) => State | Promise<State>;
};

/** One theme of a large controller: handlers that only answer. Several such tables make up its "on". */
export type ThemeHandlers<Event extends Named, State> = {
  readonly [Type in Event['type']]: (event: Extract<Event, { type: Type }>) => Promise<State>;
};

interface ControllerDefinition<Event extends Named, State extends Named> {
  initial: State;
  on: Handlers<Event, State>;
}

interface Controller<Event extends Named, State extends Named> {
  readonly state: State;
  /**
   * Handles the event and gives the state that ended its handling to whoever sent it. When the session ends meanwhile,
   * it throws `SessionEnded`: whoever waits for the answer stops too, and takes nothing for done.
   */
  add(event: Event): Promise<State>;
  subscribe(listener: () => void): () => void;
}

/** Lives as long as the app; sign-out takes it back to its initial state. */
export function appController<Event extends Named, State extends Named>(
  definition: ControllerDefinition<Event, State>,
): Controller<Event, State> {
  let state = definition.initial;
  const listeners = new Set<() => void>();
  let turns = 0;
  /** The turn of the newest event of each type. */
  const latest = new Map<string, number>();

  function publish(next: State): void {
    state = next;
    for (const listener of [...listeners]) listener();
  }

  async function handle(event: Event): Promise<State> {
    turns += 1;
    const turn = turns;
    latest.set(event.type, turn);
    // Not once a newer event of the same type has come in, or the member has signed out.
    const show = (next: State): void => {
      if (latest.get(event.type) === turn) publish(next);
    };
    const handler = definition.on[event.type as Event['type']] as (
      event: Event,
      handling: Handling<State>,
    ) => State | Promise<State>;
    const answer = await handler(event, {
      show,
      get state() {
        return state;
      },
    });
    show(answer);
    return answer;
  }

  onMemberReset(() => {
    // Answers still under way are no longer shown.
    latest.clear();
    publish(definition.initial);
  });

  return {
    get state() {
      return state;
    },
    add(event) {
      const answer = handle(event);
      // Whoever doesn't wait for the answer has nothing to stop.
      answer.catch((error: unknown) => {
        if (!(error instanceof SessionEnded)) throw error;
      });
      return answer;
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
}

export function useControllerState<Event extends Named, State extends Named>(
  controller: Controller<Event, State>,
): State {
  const read = () => controller.state;
  return useSyncExternalStore(controller.subscribe, read, read);
}
