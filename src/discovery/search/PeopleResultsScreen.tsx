/*
 * Lists the members of one search in a grid, beginning with those the search screen has passed
 * along and asking find for the later pages. There is nothing to sort or filter, so useFoundPages
 * gets no subject.
 */
import type { ReactNode } from 'react';

import type { MemberSearchHit } from '#backend/models/lists.ts';
import { pair } from '#core/language.ts';
import type { PageArguments } from '#core/navigation/pages.ts';

import { find, pageOf, useFoundPages } from './find.ts';
import { PersonTile } from './found_cards.tsx';
import { ResultsPage } from './ResultsPage.tsx';

const idOfPerson = ({ memberId }: MemberSearchHit): string | null => memberId;

/** All members that a search has found. */
export function PeopleResultsScreen({
  keyword,
  members,
  total,
}: PageArguments<'PeopleResultsScreen'>): ReactNode {
  const list = useFoundPages(
    members,
    async (pageNumber) => {
      const answer = await find({ keyword, includeMembers: true, includeProducts: false, pageNumber });
      return answer.kind === 'done' ? pageOf(answer.data?.members, answer.data?.totalPeople) : answer;
    },
    idOfPerson,
  );
  // The larger number wins: a total of 0 with 12 members loaded shows 12, a total of 30 with the
  // same 12 shows 30.
  return (
    <ResultsPage
      title={pair('People', 'المستخدمين')}
      // Not every back end counts them.
      count={Math.max(total, list.items.length)}
      list={list}
      keyOf={idOfPerson}
      Tile={PersonTile}
      // Square cells.
      rowHeight={172.5}
    />
  );
}
