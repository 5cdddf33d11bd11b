/** What the back end answers when it won't do as asked. The member sees the message in the request's language. */
export class Refusal extends Error {
  override readonly name = 'Refusal';
  readonly english: string;
  readonly arabic: string;
  readonly status: number;
  /** For whoever works on the client, beside the message. */
  readonly detail: string | undefined;

  constructor(english: string, arabic: string, status: number, detail?: string) {
    super(english);
    this.english = english;
    this.arabic = arabic;
    this.status = status;
    this.detail = detail;
  }
}

/** Ends the request: `const item = store.find(products, id) ?? refuse('This item no longer exists.', 'هذا الغرض لم يعد موجوداً.')`. */
export function refuse(english: string, arabic: string, status = 400): never {
  throw new Refusal(english, arabic, status);
}

/** The app has sent what it shouldn't. `detail` names it; the member is told what they can do. */
export function refuseInput(detail: string): never {
  throw new Refusal(
    'Some information is missing or can’t be read. Please check it and try again.',
    'بعض المعلومات ناقصة أو تعذرت قراءتها. الرجاء التحقق منها والمحاولة مرة أخرى.',
    400,
    detail,
  );
}

export function refuseValue(name: string): never {
  refuseInput(`"${name}" can't be read.`);
}

/** The item isn't offered as it is asked for, or no longer: the app shows the request again, to be changed. */
export function refuseTerms(english: string, arabic: string): never {
  refuse(english, arabic, 409);
}
