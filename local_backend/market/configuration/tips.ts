/**
 * Holds the advice given while an item is being listed, as plain data with nothing computed.
 * Entries go by their `step` and not by their place: step 3 has none, so the third entry belongs
 * to step 4, and a reader must search for the number and be ready to find nothing. A step has
 * between one and three texts, each a pair with English first. The figures are part of the wording
 * and no rule for prices: by the advice of step 5, something that costs 1000 new would be lent for
 * 30 to 60 a day.
 */
type Pair = readonly [english: string, arabic: string];

/** Advice by the number of the step in which an item is listed. One waits for its translation. */
export const tips: readonly { step: number; texts: readonly Pair[] }[] = [
  {
    step: 1,
    texts: [
      [
        'Choose the category in which you would look for the item yourself.',
        'اختر الفئة التي ستبحث فيها عن الغرض بنفسك.',
      ],
      [
        'Add a second subcategory if people would look for it there, too.',
        'أضف فئة فرعية ثانية إن كان الناس سيبحثون عن الغرض فيها أيضاً.',
      ],
    ],
  },
  {
    step: 2,
    texts: [
      ['Name the item and its size: "Family tent for 6".', 'اذكر الغرض وحجمه: "خيمة لـ 6 أشخاص".'],
      ['Say what comes with it: batteries, cables, a bag.', 'اذكر الملحقات: بطاريات، كابلات، حقيبة.'],
      ['Write in both languages, so that everybody can find it.', 'اكتب باللغتين ليجده الجميع.'],
    ],
  },
  {
    step: 4,
    texts: [
      [
        'Be honest about scratches. Honest lenders get better reviews.',
        'اذكر الخدوش بصدق، فالمؤجر الصادق يحصل على تقييم أفضل.',
      ],
      ['A short minimum period brings more requests.', 'الحد الأدنى القصير للمدة يجلب طلبات أكثر.'],
    ],
  },
  {
    step: 5,
    texts: [
      [
        'Many members ask for 3 to 6% of the new price per day.',
        'يطلب كثير من الأعضاء من 3 إلى 6% من سعر الشراء في اليوم.',
      ],
      ['Make the week cheaper than seven days.', ''],
    ],
  },
  {
    step: 6,
    texts: [
      [
        'Offer evenings and weekends, too: that is when many people have time.',
        'أتح المساء ونهاية الأسبوع أيضاً، فهما وقت فراغ كثير من الناس.',
      ],
    ],
  },
  {
    step: 7,
    texts: [
      [
        'Take the photos by daylight, in front of a plain wall.',
        'التقط الصور في ضوء النهار وأمام جدار بلون واحد.',
      ],
      [
        'Show the item from all sides and everything that comes with it.',
        'أظهر الغرض من كل الجهات مع جميع ملحقاته.',
      ],
    ],
  },
  {
    step: 8,
    texts: [
      [
        'Borrowers see only your area until you accept their request.',
        'يرى المستأجر الحي فقط إلى أن تقبل طلبه.',
      ],
    ],
  },
  {
    step: 9,
    texts: [
      [
        'Items with free delivery have a mark of their own in every list.',
        'تظهر علامة «توصيل مجاني» على غرضك في كل القوائم.',
      ],
    ],
  },
];
