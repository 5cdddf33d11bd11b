/*
 * Holds ready-made review texts in both languages, sorted by rating, and hands them out in random
 * order without repeating any. `differentWords` takes one of the two lists and returns a function
 * that remembers what it has given. That memory belongs to the returned function, so each item or
 * member needs a call of its own: sharing one among several would soon use up the texts. The
 * ratings allowed follow from the keys of the list, so with `memberWords` only 4 and 5 can be
 * asked for.
 */
import type { Chance } from './chance.ts';

/**
 * English comes first and Arabic second. Both are plain strings, so the compiler doesn't notice
 * when they are swapped.
 */
type Words = readonly [english: string, arabic: string];

/**
 * What members write when an item has no review of its own in its file. The words fit whatever is rented, chalets and
 * wheelchairs too, and whoever lends it. Of each rating there are as many as one item may need.
 */
export const itemWords: Readonly<Record<3 | 4 | 5, readonly Words[]>> = {
  5: [
    ['Exactly as described. Thank you!', 'كما في الوصف تماماً. شكراً!'],
    ['Everything went smoothly from the first message on.', 'تم كل شيء بسلاسة من أول رسالة.'],
    ['Even better than in the photos.', 'أجمل حتى من الصور.'],
    ['I’ll certainly rent here again.', 'سأكرر التجربة بالتأكيد.'],
    ['Clean, and ready on time.', 'نظافة والتزام بالموعد.'],
    ['Great value for the price.', 'قيمة ممتازة مقابل السعر.'],
    ['So friendly, and every detail was thought of.', 'تعامل راقٍ واهتمام بكل التفاصيل.'],
    ['Just what we needed.', 'هذا ما كنا نحتاجه تماماً.'],
    ['My whole family says thank you.', 'كل الشكر من عائلتي.'],
    ['My questions were answered within minutes.', 'وصلني الرد على أسئلتي خلال دقائق.'],
    ['In excellent condition.', 'الحالة ممتازة.'],
    ['No surprises at all, and a fair price.', 'دون أي مفاجآت وبسعر عادل.'],
    ['For the second time, and just as good.', 'للمرة الثانية وبالجودة نفسها.'],
    ['Easy from beginning to end.', 'تجربة سهلة من البداية إلى النهاية.'],
    ['I’ve already told my friends about it.', 'أخبرت أصدقائي عن هذه التجربة.'],
    ['Well looked after, you can tell.', 'العناية واضحة في كل شيء.'],
    ['That saved us a lot of trouble.', 'وفّر علينا ذلك الكثير من العناء.'],
    ['Five stars without a second thought.', 'خمس نجوم دون تردد.'],
  ],
  4: [
    ['Good all in all, only the reply took a day.', 'تجربة جيدة إجمالاً، لكن الرد تأخر يوماً.'],
    ['Very good. Some signs of use, as the photos show.', 'الحالة جيدة جداً، مع آثار استخدام كما في الصور.'],
    ['We were happy, and began half an hour late.', 'كنا راضين، مع تأخير نصف ساعة في البداية.'],
    [
      'We got what we needed. Some more explanation would help.',
      'حصلنا على ما نحتاجه، وكنت أتمنى شرحاً أكثر.',
    ],
    ['A good price, but the place was hard to find.', 'سعر مناسب، لكن الوصول إلى العنوان كان صعباً.'],
    ['Nice and simple.', 'تجربة بسيطة وجيدة.'],
    ['As described, and a little older than I thought.', 'كما في الوصف، وأقدم قليلاً مما توقعت.'],
    ['All fine. A little expensive for a single day.', 'كل شيء جيد، والسعر مرتفع قليلاً ليوم واحد.'],
    ['All went well. More flexible times would be nice.', 'تم كل شيء بخير، وأتمنى أوقاتاً أكثر مرونة.'],
  ],
  3: [
    ['All right for the price.', 'تجربة مقبولة بالنسبة للسعر.'],
    ['It was fine, but I had expected more.', 'لا بأس، لكنني توقعت أكثر.'],
  ],
};

/** About members: as lenders and as borrowers, women and men. */
export const memberWords: Readonly<Record<4 | 5, readonly Words[]>> = {
  5: [
    ['Quick replies, and everything well explained.', 'رد سريع وشرح وافٍ.'],
    ['Friendly, on time and flexible.', 'لطف والتزام بالموعد ومرونة.'],
    ['Everything was as agreed.', 'كل شيء كما اتفقنا.'],
    ['Any time again!', 'يسعدني التعامل مرة أخرى في أي وقت!'],
    ['Takes good care of things.', 'عناية كبيرة بالأغراض.'],
    ['Honest and easy to deal with.', 'صدق وسهولة في التعامل.'],
  ],
  4: [
    ['All went well, only the reply took a day.', 'تم كل شيء بخير، لكن الرد تأخر يوماً.'],
    ['Nice contact. The address was hard to find.', 'تعامل لطيف، لكن العنوان كان صعباً.'],
    ['Good, and a quarter of an hour late.', 'تعامل جيد، مع تأخير ربع ساعة.'],
    ['Friendly, but hard to reach in the evening.', 'تعامل لطيف، لكن التواصل صعب في المساء.'],
    ['All fine. A few more details would have helped.', 'كل شيء جيد، وكانت بعض التفاصيل ستساعد.'],
  ],
};

/** Gives words for a rating, one after the other, so that nobody is told the same twice. */
export function differentWords<Rating extends number>(
  words: Readonly<Record<Rating, readonly Words[]>>,
  chance: Chance,
): (rating: Rating) => Words {
  // What is left of each rating, filled only when that rating is first asked for.
  const unused = new Map<Rating, Words[]>();
  return (rating) => {
    // The copy matters: `splice` below removes from the array, and without it the shared lists
    // would shrink for everybody who uses them later.
    const left = unused.get(rating) ?? [...words[rating]];
    unused.set(rating, left);
    // Taking the text out of `left` is what prevents a repetition. With three stars there are two
    // texts for an item: the first call picks from places 0 to 1, the second has only place 0.
    const [next] = left.splice(chance.whole(0, left.length - 1), 1);
    // Reached when a rating is used up, such as by a third review of an item with three stars:
    // `splice` on an empty array gives nothing. A longer list is the remedy, since repeating a
    // text would break the promise above.
    if (!next) throw new Error(`There are too few words for reviews with ${rating} stars.`);
    return next;
  };
}
