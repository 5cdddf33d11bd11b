import type { KeyboardEvent } from 'react';

/** What the keyboard's Enter key says and does. */
export type ActionKey = 'next' | 'done' | 'search' | 'send';

const cannotBeTypedInto = ':read-only, :disabled, [type=checkbox], [type=radio]';

/** Whether Enter was pressed, also while the last word is open. One that only chooses a word has this code. */
export const isEnter = ({ key, keyCode }: KeyboardEvent): boolean => key === 'Enter' && keyCode !== 229;

/**
 * Runs the action when Enter was pressed. Without one, "next" goes on to the form's next field; the other keys put the
 * keyboard away and press the form's submitting button, if it has one.
 */
export function pressActionKey(
  event: KeyboardEvent<HTMLInputElement>,
  key: ActionKey,
  action?: () => void,
): void {
  if (!isEnter(event)) return;
  const input = event.currentTarget;
  if (action) {
    event.preventDefault();
    action();
  } else if (key === 'next') {
    event.preventDefault();
    focusNextField(input);
  } else {
    // Without its focus the field no longer submits the form by itself.
    event.preventDefault();
    input.blur();
    input.form?.querySelector<HTMLButtonElement>('button[type=submit]')?.click();
  }
}

function focusNextField(current: HTMLElement): void {
  const fields = current.closest('form')?.querySelectorAll<HTMLElement>('input, textarea') ?? [];
  const typable = [...fields].filter((field) => field === current || !field.matches(cannotBeTypedInto));
  const next = typable[typable.indexOf(current) + 1];
  if (next) next.focus();
  else current.blur();
}
