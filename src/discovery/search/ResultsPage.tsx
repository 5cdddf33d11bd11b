import type { ComponentType, ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { LoadingPages } from '#core/loading.ts';
import { Loader } from '#ui_kit/feedback/LoadingView.tsx';
import { EndlessGrid } from '#ui_kit/lists/EndlessGrid.tsx';
import { ListFooter } from '#ui_kit/lists/ListFooter.tsx';

import page from '#ui_kit/frames/PlainPage.module.css';
import { ListHeading } from '../ListHeading.tsx';
import { ActionsBar } from '../SearchableBar.tsx';
import styles from './ResultsPage.module.css';

interface ResultsPageProps<Item> {
  /** Stands behind the number of results. */
  title: string;
  count: number;
  list: LoadingPages<Item>;
  /** By what a result is known again. */
  keyOf: (item: Item) => unknown;
  Tile: ComponentType<{ item: Item }>;
  /** Units, with the room below the tile. */
  rowHeight: number;
  /** `BarAction`s. */
  actions?: ReactNode;
  onSort?: () => void;
}

/** All results of one kind, which come page by page. */
export function ResultsPage<Item>(props: ResultsPageProps<Item>): ReactNode {
  const { title, count, list, keyOf, Tile, rowHeight, actions, onSort } = props;
  return (
    <div className={page.page}>
      <ActionsBar>{actions}</ActionsBar>
      <ListHeading onSort={onSort}>
        ({count}) {title}
      </ListHeading>
      {list.condition === 'loading' ? (
        <div className={styles.loading} data-late>
          <Loader />
        </div>
      ) : (
        <EndlessGrid
          list={list}
          keyOf={keyOf}
          Tile={Tile}
          rowHeight={rowHeight}
          footer={<ListFooter list={list} emptyMessage={pair('No results found', 'لا يوجد نتائج')} />}
        />
      )}
    </div>
  );
}
