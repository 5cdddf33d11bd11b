/** With this status the back end says that no code is valid any more: only a new one helps. */
export const isCodeGone = (refusal: object): boolean => 'status' in refusal && refusal.status === 410;
