/*
 * Collects all filters of a list in one sheet and returns them merged into the member's choices.
 * The sheet works on a draft: every field sends its part to one function, which merges it, and the
 * list learns of it only when the sheet closes with a result. The chart of prices is observed, so
 * it can arrive while the sheet is open.
 */
import { useState, type ReactNode } from 'react';

import type { FilterGraph } from '#backend/models/lists.ts';
import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { useObservable, type Observable } from '#core/observable.ts';
import { QuantityStepper } from '#ui_kit/fields/QuantityStepper.tsx';
import { YesNoToggle } from '#ui_kit/fields/YesNoToggle.tsx';
import {
  SelectionHead,
  SelectionSection,
  SelectionSheet,
  selectionSheetLook,
} from '#ui_kit/sheets/SelectionSheet.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import type { BrowseChoices, ItemFilters } from './browse_choices.ts';
import { DistanceChoice } from './DistanceChoice.tsx';
import styles from './FilterSheet.module.css';
import { ItemConditionRow } from './ItemConditionRow.tsx';
import { PriceChoice } from './PriceChoice.tsx';
import { RentalDatesField } from './RentalDatesField.tsx';

/** How the prices of a list are spread; nothing until the list has come. */
export type PriceChart = Observable<FilterGraph>;

/** Lets the member narrow a list down. Gives the new choices once the list is to be shown by them. */
export async function showFilterSheet(
  choices: BrowseChoices,
  priceChart: PriceChart,
): Promise<BrowseChoices | undefined> {
  // Resolves with whatever the sheet passes to close.
  const filters = await showSheet<ItemFilters>(
    (close) => <FilterSheet filters={choices.filters} priceChart={priceChart} onClose={close} />,
    selectionSheetLook,
  );
  // Cleared filters are an empty object, which is truthy, so they do come back as new choices;
  // undefined means that the member has left without choosing. Whatever else the choices hold,
  // such as the sorting, is kept.
  return filters && { ...choices, filters };
}

interface FilterSheetProps {
  filters: ItemFilters;
  priceChart: PriceChart;
  /**
   * Called without an argument to leave everything as it was, with an empty object to drop all
   * filters, and with the draft to apply it.
   */
  onClose: (chosen?: ItemFilters) => void;
}

function FilterSheet({ filters, priceChart, onClose }: FilterSheetProps): ReactNode {
  // A copy of the reference only, so changes must go through setChosen and never write to the
  // object, which still belongs to the caller's choices.
  const [chosen, setChosen] = useState(filters);
  const chart = useObservable(priceChart) ?? null;
  // Builds on the latest draft, so that changes in quick succession don't undo each other. With a
  // distance of 5 and free delivery chosen, a part with distance 8 gives 8 and still free
  // delivery. A part that names a key as undefined removes that filter, which is how a position is
  // taken back.
  const choose = (part: ItemFilters): void => setChosen((before) => ({ ...before, ...part }));
  const price = pair('Maximum Daily Rental Price', 'الحد الأقصى لسعر الإيجار اليومي');
  const nearness = pair('Show items within', 'إظهار الأغراض القريبة من');
  // The quantity shows 1 while none is chosen, but that 1 enters the draft only when the stepper
  // reports it. Conditions have a section only if the app's values list some. Clearing closes the
  // sheet at once, unlike clearing the days of a rental.
  return (
    <SelectionSheet
      head={<SelectionHead title={pair('Filter', 'فلتر')} onClose={() => onClose()} />}
      onClear={() => onClose({})}
      doneLabel={pair('Show result', 'إظهار النتيجة')}
      onDone={() => onClose(chosen)}
    >
      <SelectionSection>
        <RentalDatesField dates={chosen.rentalDates} onChoose={(rentalDates) => choose({ rentalDates })} />
      </SelectionSection>
      <SelectionSection title={price}>
        <PriceChoice
          label={price}
          chart={chart}
          limit={chosen.highestDailyPrice}
          onChoose={(highestDailyPrice) => choose({ highestDailyPrice })}
        />
      </SelectionSection>
      <SelectionSection title={pair('Minimum Available Quantity ', 'الحد الأدنى للكمية المطلوبة ')}>
        <QuantityStepper
          value={chosen.minOrderQuantity ?? 1}
          onChange={(minOrderQuantity) => choose({ minOrderQuantity })}
          most={99}
        />
      </SelectionSection>
      <SelectionSection title={nearness}>
        <DistanceChoice
          label={nearness}
          position={chosen.position}
          distance={chosen.distance}
          onChoose={choose}
        />
      </SelectionSection>
      {appValues.configuredProductConditions.length > 0 && (
        <SelectionSection title={pair('Item Condition', 'حالة الغرض')}>
          <ItemConditionRow
            chosenIds={chosen.itemConditionIds ?? []}
            onChoose={(itemConditionIds) => choose({ itemConditionIds })}
          />
        </SelectionSection>
      )}
      <SwitchSection
        title={pair('Show items with free delivery', 'عرض أغراض مع  توصيل مجاني')}
        value={chosen.freeDelivery}
        onToggle={(freeDelivery) => choose({ freeDelivery })}
      />
      <SwitchSection
        title={pair('Items with Security Deposit', 'أغراض مع مبلغ تأمين')}
        value={chosen.hasSecurityDeposit}
        onToggle={(hasSecurityDeposit) => choose({ hasSecurityDeposit })}
      />
    </SelectionSheet>
  );
}

interface SwitchSectionProps {
  title: string;
  /**
   * Undefined, a filter never touched, looks like off. Switching on and off again leaves what the
   * toggle reports in the draft, not undefined.
   */
  value: boolean | undefined;
  onToggle: (value: boolean) => void;
}

/**
 * The title serves twice, as the visible heading and as the label of the toggle.
 */
function SwitchSection({ title, value = false, onToggle }: SwitchSectionProps): ReactNode {
  return (
    <SelectionSection>
      <div className={styles.switch}>
        <h3 className={classNames(text.inkBold16, text.headline)}>{title}</h3>
        <YesNoToggle label={title} value={value} onToggle={onToggle} />
      </div>
    </SelectionSection>
  );
}
