import { useEffect, useState } from 'react';

import type { FormChanges, StepNumber } from '../add_item_form.ts';
import { forgetUnconfirmedStep, unconfirmedStep } from '../current_listing.ts';

/** The changes of one step are there again after a restart of the app, but not for a lender who has gone back. */
export function useUnconfirmedChanges(step: StepNumber) {
  const [changes, setChanges] = useState<FormChanges>(() =>
    unconfirmedStep.value?.step === step ? unconfirmedStep.value.changes : {},
  );
  const isChanged = Object.keys(changes).length > 0;
  useEffect(() => {
    if (isChanged) unconfirmedStep.publish({ step, changes });
  }, [step, changes, isChanged]);
  useEffect(() => (isChanged ? forgetUnconfirmedStep : undefined), [isChanged]);
  return [changes, setChanges] as const;
}
