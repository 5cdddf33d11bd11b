import { type Handlers, members } from '../handling.ts';

export const todoEndpoints = {
  getTodoList: members(({ member, say, picture }) => {
    const isIncomplete = !member.profileImage || !member.biography;
    const cards = [
      isIncomplete && { icon: 'user', title: say('Complete your (profile)', 'أكمل (ملفك الشخصي)') },
      !member.idProofImage && {
        icon: 'id-card',
        title: say(
          'Add your (ID proof), so that lenders can say yes',
          'أضف (إثبات هويتك) ليوافق المؤجرون على طلباتك',
        ),
      },
    ];
    return cards
      .filter((card) => card !== false)
      .map(({ icon, title }) => ({
        title,
        startImage: picture(`icons/${icon}.svg`),
        isDefault: true,
        action: 'editprofile',
      }));
  }),
} satisfies Handlers;
