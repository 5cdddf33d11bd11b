/*
 * Builds the titled groups of the account tab and the tappable rows in them. AccountRow draws the
 * row and leaves the tap to its caller, while PageRow covers the common case, where a tap just
 * pushes a page, by filling in onTap and handing everything else on.
 */
import type { LucideIcon } from 'lucide-react';
import ChevronRight from 'lucide-react/icons/chevron-right';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PlainPageName } from '#core/navigation/pages.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { ScreenReaderText } from '#ui_kit/texts/ScreenReaderText.tsx';

import styles from './AccountSection.module.css';

interface AccountSectionProps {
  title: string;
  /** `AccountRow`s and `PageRow`s. */
  children: ReactNode;
}

export function AccountSection({ title, children }: AccountSectionProps): ReactNode {
  return (
    <section className={styles.section}>
      <h2 className={classNames(text.inkBold17, styles.title)}>{title}</h2>
      {children}
    </section>
  );
}

interface AccountRowProps {
  Icon: LucideIcon;
  label: string;
  /** Something waits behind the row. */
  hasNews?: boolean;
  /** Before the arrow. */
  end?: ReactNode;
  onTap: () => void;
}

/**
 * News is told twice: data-news marks the icon for the eye, and the hidden words say it to a
 * screen reader, which gets nothing from the icon.
 */
export function AccountRow({ Icon, label, hasNews = false, end, onTap }: AccountRowProps): ReactNode {
  return (
    <button type="button" className={styles.row} onClick={onTap}>
      <span className={styles.icon} data-news={hasNews}>
        <Icon size="22rem" strokeWidth={2} aria-hidden />
      </span>
      <span className={classNames(text.inkRegular15, text.oneLine, styles.label)}>{label}</span>
      {hasNews && <ScreenReaderText>{pair('Something new', 'يوجد جديد')}</ScreenReaderText>}
      {end}
      <ChevronRight className={styles.chevron} size="18rem" strokeWidth={2.6} aria-hidden data-mirrored />
    </button>
  );
}

/** A row that leads to a page. */
export function PageRow({
  page,
  ...row
}: Omit<AccountRowProps, 'onTap'> & { page: PlainPageName }): ReactNode {
  // The page is pushed by name alone. One that takes values needs an AccountRow with its own
  // onTap, as the contact row in AccountTab has.
  return <AccountRow {...row} onTap={() => void pushPage(page)} />;
}
