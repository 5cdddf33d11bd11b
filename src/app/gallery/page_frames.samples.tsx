/*
 * Shows whole page frames, each inside a frame of a phone's size, with bars, footers and enough
 * content to scroll. The frames receive their parts as props: an action or closing button for the
 * top, a BottomBar for the footer, and children for the body. Most handlers do nothing, and
 * amounts and step numbers are fixed, so what is on view is the layout and how it folds while
 * scrolling.
 */
import type { ReactNode } from 'react';

import { addDays } from '#core/day_arithmetic.ts';
import { pair, upperLabel } from '#core/language.ts';
import { marketTime } from '#core/market_time.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { MoreMenu } from '#ui_kit/buttons/MoreMenu.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { ScrollingCalendar } from '#ui_kit/calendar/ScrollingCalendar.tsx';
import { LoadingPage } from '#ui_kit/feedback/LoadingView.tsx';
import { PoorConnectionPage } from '#ui_kit/feedback/PoorConnectionPage.tsx';
import { BarTotal, BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { HeaderPage } from '#ui_kit/frames/HeaderPage.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { PlainPage } from '#ui_kit/frames/PlainPage.tsx';
import { StepPage } from '#ui_kit/frames/StepPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { PhoneFrame } from './SampleFrames.tsx';

const nothing = (): void => {};
/**
 * The second entry names onChosen but leaves it undefined, which shows an entry that cannot be
 * chosen beside one that can.
 */
const entries = [
  { label: 'Rename List', onChosen: nothing },
  { label: 'Delete List', onChosen: undefined },
];

/**
 * Called by three samples, and called during render rather than kept as a constant, so that pair
 * is asked each time.
 */
function sampleRows(): ReactNode {
  // Thirty rows have 30 × 32 = 960rem of padding alone, enough to give a folding bar something to
  // scroll. The index will do as a key because the rows are never reordered or removed.
  return Array.from({ length: 30 }, (_, index) => (
    <p key={index} className={text.inkRegular15} style={{ padding: '16rem 20rem' }}>
      {pair('Row', 'صف')} {index + 1}
    </p>
  ));
}

/**
 * The title mixes Arabic, Latin and digits whatever the language, to show how a long line with
 * both directions wraps and folds. The sticky header is passed apart from the rows, because it has
 * to stay in sight while they scroll away.
 */
export function PageAppBarSamples(): ReactNode {
  return (
    <PhoneFrame>
      <PageAppBar
        expandedHeight={180}
        title="رحلة Camping weekend إلى Red Sea Jeddah 2027"
        subtitle={pair('12 items', '12 غرضًا')}
        action={<MoreMenu entries={entries} />}
        stickyHeader={
          <p className={text.inkBold15} style={{ padding: '16rem 20rem' }}>
            {pair('All items', 'كل الأغراض')}
          </p>
        }
      >
        {sampleRows()}
      </PageAppBar>
    </PhoneFrame>
  );
}

/**
 * Shows the back and closing buttons together. "Continue" has no onPressed and so appears
 * disabled.
 */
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
          <AppButton label={pair('Continue', 'متابعة')} />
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

export function StepPageSamples(): ReactNode {
  // The calendar has no chosen range and ignores picks, so the 17 days and the 745 in the footer
  // are fixed texts that don't follow it. Its last day is counted from today, so the calendar
  // covers the same stretch whenever it is opened.
  return (
    <PhoneFrame>
      <StepPage
        title={pair('Choose Rental Period', 'اختر فترة الايجار')}
        step={{ number: 2, total: 6 }}
        end={<CloseButton onPressed={nothing} />}
        footer={
          <BottomBar start={<BarTotal caption={pair('17 selected days', '17 يوماً')} amount={745} />}>
            <AppButton label={pair('Choose Delivery Method', 'اختر طرق التوصيل')} onPressed={nothing} />
          </BottomBar>
        }
      >
        <ScrollingCalendar
          first={marketTime().today}
          last={addDays(marketTime().today, 90)}
          onPick={nothing}
        />
      </StepPage>
    </PhoneFrame>
  );
}

/**
 * Differs from the other step page in its white folded bar, and in having text buttons where that
 * one has a closing icon and a total. The main button gets a fixed width to leave room for
 * "Preview Item" beside it.
 */
export function WhiteFoldingStepSamples(): ReactNode {
  return (
    <PhoneFrame>
      <StepPage
        title={pair('Price your item', 'حدد سعر غرضك')}
        step={{ number: 5, total: 9 }}
        end={<TextButton label={upperLabel(pair('Save and Exit', 'حفظ وخروج'))} onPressed={nothing} />}
        foldedTone="white"
        footer={
          <BottomBar
            start={<TextButton label={upperLabel(pair('Preview Item', 'عرض الغرض'))} onPressed={nothing} />}
          >
            <AppButton label={pair('Upload photos', 'تحميل صور')} width={169} onPressed={nothing} />
          </BottomBar>
        }
      >
        {sampleRows()}
      </StepPage>
    </PhoneFrame>
  );
}

/**
 * Leaves out the bar's start, so the two buttons have the footer to themselves.
 */
export function PlainPageSamples(): ReactNode {
  return (
    <PhoneFrame>
      <PlainPage
        end={<CloseButton onPressed={nothing} />}
        footer={
          <BottomBar>
            <AppButton label={pair('Confirm Return', 'تأكيد الإرجاع')} onPressed={nothing} />
            <AppButton label={pair('Extend Dates', 'تمديد التواريخ')} onPressed={nothing} />
          </BottomBar>
        }
      >
        {sampleRows()}
      </PlainPage>
    </PhoneFrame>
  );
}
