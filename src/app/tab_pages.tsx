import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { CategoriesScreen } from '#discovery/categories/CategoriesScreen.tsx';
import { HomeScreen } from '#discovery/home/HomeScreen.tsx';
import { MyRentalsScreen } from '#rentals/MyRentalsScreen.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './tab_pages.module.css';

/** The pages of the tabs, in the order of the bar. */
export const tabPages: readonly ReactNode[] = [
  <HomeScreen key="home" />,
  <CategoriesScreen key="categories" />,
  <p key="post" className={styles.post}>
    POST
  </p>,
  <MyRentalsScreen key="rentals" />,
  <LaterTab key="account" title={() => pair('Account', 'حسابي')} />,
];

/** Stands for a tab that isn't built yet. */
function LaterTab({ title }: { title: () => string }): ReactNode {
  return (
    <main className={styles.later}>
      <h1 className={text.brandBold22}>{title()}</h1>
      <p className={classNames(text.inkRegular15, text.paragraph)}>
        {pair('We are still building this page.', 'ما زلنا نعمل على هذه الصفحة.')}
      </p>
    </main>
  );
}
