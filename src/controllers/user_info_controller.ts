import { memberValue } from '#core/observable.ts';

/** A proof of identity was added, on this device or as the member's record says. */
export const hasIdProofFlag = memberValue<boolean>(false);
