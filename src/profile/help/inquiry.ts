import type { InquiryType } from '#backend/models/configuration.ts';
import type { MemberInfo } from '#backend/models/member.ts';
import type { ContactUsBody } from '#backend/models/requests.ts';
import { appValues } from '#core/app_values.ts';
import { unsentValue } from '#core/unsent.ts';
import { type PhoneNumber, phoneNumberOf } from '#ui_kit/fields/phone_number.ts';

/** The configured subject of a question about an item. */
const itemQuestionId = 'ad05f775-c648-4adb-972b-e0baa534bf5a';

export const mostLetters = 500;

/** What somebody writes to support. */
export interface Inquiry {
  readonly fullName: string;
  readonly email: string;
  readonly phone: PhoneNumber;
  readonly subject: InquiryType | null;
  readonly message: string;
}

/** What the question is about and whose it is, as far as the page that leads here knows it. */
interface InquiryOrigin {
  readonly productId: string | null;
  readonly memberId: string | null;
}

/** Is there again for whoever leaves the page to look something up. Each item has its own. */
export const unsentMessage = ({ productId }: Pick<InquiryOrigin, 'productId'>) =>
  unsentValue(productId ? `question about ${productId}` : 'question', '');

export function firstInquiry(member: MemberInfo | null, origin: Pick<InquiryOrigin, 'productId'>): Inquiry {
  const subject = origin.productId && appValues.configuredInquiryTypes.find((type) => isAboutItem(type));
  return {
    fullName: member ? `${member.firstName ?? ''} ${member.lastName ?? ''}`.trim() : '',
    email: member?.email ?? '',
    phone: phoneNumberOf(member?.mobileCodeIso, member?.mobileNumber),
    subject: subject || null,
    message: unsentMessage(origin).value,
  };
}

function isAboutItem({ id }: InquiryType): boolean {
  return id?.toLowerCase() === itemQuestionId;
}

/** Support can write back to a member without an address. */
export function canSubmit(inquiry: Inquiry, { memberId }: Pick<InquiryOrigin, 'memberId'>): boolean {
  const { email, phone, subject, message } = inquiry;
  const canBeReached = Boolean(memberId) || (email !== '' && phone.number !== '');
  const hasSubject = subject !== null || appValues.configuredInquiryTypes.length === 0;
  return hasSubject && message !== '' && canBeReached;
}

export function inquiryBody(inquiry: Inquiry, { productId, memberId }: InquiryOrigin): ContactUsBody {
  const { fullName, email, phone, subject, message } = inquiry;
  return {
    ...(memberId && { memberId }),
    email,
    mobile: `${phone.dialCode} ${phone.number}`,
    fullName,
    subject: '',
    text: message,
    inquiryType: subject?.id ?? null,
    productId,
  };
}

export function letterCount(message: string): number {
  return message.trim().length;
}
