/*
 * Shows a sheet of advice for handing over an item, with one list for the lender and another for
 * the renter. Both are built from the same bulleted tip and share the one that names the number on
 * which the member will be called.
 */
import type { ReactNode } from 'react';

import { currentMember } from '#core/current_member.ts';
import { pair } from '#core/language.ts';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { showTipsSheet } from '#ui_kit/sheets/TipsSheet.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './DeliveryTips.module.css';

/** What helps both sides when the item changes hands. */
export function showDeliveryTips(side: 'lender' | 'renter'): Promise<void> {
  // The promise is the sheet's own, so a caller may wait for it or, as the tests do, let it go.
  return showTipsSheet(() => (
    <div className={styles.box}>{side === 'lender' ? <LenderTips /> : <RenterTips />}</div>
  ));
}

function LenderTips(): ReactNode {
  // The inner list holds what applies only when a driver brings the item: the call and the scan of
  // the code.
  return (
    <ul className={styles.tips}>
      <Tip>
        {pair(
          'Pack your item well to keep it safe from any delivery damage.',
          'احزم غرضك جيدًا للحفاظ عليه في مأمن من أي ضرر للتسليم.',
        )}
      </Tip>
      <Tip>
        {pair(
          'Take time-stamped photos & video for your item before handing it out & when you receive it back.',
          'التقط صورًا وفيديوهات مختومة بالوقت للغرض الخاص بك قبل تسليمه وعند استعادته.',
        )}
      </Tip>
      <Tip>
        {pair('In case of Zumbal delivery:', 'في حالة توصيل زمبال:')}
        <ul className={styles.tips}>
          <DriverTip />
          <Tip>
            {pair(
              'Driver will ask to scan the QR code when picking up the item. You can find it in your request details on the first day of rental.',
              'سيطلب السائق مسح الرمزً عند التقاط الغرض. يمكنك العثور عليها في تفاصيل طلبك في اليوم الأول من الاستئجار.',
            )}
          </Tip>
        </ul>
      </Tip>
    </ul>
  );
}

function RenterTips(): ReactNode {
  return (
    <ul className={styles.tips}>
      <Tip>
        {pair(
          'Take time-stamped photos & video for your item when you receive it & on the last day. This will help Zumbal team with investigation if the lender raised a dispute.',
          'التقط صورًا وفيديوهات مختومة بالوقت للغرض الخاص بك عند استلامه وفي اليوم الأخير. سيساعد هذا فريق زمبال في التحقيق إذا رفع المؤجر شكوى.',
        )}
      </Tip>
      <DriverTip />
    </ul>
  );
}

/** Without a number there is nothing to tell. */
function DriverTip(): ReactNode {
  // Read once while drawing and not watched, so a number changed later does not by itself redraw
  // an open sheet.
  const mobile = currentMember.value?.mobile;
  // Returning null here leaves out the whole list item, so no bullet stands without words.
  if (!mobile) return null;
  // The fixed direction keeps the plus sign in front of the number in Arabic. The braces are part
  // of the text: +966 50 123 is shown as {+966 50 123}.
  return (
    <Tip>
      {pair('Driver or Zumbal support will reach you on', 'سيتواصل معك السائق أو فريق زمبال على')}{' '}
      <bdi dir="ltr">{`{${mobile}}`}</bdi>
    </Tip>
  );
}

/**
 * The words sit in a div and not in a paragraph, because a tip may hold a list of its own, which
 * HTML does not allow inside p.
 */
function Tip({ children }: { children: ReactNode }): ReactNode {
  return (
    <li className={styles.tip}>
      <AssetPicture name="icons/ic_bullet_pink" width={8} height={8} className={styles.bullet} />
      <div className={classNames(text.inkRegular14, text.paragraph)}>{children}</div>
    </li>
  );
}
