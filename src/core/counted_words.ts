/** What is counted in both languages, in whole numbers. Arabic has a form of its own for two, for three to ten, and for eleven on. */
const words = {
  day: { en: { one: 'day', other: 'days' }, ar: { one: 'يوم', two: 'يومان', few: 'أيام', many: 'يوماً' } },
  'business day': {
    en: { one: 'business day', other: 'business days' },
    ar: { one: 'يوم عمل', two: 'يومي عمل', few: 'أيام عمل' },
  },
  hour: { en: { one: 'hour', other: 'hours' }, ar: { one: 'ساعة', two: 'ساعتان', few: 'ساعات' } },
  week: {
    en: { one: 'week', other: 'weeks' },
    ar: { one: 'أسبوع', two: 'أسبوعان', few: 'أسابيع', many: 'أسبوعاً' },
  },
  month: {
    en: { one: 'month', other: 'months' },
    ar: { one: 'شهر', two: 'شهران', few: 'أشهر', many: 'شهراً' },
  },
  item: { en: { one: 'item', other: 'items' }, ar: { one: 'غرض', two: 'غرضان', few: 'أغراض', many: 'غرضاً' } },
  request: {
    en: { one: 'request', other: 'requests' },
    ar: { one: 'طلب', two: 'طلبان', few: 'طلبات', many: 'طلباً' },
  },
  review: {
    en: { one: 'review', other: 'reviews' },
    ar: { one: 'تقييم', two: 'تقييمان', few: 'تقييمات', many: 'تقييماً' },
  },
  time: { en: { one: 'time', other: 'times' }, ar: { one: 'مرة', two: 'مرتين', few: 'مرات' } },
  view: { en: { one: 'view', other: 'views' }, ar: { one: 'مشاهدة', two: 'مشاهدتان', few: 'مشاهدات' } },
} as const;

type Word = keyof typeof words;

/** In the case in which English writes it: "day" inside a sentence, "Day" where it stands by itself. */
export type CountedWord = Word | Capitalize<Word>;

/** For `pair` in the app and for `say` in the local back end. */
type BothLanguages = [english: string, arabic: string];

type Forms = Partial<Record<Intl.LDMLPluralRule, string>> & { one: string };

const rules = { en: new Intl.PluralRules('en'), ar: new Intl.PluralRules('ar') };

function formsOf(word: CountedWord, count: number): BothLanguages {
  const { en, ar } = words[word.toLowerCase() as Word];
  const form = (forms: Forms, language: 'en' | 'ar') => forms[rules[language].select(count)] ?? forms.one;
  const english = form(en, 'en');
  return [word[0] + english.slice(1), form(ar, 'ar')];
}

/** "1 day", "3 days"; in Arabic the word alone says one and two: "يوم واحد", "يومان", "3 أيام", "11 يوماً". */
export function counted(given: number, word: CountedWord): BothLanguages {
  const count = Math.trunc(given);
  const number = count.toLocaleString('en');
  const [english, arabic] = formsOf(word, count);
  const arabicCount = { 1: `${arabic} ${arabic.endsWith('ة') ? 'واحدة' : 'واحد'}`, 2: arabic }[count];
  return [`${number} ${english}`, arabicCount ?? `${number} ${arabic}`];
}

/** The word alone, where its number stands apart: "days" and "أيام" beside a 3. */
export function unitOf(given: number, word: CountedWord): BothLanguages {
  const count = Math.trunc(given);
  const [english] = formsOf(word, count);
  // A written 2 says already what the form for two would repeat.
  const [, arabic] = formsOf(word, count === 2 ? 1 : count);
  return [english, arabic];
}
