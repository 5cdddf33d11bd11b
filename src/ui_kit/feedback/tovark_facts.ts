import { pair } from '#core/language.ts';

/** What the mascot tells where there is nothing to show yet. Each is drawn in the language in force. */
export const tovarkFacts: readonly (() => string)[] = [
  () =>
    pair(
      'A Tovark never fills its pocket: it brings everything back.',
      'جيب التوفارك لا يمتلئ أبداً، فهو يعيد كل ما يستعيره.',
    ),
  () =>
    pair(
      'A Tovark owns one thing, its pocket, and even that it would lend you.',
      'لا يملك التوفارك إلا جيبه، ولو طلبته منه لأعارك إياه.',
    ),
  () =>
    pair(
      'A Tovark’s ears are big so that it hears a knock from three dunes away.',
      'أذنا التوفارك كبيرتان ليسمع طرق الباب من خلف ثلاثة كثبان.',
    ),
  () =>
    pair(
      'When two Tovarks meet, the first question is: what are you not using today?',
      'إذا التقى توفاركان كان أول سؤال: ما الذي لا تحتاجه اليوم؟',
    ),
  () =>
    pair(
      'A Tovark hops home faster than it came, because the way back is a promise.',
      'يعود التوفارك أسرع مما جاء، لأن الإعادة عنده وعد.',
    ),
  () =>
    pair(
      'A Tovark’s tail glows when somebody is happy with a borrowed tent.',
      'يتوهج ذيل التوفارك كلما فرح أحدهم بخيمة مستأجرة.',
    ),
];
