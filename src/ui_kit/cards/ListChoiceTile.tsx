import ChevronRight from 'lucide-react/icons/chevron-right';
import type { ReactNode } from 'react';

import styles from './ListChoiceTile.module.css';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';

interface ListChoiceTileProps {
  label: string;
  /** One of the text styles; 16 ink, or 12 ink above a detail, when absent. */
  labelStyle?: string;
  /** A second line under the label. */
  detail?: ReactNode;
  leading?: ReactNode;
  /** A chevron when absent; null for none. */
  trailing?: ReactNode;
  /** The ground; white when absent. */
  fill?: string;
  /** With a faint purple shadow. */
  marked?: boolean;
  /** A white card with small corners in place of the round row. */
  card?: boolean;
  /** Without it the row can't be chosen. */
  onTap?: () => void;
}

/** A row to choose from a list. It is as wide as its place. */
export function ListChoiceTile(props: ListChoiceTileProps): ReactNode {
  const { label, detail, leading, fill, marked = false, card = false, onTap } = props;
  const { labelStyle = detail && !card ? text.inkRegular12 : text.inkRegular16 } = props;
  const chevron = (
    <ChevronRight className={styles.chevron} size="18rem" strokeWidth={2.8} aria-hidden data-mirrored />
  );
  return (
    <button
      type="button"
      className={styles.tile}
      style={{ background: fill }}
      data-marked={marked}
      data-card={card}
      disabled={!onTap}
      onClick={onTap}
    >
      {leading}
      <span className={styles.texts}>
        <span className={classNames(labelStyle, text.oneLine, text.levelled)}>{label}</span>
        {detail}
      </span>
      {props.trailing === undefined ? chevron : props.trailing}
    </button>
  );
}
