/*
 * Tells the renter that their request went out, then brings them back to the main page. The
 * exported function opens the sheet, waits for it to close and pops the routes down to MainShell,
 * while the component draws the text and passes the button's tap on as the closing call. A caller
 * that awaits the function therefore goes on after the renter has left the sheet.
 */
import ArrowRight from 'lucide-react/icons/arrow-right';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { isStillThereAfter, popUntilRouteNamed } from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './RequestSentSheet.module.css';

/** The request has reached the lender. From here the only way is home. */
export async function showRequestSentSheet(): Promise<void> {
  // Closing carries no value; that it closed is the whole message. As back is refused, the button
  // is the way out that the sheet itself offers.
  const told = showSheet((close) => <RequestSentSheet onHome={() => close()} />, {
    ground: 'none',
    refusesBack: true,
  });
  if (await isStillThereAfter(told)) popUntilRouteNamed('MainShell');
}

function RequestSentSheet({ onHome }: { onHome: () => void }): ReactNode {
  return (
    <div className={styles.sheet}>
      <AssetPicture name="images/request_sent" width={240} height={172} className={styles.picture} />
      <h2 className={classNames(text.brandBold22, text.headline, text.centred)}>
        {pair('Your request has been sent', 'تم ارسال طلبك.')}
      </h2>
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred)}>
        {pair(
          'Please wait for lender acceptance. Keep your notifications on to receive all updates.',
          'يرجى انتظار قبول المؤجر. تأكد من تفعيل الاشعارات ليصلك كل جديد.',
        )}
      </p>
      <AppButton
        label={pair('Go To Home Page', 'العودة الى الصفحة الرئيسية')}
        onPressed={onHome}
        trailingIcon={<ArrowRight size="22rem" strokeWidth={2.4} aria-hidden data-mirrored />}
        className={styles.home}
      />
    </div>
  );
}
