import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

/** In place of an order's buttons while it can't be loaded again: what they did may be over. */
export function OutOfDateBar({ onRetry }: { onRetry: (() => void) | undefined }): ReactNode {
  return (
    <BottomBar
      start={
        <p className={classNames(text.inkRegular14, text.paragraph)} role="status">
          {pair('This order may be out of date.', 'قد يكون هذا الطلب قد تغيّر.')}
        </p>
      }
    >
      <AppButton width={120} label={pair('Retry', 'اعادة المحاولة')} onPressed={onRetry} />
    </BottomBar>
  );
}
