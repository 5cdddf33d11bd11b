import EllipsisVertical from 'lucide-react/icons/ellipsis-vertical';
import { useEffect, useRef, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { showDialog } from '#core/navigation/overlays.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { nextByArrow } from './arrow_keys.ts';
import styles from './MoreMenu.module.css';

interface MenuEntry {
  label: string;
  /** Without it the entry is greyed. */
  onChosen: (() => void) | undefined;
}

export interface MoreMenuProps {
  entries: readonly MenuEntry[];
  /** Gives the dots another colour than the text around them. */
  className?: string | undefined;
}

/** Three dots that open what else can be done with a page or a card. */
export function MoreMenu({ entries, className }: MoreMenuProps): ReactNode {
  return (
    <button
      type="button"
      className={classNames(styles.dots, className)}
      aria-label={pair('More', 'المزيد')}
      aria-haspopup="menu"
      onClick={(event) => void openMenu(event.currentTarget, entries)}
      data-easy-tap
    >
      <EllipsisVertical size="24rem" strokeWidth={2.4} aria-hidden />
    </button>
  );
}

/** Opens a menu at the button that was tapped, for buttons other than the three dots. */
export async function openMenu(button: HTMLElement, entries: readonly MenuEntry[]): Promise<void> {
  const chosen = await showDialog<MenuEntry>((close) => <Menu entries={entries} onChosen={close} />, {
    label: button.getAttribute('aria-label') ?? button.textContent,
    anchor: button,
    ground: 'none',
    barrierColor: 'transparent',
    dismissible: true,
  });
  chosen?.onChosen?.();
}

interface MenuProps {
  entries: readonly MenuEntry[];
  onChosen: (entry: MenuEntry) => void;
}

function Menu({ entries, onChosen }: MenuProps): ReactNode {
  const menuRef = useRef<HTMLDivElement>(null);
  useEffect(() => menuRef.current?.querySelector<HTMLElement>('button:not(:disabled)')?.focus(), []);
  return (
    <div
      ref={menuRef}
      className={styles.menu}
      role="menu"
      tabIndex={-1}
      onKeyDown={(event) => nextByArrow(event)?.focus()}
    >
      {entries.map((entry) => (
        <button
          key={entry.label}
          type="button"
          role="menuitem"
          className={classNames(text.brandBold12, text.capitals, styles.entry)}
          disabled={!entry.onChosen}
          onClick={() => onChosen(entry)}
        >
          {upperLabel(entry.label)}
        </button>
      ))}
    </div>
  );
}
