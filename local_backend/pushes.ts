import type { ServerResponse } from 'node:http';

import type { NotificationType } from '#core/enumerations.ts';

import type { Outbox } from './outbox.ts';

interface Push {
  readonly memberId: string;
  readonly text: { readonly en: string; readonly ar: string };
  /** Of the member's phone. */
  readonly language: 'en' | 'ar';
  readonly target: NotificationType;
  /** A `PushPayload` as it is written. */
  readonly object: object;
}

/** Stands in for the push service: the app in a browser keeps a line open here, in place of a phone's own. */
export interface Pushes {
  send(push: Push): void;
  /** From now on the device gets what is sent to this member, until it goes away. */
  connect(memberId: string, device: ServerResponse): void;
}

export function openPushes(outbox: Outbox): Pushes {
  const devices = new Map<ServerResponse, string>();
  return {
    send({ memberId, text, language, target, object }) {
      const data = { target: `NotificationType.${target}`, object: JSON.stringify(object) };
      const tap = new URLSearchParams({ push: JSON.stringify(data) }).toString();
      outbox.push({ to: memberId, text: text[language], link: `/?${tap}` });
      const event = `data: ${JSON.stringify({ text, data })}\n\n`;
      for (const [device, owner] of devices) if (owner === memberId) device.write(event);
    },
    connect(memberId, device) {
      device.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-store' });
      device.write(': connected\n\n');
      devices.set(device, memberId);
      device.once('close', () => devices.delete(device));
    },
  };
}
