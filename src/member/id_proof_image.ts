import { memberValue } from '#core/observable.ts';

/** The picture of the member's proof of identity: its address, or the photo just taken. Never a file on the device. */
export const idProofImage = memberValue<string | Blob>();
