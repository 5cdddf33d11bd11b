import type { KeyboardEvent, ReactNode } from 'react';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { nextByArrow } from './arrow_keys.ts';
import styles from './TabRow.module.css';

interface TabRowProps<Tab> {
  tabs: readonly { value: Tab; label: string }[];
  selected: Tab;
  onSelect: (tab: Tab) => void;
  className?: string | undefined;
}

/**
 * Two to four tabs of equal width; the mark slides to the selected one. Their contents are the page's matter: put them
 * into `SwipePages` where they can be swiped.
 */
export function TabRow<Tab>({ tabs, selected, onSelect, className }: TabRowProps<Tab>): ReactNode {
  const place = tabs.findIndex(({ value }) => value === selected);

  function walk(event: KeyboardEvent<HTMLElement>): void {
    const next = nextByArrow(event);
    next?.focus();
    next?.click();
  }

  return (
    <div
      className={classNames(styles.row, className)}
      style={{ '--tabs': tabs.length, '--place': place }}
      role="tablist"
      tabIndex={-1}
      onKeyDown={walk}
    >
      {tabs.map(({ value, label }, index) => (
        <button
          key={label}
          type="button"
          role="tab"
          className={classNames(text.violetBold14, styles.tab)}
          data-easy-tap
          aria-selected={index === place}
          tabIndex={index === place ? 0 : -1}
          onClick={() => onSelect(value)}
        >
          {label}
        </button>
      ))}
    </div>
  );
}
