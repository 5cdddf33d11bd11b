/*
 * Lays out what is public about a member: name, rating, badges, figures, biography, items for rent
 * and reviews. One record feeds all the sections, and those with nothing to show leave themselves
 * out. The `isPreview` flag travels down to items and reviews, where it takes away the ways to
 * other pages but leaves the content in sight. Otherwise the items lead to a product list pushed
 * on top, and a reviewer's profile replaces this one.
 */
import Star from 'lucide-react/icons/star';
import type { ReactNode } from 'react';

import type { MemberInfo, MemberReview } from '#backend/models/member.ts';
import { formatDateString, formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { pushPage, replacePage } from '#core/navigation/navigation.ts';
import { readDayOfMoment } from '#core/plain_date.ts';
import { ItemCard } from '#items/ProductTile.tsx';
import { ReviewCard } from '#member/ReviewCard.tsx';
import { reviewsText } from '#member/reviews_text.ts';
import { LongList } from '#ui_kit/lists/LongList.tsx';
import { Row } from '#ui_kit/lists/Row.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text, writtenParagraph } from '#ui_kit/styles/text.ts';
import { NameText } from '#ui_kit/texts/NameText.tsx';

import { FiguresCard } from '../FiguresCard.tsx';
import { memberSinceText } from '../member_since.ts';
import { VerificationBadges } from '../VerificationBadges.tsx';
import styles from './PublicProfile.module.css';

interface PublicProfileProps {
  /**
   * `PublicProfile` fills in `isPreview` as false, and the sections below take `Required` props,
   * so none of them can forget to pass it on.
   */
  member: MemberInfo;
  /** The member looks at their own: nothing leads anywhere. */
  isPreview?: boolean;
}

/** What everybody can see of a member, below the photo. */
export function PublicProfile({ member, isPreview = false }: PublicProfileProps): ReactNode {
  // An empty text here drops the whole line instead of leaving a blank paragraph.
  const memberSince = memberSinceText(member.joinedDate);
  return (
    <>
      <header className={styles.header}>
        <h1 className={classNames(text.brandBold22, text.headline, text.centred)} dir="auto" data-large-title>
          <NameText>{member.publicName}</NameText>
        </h1>
        {memberSince && <p className={text.quietRegular14}>{memberSince}</p>}
        <ReviewsFigure member={member} />
        <VerificationBadges member={member} />
      </header>
      <Figures member={member} />
      {member.biography && (
        <section className={styles.biography}>
          <h2 className={text.inkBold17}>{pair('Biography', 'السيرة الذاتية')}</h2>
          <p className={classNames(text.inkRegular14, writtenParagraph(member.biography))} dir="auto">
            {member.biography}
          </p>
        </section>
      )}
      <AvailableItems member={member} isPreview={isPreview} />
      <TopReviews member={member} isPreview={isPreview} />
    </>
  );
}

/**
 * Stands both under the name and above the reviews, so the two places cannot differ. The star is
 * hidden from screen readers, which leaves them the text.
 */
function ReviewsFigure({ member: { memberRating, reviewsCount } }: { member: MemberInfo }): ReactNode {
  return (
    <p className={classNames(text.inkRegular14, styles.rating)}>
      <Star size="16rem" fill="currentcolor" aria-hidden />
      <span>{reviewsText(memberRating, reviewsCount)}</span>
    </p>
  );
}

/**
 * Null and 0 both give "-%", while 87 gives "87%". The sign stays in either case, so the figure
 * still reads as a share.
 */
const percentage = (share: number | null): string => `${share ? formatThousands(share) : '-'}%`;

/** A figure of 0 says that there is nothing to tell yet. */
function Figures({ member }: { member: MemberInfo }): ReactNode {
  const { approvedRentalsPercentage, responseRate, itemsForRentCount } = member;
  return (
    <div className={styles.figures}>
      <FiguresCard
        figures={[
          {
            label: pair('Rentals Approved', 'الطلبات المقبولة'),
            value: percentage(approvedRentalsPercentage),
          },
          { label: pair('Response Rate', 'معدل الرد'), value: percentage(responseRate) },
          {
            label: pair('Items for Rent', 'أغراض للايجار'),
            value: itemsForRentCount ? formatThousands(itemsForRentCount) : '-',
          },
        ]}
      />
    </div>
  );
}

function AvailableItems({ member, isPreview }: Required<PublicProfileProps>): ReactNode {
  const { memberId, publicName, availableProducts: items } = member;
  // Without items the heading goes too, not just the row.
  if (items.length === 0) return null;

  // The list is narrowed by the lender's id; the public name goes along as the selected category's
  // name.
  function openAll(): void {
    void pushPage('ProductsScreen', { lenderId: memberId ?? '', selectedCategoryName: publicName });
  }

  // A preview gets no "view all" handler, and `inert` keeps taps and keyboard focus off the cards.
  // They stay visible, so the member still sees what others would see.
  return (
    <div className={styles.section}>
      <Row title={pair('Available Items', 'الأغراض المتوفرة')} onViewAll={isPreview ? undefined : openAll}>
        {items.map((item) => (
          <div key={item.productId} inert={isPreview}>
            <ItemCard item={item} />
          </div>
        ))}
      </Row>
    </div>
  );
}

function TopReviews({ member, isPreview }: Required<PublicProfileProps>): ReactNode {
  // Reviews need an overall rating beside them: with a null rating the section stays away even
  // when there are reviews.
  if (member.reviews.length === 0 || member.memberRating === null) return null;
  // Reviews are keyed by position, so two from the same member do not clash. `ReviewCard` looks
  // for the picture under `image`, hence the copy of `memberImage`, and the moment of writing is
  // cut down to its day before it is formatted.
  return (
    <section className={classNames(styles.section, styles.reviews)}>
      <h2 className={text.inkBold17}>{pair('Top Reviews', 'التقييمات')}</h2>
      <ReviewsFigure member={member} />
      <LongList items={member.reviews} keyOf={(_review, index) => index}>
        {(review) => (
          <div className={styles.review}>
            <ReviewCard
              review={{ ...review, image: review.memberImage }}
              date={formatDateString(readDayOfMoment(review.dateAdded))}
              onOpen={isPreview ? undefined : () => openReviewer(review)}
            />
          </div>
        )}
      </LongList>
    </section>
  );
}

/** Takes the place of this profile, so that the way back stays short. */
function openReviewer({ memberId }: MemberReview): void {
  // A review without a member id leads nowhere. Otherwise, going from one member to a reviewer and
  // then back lands on the page before the first profile.
  if (memberId) replacePage('MemberProfilePage', { memberId });
}
