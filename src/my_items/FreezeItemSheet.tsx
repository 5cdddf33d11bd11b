/*
 * Lets a lender pick days in a calendar, or choose for ever, and asks the products controller to
 * freeze the item. Both buttons end in freeze(), which asks for confirmation, sends the event and
 * waits for the controller's answer. Success closes the sheet with true and shows a short notice.
 * A failure leaves the sheet open with the days still chosen, and where requests from renters are
 * waiting it offers to go to them.
 */
import { useState, type ReactNode } from 'react';

import { counted } from '#core/counted_words.ts';
import { addDays, isBefore, isSameDay } from '#core/day_arithmetic.ts';
import { pair, upperLabel } from '#core/language.ts';
import { useMarketTime } from '#core/market_time.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { type PlainDate, readPlainDates } from '#core/plain_date.ts';
import { openLendings } from '#home/destinations.ts';
import { myProductsController } from '#items/my_products_controller.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { ScrollingCalendar } from '#ui_kit/calendar/ScrollingCalendar.tsx';
import { askToConfirm, askWhetherSure } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { showFailure, showSnackbar, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';

import { plannedDays } from './planned_days.ts';
import { hasRequestsToAnswer } from './requests_to_answer.ts';

/** The lender keeps the item from renters: on some days, or for ever. */
export function FreezeItemSheet({ product }: PageArguments<'FreezeItemSheet'>): ReactNode {
  const { close } = usePage<boolean>();
  const { today } = useMarketTime();
  const [tapped, setTapped] = useState<readonly PlainDate[]>([]);
  // Over midnight one may be gone.
  const selectedDays = tapped.filter((day) => !isBefore(day, today));

  // With the 3rd and 4th chosen, a tap on the 4th leaves one other day, fewer than before, so it
  // was a removal. A tap on the 5th leaves both, so the day is added at the end. The list is thus
  // in the order of tapping, not of the calendar.
  function toggle(day: PlainDate): void {
    const others = selectedDays.filter((each) => !isSameDay(each, day));
    setTapped(others.length < selectedDays.length ? others : [...selectedDays, day]);
  }

  // The days are fixed when the button is pressed. What is chosen can't change the request while
  // the question or the loading is open.
  async function freeze(days: readonly PlainDate[] | 'forever'): Promise<void> {
    if (!(await confirmFreezing(days === 'forever'))) return;
    const event = { type: 'ProductFreezeRequested', id: product.id ?? '', days } as const;
    const frozen = await whileLoading(myProductsController.add(event));
    if (frozen.type === 'ProductFrozen') {
      close(true);
      return tellFrozen(days);
    }
    // An answer that is neither success nor failure ends here without a word.
    if (frozen.type !== 'MyProductsFailed') return;
    // A failure without isWanted has nothing to do with waiting requests, so its message is shown
    // and they aren't looked up.
    if (!frozen.isWanted) return showFailure(frozen.message);
    // The offer to answer requests only makes sense if there are some. Otherwise the message is
    // shown with the words that freezing didn't work.
    if (!(await whileLoading(hasRequestsToAnswer(product.id)))) {
      return showFailure(frozen.message, unableToFreezeText());
    }
    // Whoever declines stays on the calendar and can choose other days.
    if (await askToAnswerRequests(frozen.message)) openLendings();
  }

  return (
    <LargeTitlePageFrame
      title={pair('Freeze Item', 'تجميد الغرض')}
      subtitle={pair('Please select the days you want to freeze.', 'يرجى تحديد الأيام التي تريد تجميدها.')}
      footer={
        <BottomBar
          start={
            <TextButton
              label={upperLabel(pair('Freeze Forever', 'تجميد للأبد'))}
              onPressed={() => void freeze('forever')}
            />
          }
        >
          <AppButton
            label={pair('Freeze selected days', 'تجميد أيام محددة')}
            onPressed={selectedDays.length > 0 ? () => void freeze(selectedDays) : undefined}
          />
        </BottomBar>
      }
    >
      <ScrollingCalendar
        first={today}
        last={addDays(today, plannedDays)}
        chosen={selectedDays}
        blocked={readPlainDates(product.nonAvailableDates)}
        onPick={toggle}
      />
    </LargeTitlePageFrame>
  );
}

/** The page that is shown next doesn't tell. The count is for whoever took two days for a period. */
function tellFrozen(days: readonly PlainDate[] | 'forever'): void {
  // Three chosen days are counted as 3, however far apart they lie.
  const period = days === 'forever' ? pair('For ever', 'إلى الأبد') : pair(...counted(days.length, 'day'));
  showSnackbar(pair('Item frozen', 'تم تجميد الغرض'), period);
}

function unableToFreezeText(): string {
  return pair('Unable to freeze', 'غير قادر على التجميد');
}

/** Renters were faster. What exactly is in the way, the back end tells. */
function askToAnswerRequests(message: string): Promise<boolean> {
  return askToConfirm({
    icon: 'icons/ic_freeze_failure',
    iconSize: 38,
    title: unableToFreezeText(),
    description: message,
    yes: pair('Go to pending requests', 'اذهب إلى الطلبات قيد الانتظار'),
    no: pair('change date range', 'تغيير التواريخ'),
  });
}

function confirmFreezing(isForever: boolean): Promise<boolean> {
  // Only the description tells the two cases apart; the title is the same for both.
  return askWhetherSure({
    icon: 'icons/ic_freeze',
    title: pair('Freeze Selected Days?', 'تجميد الأيام المحددة؟'),
    description: isForever
      ? pair('Are you sure you want to freeze forever?', 'هل أنت متأكد أنك تريد تجميد غرضك إلى الأبد؟')
      : pair(
          'Are you sure you want to freeze the selected days?',
          'هل أنت متأكد أنك تريد تجميد الأيام المختارة؟',
        ),
  });
}
