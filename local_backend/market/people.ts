/*
 * Fixed data for the people who fill the market, in English and Arabic, together with the rule
 * that turns a first name into a member id. The code in `past_year.ts` goes through `people` once
 * as lenders, finds the items of each by `personId`, and draws the renters of past orders from the
 * same list. `responseRate` decides there how many requests went unanswered. `demoEmails` marks
 * the members whose rentals are told elsewhere: they are recognised by the email in `more`, and
 * are left out when renters are drawn.
 */
import type { Member } from '../tables.ts';

/** Someone of the market. The first name decides which id others use: "member-noura". */
export interface Person {
  /**
   * The first name serves as a key as well as a text. In lower case it is part of the member id,
   * of the ids of past orders, and it is what a past order gives as its renter. So no two people
   * may share one, not even with other capitals, and a new spelling changes all of these ids.
   */
  readonly name: readonly [first: string, last: string];
  /**
   * Not certain to be in Arabic letters: one entry repeats the Latin spelling here. It plays no
   * part in the id.
   */
  readonly arabicName: readonly [first: string, last: string];
  /**
   * A bare name without a file extension, unlike `idProofImage` in `more`, which has one. No two
   * people in the list share a portrait.
   */
  readonly portrait: string;
  /**
   * The key of a city in lower case, not a name to show. Several people may live in the same one.
   */
  readonly cityId: string;
  readonly biography: string;
  readonly arabicBiography: string;
  /**
   * Year, month and day with leading zeros, so that the dates also sort correctly as plain text.
   */
  readonly joinedDate: string;
  /** In per cent: how many of the past requests they answered. */
  readonly responseRate: number;
  /**
   * Columns of the member that only some people need, so any of them may be absent and has to be
   * read with `?.`. A `firstName` given here doesn't touch the id, which `personId` takes from
   * `name`.
   */
  readonly more?: Partial<Member>;
}

/** The demo members are there to be tried: the README tells their password. */
export const demoPassword = 'Tovark2026';
/**
 * The entries below refer to these constants rather than repeat the addresses, because
 * `isDemoMember` in `past_year.ts` compares the two exactly. Whoever has one of these emails is
 * never drawn as the renter of a past order, but can still be the lender of one. The newcomer has
 * no entry in `people`, so that address matches nobody there.
 */
export const demoEmails = {
  lender: 'noura@zumbal.example',
  renter: 'faisal@zumbal.example',
  newcomer: 'layan@zumbal.example',
};

/**
 * Only the first name counts, and nothing here checks that the result is unique. Past requests
 * look up a lender's items with this id, so items must carry the same one as their `memberId`, or
 * the lender gets no past orders.
 */
export const personId = ({ name }: Person) => `member-${name[0].toLowerCase()}`;

/**
 * Each lender's past requests need somebody else in this list who isn't a demo member. Of the
 * fourteen people two are demo members, which leaves eleven possible renters for an ordinary
 * lender and twelve for a demo one. A `responseRate` of 98 adds 2 per cent of unanswered requests:
 * with 50 completed rentals that is one, and with a rate of 100 there are none. Adding, removing
 * or moving a person changes the list that renters are picked from, and so may change who rented
 * what.
 */
