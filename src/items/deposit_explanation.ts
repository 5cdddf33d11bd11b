/*
 * Holds the title and text that explain a security deposit to a lender, in English and Arabic, for
 * whoever shows them.
 */
import { pair } from '#core/language.ts';

/** For lenders. */
export function depositExplanation(): { title: string; message: string } {
  // Built anew at each call because pair picks by the current language; a constant would keep the
  // language that was set when the module loaded.
  return {
    title: pair('Security Deposit', 'مبلغ تأمين'),
    message: pair(
      'A security deposit is an amount of money set by you that a borrower might pay in case the borrowed item isn’t returned on time or is damaged. Zumbal holds onto this amount until the item is returned safe. To stay on the safe side, take time-stamped photos & videos of the item just when you hand it in & when you receive it back especially if you see any faults. Those photos will help Zumbal with the investigation in case you claim any damage.',
      'مبلغ التأمين هو مبلغ من المال يحدّد قيمته المؤجر ليدفعه المستأجر في حال عدم إعادة الغرض، أو إلحاق ضرر به. يحتفظ زمبال بهذا المبلغ حتى تاريخ إعادة الغرض.\nعليك أن تلتقط صور ومقاطع فيديو مختومة بالوقت والتاريخ للغرض عند تسليمه وبعد إستلامه، خاصة إذا لاحظت وجود عيوب. هذه الصور تساعد زمبال في التحقيق في حال المطالبة بالتعويض عن الضرر.',
    ),
  };
}
