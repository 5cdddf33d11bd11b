/** The pages that a first visitor swipes through. */
export const introBanners = [
  {
    id: 'intro-rent',
    title: 'Rent anything, any day',
    subtitle: 'Cameras, tents, tools and much more, near you.',
    arabicTitle: 'استأجر ما تحتاجه، متى احتجته',
    arabicSubTitle: 'كاميرات وخيام وعدد وأكثر، بالقرب منك.',
  },
  {
    id: 'intro-lend',
    title: 'Earn with what you own',
    subtitle: 'Lend the things that wait on your shelf.',
    arabicTitle: 'اكسب مما تملكه',
    arabicSubTitle: 'أجّر الأغراض التي تنتظر على رفّك.',
  },
  {
    id: 'intro-delivery',
    title: 'To the door and back',
    subtitle: 'We deliver the item and take it back to its owner.',
    arabicTitle: 'إلى بابك، ثم إلى صاحبه',
    arabicSubTitle: 'نوصل الغرض إليك ونعيده إلى صاحبه.',
  },
];
