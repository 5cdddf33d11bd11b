/*
 * Shows buttons, sliders, steppers, checkboxes, toggles and other small controls in the states
 * they can take. The controls that change hold no value of their own here: each gets it from React
 * state in the surrounding component and reports a change through its callback, which sets that
 * state and draws the sample again. Several samples share one state between two controls, so that
 * opposite or equal states stand next to each other and using one visibly moves the other.
 * Controls without a callback show the disabled look.
 */
import { useState, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { validateItemDescription } from '#core/validators.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CompactButton } from '#ui_kit/buttons/CompactButton.tsx';
import { OptionTile } from '#ui_kit/cards/OptionTile.tsx';
import { ShadowCard } from '#ui_kit/cards/ShadowCard.tsx';
import { StatusChip } from '#ui_kit/cards/StatusChip.tsx';
import { ProgressBar } from '#ui_kit/feedback/ProgressBar.tsx';
import { AppCheckbox } from '#ui_kit/fields/AppCheckbox.tsx';
import { LabelledTextField } from '#ui_kit/fields/LabelledTextField.tsx';
import { QuantityStepper } from '#ui_kit/fields/QuantityStepper.tsx';
import { Slider } from '#ui_kit/fields/Slider.tsx';
import { SliderThumb } from '#ui_kit/fields/SliderThumb.tsx';
import { YesNoToggle } from '#ui_kit/fields/YesNoToggle.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { Sample } from './SampleFrames.tsx';

/**
 * Makes a button count as enabled although a press has no effect; leaving onPressed out would show
 * it disabled.
 */
const nothing = (): void => {};

export function ButtonSamples(): ReactNode {
  // The disabled samples, "Go!" and "Edit", are simply those without onPressed, as there is no
  // separate flag for it. Icons go in by three different props, for the leading edge, the trailing
  // edge and the label itself, and the arrow is marked as mirrored because it points along the
  // reading direction.
  return (
    <>
      <Sample name="AppButton: brand, light, disabled">
        <AppButton label={pair('Check Availability', 'تحقق من التوفر')} onPressed={nothing} />
        <AppButton
          tone="light"
          label={pair('Have an account? Sign in', 'لديك حساب؟ سجل دخولك')}
          onPressed={nothing}
        />
        <AppButton label={pair('Go!', 'انطلق!')} />
      </Sample>
      <Sample name="AppButton: small; with icons">
        <AppButton label={pair('Retry', 'اعادة المحاولة')} width={113} onPressed={nothing} />
        <AppButton
          tone="light"
          label={pair('Sign in with Google', 'سجل الدخول باستخدام جوجل')}
          leadingIcon={<AssetPicture name="icons/ic_google" width={18} height={18} />}
          onPressed={nothing}
        />
        <AppButton
          label={pair('Next', 'التالي')}
          trailingIcon={<AssetPicture name="icons/ic_white_right_arrow" width={18} height={18} mirrored />}
          onPressed={nothing}
        />
        <AppButton
          label={pair('Camera', 'الكاميرا')}
          labelIcon={<AssetPicture name="icons/ic_camera" width={18} height={18} />}
          onPressed={nothing}
        />
      </Sample>
      <Sample name="AppButton: a label that is too long for one line">
        <AppButton
          label={pair(
            'Save these dates and go on to choosing how it is delivered',
            'احفظ هذه التواريخ وانتقل إلى اختيار طريقة التوصيل المناسبة لك',
          )}
          onPressed={nothing}
        />
      </Sample>
      <Sample name="CompactButton: brand, own colour, disabled">
        <div style={{ display: 'flex', gap: '10rem' }}>
          <CompactButton label={upperLabel(pair('Accept', 'قبول'))} height={30} onPressed={nothing} />
          <CompactButton
            label={upperLabel(pair('Decline', 'رفض'))}
            height={30}
            color="var(--accent)"
            onPressed={nothing}
          />
          <CompactButton label={upperLabel(pair('Edit', 'تعديل'))} height={30} />
        </div>
      </Sample>
    </>
  );
}

export function SliderSamples(): ReactNode {
  // Has to start between the slider's ends, here 25 and 450. The text beside it is the number as
  // it stands, without rounding.
  const [price, setPrice] = useState(250);
  // May hold a fraction while the thumb is dragged, so only the text is rounded: 15.4 reads as 15
  // KM, while the slider goes on with 15.4. Rounding the state instead would make the thumb move
  // in steps.
  const [distance, setDistance] = useState(15);
  // Both steppers work on this one number, so a step in the brand look shows at once in the card
  // look. Both stop at 5 through most.
  const [quantity, setQuantity] = useState(1);
  return (
    <>
      <Sample name="Slider: a price">
        <Slider
          label={pair('Price', 'السعر')}
          least={25}
          most={450}
          value={price}
          onChange={setPrice}
          valueText={String(price)}
        />
      </Sample>
      <Sample name="QuantityStepper: brand, card">
        <QuantityStepper value={quantity} onChange={setQuantity} most={5} />
        <QuantityStepper value={quantity} onChange={setQuantity} most={5} look="card" />
      </Sample>
      <Sample name="Slider: a distance, with SliderThumb">
        <Slider
          label={pair('Distance', 'المسافة')}
          least={1}
          most={100}
          value={distance}
          onChange={setDistance}
          valueText={`${Math.round(distance)} ${pair('KM', 'كم')}`}
          thumb={<SliderThumb />}
        />
      </Sample>
    </>
  );
}

export function ControlSamples(): ReactNode {
  // Feeds two checkboxes, the second with the opposite value, so one of them is ticked at any time
  // and a tap on either swaps both. The third box has a fixed value and no onTap, which is its
  // disabled state.
  const [checked, setChecked] = useState(true);
  // The second toggle shows the opposite of this value and therefore has to turn its answer round
  // again before storing it. When "Two" is switched to true, on becomes false, and "One" goes to
  // false with it. Without that second negation the tap would leave both as they were.
  const [on, setOn] = useState(true);
  // A tap adds 30 and wraps at 101 rather than 100, so that a full bar can be seen too: 40, 70,
  // 100, then 130 % 101 = 29, then 59. The value thus stays from 0 to 100.
  const [value, setValue] = useState(40);
  // One boolean for both tiles, so exactly one is chosen. Their handlers set a fixed value rather
  // than flip it, which means that a second tap on the chosen tile changes nothing.
  const [personal, setPersonal] = useState(true);
  // Starts empty, so the hint is what a reader has to go by until something is typed. The field
  // gets the whole text back after each change, and validateItemDescription is passed as a
  // function for the field to call itself.
  const [description, setDescription] = useState('');
  return (
    <>
      <Sample name="AppCheckbox">
        <AppCheckbox
          value={checked}
          onTap={() => setChecked(!checked)}
          label={pair('Remember me', 'تذكرني')}
        />
        <AppCheckbox
          value={!checked}
          onTap={() => setChecked(!checked)}
          label={pair(
            'I agree that the lender may keep the deposit when the item comes back damaged or not at all',
            'أوافق على أن يحتفظ المؤجر بمبلغ التأمين إذا عاد الغرض تالفًا أو لم يعد على الإطلاق',
          )}
        />
        <AppCheckbox value label={pair('Disabled', 'غير متاح')} />
      </Sample>
      <Sample name="YesNoToggle">
        <div style={{ display: 'flex', gap: '20rem' }}>
          <YesNoToggle label="One" value={on} onToggle={setOn} />
          <YesNoToggle label="Two" value={!on} onToggle={(next) => setOn(!next)} />
        </div>
      </Sample>
      <Sample name="ProgressBar: tap it">
        <button
          type="button"
          style={{ inlineSize: '100%' }}
          aria-label="More"
          onClick={() => setValue((value + 30) % 101)}
        >
          <ProgressBar
            label="Password"
            value={value}
            backgroundColor="var(--peach)"
            progressColor="var(--warm-orange)"
            size={10}
          />
        </button>
      </Sample>
      <Sample name="StatusChip">
        <div style={{ display: 'flex', gap: '6rem' }}>
          <StatusChip color="#42368c" label={pair('Scheduled', 'مجدول')} />
          <StatusChip color="#1e8257" label={pair('On rent', 'مؤجر')} />
          <StatusChip color="#c9400f" label={pair('On dispute', 'قيد النزاع')} />
        </div>
      </Sample>
      <Sample name="OptionTile: chosen, not chosen">
        <div style={{ display: 'flex', gap: '11rem' }}>
          <OptionTile
            color="var(--peach)"
            picture={<AssetPicture name="images/individual" height={64} />}
            label={pair('Personal', 'شخصي')}
            value={personal}
            onTap={() => setPersonal(true)}
          />
          <OptionTile
            color="var(--light-button)"
            picture={<AssetPicture name="images/corporate" height={64} />}
            label={pair('Corporate', 'شركة')}
            value={!personal}
            onTap={() => setPersonal(false)}
          />
        </div>
      </Sample>
      <Sample name="LabelledTextField: grows to 5 lines">
        <LabelledTextField
          label={pair('Description', 'الوصف')}
          hint={pair('Tell borrowers what is special about it', 'أخبر المستأجرين بما يميزه')}
          value={description}
          onChange={setDescription}
          maxLines={5}
          validate={validateItemDescription}
        />
      </Sample>
      <Sample name="ShadowCard">
        <div style={{ inlineSize: '100%' }}>
          <ShadowCard>
            <p className={text.inkBold15}>{pair('Security Deposit', 'مبلغ التأمين')}</p>
            <p className={text.inkRegular14} style={{ marginBlockStart: '10rem' }}>
              500 SAR
            </p>
          </ShadowCard>
        </div>
      </Sample>
    </>
  );
}
