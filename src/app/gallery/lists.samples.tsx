/*
 * Shows a tab row tied to swiped pages, and a list that goes on loading. Tabs and pages share one
 * page number, so either can move the other. The endless list gets its rows from a small hook that
 * makes them up on the spot and grows by twenty whenever more are asked for.
 */
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { LoadingPages } from '#core/loading.ts';
import { TabRow } from '#ui_kit/buttons/TabRow.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { SwipePages } from '#ui_kit/frames/SwipePages.tsx';
import { EndlessList } from '#ui_kit/lists/EndlessList.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { PhoneFrame, Sample } from './SampleFrames.tsx';

export function TabRowSamples(): ReactNode {
  // An index into tabs: the row uses it as the tab's value and SwipePages as the current page, so
  // both must keep the same order.
  const [page, setPage] = useState(0);
  const tabs = [pair("I'm Renting", 'أنا مستأجر'), pair("I'm Lending", 'أنا مؤجر')];
  return (
    <Sample name="TabRow with SwipePages" isWide>
      <div>
        <TabRow tabs={tabs.map((label, value) => ({ value, label }))} selected={page} onSelect={setPage} />
        <SwipePages
          current={page}
          onPage={setPage}
          pages={tabs.map((label) => (
            <p key={label} className={text.inkRegular15} style={{ padding: '20rem' }}>
              {label}
            </p>
          ))}
        />
      </div>
    </Sample>
  );
}

/** Pages of twenty rows, the last of which never comes. */
function useSampleList(): LoadingPages<number> {
  const [count, setCount] = useState(20);
  // The rows are the numbers from 1 to count, and condition stays 'still' because nothing is
  // fetched.
  return {
    items: Array.from({ length: count }, (_, index) => index + 1),
    total: null,
    condition: 'still',
    failure: undefined,
    // Reads count from the render it was made in, so two calls before the next render both ask for
    // 40 and do not skip to 60.
    loadMore: () => setCount(count + 20),
    async reload() {
      setCount(20);
      return undefined;
    },
    renew: () => {},
  };
}

export function EndlessListSamples(): ReactNode {
  // Row heights vary on purpose: the words are repeated number % 5 + 1 times, so row 4 has them
  // five times and row 5 once.
  const list = useSampleList();
  return (
    <PhoneFrame>
      <PageAppBar title={pair('My Notifications', 'إشعاراتي')}>
        <EndlessList list={list} keyOf={String} emptyMessage="">
          {(number) => (
            <p className={classNames(text.inkRegular15, text.paragraph)} style={{ padding: '12rem 20rem' }}>
              {`${number}. ${pair('A row of some words. ', 'صف من بعض الكلمات. ').repeat((number % 5) + 1)}`}
            </p>
          )}
        </EndlessList>
      </PageAppBar>
    </PhoneFrame>
  );
}
