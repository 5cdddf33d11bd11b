/*
 * Shows a card that invites the member to rent something. Its button selects the categories among
 * the main tabs and pushes no page, so the member changes tabs and has no extra page to go back
 * from.
 */
import type { ReactNode } from 'react';

import { mainTabsController, tabIndex } from '#home/main_tabs_controller.ts';
import { pair, upperLabel } from '#core/language.ts';
import { EmptyStateCard } from '#ui_kit/feedback/EmptyStateCard.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';

import styles from './MyRentalsScreen.module.css';

/** The start of the rentals dashboard: until it lists the rentals, it leads to what there is to rent. */
export function MyRentalsScreen(): ReactNode {
  return (
    <HeaderPage title={pair('My Rentals', 'إيجاراتي')}>
      <div className={styles.body}>
        <EmptyStateCard
          title={pair(
            'Rent almost anything & find all what you need in one place.',
            'تطبيق واحد لجميع احتياجاتك. استأجر  كل ما تحتاجه من زمبال.',
          )}
          buttonLabel={upperLabel(pair('Rent Now!', 'استأجر الحين'))}
          onPressed={openCategories}
          heading={pair('Did you know?', 'هل تعلم؟')}
          picture="images/tips_img_1"
        />
      </div>
    </HeaderPage>
  );
}

/**
 * The tab is addressed through tabIndex and not by a bare number, so this keeps working if the
 * tabs are reordered there. Nothing here depends on the outcome, so it isn't awaited.
 */
function openCategories(): void {
  void mainTabsController.add({ type: 'MainTabSelected', index: tabIndex.categories });
}
