import { useEffect, useState, type ReactNode } from 'react';

import type { LenderProfile, LenderSummary } from '#backend/models/member.ts';
import type { Product } from '#backend/models/product.ts';
import { roundToOneDecimal } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { ErrorMark } from '#ui_kit/ErrorMark.tsx';
import { ProductRating } from '#ui_kit/ProductPrice.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { UserAvatar } from '#ui_kit/UserAvatar.tsx';

import { ItemRowSection } from './ItemRowSection.tsx';
import { lenderProfileController, type LenderProfileState } from './lender_profile_controller.ts';
import styles from './LenderTab.module.css';
import { TabSpinner } from './TabSpinner.tsx';

interface LenderTabProps {
  product: Product | null;
  /** The lender as they came with the item. */
  profile: LenderProfile | null;
}

/** Who lends the item, and what else they lend. It is asked for each time the tab is opened. */
export function LenderTab({ product, profile }: LenderTabProps): ReactNode {
  const answer = useLenderProfile(product?.memberId ?? null, profile);
  if (!answer) return <TabSpinner />;

  const latest = answer.type === 'LenderProfileLoaded' ? answer.profile : null;
  const lender = profile?.memberDetails ?? latest?.memberDetails;
  if (!lender || answer.type === 'LenderProfileFailed') {
    return (
      <div className={styles.error}>
        <ErrorMark />
        <p className={text.inkRegular15}>{pair('Error', 'لم تتم العملية')}</p>
      </div>
    );
  }

  const items = latest?.moreFromLender ?? [];

  function openAll(): void {
    const { id, name } = latest?.memberDetails ?? {};
    if (id) void pushPage('ProductsScreen', { lenderId: id, selectedCategoryName: name ?? '' });
  }

  return (
    <div className={styles.tab}>
      <LenderCard lender={lender} />
      {items.length > 1 && (
        <ItemRowSection
          title={pair('Lender items', 'أغراض المؤجر')}
          items={items}
          productId={product?.id ?? null}
          onOpenAll={items.length >= 3 ? openAll : undefined}
          hasBareArrow
        />
      )}
    </div>
  );
}

function useLenderProfile(
  lenderId: string | null,
  profile: LenderProfile | null,
): LenderProfileState | undefined {
  const [answer, setAnswer] = useState<LenderProfileState>();
  useEffect(() => {
    let isOverdue = false;
    setAnswer(undefined);
    void lenderProfileController.add({ type: 'LenderProfileRequested', lenderId }).then((state) => {
      if (!isOverdue) setAnswer(state);
    });
    return () => {
      isOverdue = true;
    };
    // An item that was loaded again brings a new profile, and with it a new question.
  }, [lenderId, profile]);
  return answer;
}

function LenderCard({ lender }: { lender: LenderSummary }): ReactNode {
  return (
    <div className={styles.card}>
      <UserAvatar photo={lender.profileImage} isVerified={lender.isVerified} size="large" />
      <div className={styles.words}>
        <h2 className={classNames(text.inkBold15, text.oneLine)}>{lender.name}</h2>
        <ProductRating rating={roundToOneDecimal(lender.rating ?? 0)} />
        {lender.bio && (
          <p className={classNames(text.inkRegular13, text.paragraph, text.threeLines, styles.biography)}>
            {lender.bio}
          </p>
        )}
      </div>
    </div>
  );
}
