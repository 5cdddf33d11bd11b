import { useEffect, useEffectEvent } from 'react';

import { deviceAnswers } from '#platform/device_answers.ts';

import type { StepState } from '../step_state.ts';
import { followText, isInBothLanguages, type TextFields, textIn } from './translation.ts';

const pauseMilliseconds = 400;

/** One of the item's texts, translated anew whenever the lender has stopped typing for a moment. */
export function useTranslatedText(fields: TextFields, { form, change }: StepState) {
  const now = textIn(form, fields);
  const { text, translation, translated = text } = now;
  const isWanted = isInBothLanguages(form);

  function changeText(typed: string): void {
    change({ [fields.text]: typed, ...(isWanted && { [fields.translated]: translated }) });
  }

  function changeTranslation(typed: string): void {
    change({ [fields.translation]: typed, [fields.translated]: text });
  }

  const latest = useEffectEvent(() => now);
  const takeTranslation = useEffectEvent(changeTranslation);
  useEffect(() => {
    // Whoever only looks at the page changes nothing.
    if (!isWanted || latest().translated === undefined) return;
    let isCurrent = true;
    const timer = setTimeout(async () => {
      const before = latest();
      const made = await followText(before);
      // The lender may have written their own meanwhile.
      const isAwaited = isCurrent && latest().translation === before.translation;
      if (isAwaited && made && made !== before.translation) takeTranslation(made);
    }, deviceAnswers.typingPauseMilliseconds ?? pauseMilliseconds);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [text, isWanted]);

  return { text, translation, changeText, changeTranslation };
}
