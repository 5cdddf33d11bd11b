type SearchPrompt = readonly [english: string, arabic: string];

export const searchPrompts: readonly [SearchPrompt, ...SearchPrompt[]] = [
  ['What items would you like to rent?', 'ما هو الغرض الذي تريد استئجاره؟'],
  ['What are you looking for?', 'ما الذي تبحث عنه؟'],
  ['What is your plan for the weekend?', 'ما هي خططك لعطلة نهاية الأسبوع؟'],
  ['Find all what you need in one place.', 'ابحث عن كل ما تحتاجه في مكان واحد.'],
  ['What will you rent today?', 'ماذا ستستأجر اليوم؟ '],
  ['Camera, lens, drone,…', 'كاميرا، عدسة، درون...'],
  ['Party supplies, birthday setups….', 'لوازم الحفلات، إعدادات عيد الميلاد...'],
  ['Gaming consoles, VR, playstation… ', 'بلاي ستيشن، وحدات التحكم، في آر...'],
  ['Inflatables, billiards, baby-foot…', 'ألعاب النفخ، تطيطات، البلياردو، بيبي فوت...'],
];

export function drawSearchPrompt(): SearchPrompt {
  return searchPrompts[Math.floor(Math.random() * searchPrompts.length)] ?? searchPrompts[0];
}
