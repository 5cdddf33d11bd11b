import type { MemberInfo } from '#backend/models/member.ts';

/** The back end may tell the kind of an account in either language. */
export function isCompany({ memberType }: Pick<MemberInfo, 'memberType'>): boolean {
  return ['corporate', 'شركة'].includes(memberType?.toLowerCase() ?? '');
}
