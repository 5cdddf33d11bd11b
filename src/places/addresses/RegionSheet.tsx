import Check from 'lucide-react/icons/check';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './RegionSheet.module.css';

/** Lets the member choose a part of the city; gives none when the sheet is closed without a choice. */
export function chooseRegion(regions: readonly string[], chosen: string): Promise<string | undefined> {
  return showSheet<string>(
    (close) => <RegionSheet regions={regions} chosen={chosen} onChoose={close} onClose={() => close()} />,
    { draggable: true },
  );
}

interface RegionSheetProps {
  regions: readonly string[];
  chosen: string;
  onChoose: (region: string) => void;
  onClose: () => void;
}

function RegionSheet({ regions, chosen, onChoose, onClose }: RegionSheetProps): ReactNode {
  return (
    <div className={styles.sheet}>
      <header className={styles.head}>
        <h2 className={text.brandBold20}>{pair('Select a region', 'حدد منطقة')}</h2>
        <CloseButton onPressed={onClose} />
      </header>
      <ul className={styles.rows}>
        {regions.map((region) => (
          <li key={region}>
            <button
              type="button"
              className={styles.row}
              aria-pressed={region === chosen}
              onClick={() => onChoose(region)}
            >
              <span className={classNames(text.inkRegular15, text.oneLine)}>{region}</span>
              {region === chosen && <Check size="20rem" strokeWidth={2.4} aria-hidden />}
            </button>
          </li>
        ))}
      </ul>
    </div>
  );
}
