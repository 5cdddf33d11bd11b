/*
 * Ends the account tab with the sign-out button, the social links, the app's version and the legal
 * pages. Signing out passes through a question first, and what happens after a yes can be replaced
 * by the caller through onSignOut. The version is the one part that arrives later, from the
 * device.
 */
import { useEffect, useState, type ReactNode } from 'react';

import { openContentPage } from '#core/content_pages.ts';
import { pair } from '#core/language.ts';
import { isSignedIn } from '#core/session.ts';
import { settings } from '#core/settings.ts';
import { askToSignOut } from '#member/ask_to_sign_out.ts';
import { signOut } from '#member/session.ts';
import { openAddress } from '#platform/address_opener.ts';
import { readAppInformation } from '#platform/app_information.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { text } from '#ui_kit/styles/text.ts';

import styles from './AccountFooter.module.css';

/**
 * Worked out once, when the module loads, and shared by both languages.
 */
const year = new Date().getFullYear();

export interface AccountFooterProps {
  /** Once the member is sure. */
  onSignOut?: () => Promise<void>;
}

/** The way out, and the small print. */
export function AccountFooter({ onSignOut = signOut }: AccountFooterProps): ReactNode {
  // The session is asked during the render and not watched here, so the button comes and goes only
  // when a parent renders the footer again, as AccountTab does.
  return (
    <footer className={styles.footer}>
      {isSignedIn() && (
        <AppButton
          label={pair('Sign Out', 'تسجيل الخروج')}
          onPressed={() => void askWhetherToLeave(onSignOut)}
        />
      )}
      <SocialLinks />
      <Version />
      <div className={styles.pages}>
        <PageLink label={pair('Terms of Use', 'الشروط والأحكام')} page="Terms & Conditions" />
        <PageLink label={pair('Privacy & Policy', 'سياسة الخصوصية')} page="Privacy Policy" />
      </div>
      <p className={text.quietRegular12}>
        {pair(`© ${year} Zumbal. All rights reserved.`, `© ${year} زمبال. جميع الحقوق محفوظة.`)}
      </p>
    </footer>
  );
}

async function askWhetherToLeave(leave: () => Promise<void>): Promise<void> {
  // A no ends here, and leave is not called.
  if (await askToSignOut()) await leave();
}

/**
 * The addresses are taken from the settings at load, and the name serves as both the key and the
 * spoken label.
 */
const socialLinks = [
  { name: 'Instagram', icon: 'icons/ic_insta', address: settings.instagramAddress },
  { name: 'TikTok', icon: 'icons/ic_tiktok', address: settings.tiktokAddress },
  { name: 'WhatsApp', icon: 'icons/ic_whatsapp', address: settings.supportChatAddress },
];

function SocialLinks(): ReactNode {
  // The buttons hold only a picture, so aria-label gives screen readers their name.
  return (
    <div className={styles.social}>
      {socialLinks.map(({ name, icon, address }) => (
        <button
          key={name}
          type="button"
          aria-label={name}
          onClick={() => void openAddress(address)}
          data-easy-tap
        >
          <AssetPicture name={icon} width={20} height={20} />
        </button>
      ))}
    </div>
  );
}

function Version(): ReactNode {
  const [version, setVersion] = useState('');

  // The empty list asks once for each mount. Until the answer comes, the line shows the word for
  // version with nothing after it.
  useEffect(() => {
    void readAppInformation().then((app) => setVersion(app.version));
  }, []);

  return (
    <p className={text.quietRegular12}>
      {pair('Version', 'إصدار')} {version}
    </p>
  );
}

/**
 * The label follows the language, but page is the same English title in both, because it tells
 * openContentPage what to open.
 */
function PageLink({ label, page }: { label: string; page: string }): ReactNode {
  return (
    <button type="button" className={text.brandBold12} onClick={() => openContentPage(page)} data-easy-tap>
      {label}
    </button>
  );
}
