import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { showDialogWhile } from '#core/navigation/overlays.ts';
import { ObservableValue, useObservable } from '#core/observable.ts';

import { coverLook, LoadingOverlay } from './feedback.tsx';
import { ProgressBar } from './ProgressBar.tsx';
import styles from './while_sending.module.css';

type OnSent = (share: number) => void;

/**
 * Covers the screen like `whileLoading`, for what takes its time to send, such as photos. Where the device tells how
 * much has been sent, a line shows it.
 */
export function whileSending<Value>(send: (onSent: OnSent) => Promise<Value>): Promise<Value> {
  const sent = new ObservableValue<number>();
  return showDialogWhile(
    send((share) => sent.publish(share)),
    () => <SendingOverlay sent={sent} />,
    coverLook(),
  );
}

function SendingOverlay({ sent }: { sent: ObservableValue<number> }): ReactNode {
  const share = useObservable(sent);
  return (
    <LoadingOverlay>
      {share != null && (
        <div className={styles.line} data-mirrored>
          <ProgressBar
            label={pair('Sent', 'تم إرسال')}
            value={share * 100}
            size={5}
            backgroundColor="var(--light-button)"
            progressColor="var(--brand)"
          />
        </div>
      )}
    </LoadingOverlay>
  );
}
