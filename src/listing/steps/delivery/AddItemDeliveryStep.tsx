/*
 * Asks for pickup, the delivery methods and the lender's fees. All answers live in the step's
 * form: the controls read them from there and send partial changes back through change, so a tap
 * in one part can show or hide another. Leaving takes two gates. isDeliveryAnswered decides
 * whether there is a next action at all, and the form checks then decide whether goOn really
 * leaves.
 */
import TriangleAlert from 'lucide-react/icons/triangle-alert';
import type { ReactNode } from 'react';

import type { DeliveryMethodOption } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { pair } from '#core/language.ts';
import { validateFee } from '#core/validators.ts';
import { kindOfOption } from '#items/delivery_kinds.ts';
import { OptionTile } from '#ui_kit/cards/OptionTile.tsx';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import { AppForm, useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { YesNoToggle } from '#ui_kit/fields/YesNoToggle.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { configuredColor } from '#ui_kit/styles/configured_color.ts';
import { text } from '#ui_kit/styles/text.ts';

import { type FormChanges, rulesOf, stepNumbers } from '../../add_item_form.ts';
import { isKnownMember } from '../../add_item_steps.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { orFinish, type StepArguments, type StepState, useStep } from '../step_state.ts';
import { WholeNumberField } from '../WholeNumberField.tsx';
import styles from './AddItemDeliveryStep.module.css';
import { isDeliveryAnswered, offersDelivery, toggleDelivery } from './delivery_methods.ts';

/** How renters get the item, and what that costs them. */
export function AddItemDeliveryStep(opening: StepArguments): ReactNode {
  const step = useStep(stepNumbers.delivery, opening);
  const { form, change } = step;
  const checks = useFormChecks();
  const pickup = pair('Allow borrower to pickup & return', 'السماح للمستأجر باستلام وإعادة الغرض');

  // Reached only with an answer to each question, which doesn't make the fees valid. With
  // "charged" and the fees "10" and "", the next action is missing; with "10" and "20" it is
  // there, and the checks have the last word.
  function goOn(): void {
    if (checks.pass()) void step.goOn();
  }

  // A platform method that the item's rules forbid gives way to a notice, so it can't be tapped.
  // Its id may still be in the form from before, but isDeliveryAnswered doesn't count it then. A
  // method without an id is never shown as chosen. LenderFees depends on the chosen ids, so it
  // comes and goes with the lender's own method.
  return (
    <AddItemStepHeader
      step={step}
      title={pair('Choose Delivery Method', 'اختر طرق التوصيل')}
      onSaveAndExit={null}
      next={
        isKnownMember()
          ? pair('Finish', 'تم')
          : orFinish(step, pair('Upload ID Proof', 'تحميل صورة إثبات هوية'))
      }
      nextWidth={176}
      onNext={isDeliveryAnswered(form) ? goOn : undefined}
    >
      <AppForm checks={checks} className={styles.delivery}>
        <div className={styles.pickup}>
          <p className={classNames(text.inkBold16, text.headline)}>{pickup}</p>
          <YesNoToggle
            label={pickup}
            value={form.borrowerPickupFlag}
            onToggle={(borrowerPickupFlag) => change({ borrowerPickupFlag })}
          />
        </div>
        {appValues.configuredDeliveryMethods.length > 0 && (
          <h2 className={text.inkBold17}>{pair('Choose Delivery Method', 'اختر طرق التوصيل')}</h2>
        )}
        <div className={styles.methods}>
          {appValues.configuredDeliveryMethods.map((method) =>
            kindOfOption(method) === 'zumbal' && !rulesOf(form).platformDeliveryAllowed ? (
              <TooLargeNotice key={method.id} />
            ) : (
              <DeliveryTile
                key={method.id}
                method={method}
                isChosen={method.id !== null && form.deliveryMethodIds.includes(method.id)}
                onTap={() => change(toggleDelivery(form, method))}
              />
            ),
          )}
        </div>
        {offersDelivery(form, 'lender') && <LenderFees {...step} />}
      </AppForm>
    </AddItemStepHeader>
  );
}

interface DeliveryTileProps {
  method: DeliveryMethodOption;
  isChosen: boolean;
  onTap: () => void;
}

/**
 * Keeps no state: isChosen comes from the form, and a tap goes back to the step, where
 * toggleDelivery works out the change. A missing or unusable colour falls back to the light button
 * colour.
 */
function DeliveryTile({ method, isChosen, onTap }: DeliveryTileProps): ReactNode {
  return (
    <OptionTile
      color={configuredColor(method.backgroundColor) ?? 'var(--light-button)'}
      picture={<NetworkImageView url={method.image} fit="contain" width={64} height={64} />}
      label={method.title ?? ''}
      value={isChosen}
      onTap={onTap}
      width={161}
      height={161}
    />
  );
}

/**
 * Takes the method's place in the list and has no onTap, so the lender sees why the choice is
 * missing.
 */
function TooLargeNotice(): ReactNode {
  return (
    <p className={classNames(text.inkRegular13, text.paragraph, text.centred, styles.notice)}>
      <TriangleAlert size="26rem" strokeWidth={2} aria-hidden />
      {pair(
        "Zumbal isn't able to offer delivery services yet on such a large item.",
        'زمبال غير قادر على تقديم خدمات التوصيل حتى الآن لمثل هذا الغرض الكبير.',
      )}
    </p>
  );
}

/**
 * Free delivery is a full answer by itself. The fees are set to "0" so that amounts typed under
 * "charged" don't stay behind it.
 */
const freeDelivery: FormChanges = {
  lenderDelivery: 'free',
  deliveryFeesLessThen25: '0',
  deliveryFeesMoreThen25: '0',
};
/**
 * The fees start empty, not at "0": isDeliveryAnswered takes any text but "" as an answer, so
 * zeros would let the lender go on without having named a price.
 */
const chargedDelivery: FormChanges = {
  lenderDelivery: 'charged',
  deliveryFeesLessThen25: '',
  deliveryFeesMoreThen25: '',
};

/**
 * Right after the lender's method is chosen, lenderDelivery is normally still null. Neither box is
 * ticked then, and the step can't be left until one is.
 */
function LenderFees({ form, change }: StepState): ReactNode {
  const { lenderDelivery, deliveryFeesLessThen25, deliveryFeesMoreThen25 } = form;
  // Also guards the second box: chargedDelivery empties both fees, so another tap on it would wipe
  // what the lender has typed. The first box needs no guard, as freeDelivery only writes the same
  // values again.
  const isCharged = lenderDelivery === 'charged';
  return (
    <section className={styles.fees}>
      <h2 className={text.inkBold17}>{pair('Delivery Fee', 'رسوم التوصيل')}</h2>
      <AppCheckbox
        label={pair('I will offer free delivery', 'سأقدم توصيل مجاني')}
        value={lenderDelivery === 'free'}
        onTap={() => change(freeDelivery)}
      />
      <AppCheckbox
        label={pair('I will charge delivery fees', 'سأضع رسوم توصيل')}
        value={isCharged}
        onTap={() => !isCharged && change(chargedDelivery)}
      />
      {isCharged && (
        <>
          <WholeNumberField
            label={pair('Delivery fee within my 25km radius', 'رسوم التوصيل ضمن دائرة نصف قطرها 25 كم')}
            unit={appValues.currencyCode}
            value={deliveryFeesLessThen25}
            onChange={(typed) => change({ deliveryFeesLessThen25: typed })}
            validate={validateFee}
          />
          <WholeNumberField
            label={pair('Delivery fee beyond my 25km radius', 'رسوم التوصيل خارج دائرة نصف قطرها 25 كم')}
            unit={appValues.currencyCode}
            value={deliveryFeesMoreThen25}
            onChange={(typed) => change({ deliveryFeesMoreThen25: typed })}
            validate={validateFee}
          />
        </>
      )}
    </section>
  );
}
