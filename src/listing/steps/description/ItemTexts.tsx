/*
 * Shows the name and description fields for one language, labelled, hinted and laid out in that
 * language. It keeps no text itself: values come in as props, and typing goes out through onName
 * and onDescription. The description step uses it once for the lender's language and once for the
 * other.
 */
import type { ReactNode } from 'react';

import { currentLanguageCode, type LanguageCode, textDirectionOf } from '#core/language.ts';
import { validateItemDescription, validateItemTitle } from '#core/validators.ts';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { LabelledTextField } from '#ui_kit/fields/LabelledTextField.tsx';

import styles from './ItemTexts.module.css';

interface ItemTextsProps {
  /** In which they are written, and asked for. */
  language?: LanguageCode;
  name: string;
  description: string;
  onName: (typed: string) => void;
  onDescription: (typed: string) => void;
}

/**
 * Looked up by the language of the fields, where pair would go by that of the app: the Arabic
 * fields are asked for in Arabic in an English app too. A further language code needs its own
 * entry here.
 */
const words = {
  en: {
    name: 'Item Name*',
    nameHint: 'Give your Item a Name',
    description: 'Item Description*',
    descriptionHint: 'Describe your item such as (Overview, features, additional info, and much more.)',
  },
  ar: {
    name: 'إسم الغرض*',
    nameHint: 'الرجاء كتابة اسم الغرض',
    description: 'معلومات مفصلة حول الغرض*',
    descriptionHint:
      'أدخل معلومات مفصلة حول الغرض  مثل (نظرة عامة ، ميزات ، معلومات إضافية ، وأكثر من ذلك بكثير.)',
  },
} as const;

/**
 * The default is worked out at each render, so it follows a change of the app's language.
 */
export function ItemTexts({
  language = currentLanguageCode(),
  name,
  description,
  onName,
  onDescription,
}: ItemTextsProps): ReactNode {
  const direction = textDirectionOf(language);
  const own = words[language];
  return (
    <div className={styles.texts} lang={language} dir={direction}>
      <AppFormField
        label={own.name}
        hint={own.nameHint}
        direction={direction}
        capitalize="words"
        value={name}
        onChange={onName}
        validate={validateItemTitle}
        checkTime="whenLeft"
      />
      <LabelledTextField
        label={own.description}
        hint={own.descriptionHint}
        direction={direction}
        value={description}
        onChange={onDescription}
        maxLines={8}
        validate={validateItemDescription}
        checkTime="whenLeft"
      />
    </div>
  );
}
