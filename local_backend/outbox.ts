import { randomUUID } from 'node:crypto';

import { clockTime } from './orders/period.ts';
import type { Row, Store } from './store.ts';
import { messagesSent } from './tables.ts';

export type SentMessage = Row<typeof messagesSent>;

interface Message {
  /** The mail address, the mobile number, or whose phones a push goes to. */
  readonly to: string;
  readonly subject?: string;
  readonly text: string;
  /** The code or the link in the text, for those who look for it in the outbox. */
  readonly code?: string;
  readonly link?: string;
}

/** Keeps what would be sent, prints it, and shows it at /outbox. */
export interface Outbox {
  mail(message: Message): void;
  sms(message: Message): void;
  push(message: Message): void;
  /** The newest first; those to one address or number when it is given. */
  messages(to?: string): SentMessage[];
}

export function openOutbox(store: Store, print: (line: string) => void): Outbox {
  let latest = 0;

  function send(kind: 'mail' | 'SMS' | 'push', { to, subject = '', text, code, link }: Message): void {
    // Two messages of one millisecond keep their order.
    latest = Math.max(Date.now(), latest + 1);
    store.insert(messagesSent, {
      id: randomUUID(),
      kind,
      recipient: to,
      subject,
      text,
      code: code ?? null,
      link: link ?? null,
      sentDate: new Date(latest).toISOString(),
    });
    // An SMS has its code in the text. A push's link holds all that the app gets to know: too much for a line.
    print(
      [`${kind} to ${to}${subject && `: ${subject}`}`, text, kind === 'mail' && (code ?? link)]
        .filter(Boolean)
        .join('\n  '),
    );
  }

  return {
    mail: (message) => send('mail', message),
    sms: (message) => send('SMS', message),
    push: (message) => send('push', message),
    messages: (to) =>
      to === undefined
        ? store.select(messagesSent, 'order by sentDate desc limit 200')
        : store.select(messagesSent, 'where recipient = ? order by sentDate desc limit 200', to),
  };
}

const escapes: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
const escaped = (value: string) => value.replace(/[&<>"]/g, (character) => escapes[character] ?? character);

export function outboxPage(messages: readonly SentMessage[]): string {
  const entries = messages.map(
    ({ kind, recipient, subject, text, code, link, sentDate }) => `<article>
  <header><b>${kind}</b> <span dir="ltr">${escaped(recipient)}</span> <time>${Object.values(clockTime(Date.parse(sentDate))).join(' ')}</time></header>
  ${subject && `<h2 dir="auto">${escaped(subject)}</h2>`}
  <p dir="auto">${escaped(text)}</p>
  ${code ? `<p class="code">${escaped(code)}</p>` : ''}
  ${link ? `<p><a href="${escaped(link)}">${kind === 'push' ? 'Tap on it' : escaped(link)}</a></p>` : ''}
</article>`,
  );
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Outbox</title>
<style>
  body { font: 16px/1.5 system-ui, sans-serif; color: #2e2d2c; background: #f6f5fa; max-width: 40rem; margin: 2rem auto; padding: 0 1rem }
  h1 { color: #42368c } h2 { font-size: 1.1rem; margin: .5rem 0 0 }
  article { background: white; border-radius: 12px; padding: 1rem 1.25rem; margin: 1rem 0; overflow-wrap: anywhere }
  header { display: flex; flex-wrap: wrap; gap: 0 .5rem; color: #676577; font-size: .875rem }
  time { margin-inline-start: auto } a { color: #42368c }
  p { margin: .25rem 0; white-space: pre-line } .code { font-size: 1.75rem; letter-spacing: .2em; color: #42368c }
</style>
<h1>Outbox</h1>
<p>Mails, SMS and pushes that would have been sent, the newest first. <a href="/outbox.json">As JSON</a></p>
${entries.join('\n') || '<p>Nothing yet.</p>'}
</html>
`;
}
