/*
 * Asks in a sheet how a list is to be sorted. The sorts are the caller's own observables, and a
 * tap publishes into them at once, so the answer of `showSortSheet` carries no sort but only
 * whether to show the result. The cards subscribe to the same observables and redraw from them. At
 * most one sort is set at a time, because `toggle` clears all of them before it sets one.
 */
import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { useObservable, type ObservableValue } from '#core/observable.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { BrowseChoices } from './browse_choices.ts';
import styles from './SortSheet.module.css';

type SortName = 'priceSort' | 'ratingSort' | 'alphabeticalSort';
type Sorts = Pick<BrowseChoices, SortName>;

/**
 * Gives the order of the cards, and is what clearing and preselecting go through. The compiler
 * asks for the texts of a new sort name, but not for its entry here.
 */
const sortNames: readonly SortName[] = ['priceSort', 'ratingSort', 'alphabeticalSort'];

/**
 * Functions, so that `pair` is called when a card is drawn and not when the module is loaded.
 */
interface SortTexts {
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

/** Lets the member choose one sort at most. The answer tells whether the list is to be shown in that order now. */
export async function showSortSheet(sorts: Sorts): Promise<boolean> {
  // Undefined is a sort that was never touched, while `clearSorts` leaves null. So low to high by
  // price is suggested to a member who hasn't sorted yet, and not to one who has cleared the
  // choice.
  if (sortNames.every((name) => sorts[name].value === undefined)) sorts.priceSort.publish(true);
  const shows = await showSheet<true>(
    (close) => <SortSheet sorts={sorts} onShow={() => close(true)} onClose={() => close()} />,
    { dismissible: true, draggable: true },
  );
  // Closed in any way but by the button that shows the result, the sheet leaves no sort at all,
  // not the one it was opened with.
  if (!shows) clearSorts(sorts);
  return shows === true;
}

function clearSorts(sorts: Sorts): void {
  for (const name of sortNames) sorts[name].publish(null);
}

/**
 * A tap on the chosen box takes the choice back. With `priceSort` true, a tap on true leaves all
 * three null; a tap on false leaves `priceSort` false.
 */
function toggle(sorts: Sorts, name: SortName, value: boolean): void {
  // Has to be read before the sorts are cleared, or it would be false each time.
  const wasChosen = sorts[name].value === value;
  clearSorts(sorts);
  if (!wasChosen) sorts[name].publish(value);
}

interface SortSheetProps {
  sorts: Sorts;
  onShow: () => void;
  onClose: () => void;
}

function SortSheet({ sorts, onShow, onClose }: SortSheetProps): ReactNode {
  return (
    <div className={styles.sheet}>
      <div className={styles.handle} />
      <div className={styles.top}>
        <h2 className={classNames(text.blackBold20, styles.title)}>{pair('Sort', 'الترتيب')}</h2>
        <CloseButton onPressed={onClose} />
      </div>
      {sortNames.map((name) => (
        <SortCard
          key={name}
          texts={sortTexts[name]}
          holder={sorts[name]}
          onTap={(value) => toggle(sorts, name, value)}
        />
      ))}
      <div className={styles.buttons}>
        <button
          type="button"
          className={classNames(text.brandBold13, text.capitals)}
          onClick={() => clearSorts(sorts)}
          data-easy-tap
        >
          {upperLabel(pair('Clear Selection', 'مسح الاختيار'))}
        </button>
        <AppButton label={upperLabel(pair('Show result', 'إظهار النتيجة'))} width={160} onPressed={onShow} />
      </div>
    </div>
  );
}

interface SortCardProps {
  texts: SortTexts;
  holder: ObservableValue<boolean>;
  onTap: (value: boolean) => void;
}

function SortCard({ texts, holder, onTap }: SortCardProps): ReactNode {
  // Has three states: true ticks the first box, false the second, and null or undefined neither.
  // The subscription also unticks this card when a tap on another one clears its sort.
  const chosen = useObservable(holder);
  return (
    <fieldset className={styles.card}>
      <legend className={classNames(text.inkBold15, styles.heading)}>{texts.heading()}</legend>
      <AppCheckbox value={chosen === true} onTap={() => onTap(true)} label={texts.ascending()} />
      <AppCheckbox value={chosen === false} onTap={() => onTap(false)} label={texts.descending()} />
    </fieldset>
  );
}
