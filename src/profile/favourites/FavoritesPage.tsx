import { useCallback, useEffect, useState, type ReactNode } from 'react';

import { collections, collectionsController } from '#controllers/collections_controller.ts';
import { popularItems } from '#controllers/home_controller.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useObservable } from '#core/observable.ts';
import { HomeProductCard } from '#discovery/ProductTile.tsx';
import { AssetPicture } from '#ui_kit/AssetPicture.tsx';
import { PageAppBar } from '#ui_kit/PageAppBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './FavoritesPage.module.css';
import { Missing } from './Missing.tsx';
import { WishListsGrid } from './WishListsGrid.tsx';

export function FavoritesPage(): ReactNode {
  return (
    <PageAppBar expandedHeight={150} title={pair('Favorites', 'قائمتي المفضلة')}>
      <WishLists />
    </PageAppBar>
  );
}

function WishLists(): ReactNode {
  const lists = useObservable(collections) ?? [];
  const [first] = lists;
  if (!first) return <MissingLists />;
  if (first.isEmpty && lists.length === 1) return <NoFavourites />;
  return (
    <div className={styles.lists}>
      <WishListsGrid
        columns={2}
        onChoose={(collection) => void pushPage('CollectionDetailsPage', { collection })}
      />
    </div>
  );
}

/** The home load brings the lists along; when it has failed, they are asked for here. */
function MissingLists(): ReactNode {
  const [hasFailed, setHasFailed] = useState(false);

  const load = useCallback(async () => {
    setHasFailed(false);
    const loaded = await collectionsController.add({ type: 'CollectionsRequested' });
    setHasFailed(loaded.type === 'CollectionsFailed');
  }, []);

  useEffect(() => {
    void load();
  }, [load]);

  return <Missing hasFailed={hasFailed} onRetry={() => void load()} />;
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
              <HomeProductCard key={item.productId ?? index} item={item} />
            ))}
          </div>
        </section>
      )}
    </div>
  );
}
