/*
 * Takes the item's name and description and, on request, both in the other language. Whether the
 * second pair of fields shows isn't a state of its own but follows from the form through
 * isInBothLanguages, so opening and closing that section are plain form changes. On the way out,
 * goOn first brings the translations up to date, then puts them into the form, then checks the
 * fields; that order matters.
 */
import Lightbulb from 'lucide-react/icons/lightbulb';
import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';

import { otherLanguageCode, pair, upperLabel } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { AppForm, useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { type FormChanges, stepNumbers } from '../../add_item_form.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { orFinish, type StepArguments, useStep } from '../step_state.ts';
import styles from './AddItemDescriptionStep.module.css';
import { ItemTexts } from './ItemTexts.tsx';
import { finishTranslations, isInBothLanguages, itemDescription, itemName } from './translation.ts';
import { useTranslatedText } from './use_translated_text.ts';

/**
 * An empty string differs from undefined here: it makes isInBothLanguages true while there is no
 * translation yet. followText then sees "" as the translation of "", and with the name "Tent" it
 * asks the service for that.
 */
const bothLanguages: FormChanges = { translatedName: '', translatedDescription: '' };
/**
 * All four are needed, as a single translation that isn't empty, or one translated text that isn't
 * undefined, keeps the section open. What the lender wrote there is lost.
 */
const oneLanguage: FormChanges = {
  secondName: '',
  secondDescription: '',
  translatedName: undefined,
  translatedDescription: undefined,
};

/** The item's name and description, in the lender's language and, if they like, in the other one. */
export function AddItemDescriptionStep(opening: StepArguments): ReactNode {
  const step = useStep(stepNumbers.description, opening);
  const { form, change } = step;
  const name = useTranslatedText(itemName, step);
  const description = useTranslatedText(itemDescription, step);
  const checks = useFormChecks();
  // Only the lender's own language counts; a missing translation doesn't hold back the buttons.
  const isFilled = name.text !== '' && description.text !== '';

  async function goOn(): Promise<void> {
    // Gives no changes at once when only one language is wanted. If the service can't be had, a
    // translation may come back empty.
    const translations = await whileLoading(finishTranslations(form));
    // The fields have them before they are checked.
    flushSync(() => change(translations));
    // Without flushSync, React could put the new render off, and the checks would still meet the
    // old translations.
    if (checks.pass()) await step.goOn();
  }

  return (
    <AddItemStepHeader
      step={step}
      title={pair('Describe your Item', 'صف غرضك')}
      onSaveAndExit={isFilled ? () => void step.saveAndExit() : null}
      next={orFinish(step, pair('Add Item Tags', 'أضف علامات للغرض'))}
      nextWidth={166}
      onNext={isFilled ? () => void goOn() : undefined}
    >
      <AppForm checks={checks} className={styles.form}>
        <ItemTexts
          name={name.text}
          description={description.text}
          onName={name.changeText}
          onDescription={description.changeText}
        />
        {isInBothLanguages(form) ? (
          <section className={styles.other}>
            <header className={styles.otherHead}>
              <h2 className={text.inkBold16}>
                {pair('Item description in Arabic', 'وصف الغرض باللغة الإنجليزية')}
              </h2>
              <CloseButton onPressed={() => change(oneLanguage)} />
            </header>
            <ItemTexts
              language={otherLanguageCode()}
              name={name.translation}
              description={description.translation}
              onName={name.changeTranslation}
              onDescription={description.changeTranslation}
            />
          </section>
        ) : (
          <OtherLanguageOffer onAccepted={() => change(bothLanguages)} />
        )}
      </AppForm>
    </AddItemStepHeader>
  );
}

function OtherLanguageOffer({ onAccepted }: { onAccepted: () => void }): ReactNode {
  // The two texts of a pair differ in meaning on purpose: an English reader is offered Arabic, an
  // Arabic reader English.
  return (
    <div className={styles.offer}>
      <AppButton
        tone="light"
        label={`+ ${upperLabel(pair('Add Item description in Arabic', 'أضف وصف الغرض باللغة الإنجليزية'))}`}
        onPressed={onAccepted}
      />
      <p className={classNames(text.quietRegular13, text.paragraph)}>
        <Lightbulb size="18rem" strokeWidth={2} aria-hidden />
        {pair(
          'It’s better to add your item description in Arabic too. It’ll help Arabic speakers find your item when searching.',
          'من الأفضل إضافة وصف الغرض باللغة الإنجليزية أيضا. سيساعد المتحدثين باللغة الإنجليزية  في العثور على غرضك عند البحث.',
        )}
      </p>
    </div>
  );
}
