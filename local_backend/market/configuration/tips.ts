type Pair = readonly [english: string, arabic: string];

/** Advice by the number of the step in which an item is listed. */
export const tips: readonly { step: number; texts: readonly Pair[] }[] = [
  {
    step: 1,
    texts: [
      [
        'Choose the category in which you would look for the item yourself.',
        'اختر الفئة التي ستبحث فيها عن الغرض بنفسك.',
      ],
      ['Two fitting subcategories are better than five.', 'فئتان فرعيتان مناسبتان أفضل من خمس.'],
    ],
  },
  {
    step: 2,
    texts: [
      ['Name the item and its size: "Family tent for 6".', 'اذكر الغرض وحجمه: "خيمة عائلية لـ 6".'],
      ['Say what comes with it: batteries, cables, a bag.', 'اذكر الملحقات: بطاريات، كابلات، حقيبة.'],
      ['Write in both languages. Twice as many people will find it.', 'اكتب باللغتين، سيجده ضعف عدد الناس.'],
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
        'Most members ask for 3 to 5 % of the new price per day.',
        'يطلب معظم الأعضاء من 3 إلى 5٪ من سعر الشراء في اليوم.',
      ],
      ['Make the week cheaper than seven days.', 'اجعل سعر الأسبوع أقل من سعر سبعة أيام.'],
    ],
  },
  {
    step: 6,
    texts: [['Evenings and weekends are asked for most.', 'المساء وعطلة نهاية الأسبوع هما الأكثر طلباً.']],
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
      ['Renters see only your area until you have accepted them.', 'يرى المستأجر الحي فقط إلى أن تقبل طلبه.'],
    ],
  },
  {
    step: 9,
    texts: [
      ['Items with free delivery are rented twice as often.', 'الأغراض ذات التوصيل المجاني تُستأجر ضعف غيرها.'],
    ],
  },
];
