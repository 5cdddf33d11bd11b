/*
 * Lets the lender collect tags, by typing them or by tapping on suggestions. The page keeps no
 * state itself: what it shows comes from the form that useStep returns, and each edit goes back
 * through `change`, unconfirmed until the lender goes on. The text in the field serves twice,
 * since it narrows the suggestions and can become a tag itself. Tapping on a suggestion adds that
 * tag and empties the field.
 */
import Plus from 'lucide-react/icons/plus';
import X from 'lucide-react/icons/x';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { LetterCount } from '#ui_kit/fields/LetterCount.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { stepNumbers } from '../../add_item_form.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { orFinish, type StepArguments, useStep } from '../step_state.ts';
import styles from './AddItemTagsStep.module.css';
import { longestTag, matchingTags, suggestedTags, withTypedTag } from './item_tags.ts';

/** Words by which renters find the item. */
export function AddItemTagsStep(opening: StepArguments): ReactNode {
  // As the step's `complete`, withTypedTag also runs when the lender goes on or saves and exits. A
  // word that is still in the field then becomes a tag, although they never pressed Enter.
  const step = useStep(stepNumbers.tags, opening, withTypedTag);
  const { form, change } = step;
  const { typedTag } = form;

  return (
    <AddItemStepHeader
      step={step}
      title={pair('Add Item Tags', 'أضف علامات للغرض')}
      next={orFinish(step, pair('Add Item Details', 'أضف تفاصيل الغرض'))}
      nextWidth={185}
      onNext={() => void step.goOn()}
    >
      <form
        className={styles.box}
        noValidate
        onSubmit={(event) => {
          // Without this, Enter would make the browser submit the form and load the page anew,
          // away from the wizard.
          event.preventDefault();
          // The function itself is handed over, not its result, so that `change` applies it to the
          // form as it is at that moment, with the last letter typed, and not to the one from this
          // drawing.
          change(withTypedTag);
        }}
      >
        <input
          className={classNames(text.inkRegular14, styles.input)}
          value={typedTag}
          onChange={(event) => change({ typedTag: event.currentTarget.value })}
          placeholder={pair('Search for Tags', 'ابحث عن العلامات')}
          aria-label={pair('Search for Tags', 'ابحث عن العلامات')}
          maxLength={longestTag}
          autoCapitalize="words"
          autoComplete="off"
          autoCorrect="off"
          spellCheck={false}
          enterKeyHint="done"
        />
        <LetterCount typed={typedTag} most={longestTag} />
        {form.tags.length > 0 && (
          <ul className={styles.tags}>
            {form.tags.map((tag) => (
              <li key={tag.name}>
                <button
                  type="button"
                  className={classNames(text.whiteBold13, styles.tag)}
                  data-easy-tap
                  aria-label={pair(`Remove ${tag.name}`, `إزالة ${tag.name}`)}
                  onClick={() => change({ tags: form.tags.filter((each) => each !== tag) })}
                  data-chosen
                >
                  <span dir="auto">{tag.name}</span>
                  <X size="14rem" strokeWidth={3} aria-hidden />
                </button>
              </li>
            ))}
          </ul>
        )}
      </form>
      <ul className={styles.tags}>
        {matchingTags(suggestedTags(form), typedTag).map((tag) => (
          <li key={tag.name}>
            <button
              type="button"
              className={classNames(text.inkRegular14, styles.tag)}
              data-easy-tap
              aria-label={pair(`Add ${tag.name}`, `إضافة ${tag.name}`)}
              onClick={() => change({ tags: [...form.tags, tag], typedTag: '' })}
            >
              <span dir="auto">{tag.name}</span>
              <Plus size="16rem" strokeWidth={2.6} color="var(--brand)" aria-hidden />
            </button>
          </li>
        ))}
      </ul>
    </AddItemStepHeader>
  );
}
