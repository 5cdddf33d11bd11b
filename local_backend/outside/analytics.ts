/*
 * Plays the analytics service by taking identify and track messages over POST into one array,
 * which a test reads through the returned object or with GET on received.
 */
import type { JsonObject } from '../api_request.ts';
import { isObject } from '../api_request.ts';
import { jsonReply } from '../http/reply.ts';
import type { OutsideService } from './service.ts';

export interface ReceivedMessage {
  /** "identify" or "track" */
  readonly kind: string;
  readonly authorization: string;
  readonly message: JsonObject;
}

/** Keeps what the analytics service would have received, so that a test can read it. */
export interface Analytics extends OutsideService {
  readonly received: readonly ReceivedMessage[];
  /** The messages of one event: `analytics.events('Product Viewed')`. */
  events(name: string): JsonObject[];
  forget(): void;
}

const keptMessages = 1000;

export function makeAnalytics(): Analytics {
  const received: ReceivedMessage[] = [];
  return {
    received,
    events: (name) => received.map(({ message }) => message).filter((message) => message['event'] === name),
    forget() {
      // Empties the array in place, because received hands out this very array and its holders
      // would otherwise go on reading the old messages.
      received.length = 0;
    },
    answer({ method, path, headers, body }) {
      if (path === 'received' && method === 'GET') return jsonReply(received);
      if (path === 'received' && method === 'DELETE') {
        // Reached through this, so answer has to be called as a method of the object.
        this.forget();
        return jsonReply({ success: true });
      }
      if (method !== 'POST' || (path !== 'identify' && path !== 'track')) return undefined;
      if (!isObject(body)) return jsonReply({ success: false, message: 'The message is no object.' }, 400);
      // At 1000 messages the oldest one goes before the new one comes in, so the array never grows
      // past 1000.
      if (received.length === keptMessages) received.shift();
      received.push({ kind: path, authorization: String(headers.authorization ?? ''), message: body });
      return jsonReply({ success: true });
    },
  };
}
