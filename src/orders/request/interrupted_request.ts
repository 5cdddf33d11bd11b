import { useEffect } from 'react';

import { orNull } from '#core/blank_form.ts';
import { isPageOpen } from '#core/navigation/navigation.ts';
import { unsentValue } from '#core/unsent.ts';
import { isAnyTabBusy, noteBusy } from '#platform/browser_tabs.ts';

import { type RentalDraft, useRequest } from './rental_draft.ts';
import { blankRequest, type RentalRequest } from './rental_request.ts';

/** A request that is complete but not sent, as long as one of its last pages is open. It knows nothing of any card. */
export const interruptedRequest = unsentValue<RentalRequest | null>('rental request', orNull(blankRequest));

const busyWith = 'rental request';

/** In a browser, the app may not have ended at all: the request is open in another tab. */
export const isOpenElsewhere = (): Promise<boolean> => isAnyTabBusy(busyWith);

/** The app may end while this page is open: then the request is offered again. Who leaves the page gives it up. */
export function useKeptWhileOpen(draft: RentalDraft): void {
  const request = useRequest(draft);
  useEffect(() => interruptedRequest.publish(request), [request]);
  useEffect(() => noteBusy(busyWith), []);
  useEffect(
    () => () => {
      if (!isAtItsEnd() && interruptedRequest.value) interruptedRequest.clear();
    },
    [],
  );
}

/** The renter has answered everything, and is about to send it. */
export function isAtItsEnd(): boolean {
  return (['IdProofStep', 'OrderSummaryScreen', 'PaymentScreen'] as const).some(isPageOpen);
}
