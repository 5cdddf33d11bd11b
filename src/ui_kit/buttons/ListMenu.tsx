/*
 * Puts a button with three dots on the page and opens a menu with two entries below it, one to
 * rename and one to delete. `MenuTrigger` ties the button to the popover and keeps the open state,
 * so there is none here. Choosing an entry calls its callback directly.
 */
import EllipsisVertical from 'lucide-react/icons/ellipsis-vertical';
import type { ReactNode } from 'react';
import { Button, Menu, MenuItem, MenuTrigger, Popover } from 'react-aria-components';

import { pair, upperLabel } from '#core/language.ts';

import styles from './ListMenu.module.css';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';

interface ListMenuProps {
  onRename: () => void;
  /**
   * Called as soon as the entry is chosen. Nothing is asked here first, so a confirmation is up to
   * the caller.
   */
  onDelete: () => void;
}

/** The three dots of a list's page. */
export function ListMenu({ onRename, onDelete }: ListMenuProps): ReactNode {
  const entry = classNames(text.brandBold12, text.capitals, styles.entry);
  return (
    <MenuTrigger>
      <Button className={styles.dots ?? ''} aria-label={pair('More', 'المزيد')} data-easy-tap>
        <EllipsisVertical size="24rem" strokeWidth={2.4} aria-hidden />
      </Button>
      <Popover className={styles.menu ?? ''} placement="bottom end">
        <Menu className={styles.entries ?? ''}>
          <MenuItem className={entry} onAction={onRename}>
            {upperLabel(pair('Rename List', 'إعادة تسمية القائمة'))}
          </MenuItem>
          <MenuItem className={entry} onAction={onDelete}>
            {upperLabel(pair('Delete List', 'حذف القائمة'))}
          </MenuItem>
        </Menu>
      </Popover>
    </MenuTrigger>
  );
}
