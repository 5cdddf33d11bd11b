import { useEffect, useRef, type ReactNode } from 'react';

import type { LenderProfile, LenderSummary } from '#backend/models/member.ts';
import type { Product } from '#backend/models/product.ts';
import { pair } from '#core/language.ts';
import type { Loading } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { OpeningName } from '#ui_kit/cards/OpeningName.tsx';
import { ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { UserAvatar } from '#ui_kit/pictures/UserAvatar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text, writtenParagraph } from '#ui_kit/styles/text.ts';

import opening from '#ui_kit/cards/OpeningCard.module.css';
import { ItemRowSection } from './ItemRowSection.tsx';
import styles from './LenderTab.module.css';
import { TabSpinner } from './TabSpinner.tsx';

interface LenderTabProps {
  product: Product | null;
  lender: Loading<LenderProfile>;
}

/** Who lends the item, and what else they lend. It is asked for again each time the tab is opened. */
export function LenderTab({ product, lender }: LenderTabProps): ReactNode {
  const load = useRef(lender.value && lender.load);
  useEffect(() => void load.current?.(), []);

  return (
    <LoadedView loading={lender} loader={<TabSpinner />}>
      {({ memberDetails, moreFromLender }) => {
        const items = moreFromLender ?? [];
        return (
          <div className={styles.tab}>
            {memberDetails && <LenderCard lender={memberDetails} />}
            {items.length > 1 && (
              <ItemRowSection
                title={pair('Lender items', 'أغراض المؤجر')}
                items={items}
                productId={product?.id ?? null}
                onOpenAll={items.length >= 3 ? () => openItemsOf(memberDetails) : undefined}
                hasBareArrow
              />
            )}
          </div>
        );
      }}
    </LoadedView>
  );
}

function openItemsOf(lender: LenderSummary | null): void {
  if (lender?.id) {
    void pushPage('ProductsScreen', { lenderId: lender.id, selectedCategoryName: lender.name ?? '' });
  }
}

function LenderCard({ lender }: { lender: LenderSummary }): ReactNode {
  const { id } = lender;
  return (
    <div className={classNames(opening.card, styles.card)}>
      <UserAvatar photo={lender.profileImage} isVerified={lender.isVerified} size="large" />
      <div className={styles.words}>
        <h2 className={classNames(text.inkBold15, styles.name)}>
          <OpeningName onOpen={() => id && void pushPage('MemberProfilePage', { memberId: id })}>
            {lender.name}
          </OpeningName>
        </h2>
        <ProductRating rating={lender.rating} />
        {lender.bio && (
          <p
            className={classNames(
              text.inkRegular13,
              writtenParagraph(lender.bio),
              text.threeLines,
              styles.biography,
            )}
            dir="auto"
          >
            {lender.bio}
          </p>
        )}
      </div>
    </div>
  );
}
