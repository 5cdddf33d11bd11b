interface Question {
  readonly question: string;
  readonly arabicQuestion: string;
  readonly answer: string;
  readonly arabicAnswer: string;
}

const ask = (question: string, arabicQuestion: string, answer: string, arabicAnswer: string): Question => ({
  question,
  arabicQuestion,
  answer,
  arabicAnswer,
});

/** The page shows the group of each tab by its "type", letter for letter. */
export const questionGroups: readonly { type: string; questions: readonly Question[] }[] = [
  {
    type: "I'm renting",
    questions: [
      ask(
        'How do I rent an item?',
        'كيف أستأجر غرضاً؟',
        'Open the item, check its availability and choose your days. The lender has two days to answer your request, and you pay only after a yes.',
        'افتح صفحة الغرض وتحقق من توفره واختر الأيام. لدى المؤجر يومان للرد على طلبك، ولا تدفع إلا بعد الموافقة.',
      ),
      ask(
        'What is the security deposit?',
        'ما هو مبلغ التأمين؟',
        'An amount that is held on your card while you have the item. It is released within three days after the item has come back in the same state.',
        'مبلغ يُحجز على بطاقتك طوال مدة الإيجار، ويُفك الحجز خلال ثلاثة أيام من إعادة الغرض بحالته.',
      ),
      ask(
        'How does the item get to me?',
        'كيف يصلني الغرض؟',
        'Each lender decides: delivery by Zumbal, delivery by the lender, or you pick it up. You see the choices and their fees before you send the request.',
        'يحدد كل مؤجر الطريقة: توصيل عبر زمبال، أو توصيل المؤجر، أو استلامك بنفسك. تظهر لك الخيارات ورسومها قبل إرسال الطلب.',
      ),
      ask(
        'Can I keep it for longer?',
        'هل يمكنني تمديد المدة؟',
        'Yes, if nobody else has rented it. Open your rental, tap "Extend" and choose the new last day. The lender confirms it.',
        'نعم، إن لم يكن محجوزاً لغيرك. افتح طلبك واضغط "تمديد" ثم اختر اليوم الأخير الجديد، وسيؤكده المؤجر.',
      ),
      ask(
        'What if I damage something?',
        'ماذا لو تضرر الغرض؟',
        'Tell the lender at once through the chat. Most things are settled between the two of you; if not, our team decides with the photos of both sides.',
        'أخبر المؤجر فوراً عبر المحادثة. تُحل معظم الحالات بينكما، وإلا يقرر فريقنا اعتماداً على صور الطرفين.',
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
        'Three working days after the rental has ended, to the bank account or wallet that you have added under "Payout methods".',
        'بعد ثلاثة أيام عمل من انتهاء الإيجار، إلى الحساب البنكي أو المحفظة المضافة في "طرق استلام الأرباح".',
      ),
      ask(
        'Who may rent from me?',
        'من يستطيع الاستئجار مني؟',
        'Only members with a verified mobile number and an ID proof. You see their reviews before you decide.',
        'الأعضاء الذين وثقوا رقم الجوال والهوية فقط، وترى تقييماتهم قبل أن تقرر.',
      ),
      ask(
        'How do I block days for myself?',
        'كيف أحجز أياماً لنفسي؟',
        'Open the item under "My items" and freeze the days in its calendar. Nobody can ask for them until you free them again.',
        'افتح الغرض من "أغراضي" وجمّد الأيام في التقويم. لن يتمكن أحد من طلبها حتى تلغي التجميد.',
      ),
      ask(
        'What does Zumbal keep?',
        'كم يأخذ زمبال؟',
        'You set the price per day and receive it in full. The service fee is paid by the renter and shown in the order summary.',
        'تحدد السعر اليومي وتستلمه كاملاً. رسوم الخدمة يدفعها المستأجر وتظهر في ملخص الطلب.',
      ),
    ],
  },
];
