/*
 * A sheet in which the lender filters and sorts their items by price, status, delivery and
 * deposit. It works on its own copy of the choices: each tap changes only that copy, and the
 * caller gets it through the promise when the result is asked for. Closing from the head gives
 * undefined instead, so the caller can keep what it had. Statuses and delivery methods allow
 * several at once, while price order and deposit are yes, no or undecided.
 */
import { useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import {
  SelectionHead,
  SelectionSection,
  SelectionSheet,
  selectionSheetLook,
} from '#ui_kit/sheets/SelectionSheet.tsx';

import {
  type DeliveryMethodEnum,
  type ItemsChoices,
  type ItemStatusEnum,
  noChoices,
  toggled,
} from './items_filter.ts';
import styles from './MyItemsFilterSheet.module.css';

/**
 * The order here is the order on the sheet. The titles are functions because the table is built
 * once, when the module loads, while the words are to be picked at each render.
 */
const statusTitles: readonly [ItemStatusEnum, () => string][] = [
  ['available', () => pair('Available', 'متوفر')],
  ['draft', () => pair('Draft', 'مسودة')],
  ['scheduled', () => pair('Scheduled For Rent', 'مقرّر إيجاره')],
  ['onRent', () => pair('On Rent', 'قيد الايجار')],
  ['pendingReturn', () => pair('Pending Return', 'بانتظار إعادته')],
  ['onDispute', () => pair('On Dispute', 'تحت شكوى')],
  ['freezed', () => pair('Frozen', 'مجمدة')],
];

/**
 * Built like the statuses above. The first part of each pair is what goes into the choices, the
 * second only what the lender reads.
 */
const deliveryTitles: readonly [DeliveryMethodEnum, () => string][] = [
  ['borrowerPickUp', () => pair('Borrower will pickup & return', 'المستأجر سيستلم الغرض ويعيده')],
  ['zumbal', () => pair('Zumbal will deliver', 'التوصيل عبر زمبال')],
  ['lender', () => pair('I will deliver', 'أنا سأقوم بالتوصيل')],
  ['free', () => pair('Free delivery', 'توصيل مجاني')],
];

/** Lets the lender choose which items to see. Gives the choices once the list is to be shown by them. */
export function showMyItemsFilterSheet(choices: ItemsChoices): Promise<ItemsChoices | undefined> {
  // The function that closes the sheet serves as onClose, so whatever is passed to it becomes the
  // result of the promise.
  return showSheet<ItemsChoices>(
    (close) => <MyItemsFilterSheet choices={choices} onClose={close} />,
    selectionSheetLook,
  );
}

interface MyItemsFilterSheetProps {
  choices: ItemsChoices;
  /**
   * Called without choices when the lender leaves the sheet, and with them when the list is to be
   * shown anew. An empty set of choices is a real answer and not the same as none.
   */
  onClose: (chosen?: ItemsChoices) => void;
}

function MyItemsFilterSheet({ choices, onClose }: MyItemsFilterSheetProps): ReactNode {
  // The given choices are only the start. Clearing replaces this copy with noChoices but leaves
  // the sheet open, so the list stays as it is until the result is asked for.
  const [chosen, setChosen] = useState(choices);
  // Only the named part is replaced. With one status ticked, choosing a price order keeps that
  // status.
  const choose = (part: Partial<ItemsChoices>): void => setChosen({ ...chosen, ...part });
  const { isCheapestFirst, statuses, deliveryMethods, hasSecurityDeposit } = chosen;
  return (
    <SelectionSheet
      head={<SelectionHead title={pair('Filter', 'فلتر')} onClose={() => onClose()} />}
      onClear={() => setChosen(noChoices)}
      doneLabel={pair('Show result', 'إظهار النتيجة')}
      onDone={() => onClose(chosen)}
    >
      <SelectionSection title={pair('By Price', 'حسب السعر')}>
        <OneOfTwo
          titles={[pair('Low to High', 'من الأدنى إلى الأعلى'), pair('High to Low', 'من الأعلى إلى الأدنى')]}
          value={isCheapestFirst}
          onChoose={(value) => choose({ isCheapestFirst: value })}
        />
      </SelectionSection>
      <SelectionSection title={pair('Items Status', 'حالة الغرض')}>
        <div className={styles.options}>
          {statusTitles.map(([status, title]) => (
            <AppCheckbox
              key={status}
              label={title()}
              value={statuses.includes(status)}
              onTap={() => choose({ statuses: toggled(statuses, status) })}
            />
          ))}
        </div>
      </SelectionSection>
      <SelectionSection title={pair('Delivery Methods', 'طرق التوصيل ')}>
        <div className={styles.options} data-long>
          {deliveryTitles.map(([method, title]) => (
            <AppCheckbox
              key={method}
              label={title()}
              value={deliveryMethods.includes(method)}
              onTap={() => choose({ deliveryMethods: toggled(deliveryMethods, method) })}
            />
          ))}
        </div>
      </SelectionSection>
      <SelectionSection title={pair('Items with Security Deposit', 'أغراض مع مبلغ تأمين')}>
        <OneOfTwo
          titles={[pair('Yes', 'نعم'), pair('No', 'لا')]}
          value={hasSecurityDeposit}
          onChoose={(value) => choose({ hasSecurityDeposit: value })}
        />
      </SelectionSection>
    </SelectionSheet>
  );
}

interface OneOfTwoProps {
  /** Of "true" and of "false". */
  titles: readonly [string, string];
  /**
   * Null means that neither is chosen, which differs from false: false ticks the second box.
   */
  value: boolean | null;
  onChoose: (value: boolean | null) => void;
}

/** A tap on the chosen one takes it back. */
function OneOfTwo({ titles: [first, second], value, onChoose }: OneOfTwoProps): ReactNode {
  // From null a tap on the first box gives true, a tap on the second then gives false, and another
  // tap on the second gives null again. Both boxes compare strictly, so null ticks neither and
  // they are never ticked together.
  return (
    <div className={styles.options}>
      <AppCheckbox
        label={first}
        value={value === true}
        onTap={() => onChoose(value === true ? null : true)}
      />
      <AppCheckbox
        label={second}
        value={value === false}
        onTap={() => onChoose(value === false ? null : false)}
      />
    </div>
  );
}
