/*
 * Shows the introduction as a row of pages and leads on from it. One index, currentPage, is shared
 * by swiping, the dots, the Next button and the Back action, so all of them stay in step. Skip and
 * Get Started both end in finishIntro, which notes that the introduction was shown and then picks
 * the page that follows.
 */
import { useState, type ReactNode } from 'react';

import type { IntroBanner } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { pair, pairOrOther, upperLabel } from '#core/language.ts';
import { markOnboardingShown, readTrackingPromptShown } from '#core/member_store.ts';
import { replaceAllPages } from '#core/navigation/navigation.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { isIos } from '#platform/platform_name.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { SwipePages } from '#ui_kit/frames/SwipePages.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './IntroScreen.module.css';

/**
 * Taken in turn by page index: a fourth page has index 3, and 3 % 3 = 0 gives it the first picture
 * again.
 */
const pictures = ['images/onboarding1', 'images/onboarding2', 'images/onboarding3'];

/** What the app is about, in a few pages to swipe through. Their texts come from the back end. */
export function IntroScreen(): ReactNode {
  const [currentPage, setCurrentPage] = useState(0);
  const banners = appValues.configuredBanners;
  // Without any text there is still a picture, and the way on.
  const pages = banners.length > 0 ? banners.map(drawPage) : [drawPage(undefined, 0)];

  // The returned value tells whether Back was used up here. On page index 2 it moves to 1 and
  // returns true; on the first page it returns false and leaves Back to the page stack.
  useBackAction(() => {
    if (currentPage > 0) setCurrentPage(currentPage - 1);
    return currentPage > 0;
  });

  // Skip and Next are drawn up to the last page but one. With a single page the index 0 is already
  // the last, so Get Started shows at once.
  return (
    <div className={styles.intro}>
      <SwipePages pages={pages} current={currentPage} onPage={setCurrentPage} />
      <PageDots count={pages.length} current={currentPage} />
      {currentPage < pages.length - 1 ? (
        <div className={styles.steps}>
          <button
            type="button"
            className={classNames(text.brandBold16, text.capitals)}
            onClick={finishIntro}
            data-easy-tap
          >
            {upperLabel(pair('Skip', 'تخطى'))}
          </button>
          <AppButton
            // Another button for each page, or a second tap would leave one out.
            key={currentPage}
            label={pair('Next', 'التالي')}
            width={113}
            onPressed={() => setCurrentPage(currentPage + 1)}
          />
        </div>
      ) : (
        <AppButton label={pair('Get Started', 'ابدأ')} onPressed={finishIntro} className={styles.start} />
      )}
    </div>
  );
}

/**
 * The banner may be undefined, when the back end has sent none; the picture depends on the index
 * alone and is drawn all the same.
 */
function drawPage(banner: IntroBanner | undefined, index: number): ReactNode {
  return (
    <section className={styles.page}>
      <AssetPicture name={pictures[index % pictures.length] ?? ''} className={styles.picture} mirrored />
      <h1 className={classNames(text.brandBold22, text.headline, text.centred)}>
        {pairOrOther(banner?.title, banner?.arabicTitle)}
      </h1>
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred)}>
        {pairOrOther(banner?.subtitle, banner?.arabicSubTitle)}
      </p>
    </section>
  );
}

/**
 * The dots are one picture to a screen reader, with a label that counts from one: index 1 of 3
 * reads "Page 2 of 3".
 */
function PageDots({ count, current }: { count: number; current: number }): ReactNode {
  return (
    <div
      className={styles.dots}
      role="img"
      aria-label={pair(`Page ${current + 1} of ${count}`, `الصفحة ${current + 1} من ${count}`)}
    >
      {Array.from({ length: count }, (_, index) => (
        <span key={index} data-current={index === current} />
      ))}
    </div>
  );
}

/**
 * Replaces the whole stack at the end, so Back doesn't lead into the introduction again.
 */
async function finishIntro(): Promise<void> {
  await markOnboardingShown();
  // The stored mark is read on iOS only; elsewhere the first half is false and the tracking page
  // is skipped.
  const asksForTracking = isIos() && !(await readTrackingPromptShown());
  replaceAllPages(asksForTracking ? 'TrackingPromptScreen' : 'WelcomeScreen');
}
