import type { LucideIcon } from 'lucide-react';
import type { ComponentType, ReactNode } from 'react';

import { pair } from '#core/language.ts';
import type { LoadingPages } from '#core/loading.ts';
import { BackButton, IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { Loader } from '#ui_kit/feedback/LoadingView.tsx';
import { EndlessGrid } from '#ui_kit/lists/EndlessGrid.tsx';
import { ListFooter } from '#ui_kit/lists/ListFooter.tsx';
import { text } from '#ui_kit/styles/text.ts';

import styles from './ResultsPage.module.css';

interface ResultsPageProps<Item> {
  /** Stands behind the number of results. */
  title: string;
  count: number;
  list: LoadingPages<Item>;
  Tile: ComponentType<{ item: Item }>;
  /** Units, with the room below the tile. */
  rowHeight: number;
  /** `ResultsButton`s at the end of the bar and of the title. */
  barButtons?: ReactNode;
  titleButton?: ReactNode;
}

/** All results of one kind, which come page by page. */
export function ResultsPage<Item>(props: ResultsPageProps<Item>): ReactNode {
  const { title, count, list, Tile, rowHeight, barButtons, titleButton } = props;
  return (
    <main className={styles.page}>
      <header className={styles.header}>
        <div className={styles.bar}>
          <BackButton className={styles.back} />
          {barButtons}
        </div>
        <div className={styles.title}>
          <h1 className={text.blackBold20}>
            ({count}) {title}
          </h1>
          {titleButton}
        </div>
      </header>
      {list.condition === 'loading' ? (
        <div className={styles.loading} data-late>
          <Loader />
        </div>
      ) : (
        <EndlessGrid
          items={list.items}
          Tile={Tile}
          rowHeight={rowHeight}
          footer={<ListFooter list={list} emptyMessage={pair('No results found', 'لا يوجد نتائج')} />}
          onEndNear={list.condition === 'still' ? list.loadMore : undefined}
          listKey={list.items[0]}
        />
      )}
    </main>
  );
}

interface ResultsButtonProps {
  label: string;
  /** Without it the button is disabled. */
  onPressed: (() => void) | undefined;
  Icon: LucideIcon;
}

export function ResultsButton({ label, onPressed, Icon }: ResultsButtonProps): ReactNode {
  return (
    <IconButton label={label} className={styles.button} onPressed={onPressed}>
      <Icon size="18rem" strokeWidth={2.2} aria-hidden />
    </IconButton>
  );
}
