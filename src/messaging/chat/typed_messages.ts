import { unsentValue } from '#core/unsent.ts';

/** What members have typed, by its order, until it is sent. It is still there when they come back to the conversation. */
export const typedMessages = unsentValue<Readonly<Record<string, string>>>('messages', {});

export const typedFor = (orderId: string): string => typedMessages.value[orderId] ?? '';

export function keepTyped(orderId: string, typed: string): void {
  typedMessages.publish({ ...typedMessages.value, [orderId]: typed });
}

/** Once it has got there. The member may have gone on typing. */
export function takeSentAway(orderId: string, sent: string): void {
  const now = typedFor(orderId);
  if (now.startsWith(sent)) keepTyped(orderId, now.slice(sent.length));
}
