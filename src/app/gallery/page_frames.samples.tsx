import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';
import { ListMenu } from '#ui_kit/buttons/ListMenu.tsx';
import { LoadingPage } from '#ui_kit/feedback/LoadingView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { PoorConnectionPage } from '#ui_kit/feedback/PoorConnectionPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { PhoneFrame } from './SampleFrames.tsx';

const nothing = (): void => {};

export function PageAppBarSamples(): ReactNode {
  const rows = Array.from({ length: 30 }, (_, index) => (
    <p key={index} className={text.inkRegular15} style={{ padding: '16rem 20rem' }}>
      {pair('Row', 'صف')} {index + 1}
    </p>
  ));
  return (
    <PhoneFrame>
      <PageAppBar
        expandedHeight={180}
        title={pair('Weekend trips', 'رحلات نهاية الأسبوع')}
        subtitle={pair('12 items', '12 غرضًا')}
        action={<ListMenu onRename={nothing} onDelete={nothing} />}
        stickyHeader={
          <p className={text.inkBold15} style={{ padding: '16rem 20rem' }}>
            {pair('All items', 'كل الأغراض')}
          </p>
        }
      >
        {rows}
      </PageAppBar>
    </PhoneFrame>
  );
}

export function HeaderPageSamples(): ReactNode {
  return (
    <PhoneFrame>
      <HeaderPage
        title={pair('Verify Email', 'تأكيد البريد الإلكتروني')}
        subtitle={pair('We have sent you a code', 'لقد أرسلنا لك رمزًا')}
        showBack
        showClose
      >
        <div style={{ padding: '40rem 20rem' }}>
          <p className={classNames(text.inkRegular15, text.paragraph)}>
            {pair('Enter the six digits here.', 'أدخل الأرقام الستة هنا.')}
          </p>
          <AppButton label={upperLabel(pair('Continue', 'متابعة'))} />
        </div>
      </HeaderPage>
    </PhoneFrame>
  );
}

export function PoorConnectionPageSamples(): ReactNode {
  return (
    <PhoneFrame>
      <PoorConnectionPage onRetry={nothing} />
    </PhoneFrame>
  );
}

export function LoadingPageSamples(): ReactNode {
  return (
    <PhoneFrame>
      <LoadingPage />
    </PhoneFrame>
  );
}
