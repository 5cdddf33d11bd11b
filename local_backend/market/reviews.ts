type Words = readonly [english: string, arabic: string];

/** What members write when an item has no review of its own in its file. */
export const itemWords: Readonly<Record<3 | 4 | 5, readonly Words[]>> = {
  5: [
    ['Exactly as described, clean and complete. Thank you!', 'كما في الوصف تماماً، نظيف وكامل. شكراً!'],
    ['Everything worked at the first try. I’ll be back.', 'كل شيء عمل من أول مرة. سأعود بالتأكيد.'],
    ['Saved our evening, and cost less than a dinner.', 'أنقذ سهرتنا وبسعر أقل من عشاء.'],
    ['The pick-up took two minutes. So friendly!', 'الاستلام استغرق دقيقتين. تعامل راقٍ جداً!'],
    [
      'Better than the one I wanted to buy. Now I don’t need to.',
      'أفضل من الذي كنت سأشتريه، ولم أعد بحاجة إلى شرائه.',
    ],
    ['My children ask when we rent it again.', 'أطفالي يسألون متى نستأجره مرة أخرى.'],
    ['In great condition, and delivered on time.', 'بحالة ممتازة ووصل في الموعد.'],
    [
      'Two days before the trip I had nothing, then I found this.',
      'قبل الرحلة بيومين لم يكن لدي شيء، ثم وجدت هذا.',
    ],
  ],
  4: [
    ['Good quality. It came half an hour late, no problem.', 'جودة جيدة. تأخر نصف ساعة ولا مشكلة.'],
    ['Works well. A few scratches, as the photos show.', 'يعمل جيداً مع بعض الخدوش كما في الصور.'],
    ['Did what we needed. The bag could be larger.', 'أدى الغرض. الحقيبة كان يمكن أن تكون أكبر.'],
    [
      'Nice and simple. The instructions are only in English.',
      'جميل وسهل الاستخدام. التعليمات بالإنجليزية فقط.',
    ],
  ],
  3: [
    ['All right for the price. Older than I thought.', 'مقبول بالنسبة لسعره، وأقدم مما توقعت.'],
    ['It worked, but I had to clean it first.', 'عمل جيداً، لكن اضطررت لتنظيفه أولاً.'],
  ],
};

/** About members: as lenders and as renters. */
export const memberWords: Readonly<Record<4 | 5, readonly Words[]>> = {
  5: [
    ['Answers within minutes and explains everything.', 'يرد خلال دقائق ويشرح كل شيء.'],
    ['Brought it back cleaner than it was.', 'أعاد الغرض أنظف مما كان.'],
    ['Friendly, on time and flexible with the pick-up.', 'لطف والتزام بالموعد ومرونة في الاستلام.'],
    ['I’d lend or rent from this member any time.', 'أتعامل مع هذا العضو في أي وقت.'],
  ],
  4: [
    ['All went well, only the reply took a day.', 'كل شيء تم بخير، لكن الرد تأخر يوماً.'],
    ['Nice contact. The address was hard to find.', 'تعامل لطيف، لكن العنوان كان صعباً.'],
  ],
};
