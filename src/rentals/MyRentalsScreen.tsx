import type { ReactNode } from 'react';

import { mainTabsController, tabIndex } from '#controllers/main_tabs_controller.ts';
import { pair, upperLabel } from '#core/language.ts';
import { AppButton } from '#ui_kit/AppButton.tsx';
import { HeaderPage } from '#ui_kit/HeaderPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './MyRentalsScreen.module.css';

/** The start of the rentals dashboard: until it lists the rentals, it leads to what there is to rent. */
export function MyRentalsScreen(): ReactNode {
  return (
    <HeaderPage title={pair('My Rentals', 'إيجاراتي')}>
      <div className={styles.body}>
        <p className={classNames(text.inkRegular16, text.paragraph, text.centred)}>
          {pair(
            'Rent almost anything & find all what you need in one place.',
            'تطبيق واحد لجميع احتياجاتك. استأجر  كل ما تحتاجه من زمبال.',
          )}
        </p>
        <AppButton
          label={upperLabel(pair('Rent Now!', 'استأجر الحين'))}
          onPressed={() =>
            void mainTabsController.add({ type: 'MainTabSelected', index: tabIndex.categories })
          }
        />
      </div>
    </HeaderPage>
  );
}
