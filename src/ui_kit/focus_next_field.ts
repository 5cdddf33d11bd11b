const cannotBeTypedInto = ':read-only, :disabled, [type=checkbox], [type=radio]';

/** Moves on to the form's next field that can be typed into, or puts the keyboard away after the last one. */
export function focusNextField(current: HTMLElement): void {
  const fields = current.closest('form')?.querySelectorAll<HTMLElement>('input, textarea') ?? [];
  const typable = [...fields].filter((field) => field === current || !field.matches(cannotBeTypedInto));
  const next = typable[typable.indexOf(current) + 1];
  if (next) next.focus();
  else current.blur();
}
