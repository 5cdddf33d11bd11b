/**
 * Lists the reasons a member can choose from when rejecting a request, reporting someone or
 * raising a dispute. Each list has its own choices and ends with the one that `other` makes, for
 * cases that the rest don't cover. The optional flags tell a screen which extra input a reason
 * needs.
 */
type Pair = readonly [english: string, arabic: string];

export interface Reason {
  readonly id: string;
  readonly value: string;
  readonly title: Pair;
  /**
   * Left out where it doesn't apply, so it reads as `undefined`, which counts as false in a
   * condition.
   */
  readonly showPhotoButton?: boolean;
  readonly showTextArea?: boolean;
}

/**
 * The value 'Other' is the same in all three lists, so only the id passed in tells them apart.
 */
const other = (id: string): Reason => ({
  id,
  value: 'Other',
  title: ['Another reason', 'سبب آخر'],
  showTextArea: true,
});

export const rejectionReasons: readonly Reason[] = [
  {
    id: 'reject-dates',
    value: 'Dates',
    title: ['I need the item on these days', 'أحتاج الغرض في هذه الأيام'],
  },
  { id: 'reject-repair', value: 'Repair', title: ['The item is being repaired', 'الغرض قيد الصيانة'] },
  { id: 'reject-distance', value: 'Distance', title: ['The place is too far away', 'الموقع بعيد جداً'] },
  { id: 'reject-period', value: 'Period', title: ['The rental is too short for me', 'مدة الإيجار قصيرة جداً'] },
  other('reject-other'),
];

export const reportReasons: readonly Reason[] = [
  { id: 'report-rude', value: 'Rude', title: ['Rude or hurtful messages', 'رسائل مسيئة أو جارحة'] },
  { id: 'report-fraud', value: 'Fraud', title: ['Asks to pay outside the app', 'يطلب الدفع خارج التطبيق'] },
  { id: 'report-false', value: 'FalseProfile', title: ['Isn’t who they claim to be', 'ينتحل شخصية أخرى'] },
  { id: 'report-forbidden', value: 'Forbidden', title: ['Offers something forbidden', 'يعرض أغراضاً ممنوعة'] },
  other('report-other'),
];

/**
 * Worded from the lender's side, who gets the item back.
 */
export const disputeReasons: readonly Reason[] = [
  // The dispute sheet asks for photos when it meets exactly this value.
  {
    id: 'dispute-damaged',
    value: 'Item is damaged',
    title: ['Item is damaged', 'الغرض متضرر'],
    showPhotoButton: true,
  },
  { id: 'dispute-missing', value: 'Parts are missing', title: ['Parts are missing', 'توجد أجزاء ناقصة'] },
  { id: 'dispute-late', value: 'Late', title: ['It came back late', 'تأخرت الإعادة'] },
  { id: 'dispute-different', value: 'Different', title: ['A different item came back', 'تمت إعادة غرض آخر'] },
  other('dispute-other'),
];
