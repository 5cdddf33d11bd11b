import type { Collection } from '#backend/models/collections.ts';
import { memberValue } from '#core/observable.ts';

/** The member's wish lists. */
export const collections = memberValue<Collection[]>([]);
