import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { popularItems } from '#home/home_controller.ts';
import { ItemCard } from '#items/ProductTile.tsx';
import { collections, collectionsController } from '#items/wish_lists/collections_controller.ts';
import { WishListsGrid } from '#items/wish_lists/WishListsGrid.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './FavoritesPage.module.css';

export function FavoritesPage(): ReactNode {
  return (
    <PageAppBar expandedHeight={150} title={pair('Favorites', 'قائمتي المفضلة')}>
      <WishLists />
    </PageAppBar>
  );
}

/** The home load brings the lists along; when it has failed, they are asked for here. */
function WishLists(): ReactNode {
  const lists = useObservable(collections);
  const loading = useLoading<true>(
    async () => {
      const loaded = await collectionsController.add({ type: 'CollectionsRequested' });
      return loaded.type === 'CollectionsFailed' ? loaded.failure : { kind: 'done', data: true };
    },
    lists ? null : '',
  );
  if (!lists) return <LoadedView loading={loading}>{() => null}</LoadedView>;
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
  const popular = useObservable(popularItems) ?? [];
  return (
    <div className={styles.none}>
      <AssetPicture name="images/favorite_image" height={160} className={styles.picture} />
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred, styles.message)}>
        {pair('Your list is empty, you have no favorite items.', 'قائمتك فارغة، ليس لديك أغراض مفضلة.')}
      </p>
      {popular.length > 0 && (
        <section className={styles.popular}>
          <h2 className={classNames(text.inkBold17, styles.heading)}>
            {pair('Popular Items', 'الأغراض الشائعة')}
          </h2>
          <div className={styles.row}>
            {popular.map((item, index) => (
              <ItemCard key={item.productId ?? index} item={item} chip={item.categoryName} />
            ))}
          </div>
        </section>
      )}
    </div>
  );
}
