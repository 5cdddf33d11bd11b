import { startTransition, useEffect, useLayoutEffect, useRef, useState, type ReactNode } from 'react';

import { DrawingBoundary } from '#core/navigation/DrawingBoundary.tsx';
import { glide } from '#core/navigation/motion.ts';

import { BrokenPage } from '../feedback/BrokenPage.tsx';
import styles from './FadingPageStack.module.css';
import { SelectedTabContext } from './page_in_sight.ts';

interface FadingPageStackProps {
  /** The selected page. */
  index: number;
  pages: readonly ReactNode[];
}

const fadeMilliseconds = 350;

/**
 * Shows one of several pages. The others stay as they were left, and each fades in when it is selected, over the one
 * before it.
 */
export function FadingPageStack({ index, pages }: FadingPageStackProps): ReactNode {
  // The selected page is drawn first, so that it doesn't wait for those behind it.
  const [othersBuilt, setOthersBuilt] = useState(false);
  useEffect(() => startTransition(() => setOthersBuilt(true)), []);

  const frames = useRef<(HTMLElement | null)[]>([]);
  useEffect(() => {
    // Measuring lays a page out, so that a tap on its tab finds it ready.
    if (othersBuilt) frames.current.forEach((frame) => frame?.firstElementChild?.getClientRects());
  }, [othersBuilt]);

  const [arrived, setArrived] = useState(index);
  useLayoutEffect(() => {
    const frame = frames.current[index];
    if (!frame || index === arrived) return;
    let isCurrent = true;
    void glide(frame, 'fade', 'in', fadeMilliseconds).then(() => isCurrent && setArrived(index));
    return () => {
      isCurrent = false;
    };
  }, [index, arrived]);

  return pages.map((page, position) => (
    <div
      key={position}
      ref={(frame) => void (frames.current[position] = frame)}
      className={styles.page}
      data-selected={position === index}
      data-hidden={position !== index && position !== arrived}
    >
      <SelectedTabContext value={position === index}>
        <DrawingBoundary instead={(redraw) => <BrokenPage onRedraw={redraw} />}>
          {(othersBuilt || position === index) && page}
        </DrawingBoundary>
      </SelectedTabContext>
    </div>
  ));
}
