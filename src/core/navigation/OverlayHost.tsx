/*
 * Draws the `overlays` and `bars` kept in the navigation stack, and is drawn again when they
 * change. A frame takes itself through its life: it may wait unseen, glides in, and once its entry
 * is marked `leaving` glides out and only then takes that entry from the stack. Which sheets are
 * hidden or inert follows from the order of the open pages. Bars wait in line: the first is drawn,
 * and its removal lets the next one in.
 */
import {
  useCallback,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
  type ReactNode,
} from 'react';

import { useLanguage } from '../language.ts';
import { useDragDown } from './drag_down.ts';
import { DrawingBoundary } from './DrawingBoundary.tsx';
import { useFocusOfPage } from './focus_of_page.ts';
import { glide, prefersStillness, startSide } from './motion.ts';
import { useNameByTitle } from './named_by_title.ts';
import styles from './OverlayHost.module.css';
import {
  changeStack,
  closeBar,
  closeOverlay,
  currentStack,
  layerOf,
  openRoutes,
  topRoute,
  watchStack,
  type Bar,
  type Overlay,
} from './stack.ts';

const barStaysMilliseconds = 3000;
/**
 * Counted twice: once on top of the stay, so a bar closes 3000 + 1000 = 4000 ms after it was
 * mounted, and once for its leaving. The style sheet gets the same number as `--glide`.
 */
const barGlidesMilliseconds = 1000;
const sheetLeavesMilliseconds = 200;
const lateMilliseconds = 200;

interface OverlayHostProps {
  /** Stands for the content of a sheet or dialog that could not be drawn. */
  brokenContent: (close: () => void) => ReactNode;
}

/** Draws the sheets and dialogs that belong to the page on top, and one notice bar at a time. */
export function OverlayHost({ brokenContent }: OverlayHostProps): ReactNode {
  const { overlays, bars } = useSyncExternalStore(watchStack, currentStack);
  useLanguage();
  const topKey = topRoute()?.key ?? null;
  // A sheet on its way out no longer counts: with B above A, A can be used as soon as B is
  // leaving, while B still glides.
  const uppermost = overlays.findLast((each) => !each.leaving && each.routeKey === topKey);
  // The page on top slides over the sheets of the one below, as over that page itself, also under a finger.
  const coveredKey = openRoutes().at(-2)?.key;
  const [bar] = bars;

  return (
    <>
      {overlays.map((overlay) => (
        <OverlayFrame
          key={overlay.key}
          overlay={overlay}
          brokenContent={brokenContent}
          isHidden={!overlay.leaving && overlay.routeKey !== topKey && overlay.routeKey !== coveredKey}
          isInert={overlay !== uppermost}
        />
      ))}
      {bar && <BarFrame key={bar.key} bar={bar} />}
    </>
  );
}

interface OverlayFrameProps extends OverlayHostProps {
  overlay: Overlay;
  /**
   * Its page is neither the top one nor the one just below. A leaving overlay is never hidden, or
   * its glide would be lost from sight.
   */
  isHidden: boolean;
  isInert: boolean;
}

