/*
 * Shows a guided tour of four slides over the home page, each with an arrow, an icon and a short
 * explanation. The current step is held in one observable outside the component; buttons, swipes
 * and the back action change it through goToTourStep, and the walkthrough renders again from it.
 * The last button stores that the tour was shown and then lowers the flag for it. Copies of the
 * search bar and the tab bar give the arrows something to point at, but don't react themselves.
 */
import Search from 'lucide-react/icons/search';
import { useEffect, useRef, type PointerEvent, type ReactNode } from 'react';

import { homeCoachMarksFlag } from '#core/hints.ts';
import { currentTextDirection, pair } from '#core/language.ts';
import { markHomeCoachMarksShown } from '#core/member_store.ts';
import { useBackAction } from '#core/navigation/PageStack.tsx';
import { ObservableValue, useObservable } from '#core/observable.ts';
import { tabIndex } from '#home/main_tabs_controller.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './CoachMarksWalkthrough.module.css';
import { TabBar } from './TabBar.tsx';

/**
 * The name also picks the slide's pictures: "search" leads to icons/search_arrow and
 * icons/search_icon.
 */
interface Slide {
  /** What it explains; the style sheet leads its arrow there. */
  name: 'search' | 'category' | 'post' | 'rental';
  /**
   * A function, so that the language is chosen when the slide is drawn and not when the module
   * loads.
   */
  words: () => string;
}

/**
 * The order here is the order of the tour: a step is an index into this list.
 */
const slides: readonly Slide[] = [
  {
    name: 'search',
    words: () => pair('Search for the item you want to rent here!', 'ابحث عن الغرض الذي تريد استئجاره هنا!'),
  },
  {
    name: 'category',
    words: () =>
      pair(
        'Not sure what you can rent? Take a look at our categories to discover hundreds of items to rent.',
        'لست متأكدًا مما يمكنك استئجاره؟ ألق نظرة على فئاتنا لاكتشاف مئات الأغراض للإيجار.',
      ),
  },
  {
    name: 'post',
    words: () => pair('Add your items free of charge on Zumbal!', 'أضف أغراضك مجانا على زمبال!'),
  },
  {
    name: 'rental',
    words: () => pair('Quick access to organize your rentals', 'الوصول سريعا لتنظيم الايجارات الخاصة بك'),
  },
];

/** 0 to 3. */
const coachMarkStep = new ObservableValue<number>(0);

/**
 * In CSS pixels along the horizontal; a shorter movement counts as a tap or a slip.
 */
const leastSwipe = 40;

/** Shows a new installation around, until "Got it". It lies over the tabs, which wait beneath it. */
export function CoachMarksWalkthrough(): ReactNode {
  const step = useObservable(coachMarkStep) ?? 0;
  // May ask for step -1 or 4 at the ends of the tour; goToTourStep ignores those.
  const swipe = useSwipe((direction) => goToTourStep(step + direction));
  const tourRef = useRef<HTMLDivElement>(null);

  // Goes back one slide and gives true for that. On the first slide there is nothing to go back
  // to, so it gives false.
  useBackAction(() => {
    if (step === 0) return false;
    goToTourStep(step - 1);
    return true;
  });

  // The button that led to this step may have gone with the last one.
  useEffect(() => {
    // Looks for a focused element in the tour that isn't inside an inert part. After "Next" on the
    // first slide, that button lies in a slide that has become inert, so the dialog itself takes
    // the focus. "Back" from step 3 to 2 keeps its button, and the focus stays there. Scrolling is
    // prevented, as the focus alone shouldn't move the view.
    const tour = tourRef.current;
    if (!tour?.querySelector(':focus:not([inert] *)')) tour?.focus({ preventScroll: true });
  }, [step]);

  // All slides stay in the page and the style sheet gets the step as a variable; inert keeps focus
  // and taps away from those that aren't current. The tab bar is inert as well, so its empty
  // handlers are never reached by a tap.
  return (
    <div
      ref={tourRef}
      className={styles.walkthrough}
      role="dialog"
      aria-modal
      // With each step the focus comes back here, and what is new is said.
      aria-label={`${pair('Welcome', 'أهلا بك')}: ${slides[step]?.words() ?? ''}`}
      tabIndex={-1}
    >
      <div className={styles.track} style={{ '--step': step }} {...swipe}>
        {slides.map((slide, index) => (
          <section key={slide.name} className={styles.slide} data-name={slide.name} inert={index !== step}>
            {slide.name === 'search' && <SearchBarCopy />}
            <AssetPicture name={`icons/${slide.name}_arrow`} className={styles.arrow} mirrored />
            <div className={styles.explanation}>
              <AssetPicture name={`icons/${slide.name}_icon`} className={styles.icon} />
              <p className={classNames(text.whiteBold15, text.centred, styles.words)}>{slide.words()}</p>
              {index === 0 && (
                <AppButton label={pair('Next', 'التالي')} width={100} onPressed={() => goToTourStep(1)} />
              )}
            </div>
          </section>
        ))}
      </div>
      <div inert>
        <TabBar selected={tabIndex.home} onTabTapped={() => {}} onPostTapped={() => {}} />
      </div>
      <TourButtons step={step} />
      <TourDots step={step} />
    </div>
  );
}

