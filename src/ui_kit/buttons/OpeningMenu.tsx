/*
 * Builds a menu from a list of entries, with the caller's `children` as the content of the button
 * that opens it. `MenuTrigger` keeps the open state and ties button and popover together, so this
 * component only maps entries to items.
 */
import type { ReactNode } from 'react';
import { Button, Menu, MenuItem, MenuTrigger, Popover } from 'react-aria-components';

import { pair, upperLabel } from '#core/language.ts';

import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import type { MoreMenuProps } from './MoreMenu.tsx';
import styles from './MoreMenu.module.css';

/** The part of `MoreMenu` that is loaded after the page. */
export function OpeningMenu({
  entries,
  className = '',
  children,
}: MoreMenuProps & { children: ReactNode }): ReactNode {
  // The label doubles as the key, so no two entries of a menu may share one. An entry without
  // `onChosen` stays visible but disabled.
  return (
    <MenuTrigger>
      <Button className={className} aria-label={pair('More', 'المزيد')} data-easy-tap>
        {children}
      </Button>
      <Popover className={styles.menu ?? ''} placement="bottom end">
        <Menu className={styles.entries ?? ''}>
          {entries.map(({ label, onChosen }) => (
            <MenuItem
              key={label}
              className={classNames(text.brandBold12, text.capitals, styles.entry)}
              isDisabled={!onChosen}
              onAction={() => onChosen?.()}
            >
              {upperLabel(label)}
            </MenuItem>
          ))}
        </Menu>
      </Popover>
    </MenuTrigger>
  );
}