function OverlayFrame({ overlay, brokenContent, isHidden, isInert }: OverlayFrameProps): ReactNode {
  const { key, kind, leaving, label, ground, barrierColor, refusesBack, anchor, appearsAfter } = overlay;
  // A sheet that can be pulled down can also be tapped away, unless `dismissible: false` says
  // otherwise; without `draggable`, a tap beside it does nothing by default.
  const { draggable = false, dismissible = draggable } = overlay;
  const panelRef = useRef<HTMLDivElement>(null);
  const barrierRef = useRef<HTMLDivElement>(null);
  const [late, setLate] = useState(overlay.appearsLate ?? false);
  const [isHeldBack, setHeldBack] = useState(appearsAfter !== undefined);
  // Stays the same for a key, since the drag and Escape effects would otherwise set up their
  // listeners again on each render.
  const close = useCallback((result?: unknown) => closeOverlay(key, result), [key]);
  useNameByTitle(panelRef, !late && !label);
  useDragDown(panelRef, kind === 'sheet' && draggable, close);
  useFocusOfPage(panelRef, !isInert);

  // The listener is on the panel, so Escape counts only while the focus is inside;
  // `useFocusOfPage` brings it there.
  useEffect(() => {
    const panel = panelRef.current;
    if (!panel || refusesBack) return;
    const pressKey = ({ key: pressed }: KeyboardEvent): void => {
      if (pressed === 'Escape') close();
    };
    panel.addEventListener('keydown', pressKey);
    return () => panel.removeEventListener('keydown', pressKey);
  }, [refusesBack, close]);

  // Holds back nothing but the timer below, so it matters only together with `appearsLate`: the
  // overlay then shows 200 ms after the promise is fulfilled.
  useEffect(() => void appearsAfter?.then(() => setHeldBack(false)), [appearsAfter]);
  useEffect(() => {
    if (!late || isHeldBack) return;
    const timer = setTimeout(() => setLate(false), lateMilliseconds);
    return () => clearTimeout(timer);
  }, [late, isHeldBack]);

  useLayoutEffect(() => {
    if (panelRef.current && anchor) standAt(panelRef.current, anchor);
  }, [anchor]);

  useLayoutEffect(() => {
    const panel = panelRef.current;
    const barrier = barrierRef.current;
    if (!panel || !barrier || late) return;
    void glide(barrier, 'fade', 'in');
    void glide(panel, kind === 'sheet' ? 'bottom' : 'fade', 'in');
  }, [kind, late]);

  useLayoutEffect(() => {
    const panel = panelRef.current;
    const barrier = barrierRef.current;
    if (!leaving || !panel || !barrier) return;
    // An overlay closed while it was still waiting has never been seen, so it goes without a
    // glide.
    const gone = late
      ? Promise.resolve()
      : Promise.all([
          glide(barrier, 'fade', 'out', sheetLeavesMilliseconds),
          glide(panel, kind === 'sheet' ? 'bottom' : 'fade', 'out', sheetLeavesMilliseconds),
        ]);
    void Promise.resolve(gone).then(() => {
      // The stack is read anew here, as others may have opened or closed during the 200 ms.
      changeStack({ overlays: currentStack().overlays.filter((each) => each.key !== key) });
    });
  }, [leaving, kind, key, late]);

  return (
    <div
      className={styles.overlay}
      style={{ zIndex: layerOf(overlay.routeKey) + 1 }}
      data-kind={kind}
      data-unseen={late}
      hidden={isHidden}
      inert={isInert}
    >
      {/* The back button and Escape close it for those who can't tap beside it. */}
      {/* oxlint-disable-next-line jsx-a11y/no-static-element-interactions, jsx-a11y/click-events-have-key-events */}
      <div
        ref={barrierRef}
        className={styles.barrier}
        data-testid="barrier"
        style={barrierColor ? { background: barrierColor } : undefined}
        onClick={dismissible ? () => close() : undefined}
      />
      <div
        ref={panelRef}
        className={styles.panel}
        data-ground={ground ?? 'white'}
        role="dialog"
        aria-modal
        aria-label={label}
        tabIndex={-1}
      >
        <DrawingBoundary instead={() => brokenContent(close)}>
          <Content draw={() => overlay.content(close)} />
        </DrawingBoundary>
      </div>
    </div>
  );
}

/** A boundary contains only what is drawn below it. */
function Content({ draw }: { draw: () => ReactNode }): ReactNode {
  return draw();
}

/** Below the element where there is room, otherwise above it; their ends are level. */
function standAt(panel: HTMLElement, anchor: Element): void {
  const place = anchor.getBoundingClientRect();
  const around = panel.offsetParent?.getBoundingClientRect();
  if (!around) return;
  // With the anchor from 660 to 700, a panel 200 high and surroundings that end at 844, 700 + 200
  // = 900 doesn't fit, so the top is 660 - 200 = 460.
  const isRoomBelow = place.bottom + panel.offsetHeight <= around.bottom;
  const top = isRoomBelow ? place.bottom : Math.max(place.top - panel.offsetHeight, around.top);
  const left = startSide() === 1 ? place.right - panel.offsetWidth : place.left;
  const furthest = around.right - panel.offsetWidth;
  // Surroundings from 300 to 690 and a panel 250 wide: a left of 500 is held to 690 - 250 = 440,
  // which is 140 px from their edge. A panel wider than they are begins at 0.
  panel.style.inset = `${top - around.top}px auto auto ${Math.max(Math.min(left, furthest) - around.left, 0)}px`;
  Object.assign(panel.style, { position: 'absolute', overflow: 'visible' });
}

function BarFrame({ bar }: { bar: Bar }): ReactNode {
  const ref = useRef<HTMLDivElement>(null);

  useEffect(() => {
    const element = ref.current;
    const close = (): void => closeBar(bar.key);
    const timer = setTimeout(close, barStaysMilliseconds + barGlidesMilliseconds);
    // Whoever has read it gets to the button below it at once.
    element?.addEventListener('click', close);
    return () => {
      clearTimeout(timer);
      element?.removeEventListener('click', close);
    };
  }, [bar.key]);

  useEffect(() => {
    if (!bar.leaving) return;
    // Taking the entry out unmounts this bar, so it waits for the glide, except for those who
    // prefer stillness.
    const timer = setTimeout(
      () => changeStack({ bars: currentStack().bars.filter((each) => each.key !== bar.key) }),
      prefersStillness() ? 0 : barGlidesMilliseconds,
    );
    return () => clearTimeout(timer);
  }, [bar.leaving, bar.key]);

  const duration = { '--glide': `${barGlidesMilliseconds}ms` };
  return (
    <div ref={ref} className={styles.bar} data-leaving={bar.leaving} style={duration} role="alert">
      <DrawingBoundary instead={() => null}>
        <Content draw={bar.content} />
      </DrawingBoundary>
    </div>
  );
}