/**
 * A step without a slide changes nothing: a swipe past the last one doesn't finish the tour, only
 * its button does.
 */
function goToTourStep(step: number): void {
  if (!slides[step]) return;
  coachMarkStep.publish(step);
}

/**
 * The flag is lowered only once the mark is stored. If storing fails, the tour stays open.
 */
async function finishHomeTour(): Promise<void> {
  await markHomeCoachMarksShown();
  homeCoachMarksFlag.publish(false);
}

/** A copy of the home page's search bar, on the very place of it. */
function SearchBarCopy(): ReactNode {
  return (
    <div className={styles.searchBar}>
      <span className={classNames(text.greyRegular14, styles.searchPrompt)}>
        {pair('What items would you like to rent?', 'ما هو الغرض الذي تريد استئجاره؟')}
      </span>
      <Search size="20rem" strokeWidth={2.4} aria-hidden />
    </div>
  );
}

function TourButtons({ step }: { step: number }): ReactNode {
  // The first slide has its own "Next" within its explanation and no slide before it.
  if (step === 0) return null;
  // Decides both the label and the action: at step 3 of 0 to 3 the button finishes the tour
  // instead of moving on.
  const isLast = step === slides.length - 1;
  return (
    <div className={styles.buttons}>
      <AppButton
        label={pair('Back', 'العودة')}
        labelStyle={text.whiteBold13}
        width={100}
        className={styles.back}
        onPressed={() => goToTourStep(step - 1)}
      />
      <AppButton
        // Another button for each step, or a second tap would leave one out.
        key={step}
        label={pair(isLast ? 'Got it' : 'Next', 'التالي')}
        width={100}
        onPressed={isLast ? () => void finishHomeTour() : () => goToTourStep(step + 1)}
      />
    </div>
  );
}

/**
 * Hidden from screen readers, which get the slide's words from the dialog's label.
 */
function TourDots({ step }: { step: number }): ReactNode {
  return (
    <div className={styles.dots} aria-hidden>
      {slides.map(({ name }, index) => (
        <span key={name} data-current={index === step} />
      ))}
    </div>
  );
}

/** Tells of a swipe across the screen: 1 towards the next slide, -1 back. */
function useSwipe(onSwipe: (direction: 1 | -1) => void) {
  // A ref, because the starting point has to outlast renders but needn't cause one.
  const start = useRef(0);
  return {
    onPointerDown(event: PointerEvent) {
      start.current = event.clientX;
    },
    onPointerUp(event: PointerEvent) {
      // Turned round for right-to-left text, where the next slide lies on the other side. From 300
      // to 240 the finger moves by -60: in English that is 1, the next slide; in Arabic it becomes
      // 60 and gives -1, back. From 300 to 270 is only 30 and does nothing.
      const moved = (event.clientX - start.current) * (currentTextDirection() === 'rtl' ? -1 : 1);
      if (Math.abs(moved) >= leastSwipe) onSwipe(moved < 0 ? 1 : -1);
    },
  };
}
