/*
 * Asks for the prices of an item and writes each answer straight into the shared form. The prices
 * by day, week and month go through the helpers in prices.ts, which turn the typed text into a
 * change of the form; the other amounts are stored as typed. The hourly price and the deposit each
 * hang on a yes-or-no Question that shows its field after a yes. The way on stays closed until
 * arePricesComplete accepts the form.
 */
import CircleHelp from 'lucide-react/icons/circle-question-mark';
import { useState, type ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import { validateNumber } from '#core/validators.ts';
import { depositExplanation } from '#items/deposit_explanation.ts';
import { IconButton } from '#ui_kit/buttons/IconButton.tsx';
import { showInfoSheet } from '#ui_kit/feedback/feedback.tsx';
import { YesNoToggle } from '#ui_kit/fields/YesNoToggle.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { stepNumbers } from '../../add_item_form.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { orFinish, type StepArguments, useStep } from '../step_state.ts';
import { WholeNumberField } from '../WholeNumberField.tsx';
import styles from './AddItemPriceStep.module.css';
import { arePricesComplete, changeDayPrice, changeMonthPrice, changeWeekPrice } from './prices.ts';

/** What the item costs, by the day and perhaps by the hour, and what the lender holds back as a deposit. */
export function AddItemPriceStep(opening: StepArguments): ReactNode {
  const step = useStep(stepNumbers.price, opening);
  const { form, change } = step;
  // Answering either question also empties its amount, whichever way it is answered. A price typed
  // before a no can't linger unseen in the form, and a later yes starts with an empty field.
  const { rentalPerHourFlag: isHourly, securityDepositFlag: hasDeposit } = form;
  const currency = appValues.currencyCode;
  // The form as it was when a price field last got the focus. React's onFocus bubbles, so one
  // handler on the surrounding div serves the three fields. The helpers for day and week compare
  // with this copy, because form itself changes with each keystroke: typing 150 passes through 1
  // and 15 first.
  const [before, setBefore] = useState(form);

  // An hourly item has its hourly availability as the next step, so the button names that and is
  // wider. The layout for long prices starts at five characters in the monthly price: '10000' sets
  // it, '9999' doesn't. The deposit is checked when the field is left while it is empty, and
  // continuously once something is typed, so an untouched field shows no early error.
  return (
    <AddItemStepHeader
      step={step}
      title={pair('Price your item', 'حدد سعر لغرضك')}
      next={
        isHourly
          ? pair('Add Hourly Availability ', 'أضف التوافر بالساعة')
          : orFinish(step, pair('Upload photos', 'حمل الصورة'))
      }
      nextWidth={isHourly ? 236 : 169}
      onNext={arePricesComplete(form) ? () => void step.goOn() : undefined}
    >
      <h2 className={classNames(text.inkBold17, styles.title)}>{pair('Rental Price', 'سعر الإيجار')}</h2>
      <div
        className={styles.prices}
        data-long={form.rentalPerMonth.length > 4}
        onFocus={() => setBefore(form)}
      >
        <WholeNumberField
          label={`${pair('Per Day', 'في اليوم')}*`}
          unit={currency}
          value={form.rentalPerDay}
          onChange={(typed) => change(changeDayPrice(typed, before))}
        />
        <WholeNumberField
          label={`${pair('Per Week', 'في الاسبوع')}*`}
          unit={currency}
          value={form.rentalPerWeek}
          onChange={(typed) => change(changeWeekPrice(typed, before))}
        />
        <WholeNumberField
          label={`${pair('Per Month', 'في الشهر')}*`}
          unit={currency}
          value={form.rentalPerMonth}
          onChange={(typed) => change(changeMonthPrice(typed))}
        />
      </div>

      <Question
        question={pair('Would you like to lend your item per hour?', 'هل ستؤجر غرضك بالساعة؟')}
        note={pair(
          'Turn on if your item is available for hourly rentals.',
          'قم بالتشغيل إذا كان غرضك متاحًا للتأجير بالساعة.',
        )}
        answer={isHourly}
        onAnswer={(rentalPerHourFlag) => change({ rentalPerHourFlag, rentalPerHour: '' })}
      >
        <WholeNumberField
          label={pair('Hourly Rental Price', 'سعر الإيجار بالساعة')}
          unit={currency}
          value={form.rentalPerHour}
          onChange={(rentalPerHour) => change({ rentalPerHour })}
          validate={validateNumber}
          checkTime="whenLeft"
        />
      </Question>

      <section className={styles.question}>
        <p className={classNames(text.inkBold16, text.headline)}>
          {pair('What is the current market value of your item?', 'ما هي القيمة الحالية لغرضك في السوق؟')}
        </p>
        <WholeNumberField
          label={pair('Retail Price', 'القيمة السوقية')}
          hint={pair('Optional', 'اختياري')}
          unit={currency}
          value={form.retailPrice}
          onChange={(retailPrice) => change({ retailPrice })}
        />
      </section>

      <Question
        question={pair(
          'Would you like to add a security deposit on your item?',
          'هل ترغب في إضافة مبلغ تأمين على غرضك؟',
        )}
        onExplain={explainDeposit}
        answer={hasDeposit}
        onAnswer={(securityDepositFlag) => change({ securityDepositFlag, securityDepositValue: '' })}
      >
        <WholeNumberField
          label={`${pair('Security Deposit Amount', 'مبلغ التأمين')}*`}
          unit={currency}
          value={form.securityDepositValue}
          onChange={(securityDepositValue) => change({ securityDepositValue })}
          validatorType="securityDeposit"
          checkTime={form.securityDepositValue === '' ? 'whenLeft' : 'always'}
        />
      </Question>
    </AddItemStepHeader>
  );
}

/**
 * The texts are fetched at the tap. The sheet takes the message first and the title second.
 */
function explainDeposit(): void {
  const { title, message } = depositExplanation();
  void showInfoSheet(message, title);
}

/**
 * The question serves as visible text and as the label of the toggle. Without note or onExplain,
 * the line below or the help button is left out.
 */
interface QuestionProps {
  question: string;
  note?: string;
  onExplain?: () => void;
  answer: boolean;
  onAnswer: (answer: boolean) => void;
  /** Asked only after a yes. */
  children: ReactNode;
}

/**
 * Holds no answer of its own: the toggle shows what the form says and reports a tap through
 * onAnswer. After a no the children are unmounted, so whatever state their fields hold is lost.
 */
function Question({ question, note, onExplain, answer, onAnswer, children }: QuestionProps): ReactNode {
  // The sign stays with the last word.
  const lastWord = question.lastIndexOf(' ') + 1;
  // 'Would you like to lend your item per hour?' is cut before 'hour?', which shares a span with
  // the help button so that the two can be kept on one line. For a question without a space,
  // lastIndexOf gives -1, lastWord becomes 0 and the whole text goes into the span.
  return (
    <section className={styles.question}>
      <div className={styles.questionHead}>
        <div className={styles.questionTexts}>
          <p className={classNames(text.inkBold16, text.headline)}>
            {question.slice(0, lastWord)}
            <span className={styles.together}>
              {question.slice(lastWord)}
              {onExplain && (
                <IconButton
                  label={pair('Learn more', 'اعرف المزيد')}
                  onPressed={onExplain}
                  className={styles.help}
                >
                  <CircleHelp size="18rem" strokeWidth={2.2} aria-hidden />
                </IconButton>
              )}
            </span>
          </p>
          {note && <p className={classNames(text.quietRegular13, text.paragraph)}>{note}</p>}
        </div>
        <YesNoToggle label={question} value={answer} onToggle={onAnswer} />
      </div>
      {answer && children}
    </section>
  );
}
