import type { ReactNode } from 'react';

const digits = /(\+?\d(?: ?\d){8,})/;

/** What a member has written. A phone number reads from left to right, also among Arabic words. */
export function MessageWords({ children }: { children: string | null }): ReactNode {
  return (children ?? '').split(digits).map((part, index) =>
    index % 2 === 1 && isPhoneNumber(part) ? (
      <bdi key={index} dir="ltr">
        {part}
      </bdi>
    ) : (
      part
    ),
  );
}

/** "+966 50 123 4567", "0501234567". */
function isPhoneNumber(part: string): boolean {
  return /^[+0]/.test(part) && part.replaceAll(/\D/g, '').length <= 15;
}
