/*
 * Lets the member pick a sort in a sheet and resolves to a copy of the browse choices with that
 * sort in it. SortSheet keeps the pick as a draft that its cards read and replace, and only the
 * button for the result hands the draft to close. Closing the sheet in another way gives
 * undefined, so the caller can leave its list alone.
 */
import { useState, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { BrowseChoices, Sort, SortName } from './browse_choices.ts';
import { SelectionSheet, selectionSheetLook } from './SelectionSheet.tsx';
import styles from './SortSheet.module.css';

/**
 * The order of the cards. A name left out here has no card, and the compiler doesn't notice,
 * whereas it does demand an entry for each name in sortTexts.
 */
const sortNames: readonly SortName[] = ['priceSort', 'ratingSort', 'alphabeticalSort'];

interface SortTexts {
  /**
   * These are functions so that pair runs when a card is drawn and not once when the module loads.
   */
  heading: () => string;
  ascending: () => string;
  descending: () => string;
}

const lowToHigh = (): string => pair('Low to High', 'من الأدنى إلى الأعلى');
const highToLow = (): string => pair('High to Low', 'من الأعلى إلى الأدنى');

const sortTexts: Record<SortName, SortTexts> = {
  priceSort: {
    heading: () => pair('By Price', 'حسب السعر'),
    ascending: lowToHigh,
    descending: highToLow,
  },
  ratingSort: {
    heading: () => pair('By Rating', 'حسب التقييم'),
    ascending: lowToHigh,
    descending: highToLow,
  },
  alphabeticalSort: {
    heading: () => pair('By Alphabetical Order', 'حسب الترتيب الأبجدي'),
    ascending: () => pair('A-Z', 'من الألف إلى الياء'),
    descending: () => pair('Z-A', 'من الياء إلى الألف'),
  },
};

const proposedSort: Sort = { by: 'priceSort', isAscending: true };

/** Lets the member choose one sort at most. Gives the new choices once the list is to be shown in that order. */
export function showSortSheet(choices: BrowseChoices): Promise<BrowseChoices | undefined> {
  // The default steps in only for undefined. A sort of null means that none is wanted, and it
  // opens the sheet with nothing ticked.
  const { sort = proposedSort } = choices;
  return showSheet<BrowseChoices>(
    (close) => (
      <SortSheet
        sort={sort}
        onShow={(chosen) => close({ ...choices, sort: chosen })}
        onClose={() => close()}
      />
    ),
    selectionSheetLook,
  );
}

interface SortSheetProps {
  sort: Sort | null;
  /**
   * Null asks for the list without a sort. The caller then gets choices with a sort of null, which
   * differs from the undefined of a closed sheet.
   */
  onShow: (sort: Sort | null) => void;
  onClose: () => void;
}

function SortSheet({ sort, onShow, onClose }: SortSheetProps): ReactNode {
  // The prop is only the starting value of the draft. Clearing sets the draft to null but leaves
  // the sheet open, so it reaches the caller only with the button for the result.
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
      doneLabel={upperLabel(pair('Show result', 'إظهار النتيجة'))}
      onDone={() => onShow(chosen)}
    >
      {sortNames.map((name) => (
        <SortCard key={name} name={name} chosen={chosen} onChoose={setChosen} />
      ))}
    </SelectionSheet>
  );
}

interface SortCardProps {
  name: SortName;
  chosen: Sort | null;
  onChoose: (sort: Sort | null) => void;
}

/** The two directions of a sort. A tap on the chosen one takes it back. */
function SortCard({ name, chosen, onChoose }: SortCardProps): ReactNode {
  const { heading, ascending, descending } = sortTexts[name];
  const option = (isAscending: boolean, label: string): ReactNode => {
    // Name and direction must both match, so one box at most is ticked among all the cards. With
    // priceSort descending chosen, a tap on A-Z replaces it by alphabeticalSort ascending.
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
    <fieldset className={styles.card}>
      <legend className={classNames(text.inkBold15, styles.heading)}>{heading()}</legend>
      {option(true, ascending())}
      {option(false, descending())}
    </fieldset>
  );
}
