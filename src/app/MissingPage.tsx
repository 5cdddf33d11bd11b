import { useCallback, useEffect, useState, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { canGoBack, pushPage } from '#core/navigation/navigation.ts';
import { topRoute, type Route } from '#core/navigation/stack.ts';
import { onConnected } from '#platform/connection.ts';
import { serverHasNewerBuild } from '#platform/newer_build.ts';
import { restartApp, restartAppWith, takeHandedOver } from '#platform/restart.ts';
import { EmptyView } from '#ui_kit/feedback/EmptyView.tsx';
import { whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { PoorConnectionPage } from '#ui_kit/feedback/PoorConnectionPage.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';

interface MissingPageProps {
  /** Ends when the page has come, or has failed to come once more. */
  onRetry: () => Promise<void>;
}

/** Stands for a page whose code can't be had: there is no network, or the server has a newer build of the app. */
export function MissingPage({ onRetry }: MissingPageProps): ReactNode {
  const [reason, setReason] = useState<'no connection' | 'newer build'>();

  const findReason = useCallback(
    async () => setReason((await serverHasNewerBuild()) ? 'newer build' : 'no connection'),
    [],
  );
  const tryAgain = useCallback(() => onRetry().then(findReason), [onRetry, findReason]);

  useEffect(() => void findReason(), [findReason]);
  useEffect(() => onConnected(() => void tryAgain()), [tryAgain]);

  if (!reason) return null;
  if (reason === 'no connection') return <PoorConnectionPage onRetry={() => void whileLoading(tryAgain())} />;
  return (
    <LargeTitlePageFrame title={pair('New Update!', 'تحديث جديد!')} start={canGoBack() ? undefined : null}>
      <EmptyView
        picture="images/request_sent"
        message={pair('There is a newer version of Zumbal.', 'يتوفر إصدار أحدث من زمبال.')}
        button={{ label: pair('Update', 'تحديث'), onPressed: updateApp }}
      />
    </LargeTitlePageFrame>
  );
}

type AwaitedPage = Pick<Route, 'name' | 'arguments'>;

/** The page that was missing opens again in the newer build. */
function updateApp(): void {
  const missing = topRoute();
  if (!missing || !canGoBack()) return restartApp();
  restartAppWith({ name: missing.name, arguments: missing.arguments } satisfies AwaitedPage);
}

export function openAwaitedPage(): void {
  const awaited = takeHandedOver() as AwaitedPage | undefined;
  if (awaited) void pushPage(awaited.name, awaited.arguments as never);
}
