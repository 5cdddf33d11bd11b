/*
 * Shows a text up to a number of lines and, where it is cut, a link that calls onShowMore. A
 * second, hidden paragraph in the same frame serves for measuring: the effect writes candidates
 * into its two spans, beginningThatFits searches for the longest one that fits, and the result
 * goes into state for the visible paragraph. This happens again when the frame's width changes or
 * a font arrives.
 */
import { useLayoutEffect, useRef, useState, type ReactNode } from 'react';

import { currentTextDirection, pair } from '#core/language.ts';

import { classNames } from '../styles/class_names.ts';
import { text as textStyles, writtenParagraph } from '../styles/text.ts';
import { onFontArrival } from './arrived_fonts.ts';
import { beginningThatFits } from './beginning_that_fits.ts';
import styles from './ShowMoreText.module.css';

interface ShowMoreTextProps {
  text: string;
  maxLines?: number;
  /** One of the text styles. */
  textStyle?: string;
  /** What the link does, such as opening the whole description. */
  onShowMore: () => void;
}

/** A text that is cut where its lines end, with a link to the rest right behind it. */
export function ShowMoreText(props: ShowMoreTextProps): ReactNode {
  const { maxLines = 7, textStyle = textStyles.inkRegular14, onShowMore } = props;
  const whole = props.text.trim();
  const link = `${pair('Show More', 'أظهر المزيد')} >`;
  const lines = classNames(writtenParagraph(whole), styles.text);
  const frameRef = useRef<HTMLDivElement>(null);
  const measureRef = useRef<HTMLParagraphElement>(null);
  const [shown, setShown] = useState(whole);

  useLayoutEffect(() => {
    const [frame, measure] = [frameRef.current, measureRef.current];
    if (!frame || !measure) return;
    const [beginning, more] = measure.children;
    if (!beginning || !more) return;
    const fits = (candidate: string): boolean => {
      // The whole text is measured without the link, so it isn't cut just to make room for one.
      beginning.textContent = candidate === whole ? whole : `${candidate}… `;
      more.textContent = candidate === whole ? '' : link;
      const lineHeight = Number.parseFloat(getComputedStyle(measure).lineHeight);
      // Half a line of tolerance: with 7 lines of 20px the limit is 150px, so 140px fits and an
      // eighth line at 160px doesn't.
      return measure.clientHeight < (maxLines + 0.5) * lineHeight;
    };
    const cut = (): void => {
      setShown(beginningThatFits(whole, fits));
      beginning.textContent = more.textContent = '';
    };
    cut();
    let width = frame.clientWidth;
    const observer = new ResizeObserver(() => {
      // The cut itself can change the frame's height, which is reported too, but only another
      // width moves the line ends.
      if (frame.clientWidth === width) return;
      width = frame.clientWidth;
      cut();
    });
    observer.observe(frame);
    // A font changes the widths of words while the frame may keep its own, and then the observer
    // stays silent.
    const stopWaiting = onFontArrival(cut);
    return () => {
      observer.disconnect();
      stopWaiting();
    };
  }, [whole, link, maxLines]);

  return (
    <div ref={frameRef} className={classNames(textStyle, styles.frame)}>
      <p className={lines} dir="auto">
        {shown}
        {shown !== whole && (
          <>
            {'… '}
            <button
              type="button"
              className={styles.link}
              dir={currentTextDirection()}
              onClick={onShowMore}
              data-easy-tap
            >
              {link}
            </button>
          </>
        )}
      </p>
      <p ref={measureRef} className={classNames(lines, styles.measure)} aria-hidden>
        <span />
        <span className={styles.link} />
      </p>
    </div>
  );
}
