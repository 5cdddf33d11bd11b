/*
 * Draws a saved card with its picture, masked number, expiry and badge, next to a menu. The card's
 * scheme picks the picture, and its expiry date picks both the wording and the style of the last
 * line. With a tap handler the face becomes a button, otherwise it is plain content.
 */
import type { ReactNode } from 'react';

import type { SavedCard } from '#backend/models/cards.ts';
import { pair } from '#core/language.ts';
import { MoreMenu, type MoreMenuProps } from '#ui_kit/buttons/MoreMenu.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { hasExpired } from './card_expiry.ts';
import { PrimaryBadge } from './PrimaryBadge.tsx';
import styles from './SavedCardFace.module.css';

interface SavedCardFaceProps {
  card: SavedCard;
  /** What can be done with it, behind three dots. */
  menu: MoreMenuProps['entries'];
  /** Makes all but the menu a button. */
  onTap?: () => void;
}

/** By the gateway's word for them. */
const houses: Readonly<Record<string, { picture: string; name: string }>> = {
  visa: { picture: 'images/visa', name: 'Visa' },
  mada: { picture: 'images/mada', name: 'mada' },
};
/**
 * Also taken for a card whose scheme is missing or unknown.
 */
const otherHouse = { picture: 'images/mastercard', name: 'Mastercard' };

/** A saved card as its owner knows it: the house, the last digits and when it expires. */
export function SavedCardFace({ card, menu, onTap }: SavedCardFaceProps): ReactNode {
  const house = houses[card.scheme?.toLowerCase() ?? ''] ?? otherHouse;
  // A date that can't be read doesn't count as over, so such a card still says "Expires".
  const isOver = hasExpired(card);
  // Built once for both wrappers below. The last digits are padded to four: 35 reads 0035.
  const face = (
    <>
      <AssetPicture name={house.picture} width={42} height={28} description={house.name} />
      <span className={styles.texts}>
        <span className={classNames(text.inkBold14, styles.number)} dir="ltr">
          <span className={styles.mask} aria-hidden>
            **** **** ****
          </span>{' '}
          {String(card.last4 ?? '').padStart(4, '0')}
        </span>
        <span className={isOver ? text.errorRegular13 : text.quietRegular12}>
          {isOver ? pair('Expired', 'انتهت في') : pair('Expires', 'تنتهي في')} <bdi>{card.expiryDate}</bdi>
        </span>
      </span>
      {card.isPrimary && <PrimaryBadge of="card" />}
    </>
  );
  // The menu is a sibling of the face, as a button must not contain another one.
  return (
    <div className={styles.card}>
      {onTap ? (
        <button type="button" className={styles.face} onClick={onTap}>
          {face}
        </button>
      ) : (
        <div className={styles.face}>{face}</div>
      )}
      <MoreMenu entries={menu} className={styles.menu} />
    </div>
  );
}
