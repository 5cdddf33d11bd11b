/*
 * Asks in a sheet for the order of a list and gives the answer as a promise. The choice is a draft
 * that the sheet holds and all cards share: each card gets it together with its setter, so a tap
 * in one card replaces what was chosen in another. The draft reaches the caller only through the
 * result button; the cross closes the sheet without it.
 */
import { useId, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';

import { CloseButton } from '../buttons/IconButton.tsx';
import { AppCheckbox } from '../fields/AppCheckbox.tsx';
import { classNames } from '../styles/class_names.ts';
import { text } from '../styles/text.ts';
import { SelectionSheet, selectionSheetLook } from './SelectionSheet.tsx';
import styles from './SortSheet.module.css';

/** Something that a list can be sorted by. */
export interface SortOption<Name extends string> {
  readonly name: Name;
  readonly heading: () => string;
  /** From low to high when absent. */
  readonly directions?: { readonly ascending: () => string; readonly descending: () => string };
}

/**
 * `by` is the `name` of one of the options; a null in place of the whole object means that no sort
 * is chosen.
 */
export interface Sort<Name extends string = string> {
  readonly by: Name;
  readonly isAscending: boolean;
}

/**
 * Functions, so that `pair` is asked at each drawing and not just once, when the module loads.
 */
const byAmount = {
  ascending: () => pair('Low to High', 'من الأدنى إلى الأعلى'),
  descending: () => pair('High to Low', 'من الأعلى إلى الأدنى'),
};

export const alphabeticalSort: SortOption<'alphabeticalSort'> = {
  name: 'alphabeticalSort',
  heading: () => pair('By Alphabetical Order', 'حسب الترتيب الأبجدي'),
  directions: {
    ascending: () => pair('A-Z', 'من الألف إلى الياء'),
    descending: () => pair('Z-A', 'من الياء إلى الألف'),
  },
};

/** Lets the member choose one sort at most; the answer has it once the list is to be shown in that order. */
export function showSortSheet<Name extends string>(
  options: readonly SortOption<Name>[],
  sort: Sort<Name> | null,
): Promise<{ sort: Sort<Name> | null } | undefined> {
  // Two answers have to be told apart: `{ sort: null }` says that the choice was cleared and
  // confirmed, while undefined comes from the cross, which hands over nothing.
  return showSheet(
    (close) => (
      <SortSheet
        options={options}
        sort={sort}
        onShow={(chosen) => close({ sort: chosen })}
        onClose={() => close()}
      />
    ),
    selectionSheetLook,
  );
}

interface SortSheetProps<Name extends string> {
  options: readonly SortOption<Name>[];
  sort: Sort<Name> | null;
  onShow: (sort: Sort<Name> | null) => void;
  onClose: () => void;
}

function SortSheet<Name extends string>({ options, sort, onShow, onClose }: SortSheetProps<Name>): ReactNode {
  // Starts from the sort that was handed in; a later change of that prop would not reach the
  // draft.
  const [chosen, setChosen] = useState(sort);

  return (
    <SelectionSheet
      head={
        <div className={styles.top}>
          <h2 className={classNames(text.blackBold20, styles.title)}>{pair('Sort', 'الترتيب')}</h2>
          <CloseButton onPressed={onClose} />
        </div>
      }
      onClear={() => setChosen(null)}
      doneLabel={pair('Show result', 'إظهار النتيجة')}
      onDone={() => onShow(chosen)}
    >
      {options.map((option) => (
        <SortCard key={option.name} option={option} chosen={chosen} onChoose={setChosen} />
      ))}
    </SelectionSheet>
  );
}

interface SortCardProps<Name extends string> {
  option: SortOption<Name>;
  chosen: Sort<Name> | null;
  onChoose: (sort: Sort<Name> | null) => void;
}

/** The two directions of a sort. A tap on the chosen one takes it back. */
function SortCard<Name extends string>({ option, chosen, onChoose }: SortCardProps<Name>): ReactNode {
  // Ties the group to its heading, so that "Low to High" is heard with what it sorts; it has to
  // differ from card to card.
  const id = useId();
  const { name, heading, directions = byAmount } = option;
  const direction = (isAscending: boolean, label: string): ReactNode => {
    // Name and direction must both match: with `{ by: 'alphabeticalSort', isAscending: false }`
    // only "Z-A" is ticked. Without a choice `chosen?.by` is undefined, and no box is.
    const isChosen = chosen?.by === name && chosen.isAscending === isAscending;
    return (
      <AppCheckbox
        value={isChosen}
        onTap={() => onChoose(isChosen ? null : { by: name, isAscending })}
        label={label}
      />
    );
  };
  return (
    <div className={styles.card} role="group" aria-labelledby={id}>
      <h3 id={id} className={classNames(text.inkBold15, styles.heading)}>
        {heading()}
      </h3>
      {direction(true, directions.ascending())}
      {direction(false, directions.descending())}
    </div>
  );
}
