import { useRef, type MouseEvent, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './code_pages.module.css';

/** No code comes sooner: a second tap within that time is the same wish, and each code ends the one before. */
const fastestCodeMilliseconds = 1500;

/** For members who wait for a code that doesn't come. */
export function ResendRow({ onResend }: { onResend: () => void }): ReactNode {
  const lastTap = useRef(-Infinity);

  function resend({ timeStamp }: MouseEvent): void {
    if (timeStamp - lastTap.current < fastestCodeMilliseconds) return;
    lastTap.current = timeStamp;
    onResend();
  }

  return (
    <div className={styles.resend}>
      <p className={text.inkRegular14}>{pair('Did not receive OTP?', 'لم تصلك رسالة OTP؟')}</p>
      <button
        type="button"
        className={styles.resendButton}
        // The code's field keeps the focus: only so the phone offers the new code.
        onMouseDown={(event) => event.preventDefault()}
        onClick={resend}
        data-easy-tap
      >
        {pair('Resend Now', 'إعادة الإرسال الآن')}
      </button>
    </div>
  );
}
