import { useEffect, useState } from 'react';

import { unsentValue } from '#core/unsent.ts';

import type { FormChanges, StepNumber } from './add_item_form.ts';

/** What the lender is changing at this moment: it isn't part of the listing before they confirm it. */
export const unconfirmedStep = unsentValue<{ step: StepNumber; changes: FormChanges } | null>(
  'listing step',
  null,
);

/** Another listing is begun or taken up. */
export function forgetUnconfirmedStep(): void {
  if (unconfirmedStep.value) unconfirmedStep.clear();
}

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
