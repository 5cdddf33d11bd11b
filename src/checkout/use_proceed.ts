import { usePage } from '#core/navigation/PageStack.tsx';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import type { RentalRequest } from '#orders/request/rental_request.ts';
import { goOnFrom } from '#orders/request/request_flow.ts';
import type { Question } from '#orders/request/request_steps.ts';

/** Closes the step once a change has been saved on a later one, or given up there. */
export function useCloseAfter(): (laterStep: Promise<boolean | undefined>) => Promise<void> {
  const { close } = usePage<boolean>();
  return async (laterStep) => {
    const isSaved = await laterStep;
    if (isSaved !== undefined) close(isSaved);
  };
}

/** Takes the answer of a step and goes on. */
export function useProceed(
  draft: RentalDraft,
  step: Question,
): (answer: Partial<RentalRequest>) => Promise<void> {
  const closeAfter = useCloseAfter();
  return (answer) => {
    draft.answer(answer);
    return closeAfter(goOnFrom(step, draft));
  };
}
