import type { ReactNode } from 'react';

import { OverlayHost } from '#core/navigation/OverlayHost.tsx';
import { PageStack, type PageTable } from '#core/navigation/PageStack.tsx';
import { BrokenPage, BrokenSheet } from '#ui_kit/feedback/BrokenPage.tsx';
import { Loader } from '#ui_kit/feedback/LoadingView.tsx';

import { MissingPage } from './MissingPage.tsx';

/** The pages that are open, with their sheets and dialogs, and what stands for those that can't be shown. */
export function OpenPages({ pages }: { pages: Partial<PageTable> }): ReactNode {
  return (
    <>
      <PageStack pages={pages} waitingPage={waitingPage} missingPage={missingPage} brokenPage={brokenPage} />
      <OverlayHost brokenContent={brokenSheet} />
    </>
  );
}

const waitingPage = (
  <div data-late>
    <Loader />
  </div>
);
/**
 * These adapters stay outside the component, so each draw of OpenPages passes on the same
 * functions.
 */
const missingPage = (retry: () => Promise<void>): ReactNode => <MissingPage onRetry={retry} />;
const brokenPage = (redraw: () => void): ReactNode => <BrokenPage onRedraw={redraw} />;
const brokenSheet = (close: () => void): ReactNode => <BrokenSheet onClose={close} />;
