/*
 * Draws the bar with the main tabs and the "Post" button. It keeps no selection of its own: the
 * parent passes the selected index in and hears of taps through two callbacks, one for tabs and
 * one for posting. The "Post" button isn't part of the tab list but is drawn after it, and an
 * empty place in the list keeps its room.
 */
import type { LucideIcon } from 'lucide-react';
import CalendarCheck from 'lucide-react/icons/calendar-check';
import House from 'lucide-react/icons/house';
import LayoutGrid from 'lucide-react/icons/layout-grid';
import Plus from 'lucide-react/icons/plus';
import User from 'lucide-react/icons/user';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { tabIndex } from '#home/main_tabs_controller.ts';
import { useKeyboardVisible } from '#platform/keyboard.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './TabBar.module.css';

interface TabBarProps {
  /**
   * Compared with the index of each tab, not with its place in the list below; the tab that
   * matches is marked as the current page.
   */
  selected: number;
  onTabTapped: (index: number) => void;
  onPostTapped: () => void;
}

interface Tab {
  index: number;
  /** The place beneath the "Post" button has neither icon nor label. */
  Icon?: LucideIcon;
  label?: () => string;
}

/**
 * The order here is the order in the bar. Labels are functions because this list is built once, as
 * the module loads: a plain text would keep the language of that moment, while a function is asked
 * anew at each draw.
 */
const tabs: readonly Tab[] = [
  { index: tabIndex.home, Icon: House, label: () => pair('Home', 'الرئيسية') },
  { index: tabIndex.categories, Icon: LayoutGrid, label: () => pair('Categories', 'الفئات') },
  { index: tabIndex.post },
  { index: tabIndex.myRentals, Icon: CalendarCheck, label: () => pair('My Rentals', 'إيجاراتي') },
  { index: tabIndex.account, Icon: User, label: () => pair('Account', 'حسابي') },
];

export function TabBar({ selected, onTabTapped, onPostTapped }: TabBarProps): ReactNode {
  // While the keyboard is up only the "Post" button goes. The tabs stay, and so does the empty
  // place, which takes neither focus nor a name for screen readers but still reports a tap with
  // its own index.
  const keyboardIsVisible = useKeyboardVisible();
  return (
    <nav className={styles.bar} aria-label={pair('Main pages', 'الصفحات الرئيسية')}>
      {tabs.map(({ index, Icon, label }) =>
        Icon ? (
          <button
            key={index}
            type="button"
            className={styles.tab}
            aria-current={index === selected ? 'page' : undefined}
            onClick={() => onTabTapped(index)}
          >
            <Icon size="18rem" strokeWidth={2.2} aria-hidden />
            <span className={classNames(text.greyRegular9, styles.label)}>{label?.()}</span>
          </button>
        ) : (
          <button
            key={index}
            type="button"
            className={styles.tab}
            tabIndex={-1}
            aria-hidden
            onClick={() => onTabTapped(index)}
          />
        ),
      )}
      {!keyboardIsVisible && (
        <button type="button" className={styles.post} onClick={onPostTapped}>
          <span className={styles.circle}>
            <Plus size="20rem" strokeWidth={2.4} aria-hidden />
          </span>
          <span className={text.greyRegular9}>{pair('Post', 'أجّر')}</span>
        </button>
      )}
    </nav>
  );
}
