import SendHorizontal from 'lucide-react/icons/send-horizontal';
import { useRef, type KeyboardEvent, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { memberValue, useObservable } from '#core/observable.ts';
import { unsentValue } from '#core/unsent.ts';
import { showFailure } from '#ui_kit/feedback/feedback.tsx';
import { Spinner } from '#ui_kit/feedback/Spinner.tsx';
import { GrowingTextField } from '#ui_kit/fields/GrowingTextField.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { chatController } from '../chat_controller.ts';
import styles from './MessageField.module.css';

/** What members have typed, by its order, until it is sent. It is still there when they come back to the conversation. */
const unsentMessages = unsentValue<Readonly<Record<string, string>>>('messages', {});

const typedFor = (orderId: string): string => unsentMessages.value[orderId] ?? '';

function keepTyped(orderId: string, typed: string): void {
  unsentMessages.publish({ ...unsentMessages.value, [orderId]: typed });
}

/** The orders whose message is on its way, also when the conversation was left meanwhile. */
const sendingFor = memberValue<readonly string[]>([]);

const isSendingFor = (orderId: string): boolean => sendingFor.value?.includes(orderId) ?? false;

async function whileSendingFor<Answer>(orderId: string, answer: Promise<Answer>): Promise<Answer> {
  sendingFor.publish([...(sendingFor.value ?? []), orderId]);
  try {
    return await answer;
  } finally {
    sendingFor.publish(sendingFor.value?.filter((each) => each !== orderId));
  }
}

interface MessageFieldProps {
  orderId: string;
  recipientId: string | null;
}

export function MessageField({ orderId, recipientId }: MessageFieldProps): ReactNode {
  useObservable(unsentMessages);
  useObservable(sendingFor);
  const typed = typedFor(orderId);
  const isSending = isSendingFor(orderId);
  const fieldRef = useRef<HTMLTextAreaElement>(null);

  async function send(): Promise<void> {
    fieldRef.current?.blur();
    if (!typed || isSendingFor(orderId)) return;
    const sent = await whileSendingFor(
      orderId,
      chatController.add({ type: 'MessageSent', orderId, destinationId: recipientId, message: typed }),
    );
    if (sent.type === 'ChatFailed') await showFailure(sent.message);
    else if (sent.type === 'MessageDelivered') takeAway(typed);
  }

  /** The member may have gone on typing. */
  function takeAway(sent: string): void {
    const now = typedFor(orderId);
    if (now.startsWith(sent)) keepTyped(orderId, now.slice(sent.length));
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
        onChange={({ currentTarget }) => keepTyped(orderId, currentTarget.value)}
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
