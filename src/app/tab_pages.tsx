import type { ReactNode } from 'react';

import { CategoriesScreen } from '#discovery/categories/CategoriesScreen.tsx';
import { HomeScreen } from '#discovery/home/HomeScreen.tsx';
import { AccountTab } from '#profile/account/AccountTab.tsx';
import { MyRentalsScreen } from '#rentals/my_rentals/MyRentalsScreen.tsx';

import { signOutByMember } from './sign_out.ts';
import styles from './tab_pages.module.css';

/** The pages of the tabs, in the order of the bar. */
export const tabPages: readonly ReactNode[] = [
  <HomeScreen key="home" />,
  <CategoriesScreen key="categories" />,
  <p key="post" className={styles.post}>
    POST
  </p>,
  <MyRentalsScreen key="rentals" />,
  <AccountTab key="account" onSignOut={signOutByMember} />,
];
