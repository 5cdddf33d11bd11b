/*
 * Draws the cards for what a search finds: rows for the first items and members, and a square tile
 * for the full list of members. The two member cards differ in their frame and share PersonFacts,
 * which holds the name, the rating and the link to the profile. Items lean on the parts of
 * ProductTile for heart, price and title.
 */
import type { ReactNode } from 'react';

import type { MemberSearchHit, ProductListItem } from '#backend/models/lists.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { FeaturedBadge, FreeDeliveryBadge } from '#items/ItemBadges.tsx';
import { DailyPrice, ItemHeart, ItemTitle } from '#items/ProductTile.tsx';
import { Badge } from '#ui_kit/cards/Badge.tsx';
import { OpeningName } from '#ui_kit/cards/OpeningName.tsx';
import { ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { UserAvatar } from '#ui_kit/pictures/UserAvatar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import opening from '#ui_kit/cards/OpeningCard.module.css';
import styles from './found_cards.module.css';

/** An item that a search has found. */
export function ItemRow({ item }: { item: ProductListItem }): ReactNode {
  // The category may be missing. Its span is drawn even so, without the category style, and the
  // price remains the second child of the top line.
  const { subCategoryName, featured, freeDelivery } = item;
  return (
    <article className={classNames(opening.card, styles.row)}>
      <div className={styles.photo}>
        <NetworkImageView url={item.image} />
        <ItemHeart item={item} className={styles.heart} />
      </div>
      <div className={styles.words}>
        <div className={styles.top}>
          <span className={classNames(text.brandBold11, subCategoryName && styles.category)}>
            <span className={text.oneLine}>{subCategoryName}</span>
          </span>
          <DailyPrice item={item} />
        </div>
        <ItemTitle item={item} lines={2} />
        <div className={styles.facts}>
          <ProductRating rating={item.rating} />
          {featured && <FeaturedBadge />}
          {freeDelivery && <FreeDeliveryBadge />}
        </div>
      </div>
    </article>
  );
}

/** A member that a search has found. */
export function PersonRow({ member }: { member: MemberSearchHit }): ReactNode {
  // The facts get a wrapper here, beside the avatar; in the tile they are direct children of the
  // card.
  return (
    <article className={classNames(opening.card, styles.row, styles.person)}>
      <UserAvatar photo={member.image} isVerified={member.isVerified} size="small" />
      <div className={styles.personWords}>
        <PersonFacts member={member} />
      </div>
    </article>
  );
}

/** A member among all those that a search has found. */
export function PersonTile({ item }: { item: MemberSearchHit }): ReactNode {
  // The prop is called item because ResultsPage hands each result to its Tile under that name.
  return (
    <article className={classNames(opening.card, styles.personTile)}>
      <UserAvatar photo={item.image} isVerified={item.isVerified} size="small" />
      <PersonFacts member={item} />
    </article>
  );
}

/** The name opens the member's profile; the whole card is its ground. */
function PersonFacts({
  member: { memberId, name, rating, isQuickReplies },
}: {
  member: MemberSearchHit;
}): ReactNode {
  // A member without an id still gets a card, but tapping the name does nothing, since a profile
  // page can't be opened without one. The card style on the surrounding article belongs with
  // OpeningName, so a new card that uses these facts needs it too.
  return (
    <>
      <h3 className={classNames(text.inkRegular17, styles.name)}>
        <OpeningName onOpen={() => memberId && void pushPage('MemberProfilePage', { memberId })}>
          {name}
        </OpeningName>
      </h3>
      <ProductRating rating={rating} />
      {isQuickReplies && <Badge label={pair('Quick Replies', 'ردود سريعة')} ground="purple" />}
    </>
  );
}
