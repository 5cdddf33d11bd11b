/*
 * Shows the details step of adding an item and writes each answer straight into the step's form.
 * useStep supplies that form and its change function; questionsFor decides which sections appear,
 * and areDetailsComplete decides whether the lender can go on. Counts stay strings as typed, so a
 * field can be empty while it is being edited, and the usual values stand in wherever a number is
 * needed. The condition and size fields hold ids from the configured options.
 */
import CircleHelp from 'lucide-react/icons/circle-question-mark';
import type { ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { unitOf } from '#core/counted_words.ts';
import { pair } from '#core/language.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { ListChoiceTile } from '#ui_kit/cards/ListChoiceTile.tsx';
import { showInfoSheet } from '#ui_kit/feedback/feedback.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { type AddItemForm, type FormChanges, rulesOf, stepNumbers } from '../../add_item_form.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { orFinish, type StepArguments, useStep } from '../step_state.ts';
import { WholeNumberField } from '../WholeNumberField.tsx';
import styles from './AddItemDetailsStep.module.css';
import { ConditionSlider } from './ConditionSlider.tsx';
import {
  areDetailsComplete,
  questionsFor,
  rentalPeriodProblem,
  usualMaxRental,
  usualMinRental,
} from './item_details.ts';

/**
 * In digits, not a value: the counts go up to 9999, and typing 40005 as a quantity leaves 4000.
 */
const longestCount = 4;
/**
 * Options past the fourth in the configured order aren't offered, so the slider has at most five
 * stops, counting the one for no answer.
 */
const mostConditions = 4;

/**
 * Fills only what is empty. A stored '0' is a non-empty string and stays, since || replaces just
 * '' here; atLeastOne is what deals with zeros, and it runs on typing.
 */
function withUsualCounts({ quantity, minRental, maxRental }: AddItemForm): FormChanges {
  return {
    quantity: quantity || '1',
    minRental: minRental || usualMinRental,
    maxRental: maxRental || usualMaxRental,
  };
}

/** The item's condition, how many there are, how large it is, and for how long it can be had. */
export function AddItemDetailsStep(opening: StepArguments): ReactNode {
  const step = useStep(stepNumbers.details, opening, withUsualCounts);
  const { form, change } = step;
  const { quantity, packageDimensions, minRental, maxRental } = form;
  // areDetailsComplete asks questionsFor as well, so a section hidden here can't hold the lender
  // back. Keep both on the same source, or an unseen question could block the step.
  const asks = questionsFor(form);
  // The minimum has to be strictly below the maximum: 5 and 5 is a problem, and so is 90 with an
  // empty maximum, which counts as 90. Once that holds, the text may come from scheduleProblem
  // instead.
  const problem = rentalPeriodProblem(form);

  // onNext is undefined until the details are complete, which includes having no rental period
  // problem. The units follow the count that applies, so an empty quantity is worded as for 1 and
  // an empty maximum as for 90.
  return (
    <AddItemStepHeader
      step={step}
      title={pair('Add Item Details', 'أضف تفاصيل الغرض')}
      next={orFinish(step, pair('Price your item', 'حدد سعر لغرضك'))}
      nextWidth={187.5}
      onNext={areDetailsComplete(form) ? () => void step.goOn() : undefined}
    >
      <div className={styles.details}>
        {asks.condition && (
          <section className={styles.section}>
            <h2 className={text.inkBold17}>{pair('Item Condition', 'وضع الغرض')}</h2>
            <ConditionSlider
              conditions={appValues.configuredProductConditions.slice(0, mostConditions)}
              value={form.itemConditionId}
              onChange={(itemConditionId) => change({ itemConditionId })}
            />
          </section>
        )}

        {rulesOf(form).quantityApplies && (
          <WholeNumberField
            label={pair('Available Quantity', 'الكمية المتوفرة')}
            hint="1"
            unit={pair(...unitOf(Number(quantity) || 1, 'Item'))}
            digits={longestCount}
            value={quantity}
            onChange={(typed) => change({ quantity: atLeastOne(typed) })}
          />
        )}

        {asks.size && (
          <PackageDimensions value={packageDimensions} onChange={(id) => change({ packageDimensions: id })} />
        )}

        <section className={styles.section}>
          <h2 className={text.inkBold17}>{pair('Rental Period', 'مدة التأجير')}</h2>
          <div className={styles.period}>
            <WholeNumberField
              label={`${pair('Minimum Rental Period', 'الحد الأدنى لمدة التأجير')}*`}
              hint={usualMinRental}
              unit={pair(...unitOf(Number(minRental || usualMinRental), 'Day'))}
              digits={longestCount}
              value={minRental}
              onChange={(typed) => change({ minRental: atLeastOne(typed) })}
            />
            <WholeNumberField
              label={`${pair('Maximum Rental Period', 'الحد الأقصى لمدة التأجير')}*`}
              hint={usualMaxRental}
              unit={pair(...unitOf(Number(maxRental || usualMaxRental), 'Day'))}
              digits={longestCount}
              value={maxRental}
              onChange={(typed) => change({ maxRental: atLeastOne(typed) })}
            />
          </div>
          {problem && (
            <p className={classNames(text.errorRegular13, text.paragraph)} role="alert">
              {problem}
            </p>
          )}
        </section>
      </div>
    </AddItemStepHeader>
  );
}

/**
 * Turns a typed zero into '1' but lets '' through, because Number('') is 0 too and the lender must
 * be able to clear the field before typing another count. So '0' and '00' become '1', while '12'
 * stays.
 */
function atLeastOne(typed: string): string {
  return Number(typed) === 0 && typed !== '' ? '1' : typed;
}

/**
 * Keeps no choice of its own: the tile whose id equals value is marked, and a tap reports its id
 * to the parent. An id that is no longer configured marks none.
 */
function PackageDimensions({
  value,
  onChange,
}: {
  value: string;
  onChange: (id: string) => void;
}): ReactNode {
  // Serves as both the heading and the title of the sheet that explain opens. The options' own
  // title is renamed to size below so that it doesn't shadow this one.
  const title = pair('Package Dimensions', 'مقاسات الغرض');

  function explain(): void {
    void showInfoSheet(
      pair(
        'This info is used for item delivery. Some items do not fit in a car & need different vehicles to carry them.',
        'يتم استخدام هذه المعلومات لتسهيل عملية التوصيل. بعض الاغراض حجمها لا يتناسب مع السيارة ويحتاج إلى مركبات أكبر لتوصيلها.',
      ),
      title,
    );
  }

  return (
    <section className={styles.section}>
      <header className={styles.titleRow}>
        <h2 className={text.inkBold17}>{title}</h2>
        <IconButton label={pair('Why do we ask?', 'لماذا نسأل؟')} onPressed={explain} className={styles.help}>
          <CircleHelp size="18rem" strokeWidth={2.2} aria-hidden />
        </IconButton>
      </header>
      <p className={classNames(text.quietRegular13, text.paragraph)}>
        {pair(
          'If you were to pack your item in a box, how much space will it take?',
          'إذا كنت ستوضب غرضك في صندوق، فما هو حجمها؟',
        )}
      </p>
      <div className={styles.sizes}>
        {appValues.configuredPackageDimensions.map(({ id, title: size, summary, image }) => (
          <ListChoiceTile
            key={id}
            label={size ?? ''}
            detail={summary}
            icon={<NetworkImageView url={image} fit="contain" width={22} height={22} />}
            isChosen={id === value}
            onTap={() => onChange(id ?? '')}
          />
        ))}
      </div>
    </section>
  );
}
