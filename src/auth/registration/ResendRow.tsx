import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './code_pages.module.css';

/** For members who wait for a code that doesn't come. */
export function ResendRow({ onResend }: { onResend: () => void }): ReactNode {
  return (
    <div className={styles.resend}>
      <p className={text.inkRegular14}>{pair('Did not receive OTP?', 'لم تصلك رسالة OTP؟')}</p>
      <button
        type="button"
        className={styles.resendButton}
        // The code's field keeps the focus: only so the phone offers the new code.
        onMouseDown={(event) => event.preventDefault()}
        onClick={onResend}
        data-easy-tap
      >
        {pair('Resend Now', 'إعادة الإرسال الآن')}
      </button>
    </div>
  );
}
