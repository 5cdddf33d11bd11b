/*
 * Shows the member's wish lists as a grid, or a hint with popular items when the only list is
 * empty. The lists are read from the shared collections observable, so a request made here yields
 * just success or failure. Choosing a list opens CollectionDetailsPage with it.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { popularItems } from '#home/home_controller.ts';
import { ItemCard } from '#items/ProductTile.tsx';
import { collections, collectionsController } from '#items/wish_lists/collections_controller.ts';
import { WishListsGrid } from '#items/wish_lists/WishListsGrid.tsx';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { Row } from '#ui_kit/lists/Row.tsx';

import styles from './FavoritesPage.module.css';

export function FavoritesPage(): ReactNode {
  return (
    <PageAppBar title={pair('Favorites', 'قائمتي المفضلة')}>
      <WishLists />
    </PageAppBar>
  );
}

/** The home load brings the lists along; when it has failed, they are asked for here. */
function WishLists(): ReactNode {
  const lists = useObservable(collections);
  // Asks only while the lists are missing: the key is then an empty string, and null once they are
  // there.
  const loading = useLoading<true>(
    async () => {
      const loaded = await collectionsController.add({ type: 'CollectionsRequested' });
      return loaded.type === 'CollectionsFailed' ? loaded.failure : { kind: 'done', data: true };
    },
    lists ? null : '',
  );
  // The loaded content is null because the grid isn't drawn from the loading: when the lists are
  // published, this line is passed over.
  if (!lists) return <LoadedView loading={loading}>{() => null}</LoadedView>;
  // Applies to exactly one list that is empty. With two lists the grid appears even if both are
  // empty, so that each can still be opened.
  if (lists.length === 1 && lists[0]?.isEmpty) return <NoFavourites />;
  return (
    <div className={styles.lists}>
      <WishListsGrid
        columns={2}
        onChoose={(collection) => void pushPage('CollectionDetailsPage', { collection })}
      />
    </div>
  );
}

function NoFavourites(): ReactNode {
  // Popular items may not be there yet; the empty array then leaves out the whole row, title
  // included.
  const popular = useObservable(popularItems) ?? [];
  return (
    <div className={styles.none}>
      <EmptyView
        picture="images/favorite_image"
        message={pair(
          'Your list is empty, you have no favorite items.',
          'قائمتك فارغة، ليس لديك أغراض مفضلة.',
        )}
      />
      {popular.length > 0 && (
        <Row title={pair('Popular Items', 'الأغراض الشائعة')}>
          {popular.map((item, index) => (
            <ItemCard key={item.productId ?? index} item={item} chip={item.categoryName} />
          ))}
        </Row>
      )}
    </div>
  );
}
