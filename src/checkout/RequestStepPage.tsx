import type { ReactNode } from 'react';

import { usePage } from '#core/navigation/PageStack.tsx';
import { giveUpRequest } from '#orders/request/interrupted_request.ts';
import type { RentalDraft } from '#orders/request/rental_draft.ts';
import { countRentalRequestSteps, numberOfStep, type RequestStep } from '#orders/request/request_steps.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { StepPage } from '#ui_kit/frames/StepPage.tsx';

interface RequestStepPageProps {
  draft: RentalDraft;
  step: RequestStep;
  title: string;
  /** A `BottomBar` with the way on. */
  footer?: ReactNode;
  children: ReactNode;
}

/**
 * A page on the way to a rental: it tells how far the renter has come, and its cross gives the request up. Opened for a
 * change, it has no number, and its cross gives up only that.
 */
export function RequestStepPage({ draft, step, title, footer, children }: RequestStepPageProps): ReactNode {
  const { close } = usePage<boolean>();
  const { request, purpose, asksForIdProof } = draft;
  const isNew = purpose === 'new request';
  const place = {
    number: numberOfStep(step, request, asksForIdProof),
    total: countRentalRequestSteps(request, asksForIdProof),
  };
  return (
    <StepPage
      title={title}
      step={isNew ? place : undefined}
      end={<CloseButton onPressed={() => (isNew ? giveUpRequest(request.orderId) : close(false))} />}
      footer={footer}
    >
      {children}
    </StepPage>
  );
}
