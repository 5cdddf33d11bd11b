import Check from 'lucide-react/icons/check';
import ChevronRight from 'lucide-react/icons/chevron-right';
import CircleAlert from 'lucide-react/icons/circle-alert';
import type { ReactNode } from 'react';

import { IconDisc } from '../pictures/IconDisc.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './ListChoiceTile.module.css';

interface ListChoiceTileProps {
  label: string;
  /** One of the text styles; 16 ink when absent. */
  labelStyle?: string;
  /** A second line under the label. */
  detail?: string | null | undefined;
  /** In a disc before the label; 19 to 22 units. */
  icon?: ReactNode;
  /** For rows of which one is chosen: it has a tick. A row without this leads on, and has an arrow. */
  isChosen?: boolean;
  /** Without it the row can't be chosen. Its label or the note says why. */
  onTap?: (() => void) | undefined;
  /** At the end, in place of tick and arrow: "Coming Soon". */
  note?: string | undefined;
  /** More about the choice, below a line. */
  children?: ReactNode;
}

/** A row to choose from a list, as wide as its place. */
export function ListChoiceTile(props: ListChoiceTileProps): ReactNode {
  const { label, labelStyle, detail, icon, isChosen, onTap, note, children } = props;
  return (
    <div className={styles.tile} data-chosen={isChosen} data-disabled={!onTap} data-noted={Boolean(note)}>
      <button type="button" className={styles.row} disabled={!onTap} aria-pressed={isChosen} onClick={onTap}>
        {icon && (
          <IconDisc size={34} className={styles.disc}>
            {icon}
          </IconDisc>
        )}
        <span className={styles.texts}>
          <span
            className={classNames(
              labelStyle ?? (onTap ? text.inkRegular16 : text.inkRegular14),
              text.headline,
            )}
          >
            {label}
          </span>
          {detail && (
            <span className={classNames(text.inkRegular12, text.headline, styles.detail)}>{detail}</span>
          )}
        </span>
        {note ? (
          <span className={classNames(text.inkRegular14, text.headline, styles.detail)}>{note}</span>
        ) : (
          <EndMark isChosen={isChosen} isDisabled={!onTap} />
        )}
      </button>
      {children && <div className={styles.more}>{children}</div>}
    </div>
  );
}

function EndMark({
  isChosen,
  isDisabled,
}: {
  isChosen: boolean | undefined;
  isDisabled: boolean;
}): ReactNode {
  if (isDisabled) return <CircleAlert className={styles.alert} size="18rem" strokeWidth={2.2} aria-hidden />;
  if (isChosen === undefined) {
    return <ChevronRight className={styles.arrow} size="18rem" strokeWidth={2.8} aria-hidden data-mirrored />;
  }
  return (
    <span className={styles.tick}>
      <Check size="14rem" strokeWidth={3.2} aria-hidden />
    </span>
  );
}
