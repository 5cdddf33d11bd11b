/*
 * Shows one item's photo, price, figures, revenue chart and past rentals, all from a single answer
 * that useByInterval asks for by month or year. The product in that answer feeds the header, the
 * tiles and the total above the chart, while the chart takes its numbers from `chosen`. Before the
 * answer is shown, a refusal without a reason is turned into a failure that can be tried again.
 * The full list of rentals is a page of its own, opened with the same product id.
 */
import CalendarCheck from 'lucide-react/icons/calendar-check';
import CalendarDays from 'lucide-react/icons/calendar-days';
import CalendarRange from 'lucide-react/icons/calendar-range';
import ChevronRight from 'lucide-react/icons/chevron-right';
import Coins from 'lucide-react/icons/coins';
import Eye from 'lucide-react/icons/eye';
import HandCoins from 'lucide-react/icons/hand-coins';
import type { ReactNode } from 'react';

import { callBackend } from '#backend/client.ts';
import type { ItemPerformance } from '#backend/models/insights.ts';
import { amountText } from '#core/amount_text.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import type { PageArguments } from '#core/navigation/pages.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { ProductPrice, ProductRating } from '#ui_kit/cards/ProductPrice.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';
import { CutText } from '#ui_kit/texts/CutText.tsx';

import { useByInterval } from './by_interval.ts';
import { EarningsByPeriod } from './EarningsByPeriod.tsx';
import {
  countText,
  viewsLabel,
  daysRentedLabel,
  FigureTiles,
  timesRentedLabel,
  type Figure,
} from './figures.tsx';
import styles from './ItemInsightsPage.module.css';
import { RentalHistoryRow } from './RentalHistoryRow.tsx';

/** How one item does: what it earned and how often it was out. */
export function ItemInsightsPage({ productId }: PageArguments<'ItemInsightsPage'>): ReactNode {
  const { close } = usePage();
  // A refusal without a message becomes `unreachable`, and the reader can retry: in the tests a
  // bare status 400 leads to RETRY. A refusal such as "This item isn’t yours." stays a refusal and
  // offers GO BACK instead. Answers of other kinds pass through untouched.
  const { interval, page, chosen, choose } = useByInterval(async (asked) => {
    const answer = await callBackend('getProductInsightsDetails', { body: { productId, interval: asked } });
    // Only a refusal that names its reason is the last word.
    const mayPass = answer.kind === 'refused' && !answer.reply.message;
    return mayPass ? { kind: 'unreachable', message: answer.message, isAnswered: true } : answer;
  });
  // `onLeave` is wrapped so that `close` is called without arguments, whatever LoadedView may hand
  // to its callback. The chart and the tiles accept a missing product, so an answer without one
  // still draws the page with gaps.
  return (
    <PageAppBar title={pair('Item Analytics', 'تقارير الغرض')}>
      <LoadedView loading={page} onLeave={() => close()}>
        {(insights) => (
          <div className={styles.page}>
            <ItemHeader item={insights?.product ?? null} />
            <div className={styles.section}>
              <FigureTiles figures={figuresOf(insights?.product ?? null)} />
            </div>
            <h2 className={classNames(text.inkBold17, styles.heading)}>
              {pair('Rental Revenue', 'إيرادات الإيجار')}
            </h2>
            <EarningsByPeriod
              total={insights?.product?.totalRevenue}
              numbers={chosen}
              interval={interval}
              onChoose={choose}
            />
            <section className={styles.section}>
              <h2 className={text.inkBold17}>{pair('Rental History', 'الايجارات القديمة')}</h2>
              {insights?.history?.map((entry, index) => (
                <RentalHistoryRow key={entry.orderId ?? index} entry={entry} />
              ))}
              <TextButton
                className={styles.all}
                label={upperLabel(pair('View All Rental History', 'عرض جميع الايجارات القديمة'))}
                icon={<ChevronRight size="16rem" strokeWidth={2.6} aria-hidden data-mirrored />}
                onPressed={() => void pushPage('RentalHistoryPage', { productId })}
              />
            </section>
          </div>
        )}
      </LoadedView>
    </PageAppBar>
  );
}

/**
 * Draws its frame for a null item too, with no title and a price of 0. The daily price is cut and
 * not rounded: 149.9 becomes 149 before the thousands are formatted.
 */
function ItemHeader({ item }: { item: ItemPerformance | null }): ReactNode {
  return (
    <header className={styles.header}>
      <span className={styles.photo}>
        <NetworkImageView url={item?.image ?? null} />
      </span>
      <div className={styles.about}>
        <h1 className={classNames(text.inkBold17, text.headline)}>
          <CutText lines={2}>{item?.title}</CutText>
        </h1>
        <ProductRating rating={item?.rating} />
        <ProductPrice price={formatThousands(Math.trunc(item?.rentalPerDay ?? 0))} />
      </div>
    </header>
  );
}

/**
 * The `?? {}` is needed because taking fields out of null would throw. The null defaults replace
 * undefined alone, so the count and its label get the same null whether the field is absent or the
 * whole item is.
 */
function figuresOf(item: ItemPerformance | null): readonly Figure[] {
  const { timesRented = null, daysRented = null, averageRevenue, averageDaysPerRental, views } = item ?? {};
  // An average revenue that is missing leaves its tile blank, while an average of 0 is still
  // written as an amount. Total revenue has no such check and goes to `amountText` as it comes.
  // The labels for times rented, days rented and views receive the number as well, so the wording
  // can follow it.
  return [
    {
      Icon: HandCoins,
      value: amountText(item?.totalRevenue),
      label: pair('Total amount earned', 'إجمالي المبلغ المكتسب'),
    },
    { Icon: CalendarCheck, value: countText(timesRented), label: timesRentedLabel(timesRented) },
    { Icon: CalendarDays, value: countText(daysRented), label: daysRentedLabel(daysRented) },
    {
      Icon: Coins,
      value: averageRevenue == null ? '' : amountText(averageRevenue),
      label: pair('Avg. revenue per rental', 'معدل الإيرادات لكل إيجار'),
    },
    {
      Icon: CalendarRange,
      value: countText(averageDaysPerRental),
      label: pair('Avg. days per rental', 'معدل عدد الأيام لكل إيجار'),
    },
    { Icon: Eye, value: countText(views), label: viewsLabel(views) },
  ];
}
