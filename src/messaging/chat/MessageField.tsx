import SendHorizontal from 'lucide-react/icons/send-horizontal';
import { useRef, type KeyboardEvent, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { memberValue, useObservable } from '#core/observable.ts';
import { showFailure } from '#ui_kit/feedback/feedback.tsx';
import { Spinner } from '#ui_kit/feedback/Spinner.tsx';
import { GrowingTextField } from '#ui_kit/fields/GrowingTextField.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { chatController } from '../chat_controller.ts';
import styles from './MessageField.module.css';

interface Unsent {
  readonly typed: string;
  readonly isSending: boolean;
}

/** What members have typed, by its order, until it is sent. It is still there when they come back to the conversation. */
const unsentMessages = memberValue<Readonly<Record<string, Unsent>>>({});

function unsentOf(orderId: string): Unsent {
  return unsentMessages.value?.[orderId] ?? { typed: '', isSending: false };
}

function keep(orderId: string, changes: Partial<Unsent>): void {
  unsentMessages.publish({ ...unsentMessages.value, [orderId]: { ...unsentOf(orderId), ...changes } });
}

interface MessageFieldProps {
  orderId: string;
  recipientId: string | null;
}

export function MessageField({ orderId, recipientId }: MessageFieldProps): ReactNode {
  useObservable(unsentMessages);
  const { typed, isSending } = unsentOf(orderId);
  const fieldRef = useRef<HTMLTextAreaElement>(null);

  async function send(): Promise<void> {
    fieldRef.current?.blur();
    if (!typed || unsentOf(orderId).isSending) return;
    keep(orderId, { isSending: true });
    const sent = await chatController
      .add({ type: 'MessageSent', orderId, destinationId: recipientId, message: typed })
      .finally(() => keep(orderId, { isSending: false }));
    if (sent.type === 'ChatFailed') await showFailure(sent.message);
    else if (sent.type === 'MessageDelivered') takeAway(typed);
  }

  /** The member may have gone on typing. */
  function takeAway(sent: string): void {
    const now = unsentOf(orderId).typed;
    if (now.startsWith(sent)) keep(orderId, { typed: now.slice(sent.length) });
  }

  function sendByKey(event: KeyboardEvent): void {
    if (event.key !== 'Enter' || event.shiftKey || event.nativeEvent.isComposing) return;
    event.preventDefault();
    void send();
  }

  const hint = pair('Write Message', 'اكتب رسالة');
  return (
    <footer className={styles.bar}>
      <GrowingTextField
        ref={fieldRef}
        className={styles.field}
        textStyle={text.inkRegular15}
        maxLines={5}
        value={typed}
        placeholder={hint}
        aria-label={hint}
        enterKeyHint="send"
        onChange={({ currentTarget }) => keep(orderId, { typed: currentTarget.value })}
        onKeyDown={sendByKey}
      />
      {isSending ? (
        <span className={styles.sending}>
          <Spinner />
        </span>
      ) : (
        <button
          type="button"
          className={styles.send}
          aria-label={pair('Send', 'إرسال')}
          disabled={!typed}
          onClick={() => void send()}
          data-easy-tap
        >
          <SendHorizontal size="20rem" strokeWidth={2.2} aria-hidden data-mirrored />
        </button>
      )}
    </footer>
  );
}
