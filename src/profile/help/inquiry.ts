import type { InquiryType } from '#backend/models/configuration.ts';
import type { MemberInfo } from '#backend/models/member.ts';
import type { ContactUsBody } from '#backend/models/requests.ts';
import { appValues } from '#core/app_values.ts';
import { partOf } from '#core/blank_form.ts';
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

/** What was typed and chosen is there again for whoever leaves the page to look something up. Each item has its own. */
export const unsentInquiry = ({ productId }: Pick<InquiryOrigin, 'productId'>) =>
  unsentValue<Partial<Inquiry>>(`inquiry ${productId ?? ''}`, partOf(emptyInquiry()));

export function emptyInquiry(): Inquiry {
  return { fullName: '', email: '', phone: phoneNumberOf(), subject: null, message: '' };
}

export function firstInquiry(member: MemberInfo | null, origin: Pick<InquiryOrigin, 'productId'>): Inquiry {
  const unsent = unsentInquiry(origin).value;
  const types = appValues.configuredInquiryTypes;
  // Its title is in the language of the moment.
  const chosen = types.find(({ id }) => id === unsent.subject?.id);
  const subject = chosen ?? (origin.productId && types.find((type) => isAboutItem(type)));
  return {
    ...emptyInquiry(),
    ...unsent,
    // An answer reaches the member themselves, whoever has written here as a guest before.
    ...(member && {
      fullName: `${member.firstName ?? ''} ${member.lastName ?? ''}`.trim(),
      email: member.email ?? '',
      phone: phoneNumberOf(member.mobileCodeIso, member.mobileNumber),
    }),
    subject: subject || null,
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
