/*
 * Asks the back end for a lender's insights by month or by year and draws one of two layouts. With
 * items to report on, or while years are asked for, the reader gets total revenue, a chart,
 * figures and a card per item; otherwise an invitation to add items with dashes for figures. The
 * interval, the loading state and the numbers of the chart come from one useByInterval call, and a
 * choice made in the chart goes back to it through `choose`. The answer may be null, so the parts
 * read it with optional chaining and pass the gap on to the pieces that draw it.
 */
import CalendarCheck from 'lucide-react/icons/calendar-check';
import CalendarDays from 'lucide-react/icons/calendar-days';
import ChartColumn from 'lucide-react/icons/chart-column';
import CircleCheck from 'lucide-react/icons/circle-check';
import Coins from 'lucide-react/icons/coins';
import HandCoins from 'lucide-react/icons/hand-coins';
import LayoutGrid from 'lucide-react/icons/layout-grid';
import Package from 'lucide-react/icons/package';
import Trophy from 'lucide-react/icons/trophy';
import type { ReactNode } from 'react';

import { callBackend } from '#backend/client.ts';
import type { InsightSummary, UserInsights } from '#backend/models/insights.ts';
import { appValues } from '#core/app_values.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { CollapsingHeaderPage } from '#ui_kit/frames/CollapsingHeaderPage.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { useByInterval } from './by_interval.ts';
import { EarningsByPeriod } from './EarningsByPeriod.tsx';
import { countText, FigureTiles, Money, type Figure } from './figures.tsx';
import styles from './InsightsPage.module.css';
import { ItemPerformanceCard } from './ItemPerformanceCard.tsx';
import { MostRentedItems } from './MostRentedItems.tsx';

/** What a lender has earned, and with which items. */
export function InsightsPage(): ReactNode {
  // The body takes its interval from the argument `asked`, so the request doesn't depend on what
  // this render holds in `interval`. `page` feeds LoadedView and `chosen` feeds the chart: when a
  // change to years is refused, the figures below the chart stay on screen.
  const { interval, page, chosen, choose } = useByInterval((asked) =>
    callBackend('getUserInsights', { body: { interval: asked } }),
  );
  // A null answer, missing products and an empty list all count as having no items. By month,
  // `products: []` leads to EmptyDashboard; by year the same answer keeps the full layout with its
  // chart. EmptyDashboard has no interval choice, so without the second condition a reader who
  // picked years could not return to the months from there.
  return (
    <CollapsingHeaderPage headerHeight={166} title={pair('Insights', 'تقارير')} showBack>
      <LoadedView loading={page}>
        {(insights) =>
          // A choice of years without any item must leave the way back to the months.
          insights?.products?.length || interval === 'year' ? (
            <div className={styles.page}>
              <section className={styles.revenue}>
                <span className={styles.coins}>
                  <HandCoins size="30rem" strokeWidth={2} aria-hidden />
                </span>
                <Money
                  size="large"
                  amount={insights?.totalAmount}
                  label={pair('Total Revenue', 'إجمالي الإيرادات')}
                />
              </section>
              <EarningsByPeriod
                total={insights?.totalAmount}
                numbers={chosen}
                interval={interval}
                onChoose={choose}
              />
              <Dashboard insights={insights} />
            </div>
          ) : (
            <EmptyDashboard insights={insights} />
          )
        }
      </LoadedView>
    </CollapsingHeaderPage>
  );
}

/**
 * Stays in place even when `insights` is null or a year has no items: the figures are then built
 * from null, the list is empty, and the button to all items is still offered. MostRentedItems
 * takes null as nothing to show and leaves its section out.
 */
