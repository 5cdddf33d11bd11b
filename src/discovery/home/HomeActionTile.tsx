import type { ReactNode } from 'react';

import { upperLabel } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './HomeActionTile.module.css';

interface HomeActionTileProps {
  icon: ReactNode;
  label: string;
  onTap: () => void;
  /** The feed around it is there already. */
  comesLate?: boolean;
}

/** A way from the home feed to something of the member's own. */
export function HomeActionTile({ icon, label, onTap, comesLate }: HomeActionTileProps): ReactNode {
  return (
    <button type="button" className={styles.tile} data-comes-late={comesLate} onClick={onTap}>
      {icon}
      <span className={classNames(text.brandBold13, text.capitals)}>{upperLabel(label)}</span>
    </button>
  );
}