export const people: readonly Person[] = [
  {
    name: ['Noura', 'Al-Otaibi'],
    arabicName: ['نورة', 'العتيبي'],
    portrait: 'woman-1',
    cityId: 'riyadh',
    biography:
      'Photographer from Riyadh. I lend the cameras, lights and camping things that I don’t need during the week, and I’m happy to show you how they work.',
    arabicBiography:
      'مصورة من الرياض. أؤجر الكاميرات والإضاءة ومعدات التخييم التي لا أحتاجها خلال الأسبوع، ويسعدني أن أشرح لك طريقة استخدامها.',
    joinedDate: '2024-02-11',
    responseRate: 98,
    more: {
      email: demoEmails.lender,
      birthDate: '1993-05-14',
      gender: 'Female',
      maritalStatus: 'Married',
      idProofImage: 'identity-card.svg',
      idProofId: 'id-proof-noura',
      idProofApproved: true,
      emailVerified: true,
      favoriteCategories: ['photography', 'camping'],
    },
  },
  {
    name: ['Faisal', 'Al-Harbi'],
    arabicName: ['فيصل', 'الحربي'],
    portrait: 'man-1',
    cityId: 'riyadh',
    biography: 'Weekends belong to the desert. I rent what I need and bring it back clean.',
    arabicBiography: 'عطلة نهاية الأسبوع للبر. أستأجر ما أحتاجه وأعيده نظيفاً.',
    joinedDate: '2025-01-20',
    responseRate: 90,
    more: {
      email: demoEmails.renter,
      birthDate: '1990-11-02',
      gender: 'Male',
      maritalStatus: 'Single',
      emailVerified: true,
      favoriteCategories: ['camping', 'gaming'],
    },
  },
  {
    name: ['Maha', 'Al-Ghamdi'],
    arabicName: ['مها', 'الغامدي'],
    portrait: 'woman-2',
    cityId: 'jeddah',
    biography:
      'Birthdays, baby showers and graduation parties in Jeddah. Everything is washed and packed the day before.',
    arabicBiography: 'أعياد ميلاد واستقبال مواليد وحفلات تخرج في جدة. كل شيء يُغسل ويُجهز قبل يوم.',
    joinedDate: '2023-09-03',
    responseRate: 100,
    more: { emailVerified: true, gender: 'Female' },
  },
  {
    name: ['Abdulrahman', 'Al-Zahrani'],
    arabicName: ['عبدالرحمن', 'الزهراني'],
    portrait: 'man-2',
    cityId: 'riyadh',
    biography: 'Tents, grills and everything for a good night out. Ask me for quiet places near Riyadh.',
    arabicBiography: 'خيام وشوايات وكل ما تحتاجه لليلة جميلة في البر. اسألني عن الأماكن الهادئة قرب الرياض.',
    joinedDate: '2023-11-18',
    responseRate: 96,
    more: { emailVerified: true, gender: 'Male' },
  },
  {
    name: ['Reem', 'Al-Dossari'],
    arabicName: ['ريم', 'الدوسري'],
    portrait: 'woman-3',
    cityId: 'khobar',
    biography: 'Dresses deserve more than one evening. Sizes 36 to 42, cleaned after every rental.',
    arabicBiography: 'الفساتين تستحق أكثر من سهرة واحدة. المقاسات من 36 إلى 42، وتُنظف بعد كل إيجار.',
    joinedDate: '2024-06-07',
    responseRate: 94,
    more: { emailVerified: true, gender: 'Female' },
  },
  {
    name: ['Khalid', 'Al-Qahtani'],
    arabicName: ['خالد', 'القحطاني'],
    portrait: 'man-5',
    cityId: 'dammam',
    biography: 'Retired engineer with a full workshop. Good tools should work, not hang on a wall.',
    arabicBiography: 'مهندس متقاعد لديه ورشة كاملة. العدة الجيدة وُجدت لتعمل، لا لتُعلق على الجدار.',
    joinedDate: '2023-05-29',
    responseRate: 99,
    more: { emailVerified: true, gender: 'Male' },
  },
  {
    name: ['Lama', 'Al-Shehri'],
    arabicName: ['لمى', 'الشهري'],
    portrait: 'woman-4',
    cityId: 'riyadh',
    biography: 'Mother of three. Toys and strollers go round here, and so do books.',
    arabicBiography: 'أم لثلاثة أطفال. هنا تدور الألعاب وعربات الأطفال، والكتب أيضاً.',
    joinedDate: '2024-10-15',
    responseRate: 91,
    // She has given her name in Arabic only.
    more: {
      firstName: 'لمى',
      lastName: 'الشهري',
      languageId: 'ar',
      gender: 'Female',
      maritalStatus: 'Parent',
    },
  },
  {
    name: ['Yousef', 'Al-Mutairi'],
    arabicName: ['يوسف', 'المطيري'],
    portrait: 'man-3',
    cityId: 'riyadh',
    biography: 'Consoles, VR and board games for game nights. All with two controllers and charged.',
    arabicBiography: 'أجهزة ألعاب وواقع افتراضي وألعاب طاولة لليالي اللعب. كلها مع يدّي تحكم ومشحونة.',
    joinedDate: '2024-08-22',
    responseRate: 97,
    more: { emailVerified: true, gender: 'Male' },
  },
  {
    name: ['Sara', 'Al-Juhani'],
    arabicName: ['سارة', 'الجهني'],
    portrait: 'woman-5',
    cityId: 'madinah',
    biography: 'I teach music and lend instruments to everyone who wants to try before buying.',
    arabicBiography: 'معلمة موسيقى، أؤجر الآلات لكل من يريد أن يجرب قبل أن يشتري.',
    joinedDate: '2025-03-02',
    responseRate: 88,
    more: { gender: 'Female' },
  },
  {
    name: ['Omar', 'Bakhsh'],
    arabicName: ['Omar', 'Bakhsh'],
    portrait: 'man-4',
    cityId: 'jeddah',
    biography: 'Red Sea every Friday: kayaks, boards and snorkels, with life jackets for everyone.',
    arabicBiography: 'البحر الأحمر كل جمعة: كاياك وألواح وسنوركل، مع سترات نجاة للجميع.',
    joinedDate: '2024-04-30',
    responseRate: 93,
    more: { emailVerified: true, gender: 'Male' },
  },
  {
    name: ['Hessa', 'Al-Subaie'],
    arabicName: ['حصة', 'السبيعي'],
    portrait: 'woman-6',
    cityId: 'riyadh',
    biography: 'Everything for guests: dallah, dinner sets and majlis carpets, as my mother taught me.',
    arabicBiography: 'كل ما يلزم للضيوف: دلال وأطقم سفرة وسجاد مجالس، كما علمتني أمي.',
    joinedDate: '2023-12-09',
    responseRate: 100,
    more: { emailVerified: true, gender: 'Female' },
  },
  {
    name: ['Turki', 'Al-Anazi'],
    arabicName: ['تركي', 'العنزي'],
    portrait: 'man-6',
    cityId: 'buraydah',
    biography: 'Cars, vans and a moving truck in Qassim. Insured, fuelled and washed.',
    arabicBiography: 'سيارات وفانات وشاحنة نقل في القصيم. مؤمّنة ومعبأة بالوقود ونظيفة.',
    joinedDate: '2025-05-11',
    responseRate: 85,
    more: {
      gender: 'Male',
      memberType: 'Corporate',
      corporateName: 'Qassim Wheels',
      vatNumber: '300012345600003',
    },
  },
  {
    name: ['Dana', 'Al-Malki'],
    arabicName: ['دانة', 'المالكي'],
    portrait: 'woman-7',
    cityId: 'taif',
    biography: 'A chalet in Al Shafa with a garden full of roses, and room for two families.',
    arabicBiography: 'شاليه في الشفا بحديقة مليئة بالورد، ويتسع لعائلتين.',
    joinedDate: '2024-12-01',
    responseRate: 92,
    more: { gender: 'Female' },
  },
  {
    name: ['Majed', 'Fallatah'],
    arabicName: ['ماجد', 'فلاتة'],
    portrait: 'man-7',
    cityId: 'makkah',
    biography: 'Coach. Balls, nets and bikes for schools, teams and neighbours.',
    arabicBiography: 'مدرب رياضي. كرات وشباك ودراجات للمدارس والفرق والجيران.',
    joinedDate: '2025-02-14',
    responseRate: 95,
    more: { gender: 'Male' },
  },
];
