import { type Handlers, visitors } from '../handling.ts';
import { inquiryTypes } from '../market/configuration/options.ts';
import { refuse } from '../refusal.ts';
import { products } from '../tables.ts';
import { mailAddress } from './joining.ts';
import { writeToSupport } from './messages.ts';

const supportAddress = 'support@zumbal.example';
const mostCharacters = 500;

export const contactEndpoints = {
  submitContactUs: visitors(({ store, text, optionalText, member, outbox }) => {
    const [email, words] = [mailAddress(text('email')), text('text')];
    if (words.length > mostCharacters) refuse('This message is too long.', 'هذه الرسالة طويلة جداً.');
    const inquiry = inquiryTypes.find(({ id }) => id === optionalText('inquiryType'));
    const product = store.find(products, optionalText('productId'));
    outbox.mail({
      to: supportAddress,
      subject: [inquiry?.title[0] ?? 'A message', product?.name].filter(Boolean).join(': '),
      text: [
        words,
        `${text('fullName')}, ${email}, ${optionalText('mobile') ?? 'no mobile number'}`,
        member && `Member ${member.id}`,
      ]
        .filter(Boolean)
        .join('\n'),
    });
    // Members find the answer among their messages.
    if (member) writeToSupport({ store, member }, words);
    return null;
  }),
} satisfies Handlers;
