/**
 * Holds the questions and answers of the help page in English and Arabic, grouped by whether the
 * reader rents or lends. `ask` turns four texts into one entry, and the groups list these entries
 * in a fixed order. The answers are plain prose: no deadline, fee or button name in them is taken
 * from the code that it describes, so they have to be kept in step by hand.
 */
interface Question {
  /**
   * Written from the reader's side, so "I" is the renter in the first group and the lender in the
   * second. The same question could therefore need a different answer in each.
   */
  readonly question: string;
  /**
   * Required by the type, so a question that still waits for its translation has to pass a string
   * here too.
   */
  readonly arabicQuestion: string;
  /**
   * Quotes labels such as "Extend Dates" and "Freeze Days" as the reader should find them on the
   * screen, so a renamed button needs a new answer. Figures are repeated as well: the three
   * working days for a payout are the longest time among `payoutMethods`, and a slower method
   * would make that answer wrong.
   */
  readonly answer: string;
  /**
   * Quotes the Arabic labels, not the English ones, and repeats the same figures, such as the 10%
   * service fee. A changed figure has to be corrected here as well as in the English answer.
   */
  readonly arabicAnswer: string;
}

/**
 * The order is question, then answer, each in English before Arabic. All four are strings, so the
 * compiler doesn't notice two that are swapped; the text would just appear in the wrong place or
 * language.
 */
const ask = (question: string, arabicQuestion: string, answer: string, arabicAnswer: string): Question => ({
  question,
  arabicQuestion,
  answer,
  arabicAnswer,
});

/** The page shows the group of each tab by its "type", letter for letter. One question waits for its translation. */
export const questionGroups: readonly { type: string; questions: readonly Question[] }[] = [
  {
    type: "I'm renting",
    questions: [
      ask(
        'How do I rent an item?',
        'كيف أستأجر غرضاً؟',
        'Open the item, check its availability and choose your dates. The lender has up to two days to answer your request, and you pay only once it is accepted.',
        'افتح صفحة الغرض وتحقق من توفره واختر التواريخ. لدى المؤجر يومان كحد أقصى للرد على طلبك، ولا تدفع إلا بعد الموافقة.',
      ),
      ask(
        'What is the security deposit?',
        'ما هو مبلغ التأمين؟',
        'An amount that is held on your card while you have the item, not a payment. It is released once the item is back safely and the rental is completed.',
        'مبلغ يُحجز على بطاقتك طوال مدة الإيجار دون أن تدفعه، ويُفك الحجز بعد إعادة الغرض سليماً واكتمال الإيجار.',
      ),
      ask(
        'How does the item get to me?',
        'كيف يصلني الغرض؟',
        'Each lender decides: delivery by Zumbal, delivery by the lender, or you pick it up. You see the choices and their fees before you send the request.',
        'يحدد كل مؤجر الطريقة: توصيل عبر زمبال، أو توصيل المؤجر، أو استلامك بنفسك. تظهر لك الخيارات ورسومها قبل إرسال الطلب.',
      ),
      ask(
        'When do I get my money back after a cancellation?',
        'متى أسترد المبلغ بعد الإلغاء؟',
        'You pay nothing until the lender accepts your request. If a rental that you have paid for is cancelled, the full refund is on your card within five working days.',
        'لا تدفع شيئاً قبل أن يقبل المؤجر طلبك. وإذا أُلغي إيجار دفعت قيمته، يرجع المبلغ كاملاً إلى بطاقتك خلال خمسة أيام عمل.',
      ),
      ask(
        'Can I keep it for longer?',
        'هل يمكنني تمديد المدة؟',
        'Yes, if it is still free. Open your rental, tap "Extend Dates" and choose until when you need it. The lender then accepts or rejects the extension.',
        'نعم، إن لم يكن محجوزاً لغيرك. افتح طلبك واضغط "تمديد التواريخ" ثم اختر الموعد الجديد، وللمؤجر قبول التمديد أو رفضه.',
      ),
      ask(
        'What if I damage something?',
        'ماذا لو تضرر الغرض؟',
        'Tell the lender right away in the chat: most things are settled between the two of you. If not, the lender can raise a dispute, and our team decides. Your photos from the first and the last day help.',
        'أخبر المؤجر فوراً عبر المحادثة، فمعظم الحالات تُحل بينكما. وإلا يمكن للمؤجر رفع شكوى ويقرر فريقنا، وتساعدك الصور التي التقطتها في اليوم الأول والأخير.',
      ),
    ],
  },
  {
    type: "I'm lending",
    questions: [
      ask(
        'What can I lend?',
        'ما الذي يمكنني تأجيره؟',
        'Anything that is yours, works and is legal to lend: cameras, tents, tools, party supplies, toys, even a room or a chalet.',
        'كل ما تملكه ويعمل ويُسمح بتأجيره: كاميرات وخيام وعدد ولوازم حفلات وألعاب، وحتى الغرف والشاليهات.',
      ),
      ask(
        'When do I get my money?',
        'متى أستلم أرباحي؟',
        'Within three working days after the rental is completed, to the account that you have added under "Lender Payout Details".',
        'خلال ثلاثة أيام عمل من اكتمال الإيجار، إلى الحساب الذي أضفته في "طرق الدفع للمؤجر".',
      ),
      ask(
        'Who may rent from me?',
        '',
        'Every member can send you a request, and you decide. Their profile shows you their reviews, and whether their email, mobile number and ID are verified.',
        '',
      ),
      ask(
        'How do I block days for myself?',
        'كيف أحجز أياماً لنفسي؟',
        'Open the item under "My items", tap "Freeze Days" and choose them. Nobody can request these days until you unfreeze them.',
        'افتح الغرض من "أغراضي" واضغط "تجميد التواريخ" ثم اخترها. لن يتمكن أحد من طلبها حتى تفك التجميد.',
      ),
      ask(
        'What does Zumbal keep?',
        'كم يأخذ زمبال؟',
        '10% of your rental price. This service fee comes off what you earn, and you see it in each order. Borrowers pay no service fee.',
        '10% من سعر الإيجار الذي تحدده. تُخصم رسوم الخدمة هذه من أرباحك وتظهر لك في كل طلب، ولا يدفع المستأجر أي رسوم خدمة.',
      ),
    ],
  },
];
