import type { Category } from '#backend/models/catalogue.ts';
import type { MemberInfo } from '#backend/models/member.ts';
import type { PersonalInfoBody, PreferredCategoriesBody } from '#backend/models/requests.ts';
import { appValues } from '#core/app_values.ts';
import type { MobileNumber } from '#core/navigation/pages.ts';
import { readPlainDate, writePlainDate } from '#core/plain_date.ts';

const maritalStatuses = ['Single', 'Married', 'Parent'] as const;
const genders = ['Male', 'Female'] as const;
export type MaritalStatus = (typeof maritalStatuses)[number];
export type Gender = (typeof genders)[number];

/** What the member has answered so far; nothing has to be answered. */
export interface TailorAnswers {
  categoryIds: readonly string[];
  /** The name of the country, as the member has seen it. */
  nationality: string;
  nationalityCode: string;
  /** "yyyy-MM-dd" */
  birthDate: string;
  maritalStatus: MaritalStatus | null;
  gender: Gender | null;
}

export const noAnswers: TailorAnswers = {
  categoryIds: [],
  nationality: '',
  nationalityCode: '',
  birthDate: '',
  maritalStatus: null,
  gender: null,
};

/** What the member has answered before. */
export function answersOf(member: MemberInfo): TailorAnswers {
  const birthDate = readPlainDate(member.birthDate);
  return {
    categoryIds: member.favoriteCategories ?? [],
    nationality: member.nationality ?? '',
    nationalityCode: member.nationalityCode ?? '',
    birthDate: birthDate ? writePlainDate(birthDate) : '',
    maritalStatus:
      (member.isSingle && 'Single') ||
      (member.isMarried && 'Married') ||
      (member.isParent && 'Parent') ||
      wordIn(maritalStatuses, member.maritalStatus),
    gender: (member.isMale && 'Male') || (member.isFemale && 'Female') || wordIn(genders, member.gender),
  };
}

/** Whoever joins sends their answers as words alone, so the record may have no marks for them. */
function wordIn<Word extends string>(words: readonly Word[], text: string | null): Word | null {
  return words.find((word) => word.toLowerCase() === text?.toLowerCase()) ?? null;
}

/**
 * The back end keeps the list that it is sent: whatever is ticked is in it, also from earlier days. As long as the
 * categories haven't come, there is nothing to send.
 */
export function categoriesBody(
  { categoryIds }: TailorAnswers,
  categories: readonly Category[] | null | undefined,
): PreferredCategoriesBody | null {
  if (!categories?.length) return null;
  const chosen = categories.filter(({ id }) => id !== null && categoryIds.includes(id));
  return { categoriesList: chosen.map((category) => ({ ...category, selected: true })) };
}

function midnightOf(birthDate: string): string {
  return `${birthDate} 00:00:00.000`;
}

/** For a member with a record. An empty text takes an answer back. */
export function changedInfoBody(answers: TailorAnswers, member: MemberInfo): PersonalInfoBody {
  const { maritalStatus, gender } = answers;
  return {
    maritalStatus: maritalStatus ?? '',
    gender: gender ?? '',
    birthDate: answers.birthDate
      ? midnightOf(answers.birthDate)
      : readPlainDate(member.birthDate) && member.birthDate,
    nationality: answers.nationality || member.nationality,
    nationalityCode: answers.nationalityCode || 'SA',
    countryId: member.countryId,
    cityID: member.cityId,
    isSingle: maritalStatus === 'Single',
    isMarried: maritalStatus === 'Married',
    isParent: maritalStatus === 'Parent',
    isMale: gender === 'Male',
    isFemale: gender === 'Female',
  };
}

/** For someone who has just joined. */
export function firstInfoBody(
  { maritalStatus, gender, birthDate, nationality, nationalityCode }: TailorAnswers,
  { countryCode, mobile, isoCode }: MobileNumber,
): PersonalInfoBody {
  return {
    maritalStatus: maritalStatus ?? '',
    gender: gender ?? '',
    birthDate: birthDate && midnightOf(birthDate),
    nationality,
    nationalityCode,
    countryId: appValues.currentCountryId,
    cityID: appValues.currentCityId,
    mobile,
    mobileCode: countryCode,
    mobileCodeIso: isoCode,
  };
}
