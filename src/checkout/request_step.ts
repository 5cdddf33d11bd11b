import { usePage } from '#core/navigation/PageStack.tsx';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';
import { goOnFrom, type Question } from '#orders/request/request_flow.ts';

/** Takes the answer of a step and goes on. The step closes when a change has been saved with it. */
export function useProceed(
  draft: RentalDraft,
  step: Question,
): (answer: Partial<RentalRequest>) => Promise<void> {
  const { close } = usePage<true>();
  return async (answer) => {
    draft.answer(answer);
    if (await goOnFrom(step, draft)) close(true);
  };
}
