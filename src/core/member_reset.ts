type ResetAction = () => void;

const resetActions = new Set<ResetAction>();

/** Registers what must be emptied when the member signs out. Call it where the value is made. */
export function onMemberReset(action: ResetAction): void {
  resetActions.add(action);
}

/** Empties everything on this device that belongs to the member who was signed in. */
export function resetMember(): void {
  for (const action of resetActions) action();
}
