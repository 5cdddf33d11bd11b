import { useEffect, useRef, useState, type ReactNode } from 'react';

import { AssetPicture } from '../pictures/AssetPicture.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './CollapsingFrame.module.css';
import { fadeWhenCut, watchScrolledAway } from './scrolled_away.ts';
import { useLightStatusBar } from './status_bar_icons.ts';

interface CollapsingFrameProps {
  /** From below the phone's status bar to where the white body begins: units, or a length of CSS. */
  headerHeight: number | string;
  /** Units by which the body's rounded top reaches up into the header. */
  lipHeight: number;
  /** Shown small between the buttons as soon as the large one is no longer whole. */
  title: string;
  /** The buttons at the top; they stay when the page scrolls. */
  start?: ReactNode;
  end?: ReactNode;
  /** The large title and what belongs to it. One that stands in the body has the mark `data-large-title`. */
  heading: ReactNode;
  /** What becomes of the header once the page has scrolled: white bars may have a line at their foot. */
  foldedTone?: 'orange' | 'white';
  foldedLine?: ReactNode;
  /** A `BottomBar`. */
  footer?: ReactNode;
  children: ReactNode;
}

/** A page that scrolls as a whole: its white body rises over an orange header, of which a narrow bar stays. */
export function CollapsingFrame({
  headerHeight,
  lipHeight,
  title,
  start,
  end,
  heading,
  foldedTone = 'orange',
  foldedLine,
  footer,
  children,
}: CollapsingFrameProps): ReactNode {
  const pageRef = useRef<HTMLDivElement>(null);
  const headerRef = useRef<HTMLElement>(null);
  const titleMarkRef = useRef<HTMLDivElement>(null);
  const [collapsed, setCollapsed] = useState(false);
  const [isCovered, setIsCovered] = useState(false);
  // A white bar has to wait until the white body has reached it.
  const isWhite = isCovered && foldedTone === 'white';
  useLightStatusBar(!isWhite);

  useEffect(() => {
    const [page, header, titleMark] = [pageRef.current, headerRef.current, titleMarkRef.current];
    if (!page || !header || !titleMark) return;
    const barHeight = page.querySelector(`.${styles.strip}`)?.clientHeight ?? 0;
    const largeTitle = page.querySelector<HTMLElement>('[data-large-title]');
    const titleEnd = barHeight + (largeTitle?.offsetHeight ?? 0);
    const stops = [
      watchScrolledAway(largeTitle ?? titleMark, { scroller: page, barHeight: titleEnd }, setCollapsed),
      watchScrolledAway(header, { scroller: page, barHeight }, setIsCovered),
      fadeWhenCut(header.querySelectorAll('p, [data-heading-line]'), { scroller: page, barHeight }),
    ];
    return () => stops.forEach((stop) => stop());
    // The large one in a body comes when it is loaded, together with this one; what stands below it makes the header higher.
  }, [title, headerHeight]);

  const openHeight = typeof headerHeight === 'number' ? `${headerHeight}rem` : headerHeight;
  const sizes = {
    '--header-height': `calc(var(--safe-top) + ${openHeight})`,
    '--lip-height': `${lipHeight}rem`,
  };

  return (
    <div className={styles.frame}>
      <div
        ref={pageRef}
        className={styles.page}
        style={sizes}
        data-collapsed={collapsed && title !== ''}
        data-white-bar={isWhite}
      >
        <div className={styles.ground}>
          <HeaderGround />
        </div>
        {/* The same picture once more, above the body, so that the body disappears below the bar. */}
        <div className={styles.strip}>
          <HeaderGround />
          <div className={styles.line}>{foldedLine}</div>
        </div>
        <div className={styles.bar}>
          {start || <span className={styles.balance} />}
          <span
            // Its lines have room for a member's name in Arabic.
            className={classNames(
              text.whiteBold15,
              text.paragraph,
              text.centred,
              text.twoLines,
              styles.smallTitle,
            )}
            dir="auto"
            aria-hidden
          >
            {title}
          </span>
          {end || <span className={styles.balance} />}
        </div>
        <header ref={headerRef} className={styles.header}>
          <div ref={titleMarkRef} className={styles.titleMark} />
          <div>{heading}</div>
        </header>
        <div className={styles.body}>{children}</div>
      </div>
      {footer}
    </div>
  );
}

function HeaderGround(): ReactNode {
  return <AssetPicture name="images/orange_bg" className={styles.picture} />;
}
