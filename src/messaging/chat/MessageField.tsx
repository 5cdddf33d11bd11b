/*
 * Lets the member write a message and send it by button or Enter. The words and the orders with a
 * message on its way are kept outside the component, by order, so both outlast leaving the page.
 * Sending doesn't empty the field: the controller takes the words away once it knows that they
 * have arrived, and after a failure they are still there.
 */
import SendHorizontal from 'lucide-react/icons/send-horizontal';
import { useRef, type KeyboardEvent, type ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { guardFromSlips } from '#core/navigation/second_tap.ts';
import { memberValue, useObservable } from '#core/observable.ts';
import { showFailure } from '#ui_kit/feedback/feedback.tsx';
import { Spinner } from '#ui_kit/feedback/Spinner.tsx';
import { isEnter } from '#ui_kit/fields/action_key.ts';
import { GrowingTextField } from '#ui_kit/fields/GrowingTextField.tsx';
import { useTypedText } from '#ui_kit/fields/typed_text.ts';

import { chatController } from '../chat_controller.ts';
import styles from './MessageField.module.css';
import { keepTyped, typedFor, typedMessages } from './typed_messages.ts';

/** The orders whose message is on its way, also when the conversation was left meanwhile. */
const sendingFor = memberValue<readonly string[]>([]);

const isSendingFor = (orderId: string): boolean => sendingFor.value?.includes(orderId) ?? false;

/**
 * The order is marked before the first await, so a second tap already finds it. The finally block
 * takes the mark away even if the promise rejects; otherwise the button would stay blocked for
 * that order.
 */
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
  // These two calls only make the component render again; the values are read by order just below.
  useObservable(typedMessages);
  useObservable(sendingFor);
  const typed = typedFor(orderId);
  const hasWords = typed.trim() !== '';
  const isSending = isSendingFor(orderId);
  const typing = useTypedText<HTMLTextAreaElement>(typed, (words) => keepTyped(orderId, words), withoutSent);
  const fieldRef = useRef<HTMLTextAreaElement>(null);

  /**
   * The field can't change while the keyboard has a word open. A message that gets there meanwhile still stands before that
   * word, and goes once the word has ended, so that it isn't sent again.
   */
  function withoutSent(shown: string): string {
    // If "Ha" has been sent out of "Ha ha", the stored text is " ha" while the field still shows
    // "Ha ha". What precedes the stored ending is the sent part, "Ha", so a shown "Ha hat" is kept
    // as " hat".
    const sent = typing.value.endsWith(typed)
      ? typing.value.slice(0, typing.value.length - typed.length)
      : '';
    return shown.startsWith(sent) ? shown.slice(sent.length) : shown;
  }

  async function send(): Promise<void> {
    fieldRef.current?.blur();
    // Asked anew, as isSending is only as recent as the last render. The button's aria-disabled
    // doesn't stop clicks, so this line has to.
    if (!hasWords || isSendingFor(orderId)) return;
    const sent = await whileSendingFor(
      orderId,
      chatController.add({ type: 'MessageSent', orderId, destinationId: recipientId, message: typed }),
    );
    if (sent.type === 'ChatFailed') await showFailure(sent.message);
  }

  function sendByKey(event: KeyboardEvent): void {
    // Shift and Enter together still begin a new line.
    if (!isEnter(event) || event.shiftKey) return;
    event.preventDefault();
    void send();
  }

  const hint = pair('Write Message', 'اكتب رسالة');
  return (
    <footer className={styles.bar}>
      <GrowingTextField
        ref={fieldRef}
        className={styles.field}
        maxLines={5}
        {...typing}
        placeholder={hint}
        aria-label={hint}
        enterKeyHint="send"
        onKeyDown={sendByKey}
      />
      <button
        ref={guardFromSlips}
        type="button"
        className={styles.send}
        aria-label={pair('Send', 'إرسال')}
        // It stays there and keeps the focus: a screen reader would lose its place.
        aria-disabled={!hasWords || isSending}
        data-sending={isSending}
        onClick={() => void send()}
        data-easy-tap
      >
        {isSending ? (
          <Spinner />
        ) : (
          <SendHorizontal size="20rem" strokeWidth={2.2} aria-hidden data-mirrored />
        )}
      </button>
    </footer>
  );
}
