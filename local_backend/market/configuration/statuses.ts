/** The words are fixed: screens look a status up by its id and act on its word. */
export interface Status<Value extends string = string> {
  /**
   * Derived from the word by `status()`, so it is unique only within one list: orders and products
   * both have `status-draft`, with different summaries.
   */
  readonly id: string;
  readonly value: Value;
  readonly title: string;
  readonly arabicTitle: string;
  readonly summary: string;
  readonly arabicSummary: string;
  /**
   * Text, not a number: `0x` and eight hexadecimal digits. CSS wouldn't read it as it stands.
   */
  readonly color: string;
  /**
   * Among the orders it is true from the request to the return or dispute, and false for drafts
   * and for whatever has ended. The products all take the default, true.
   */
  readonly showLendingStatus: boolean;
}

/**
 * `Value` is inferred from the literal word, so the entries of `orderStatuses`, which has no
 * annotation, keep their exact words in their type. Both pairs put English first; swapping them
 * would still compile.
 */
function status<Value extends string>(
  value: Value,
  [title, arabicTitle]: readonly [string, string],
  [summary, arabicSummary]: readonly [string, string],
  color: string,
  showLendingStatus = true,
): Status<Value> {
  return {
    id: `status-${value.toLowerCase()}`,
    value,
    title,
    arabicTitle,
    summary,
    arabicSummary,
    color,
    showLendingStatus,
  };
}

/** One colour for each kind of condition: waiting, somebody's turn, under way, finished, ended without a rental. */
export const orderStatuses = [
  status('Draft', ['Draft', 'مسودة'], ['Not sent yet', 'لم يُرسل بعد'], '0xff888888', false),
  status(
    'PendingApproval',
    ['Pending approval', 'بانتظار الموافقة'],
    ['The lender has been asked', 'بانتظار رد المؤجر'],
    '0xffF9B51F',
  ),
  status(
    'ScheduledForRent',
    ['Scheduled for rent', 'مقرّر إيجاره'],
    ['Accepted by the lender', 'تمت الموافقة من المؤجر'],
    '0xff4B8B5A',
  ),
  status('OnRent', ['On rent', 'قيد الإيجار'], ['The rental has begun', 'بدأت فترة الإيجار'], '0xff4B8B5A'),
  status(
    'PendingReturn',
    ['Pending return', 'بانتظار إعادته'],
    ['The return has yet to be confirmed', 'بانتظار تأكيد الإرجاع'],
    '0xffE84E17',
  ),
  status(
    'ExtendRequest',
    ['Extension requested', 'طلب تمديد'],
    ['The borrower asks for more time', 'طلب المستأجر تمديد المدة'],
    '0xffE84E17',
  ),
  status(
    'OnDispute',
    ['On dispute', 'تحت شكوى'],
    ['Our team is looking into it', 'فريقنا يتابع الشكوى'],
    '0xffE84E17',
  ),
  status('Completed', ['Completed', 'مكتمل'], ['The rental is over', 'اكتمل الإيجار'], '0xff42368C', false),
  status(
    'Cancelled',
    ['Cancelled', 'ملغى'],
    ['Called off before it began', 'أُلغي قبل أن يبدأ'],
    '0xff888888',
    false,
  ),
  status(
    'CancelledByZumbal',
    ['Cancelled by Zumbal', 'ملغى من زمبال'],
    ['Somebody else has rented the item', 'تم تأجير الغرض لشخص آخر'],
    '0xff888888',
    false,
  ),
  status('Rejected', ['Rejected', 'مرفوض'], ['The lender said no', 'رفضه المؤجر'], '0xff888888', false),
  status(
    'Expired',
    ['Expired', 'منتهي الصلاحية'],
    ['Nobody answered in time', 'لم يتم الرد في الوقت المحدد'],
    '0xff888888',
    false,
  ),
  status('Void', ['Void', 'لاغٍ'], ['Closed without a rental', 'أُغلق دون إيجار'], '0xff888888', false),
];

/**
 * The annotation widens the words to plain strings, unlike those of the orders. The id follows the
 * word and not the title: `Freezed` gives `status-freezed` although people read "Frozen".
 */
export const productStatuses: readonly Status[] = [
  status('Available', ['Available', 'متوفر'], ['Can be rented', 'متاح للإيجار'], '0xff4B8B5A'),
  status('Draft', ['Draft', 'مسودة'], ['Not published yet', 'لم يُنشر بعد'], '0xff888888'),
  status(
    'Freezed',
    ['Frozen', 'مجمّد'],
    ['Hidden from borrowers for now', 'مخفي عن المستأجرين حالياً'],
    '0xff685EA3',
  ),
];

/**
 * Must build ids exactly as `status()` does, or lookups miss. Case doesn't matter: `OnRent` and
 * `onrent` both give `status-onrent`. Nothing checks that a list has such a word.
 */
export const statusId = (word: string) => `status-${word.toLowerCase()}`;
