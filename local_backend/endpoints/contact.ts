/*
 * Takes a message from a guest or a member, mails it to support and, for a member, also writes it
 * into their messages. The checks come first, and the mail is composed in full before the outbox
 * is searched, because a repeat is recognised by its finished subject and text.
 */
import { type Handlers, visitors } from '../handling.ts';
import { inquiryTypes } from '../market/configuration/options.ts';
import { productName } from '../product_lists.ts';
import { refuse } from '../refusal.ts';
import { products } from '../tables.ts';
import { mailAddress } from './joining.ts';
import { writeToSupport } from './messages.ts';

const supportAddress = 'support@zumbal.example';
/**
 * Exactly 500 characters still pass.
 */
const mostCharacters = 500;

export const contactEndpoints = {
  submitContactUs: visitors(({ store, text, optionalText, member, outbox }) => {
    const [email, words] = [mailAddress(text('email')), text('text')];
    if (words.length > mostCharacters) refuse('This message is too long.', 'هذه الرسالة طويلة جداً.');
    // An unknown or absent type is no error: the subject then starts with "A message".
    const inquiry = inquiryTypes.find(({ id }) => id === optionalText('inquiryType'));
    const product = store.find(products, optionalText('productId'));
    // English whatever the sender's language: the inquiry gives its first title, and productName
    // gets a say that returns the English text. A kayak without an inquiry type gives "A message:
    // Kayak for two", and without a product the filter drops the second part.
    const subject = [
      inquiry?.title[0] ?? 'A message',
      product && productName({ say: (english) => english }, product),
    ]
      .filter(Boolean)
      .join(': ');
    // For a guest the last entry is empty and filtered out, so the mail ends with the contact
    // line.
    const mail = [
      words,
      `${text('fullName')}, ${email}, ${optionalText('mobile') ?? 'no mobile number'}`,
      member && `Member ${member.id}`,
    ]
      .filter(Boolean)
      .join('\n');
    // Sent again, for instance because the first answer got lost, it is still one question.
    const anHourAgo = new Date(Date.now() - 3_600_000).toISOString();
    // ISO dates in UTC sort as text in the order of time, so a plain comparison finds the mails of
    // the last hour.
    const isRepeated = outbox
      .messages(supportAddress)
      .some((each) => each.subject === subject && each.text === mail && each.sentDate > anHourAgo);
    // Leaves before both writes, so a repeat adds neither a mail nor a message, and the sender
    // gets the same answer as the first time.
    if (isRepeated) return null;
    outbox.mail({ to: supportAddress, subject, text: mail });
    // Members find the answer among their messages.
    if (member) writeToSupport({ store, member }, words);
    return null;
  }),
} satisfies Handlers;
