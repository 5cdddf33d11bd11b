/*
 * Offers the three ways into the app: a new account, signing in, or looking around as a guest. The
 * first two put a page on top, so Back returns here, while exploring swaps the whole stack for the
 * tabs.
 */
import type { ReactNode } from 'react';

import { trackApplicationExplored } from '#core/analytics_events.ts';
import { pair, upperLabel } from '#core/language.ts';
import { pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './WelcomeScreen.module.css';

/** Where visitors start, and members come back to when they sign out. */
export function WelcomeScreen(): ReactNode {
  return (
    <div className={styles.page}>
      <h1 className={text.brandBold22}>{pair('Welcome to Zumbal', 'أهلا بك في زمبال')}</h1>
      <p className={classNames(text.inkRegular15, styles.claim)}>
        {pair('Your online renting space: rent and lend any item', 'منصة تأجير: أجّر واستأجر أي غرض')}
      </p>
      <AssetPicture name="images/welcome_img" className={styles.picture} />
      <AppButton
        label={pair('New to Zumbal? Create an account', 'مستخدم جديد؟ انشئ حساب')}
        onPressed={() => pushPage('AccountTypeScreen')}
      />
      <AppButton
        label={pair('Have an account? Sign in', 'هل لديك حساب؟ سجل دخول')}
        tone="light"
        onPressed={() => pushPage('SignInScreen')}
      />
      <button
        type="button"
        className={classNames(text.brandBold13, text.capitals, styles.explore)}
        onClick={explore}
        data-easy-tap
      >
        {upperLabel(pair('Explore The App', 'اكتشف التطبيق'))}
      </button>
    </div>
  );
}

/**
 * Enters the tabs without a session. Since MainShell is open from then on, enterAsMember can later
 * close just the visitors' pages and leave the guest where they were.
 */
function explore(): void {
  // Plain analytics: the result isn't used, and the tabs open right after the call.
  trackApplicationExplored();
  replaceAllPages('MainShell');
}
