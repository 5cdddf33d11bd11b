import Lightbulb from 'lucide-react/icons/lightbulb';
import { useState, type ReactNode } from 'react';
import { flushSync } from 'react-dom';

import { otherLanguageCode, pair, upperLabel } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { AppForm, useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { trackListing } from '../../listing_events.ts';
import { AddItemBottomBar, orFinish } from '../AddItemBottomBar.tsx';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { type StepArguments, useStep } from '../step_state.ts';
import styles from './AddItemDescriptionStep.module.css';
import { ItemTexts } from './ItemTexts.tsx';
import { useTranslation } from './translation.ts';

/** The item's name and description, in the lender's language and, if they like, in the other one. */
export function AddItemDescriptionStep(opening: StepArguments): ReactNode {
  const step = useStep(2, opening);
  const { form, change } = step;
  const { name, description, secondName, secondDescription } = form;
  const [hasOther, setHasOther] = useState(secondName !== '' || secondDescription !== '');
  const checks = useFormChecks();
  const nameTranslation = useTranslation({
    text: name,
    translation: secondName,
    isWanted: hasOther,
    onTranslated: (translated) => change({ secondName: translated }),
  });
  const descriptionTranslation = useTranslation({
    text: description,
    translation: secondDescription,
    isWanted: hasOther,
    onTranslated: (translated) => change({ secondDescription: translated }),
  });
  const isFilled = name !== '' && description !== '';

  function closeOther(): void {
    setHasOther(false);
    nameTranslation.noteOwn('');
    descriptionTranslation.noteOwn('');
    change({ secondName: '', secondDescription: '' });
  }

  /** The lender may be faster than the service. */
  async function finishTranslations(): Promise<void> {
    const [translatedName, translatedDescription] = await whileLoading(
      Promise.all([nameTranslation.finish(), descriptionTranslation.finish()]),
    );
    // The fields have them before they are checked.
    flushSync(() => change({ secondName: translatedName, secondDescription: translatedDescription }));
  }

  async function goOn(): Promise<void> {
    await finishTranslations();
    if (!checks.pass()) return;
    trackListing('Product Description Added', form);
    await step.goOn();
  }

  async function saveAndExit(): Promise<void> {
    await finishTranslations();
    await step.saveAndExit();
  }

  return (
    <AddItemStepHeader
      step={step}
      title={pair('Describe your Item', 'صف غرضك')}
      onSaveAndExit={isFilled ? () => void saveAndExit() : undefined}
      footer={
        <AddItemBottomBar
          form={form}
          label={orFinish(step, pair('Add Item Tags', 'أضف علامات للغرض'))}
          width={166}
          onPressed={isFilled ? () => void goOn() : undefined}
        />
      }
    >
      <AppForm checks={checks} className={styles.form}>
        <ItemTexts
          name={name}
          description={description}
          onName={(typed) => change({ name: typed })}
          onDescription={(typed) => change({ description: typed })}
        />
        {hasOther ? (
          <section className={styles.other}>
            <header className={styles.otherHead}>
              <h2 className={text.inkBold16}>
                {pair('Item description in Arabic', 'وصف الغرض باللغة الإنجليزية')}
              </h2>
              <CloseButton onPressed={closeOther} />
            </header>
            <ItemTexts
              language={otherLanguageCode()}
              name={secondName}
              description={secondDescription}
              onName={(typed) => {
                nameTranslation.noteOwn(typed);
                change({ secondName: typed });
              }}
              onDescription={(typed) => {
                descriptionTranslation.noteOwn(typed);
                change({ secondDescription: typed });
              }}
            />
          </section>
        ) : (
          <OtherLanguageOffer onAccepted={() => setHasOther(true)} />
        )}
      </AppForm>
    </AddItemStepHeader>
  );
}

function OtherLanguageOffer({ onAccepted }: { onAccepted: () => void }): ReactNode {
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
