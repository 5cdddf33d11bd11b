/** What the back end answers when it won't do as asked. The member sees the message in the request's language. */
export class Refusal extends Error {
  override readonly name = 'Refusal';
  readonly english: string;
  readonly arabic: string;
  readonly status: number;

  constructor(english: string, arabic: string, status: number) {
    super(english);
    this.english = english;
    this.arabic = arabic;
    this.status = status;
  }
}

/** Ends the request: `const item = store.find(products, id) ?? refuse('This item is gone.', 'هذا الغرض لم يعد متوفراً.')`. */
export function refuse(english: string, arabic: string, status = 400): never {
  throw new Refusal(english, arabic, status);
}

/** The item isn't offered as it is asked for, or no longer: the app shows the request again, to be changed. */
export function refuseTerms(english: string, arabic: string): never {
  refuse(english, arabic, 409);
}
