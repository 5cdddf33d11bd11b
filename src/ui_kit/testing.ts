import {
  Children,
  cloneElement,
  createElement,
  Fragment,
  isValidElement,
  type ComponentProps,
  type ReactNode,
} from 'react';
import { renderToStaticMarkup } from 'react-dom/server';

import type { PageOfItems } from '#core/list_pages.ts';
import type { Loading, LoadingPages, Outcome } from '#core/loading.ts';
import { goBack } from '#core/navigation/navigation.ts';
import { openOverlays } from '#core/navigation/stack.ts';

/**
 * What a member reads in a view, line by line. Pictures and buttons that only have a name are in brackets, "✓" stands
 * before what is chosen, and "✗" before what can't be tapped.
 */
export function readingOf(view: ReactNode): string {
  return reading(renderToStaticMarkup(view));
}

export const reading = (markup: string): string =>
  markup
    .replaceAll(/<[^>]* (?:alt|aria-label)="([^"]+)"[^>]*>/g, '$&[$1]')
    .replaceAll(/<[^>]* aria-pressed="true"[^>]*>/g, '$&✓ ')
    .replaceAll(/<[^>]* (?:disabled=""|aria-disabled="true")[^>]*>/g, '$&✗ ')
    .replaceAll(/<\/(?:bdi|strong|b|span)>|<(?:bdi|strong|b)\b[^>]*>/g, '')
    .replaceAll(/(?:\s*<[^>]*>\s*)+/g, '\n')
    .replaceAll('&#x27;', "'")
    .replaceAll('&quot;', '"')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&amp;', '&')
    .trim();

type ButtonProps = ComponentProps<'button'>;

interface Drawn {
  /** See `readingOf`. */
  readonly text: string;
  readonly markup: string;
  /** The names of all buttons that can be pressed. */
  readonly buttons: readonly string[];
  /** Presses the first button, or taps on the first check box, whose name holds these words. */
  press(words: string): void;
  /** Fills the only field. */
  type(words: string): void;
}

/** A view as it is at first, without a browser: for what it shows and where its buttons lead. No effect runs. */
export function draw(view: ReactNode): Drawn {
  const pressable: ButtonProps[] = [];
  const fields: ComponentProps<'textarea'>[] = [];

  function watch(node: ReactNode): ReactNode {
    if (Array.isArray(node)) return createElement(Fragment, null, ...node.map(watch));
    if (!isValidElement<{ children?: ReactNode }>(node)) return node;
    const { type, props, key } = node;
    if (typeof type === 'function') {
      return createElement(Watched, { key, of: type as (given: object) => ReactNode, given: props });
    }
    if (type === 'button' && !(props as ButtonProps).disabled) pressable.push(props);
    if (type === 'textarea') fields.push(props);
    if (type === 'label') {
      const box = Children.toArray(props.children).find(
        (each) => isValidElement(each) && each.type === 'input',
      );
      if (isValidElement<{ onChange: () => void }>(box)) {
        pressable.push({ children: props.children, onClick: box.props.onChange });
      }
    }
    return 'children' in props ? cloneElement(node, undefined, watch(props.children)) : node;
  }

  function Watched({ of, given }: { of: (given: object) => ReactNode; given: object }): ReactNode {
    return watch(of(given));
  }

  const markup = renderToStaticMarkup(watch(view));
  const nameOf = (button: ButtonProps): string => button['aria-label'] ?? readingOf(button.children);
  return {
    text: reading(markup),
    markup,
    buttons: pressable.map(nameOf),
    press(words) {
      const button = pressable.find((each) => nameOf(each).includes(words));
      if (!button) throw new Error(`No button "${words}" can be pressed.`);
      button.onClick?.({ currentTarget: null } as never);
    },
    type(words) {
      fields[0]?.onChange?.({ currentTarget: { value: words } } as never);
    },
  };
}

/** The sheet or dialog that is uppermost now; its buttons close it. */
export function drawSheet(): Drawn {
  return draw(openOverlays().at(-1)?.content(goBack));
}

/** What the views have asked for, by the question. */
const answers = new Map<string, Outcome<unknown>>();
let unanswered: Promise<unknown>[] = [];

function answerTo<Value>(subject: string | null, ask: () => Promise<Outcome<Value>>) {
  if (subject === null) return undefined;
  const question = `${subject} ${String(ask)}`;
  const known = answers.get(question);
  if (!known) unanswered.push(ask().then((answer) => answers.set(question, answer)));
  return known as Outcome<Value> | undefined;
}

/**
 * Draws a view with all that it loads:
 * `vi.mock('#core/loading.ts', () => import('#ui_kit/testing.ts'))`.
 */
export async function drawLoaded(view: ReactNode): Promise<Drawn> {
  answers.clear();
  for (;;) {
    unanswered = [];
    const drawn = draw(view);
    if (unanswered.length === 0) return drawn;
    await Promise.all(unanswered);
  }
}

export function useLoading<Value>(
  ask: () => Promise<Outcome<Value>>,
  subject: string | null = '',
): Loading<Value> {
  const answer = answerTo(subject, ask);
  return {
    value: answer?.kind === 'done' ? answer.data : undefined,
    isLoading: subject !== null && !answer,
    failure: answer?.kind === 'done' ? undefined : answer,
    load: async () => undefined,
  };
}

/** The first page. */
export function useLoadingPages<Item>(
  askForPage: (pageNumber: number) => Promise<Outcome<PageOfItems<Item>>>,
  subject: string | null = '',
): LoadingPages<Item> {
  const { value, failure } = useLoading(() => askForPage(0), `${subject} ${String(askForPage)}`);
  return {
    items: value?.items ?? [],
    condition: value ? 'still' : failure ? 'failed' : 'loading',
    failure,
    loadMore: undefined,
    reload: async () => undefined,
    renew: () => {},
    noteNear: () => {},
  };
}
