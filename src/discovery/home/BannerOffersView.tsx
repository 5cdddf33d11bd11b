/*
 * Puts the feed's banner offers into a carousel that opens the tapped offer's target, and draws
 * nothing without offers.
 */
import { memo, type ReactNode } from 'react';

import type { BannerOffer } from '#backend/models/lists.ts';
import { present } from '#backend/models/record.ts';
import { openShareLinkTarget } from '#home/destinations.ts';
import { BannerCarousel } from '#ui_kit/pictures/BannerCarousel.tsx';

import styles from './BannerOffersView.module.css';

/**
 * In milliseconds.
 */
const bannerTime = 5000;

interface BannerOffersViewProps {
  offers: readonly (BannerOffer | null)[] | null;
}

export const BannerOffersView = memo(function BannerOffersView({ offers }: BannerOffersViewProps): ReactNode {
  const banners = present(offers);
  // Returning here leaves out the frame too, so no empty box stands in the feed.
  if (banners.length === 0) return null;
  return (
    <div className={styles.frame}>
      <BannerCarousel banners={banners} period={bannerTime} onTap={openShareLinkTarget} />
    </div>
  );
});
