/*
 * Draws the building blocks of the profile page: a titled section with an optional pencil, and a
 * row with an icon for a single fact. Sections take any content, so a page puts facts, pictures or
 * buttons inside them. Neither keeps state; what the pencil does is up to the caller.
 */
import type { LucideIcon } from 'lucide-react';
import SquarePen from 'lucide-react/icons/square-pen';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import opening from '#ui_kit/cards/OpeningCard.module.css';
import styles from './ProfileSection.module.css';

interface ProfileSectionProps {
  title: string;
  /** The member hasn't told it yet. */
  isMissing?: boolean;
  /**
   * Left out where the part can't be changed from its header; then both the pencil and the card
   * styling are missing.
   */
  onEdit?: () => void;
  children: ReactNode;
}

/** One part of the profile, and the way to change it. */
export function ProfileSection({ title, isMissing, onEdit, children }: ProfileSectionProps): ReactNode {
  // The pencil's label contains the title, as in "Edit: Name", so that several pencils on one page
  // can be told apart by those who hear them read out.
  return (
    <section className={classNames(styles.section, onEdit && opening.card)}>
      <header>
        <h2 className={classNames(text.inkBold15, isMissing && styles.missing)}>{title}</h2>
        {onEdit && (
          <IconButton
            label={`${pair('Edit', 'تعديل')}: ${title}`}
            onPressed={onEdit}
            className={classNames(opening.open, styles.edit)}
          >
            <SquarePen size="20rem" strokeWidth={2} aria-hidden />
          </IconButton>
        )}
      </header>
      {children}
    </section>
  );
}

interface ProfileFactProps {
  Icon: LucideIcon;
  /** How its lines are set. */
  className?: string | undefined;
  children: ReactNode;
}

/** A fact with the sign of what it is about. */
export function ProfileFact({ Icon, className = text.paragraph, children }: ProfileFactProps): ReactNode {
  // The direction follows the text itself, so an English biography reads from left to right on an
  // Arabic page too.
  return (
    <div className={classNames(text.inkRegular14, styles.fact)}>
      <Icon size="20rem" strokeWidth={2} aria-hidden />
      <span className={className} dir="auto">
        {children}
      </span>
    </div>
  );
}
