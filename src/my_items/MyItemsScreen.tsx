/*
 * Shows the member's own items as an endless list of cards, with a search box and a filter once
 * the list can be searched. The data and its queries come from useMyItems; the screen keeps just
 * the typed text and the filter choices, and turns them into calls of find or showAll. A keyword
 * and filter choices replace each other, so they are not combined in one query. A deleted item
 * leaves through showWithout, whether it was deleted from its card or on its own page.
 */
import SlidersHorizontal from 'lucide-react/icons/sliders-horizontal';
import { useState, type ReactNode } from 'react';

import type { MyProductItem } from '#backend/models/drafts.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { SearchBox } from '#ui_kit/fields/SearchBox.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';
import { EndlessList } from '#ui_kit/lists/EndlessList.tsx';
import { PullToRefresh } from '#ui_kit/lists/PullToRefresh.tsx';

import { deleteItem } from './delete_item.ts';
import { filterBody, type ItemsChoices, noChoices } from './items_filter.ts';
import { LenderItemCard } from './LenderItemCard.tsx';
import { useMyItems } from './my_items_list.ts';
import { showMyItemsFilterSheet } from './MyItemsFilterSheet.tsx';
import styles from './MyItemsScreen.module.css';

/** What the member has listed, with a way to find one of many. */
export function MyItemsScreen(): ReactNode {
  // canBeSearched also decides what an empty list means: with it, nothing matched; without it,
  // nothing was posted.
  const { canBeSearched, find, showAll, forget, ...list } = useMyItems();
  const [typed, setTyped] = useState('');
  const [choices, setChoices] = useState(noChoices);

  /** The filter sheet and the list always say the same. */
  function showBy(chosen: ItemsChoices): void {
    setTyped('');
    setChoices(chosen);
    // Compared by identity: an equal copy of noChoices would go to find instead of bringing back
    // the whole list.
    if (chosen === noChoices) showAll();
    else find(filterBody(chosen));
  }

  function type(text: string): void {
    // Emptying the box ends a search without a submit. After a submitted search the choices are
    // already noChoices, so this shows all items; if the text was not submitted, the filter in
    // force is asked for again.
    if (text === '') showBy(choices);
    else setTyped(text);
  }

  function search(): void {
    if (typed.trim() === '') return;
    setChoices(noChoices);
    find({ keyword: typed });
  }

  async function filter(): Promise<void> {
    const chosen = await showMyItemsFilterSheet(choices);
    // A sheet that gives nothing back leaves the typed text and the list as they are.
    if (chosen) showBy(chosen);
  }

  async function open(item: MyProductItem): Promise<void> {
    // The details page closes with true after a deletion; going back gives no result, and the item
    // stays.
    const isDeleted = await pushPage('LenderItemDetailsScreen', { productId: item.productId ?? '', item });
    if (isDeleted) showWithout(item);
  }

  async function remove(item: MyProductItem): Promise<void> {
    if (item.productId && (await deleteItem(item.productId))) showWithout(item);
  }

  function showWithout(item: MyProductItem): void {
    setTyped('');
    setChoices(noChoices);
    forget(item);
  }

  return (
    <LargeTitlePageFrame
      title={pair('My items', 'أغراضي')}
      footer={
        <BottomButton
          label={pair('Add A New Item', 'أضف غرض جديد')}
          onPressed={() => void pushPage('AddItemCategoryStep', { openedFromMyItems: true })}
        />
      }
    >
      {canBeSearched && (
        <div className={styles.finder}>
          <SearchBox hint={pair('Search', 'البحث')} value={typed} onChange={type} onSubmit={search} />
          <IconButton
            label={pair('Filter', 'فلتر')}
            className={styles.filter}
            onPressed={() => void filter()}
          >
            <SlidersHorizontal size="20rem" strokeWidth={2.2} aria-hidden />
          </IconButton>
        </div>
      )}
      <div className={styles.items}>
        <PullToRefresh onRefresh={list.reload} />
        <EndlessList
          list={list}
          keyOf={({ productId }) => productId ?? ''}
          emptyMessage={
            canBeSearched
              ? pair('No results found', 'لا يوجد نتائج')
              : pair("You haven't posted any items", 'لم تنشر أي غرض')
          }
        >
          {(item) => (
            <LenderItemCard
              item={item}
              onOpen={() => void open(item)}
              onDelete={item.canDelete ? () => void remove(item) : undefined}
            />
          )}
        </EndlessList>
      </div>
    </LargeTitlePageFrame>
  );
}
