import type { ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import opening from './OpeningCard.module.css';
import { OpeningName } from './OpeningName.tsx';
import styles from './StatusCard.module.css';

interface StatusCardProps {
  /** Of the status, at the card's edge. */
  color: string;
  /** Above the name, for instance a `StatusChip`. */
  status?: ReactNode;
  name: string;
  /** One of the text styles. */
  nameStyle: string;
  /** Below the name. */
  detail?: ReactNode;
  /** At the end side. */
  photo: ReactNode;
  onOpen: () => void;
  /** What else there is to know. */
  children: ReactNode;
  className?: string | undefined;
}

/** An item or an order in a list, with the status that it is in. A tap anywhere opens it. */
export function StatusCard(props: StatusCardProps): ReactNode {
  const { color, status, name, nameStyle, detail, photo, onOpen, children, className } = props;
  return (
    <article className={classNames(opening.card, styles.card, className)} style={{ '--status': color }}>
      <div className={styles.top}>
        <div className={styles.about}>
          {status}
          <h2 className={classNames(nameStyle, styles.name)}>
            <OpeningName onOpen={onOpen}>{name}</OpeningName>
          </h2>
          {detail}
        </div>
        <div className={styles.photo}>{photo}</div>
      </div>
      {children}
    </article>
  );
}
