/*
 * Shows the regions of a city in a sheet and hands the tapped one back through a promise, so the
 * caller can simply await the choice.
 */
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './RegionSheet.module.css';

/**
 * Resolves to the tapped region, or to undefined when the sheet is closed without one. Callers
 * must treat undefined as "leave it as it was".
 */
export function pickRegion(regions: readonly string[]): Promise<string | undefined> {
  return showSheet<string>((close) => <RegionSheet regions={regions} onClose={close} />, {
    dismissible: true,
    draggable: true,
  });
}

interface RegionSheetProps {
  regions: readonly string[];
  /**
   * Called without a region by the cross, which is how a closed sheet differs from a choice.
   */
  onClose: (region?: string) => void;
}

function RegionSheet({ regions, onClose }: RegionSheetProps): ReactNode {
  return (
    <div className={styles.sheet}>
      <header>
        <h2 className={text.inkBold17}>{pair('Select a region', 'حدد منطقة')}</h2>
        <CloseButton onPressed={() => onClose()} />
      </header>
      <ul>
        {regions.map((region) => (
          <li key={region}>
            <button type="button" className={classNames(text.inkRegular16)} onClick={() => onClose(region)}>
              {region}
            </button>
          </li>
        ))}
      </ul>
    </div>
  );
}
