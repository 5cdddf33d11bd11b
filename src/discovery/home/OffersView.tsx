/*
 * Shows the seasonal offers of the feed as a titled row of wide picture cards, and nothing at all
 * when there are none. The view sorts out missing entries, so a card can rely on having an offer.
 */
import { memo, type ReactNode } from 'react';

import type { BannerOffer } from '#backend/models/lists.ts';
import { present } from '#backend/models/record.ts';
import { pair } from '#core/language.ts';
import { openShareLinkTarget } from '#home/destinations.ts';
import { Row } from '#ui_kit/lists/Row.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { CaptionedPicture } from '../CaptionedPicture.tsx';
import styles from './OffersView.module.css';

interface OffersViewProps {
  offers: readonly (BannerOffer | null)[] | null;
}

/** The offers of the season. */
export const OffersView = memo(function OffersView({ offers }: OffersViewProps): ReactNode {
  // The list itself and its single entries may be null. Both cases are settled here, before the
  // length decides whether the title is drawn.
  const shown = present(offers);
  if (shown.length === 0) return null;
  return (
    <Row title={pair('Offers', 'العروض')}>
      {shown.map((offer, index) => (
        <OfferCard key={offer.id ?? index} offer={offer} />
      ))}
    </Row>
  );
});

/**
 * Hands the whole offer on when tapped, so where it leads is decided in openShareLinkTarget and
 * not in the card.
 */
function OfferCard({ offer }: { offer: BannerOffer }): ReactNode {
  return (
    <CaptionedPicture
      isWide
      url={offer.image}
      caption={offer.title}
      captionStyle={text.whiteBold17}
      className={styles.card}
      onTap={() => openShareLinkTarget(offer)}
    />
  );
}
