import { useEffect, useRef, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';

import { AppButton } from '../buttons/AppButton.tsx';
import { useIsInSight } from '../frames/page_in_sight.ts';
import { AssetPicture } from '../pictures/AssetPicture.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import styles from './EmptyStateCard.module.css';
import { tovarkFacts } from './tovark_facts.ts';

interface EmptyStateCardProps {
  /** What the member could do now. */
  title: string;
  buttonLabel: string;
  onPressed: () => void;
  /** Above the mascot's line. */
  heading: string;
  /** Folder and name below assets/: "images/tips_img_1". */
  picture: string;
  /** Shows the link to the rentals of the past. */
  onPastRentals?: (() => void) | undefined;
  /** What lending brings, in place of a fact about the mascot. */
  aboutLending?: boolean;
}

/** It outlives the card, which goes while its list is loaded again. */
let factNumber = Math.floor(Math.random() * tovarkFacts.length);

/** A fact about the mascot, another one each time that the member comes back. */
function MascotFact(): ReactNode {
  const isInSight = useIsInSight();
  const wasInSight = useRef(isInSight);
  const [number, setNumber] = useState(factNumber);
  useEffect(() => {
    if (wasInSight.current && !isInSight) {
      factNumber += 1;
      setNumber(factNumber);
    }
    wasInSight.current = isInSight;
  }, [isInSight]);
  return tovarkFacts[number % tovarkFacts.length]?.() ?? '';
}

/** Fills a list that has nothing to show yet: what to do, the button for it, and the mascot. */
export function EmptyStateCard(props: EmptyStateCardProps): ReactNode {
  return (
    <div className={styles.card}>
      <p className={classNames(text.inkRegular16, text.paragraph, text.centred)}>{props.title}</p>
      <AppButton className={styles.button} label={props.buttonLabel} onPressed={props.onPressed} />
      {props.onPastRentals && (
        <button
          type="button"
          className={classNames(text.brandBold14, styles.link)}
          onClick={props.onPastRentals}
          data-easy-tap
        >
          {pair('Past Rentals', 'الإيجارات القديمة >')}
        </button>
      )}
      <section className={styles.panel}>
        <h2 className={classNames(text.brandBold18, text.centred)}>{props.heading}</h2>
        <p className={classNames(text.centred, styles.line)}>
          {props.aboutLending ? (
            pair('by lending out your stuff', 'حوّل زمبال إلى مهنتك الجديدة.')
          ) : (
            <MascotFact />
          )}
        </p>
        <AssetPicture name={props.picture} className={styles.picture} />
      </section>
    </div>
  );
}
