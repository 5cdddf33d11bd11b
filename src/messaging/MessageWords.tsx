import type { ReactNode } from 'react';

/** Also "٠٥٠ ١٢٣ ٤٥٦٧", as Arabic keyboards write it. */
const digits = /(\+?\p{Nd}(?: ?\p{Nd}){8,})/u;

/** What a member has written. A phone number reads from left to right, also among Arabic words. */
export function MessageWords({ children }: { children: string | null }): ReactNode {
  return (children ?? '').split(digits).map((part, index) =>
    index % 2 === 1 && isPhoneNumber(part) ? (
      <bdo key={index} dir="ltr">
        {part}
      </bdo>
    ) : (
      part
    ),
  );
}

/** "+966 50 123 4567", "0501234567". */
function isPhoneNumber(part: string): boolean {
  return /^[+0٠]/.test(part) && part.replaceAll(/[+ ]/g, '').length <= 15;
}
