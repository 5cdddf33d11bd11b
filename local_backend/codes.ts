import { randomUUID } from 'node:crypto';

import { hashSecret } from './credentials.ts';
import { refuse } from './refusal.ts';
import type { Store } from './store.ts';
import { codes } from './tables.ts';

interface Proof {
  /** What the code allows. */
  readonly purpose: 'email' | 'mobile' | 'password';
  /** The address or number that it is sent to. */
  readonly target: string;
}

const minutesOfLife: Readonly<Record<Proof['purpose'], number>> = { email: 60, mobile: 10, password: 60 };
const mostAttempts = 5;

/** Remembers a code that goes out by mail or SMS. The ones sent there before for the same purpose end. */
export function rememberCode(store: Store, { purpose, target }: Proof, code: string): void {
  for (const { id } of store.select(codes, 'where purpose = ? and target = ?', purpose, target)) {
    store.update(codes, id, { isReplaced: true });
  }
  store.insert(codes, {
    id: randomUUID(),
    purpose,
    target,
    codeHash: hashSecret(code),
    expiresAt: new Date(Date.now() + minutesOfLife[purpose] * 60_000).toISOString(),
  });
}

/** Who opens the older of two mails, or types the code from it, has done nothing wrong. */
function refuseReplaced(purpose: Proof['purpose']): never {
  if (purpose !== 'password')
    refuse('There is a newer code. Please enter that one.', 'يوجد رمز أحدث. يرجى إدخاله.');
  refuse(
    'There is a newer mail with another link. Please use that one.',
    'توجد رسالة أحدث فيها رابط آخر. يرجى استخدامها.',
    410,
  );
}

/**
 * Accepts a code once, and once more from the same member, whose app may have missed the answer; '' is whoever joins. A
 * wrong or expired one is refused, and after five wrong ones the code has ended. With 410 the client knows that only a
 * new one helps.
 */
export function takeCode(
  store: Store,
  { purpose, target }: Proof,
  code: string,
  memberId: string | null = null,
): void {
  const [sent, ...earlier] = store.select(
    codes,
    'where purpose = ? and target = ? order by isReplaced',
    purpose,
    target,
  );
  if (!sent) refuse('This code is wrong.', 'هذا الرمز غير صحيح.');
  if (sent.attempts >= mostAttempts) {
    refuse(
      'You have entered too many wrong codes. Please request a new one.',
      'تم إدخال رموز خاطئة عدة مرات. يرجى طلب رمز جديد.',
      410,
    );
  }
  if (sent.codeHash !== hashSecret(code)) {
    if (earlier.some(({ codeHash }) => codeHash === hashSecret(code))) refuseReplaced(purpose);
    store.update(codes, sent.id, { attempts: sent.attempts + 1 });
    refuse('This code is wrong.', 'هذا الرمز غير صحيح.');
  }
  if (sent.used && (memberId === null || memberId !== sent.memberId))
    refuse('This code has been used already.', 'تم استخدام هذا الرمز سابقاً.', 410);
  if (sent.expiresAt <= new Date().toISOString()) {
    refuse(
      'This code has expired. Please request a new one.',
      'انتهت صلاحية هذا الرمز. يرجى طلب رمز جديد.',
      410,
    );
  }
  store.update(codes, sent.id, { used: true, memberId });
}