function Dashboard({ insights }: { insights: UserInsights | null }): ReactNode {
  // The index serves as key for an item without an id, so two such items in one list still get
  // different keys.
  return (
    <div className={styles.sections}>
      <section>
        <h2 className={text.inkBold17}>{pair('Rental Insights', 'تقارير الايجار')}</h2>
        <FigureTiles figures={rentalFigures(insights?.details ?? null)} />
      </section>
      <section>
        <h2 className={text.inkBold17}>{pair('Item Analytics', 'تقارير الغرض')}</h2>
        <ul className={styles.items}>
          {insights?.products?.map((item, index) => (
            <li key={item.productId ?? index}>
              <ItemPerformanceCard item={item} />
            </li>
          ))}
        </ul>
        <AppButton
          tone="light"
          label={pair('View All Items', 'عرض كل الاغراض')}
          onPressed={() => void pushPage('ItemAnalyticsPage')}
        />
      </section>
      <MostRentedItems items={insights?.mostRented ?? null} />
    </div>
  );
}

/**
 * Gives the same five tiles in the same order whatever is missing, so the grid keeps its shape. A
 * missing name or category becomes an empty string. The rate is compared with null instead of
 * tested for truth: a rate of 0 reads "0%", while a missing one leaves the tile blank, without a
 * lone percent sign.
 */
function rentalFigures(details: InsightSummary | null): readonly Figure[] {
  return [
    {
      Icon: CalendarCheck,
      value: countText(details?.numberOfRentals),
      label: pair('Total num. of rentals', 'عدد الايجارات'),
    },
    {
      Icon: Package,
      value: countText(details?.numberOfItems),
      label: pair('Total num. of items', 'عدد الاغراض'),
    },
    {
      Icon: CircleCheck,
      value: details?.acceptedRentalsRate == null ? '' : `${formatThousands(details.acceptedRentalsRate)}%`,
      label: pair('Accepted rental rate', 'معدل الإيجارات المقبولة'),
    },
    {
      Icon: LayoutGrid,
      value: details?.favoriteCategory ?? '',
      label: pair('Favorite category', 'الفئة المفضلة'),
    },
    {
      Icon: Trophy,
      value: details?.topPerformingItemName ?? '',
      label: pair('Top performing Item', 'الغرض الأفضل أداءً'),
    },
  ];
}

/** For members who have lent nothing yet. */
function EmptyDashboard({ insights }: { insights: UserInsights | null }): ReactNode {
  // Three of the four tiles share this text, a dash where the amount would be. It is built inside
  // the component, as the labels are, so `pair` runs at each render and not once when the module
  // loads.
  const currency = `- ${appValues.currencyCode}`;
  const figures: readonly Figure[] = [
    { Icon: Coins, value: currency, label: pair('Avg. daily price', 'متوسط السعر اليومي') },
    {
      Icon: CalendarDays,
      value: `- ${pair('Days', 'أيام')}`,
      label: pair('Min. rental period', 'الحد الادنى لمدة الايجار'),
    },
    {
      Icon: ChartColumn,
      value: currency,
      label: pair('Avg. monthly revenue per lender', 'معدل الإيرادات لكل مؤجر في الشهر'),
    },
    { Icon: HandCoins, value: currency, label: pair('Avg. transaction value', 'معدل قيمة الايجار') },
  ];
  // The total and the most rented items still come from the answer here, as both can be there for
  // a member without items. Just the four tiles are fixed text.
  return (
    <div className={styles.page}>
      <p className={classNames(text.inkRegular15, text.paragraph, styles.invitation)}>
        {pair(
          'You don’t have any rentals yet. Add your items to make some extra cash!',
          'ليس لديك أي عملية تأجير حتى الآن. أضف أغراضك وابدأ في جني الأموال.',
        )}
      </p>
      <section className={styles.nothingEarned}>
        <Money amount={insights?.totalAmount} label={pair('Total amount earned', 'إجمالي المبلغ المكتسب')} />
      </section>
      <div className={styles.sections}>
        <section>
          <h2 className={text.inkBold17}>{pair('Rental Insights', 'تقارير الايجار')}</h2>
          <FigureTiles figures={figures} />
        </section>
        <MostRentedItems items={insights?.mostRented ?? null} />
      </div>
    </div>
  );
}
