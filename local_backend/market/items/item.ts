type Pair = readonly [english: string, arabic: string];

/** An item of the market. Only what makes it special is written down; `fill.ts` derives the rest. */
export interface Item {
  /** Stays when the name changes: orders and links go by it. */
  readonly id: string;
  /** Fits on a card; whatever else there is to say stands in `about`. */
  readonly name: Pair;
  readonly about: Pair;
  /** Keys of the objects on its photos, the cover first. None: an item without photos. */
  readonly photos: readonly string[];
  /** Begins with another photo of the first object, for things that more than one member lends. */
  readonly cover?: number;
  readonly in: string | readonly string[];
  /** The lender's first name in small letters, see people.ts. */
  readonly lender: string;
  /** SAR a day. A week and a month cost less than their days, unless they are given. */
  readonly day: number;
  readonly week?: number;
  readonly month?: number;
  readonly hour?: number;
  readonly retail: number;
  readonly deposit?: number;
  readonly quantity?: number;
  readonly condition?: 'new' | 'like-new' | 'good' | 'fair';
  readonly size?: 'small' | 'medium' | 'large' | 'truck';
  readonly freeDelivery?: boolean;
  readonly featured?: boolean;
  readonly minimumDays?: number;
  readonly maximumDays?: number;
  readonly tags?: readonly Pair[];
  /** The average of its reviews and their count; none when nobody has reviewed it. */
  readonly rated?: readonly [average: number, reviews: number];
  /** Reviews with words of their own; the others take theirs from reviews.ts. */
  readonly reviews?: readonly (readonly [
    reviewer: string,
    rating: number,
    english: string,
    arabic: string,
  ])[];
  readonly daysAgo?: number;
  /** The lender keeps it on these days, counted from today. */
  readonly keptOnDays?: readonly [first: number, last: number];
  /** Renters don't see what isn't published yet, or has been withdrawn. */
  readonly hidden?: 'draft' | 'frozen';
}
