import type { LucideIcon } from 'lucide-react';
import Search from 'lucide-react/icons/search';
import X from 'lucide-react/icons/x';
import { useEffect, useRef, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { BackButton, IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { SearchBox } from '#ui_kit/fields/SearchBox.tsx';

import styles from './SearchableBar.module.css';

interface SearchableBarProps {
  /** What stands in the search field; null while the field is closed. */
  typed: string | null;
  onChange: (typed: string) => void;
  onSubmit?: () => void;
  onOpen: () => void;
  onClose: () => void;
  /** `BarAction`s behind the one that opens the search. */
  actions?: ReactNode;
}

/** The bar of a page that can be searched. The field takes the place of the actions while it is open. */
export function SearchableBar(props: SearchableBarProps): ReactNode {
  const { typed, onChange, onSubmit, onOpen, onClose, actions } = props;
  const fieldRef = useRef<HTMLInputElement>(null);
  const isOpen = typed !== null;
  useEffect(() => {
    if (isOpen) fieldRef.current?.focus();
  }, [isOpen]);

  return (
    <ActionsBar>
      {isOpen ? (
        <>
          <SearchBox
            ref={fieldRef}
            className={styles.field}
            hint={pair('Search', 'البحث')}
            value={typed}
            onChange={onChange}
            onSubmit={onSubmit}
          />
          <BarAction label={pair('Close', 'إغلاق')} onPressed={onClose} Icon={X} />
        </>
      ) : (
        <>
          <BarAction label={pair('Search', 'البحث')} onPressed={onOpen} Icon={Search} />
          {actions}
        </>
      )}
    </ActionsBar>
  );
}

/** The way back, and what can be done with the list below: `BarAction`s. */
export function ActionsBar({ children }: { children: ReactNode }): ReactNode {
  return (
    <header className={styles.bar}>
      <BackButton />
      {children}
    </header>
  );
}

interface BarActionProps {
  label: string;
  /** Without it the button is disabled. */
  onPressed: (() => void) | undefined;
  Icon: LucideIcon;
}

/** A round button at the end of the bar. */
export function BarAction({ label, onPressed, Icon }: BarActionProps): ReactNode {
  return (
    <IconButton label={label} className={styles.action} onPressed={onPressed}>
      <Icon size="15rem" strokeWidth={2.4} aria-hidden />
    </IconButton>
  );
}
