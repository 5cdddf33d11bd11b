import { currentLanguageCode, otherLanguageCode } from '#core/language.ts';
import { memberValue } from '#core/observable.ts';
import { currentSession } from '#core/session.ts';
import { settings } from '#core/settings.ts';
import { sendRequest } from '#platform/http.ts';

import type { AddItemForm, FormChanges } from '../../add_item_form.ts';

/** What the service has said before, by the address of the question. */
const answers = memberValue<ReadonlyMap<string, string>>(new Map());

/** The text in the other language; nothing when the service can't be had. */
async function translate(text: string): Promise<string | null> {
  const query = new URLSearchParams({
    client: 'gtx',
    sl: currentLanguageCode(),
    tl: otherLanguageCode(),
    dt: 't',
    q: text,
  });
  const address = `${settings.translationAddress}translate_a/single?${query.toString()}`;
  const known = answers.value?.get(address);
  if (known) return known;
  try {
    const { status, body } = await sendRequest({ method: 'GET', address, headers: {}, timeout: 5000 });
    const translation = status === 200 ? readTranslation(JSON.parse(body)) : null;
    if (translation) answers.publish(new Map([...(answers.value ?? []), [address, translation]]));
    return translation;
  } catch {
    return null;
  }
}

/** The service gives the text sentence by sentence, each with its source and more. */
function readTranslation(reply: unknown): string | null {
  const sentences: unknown = Array.isArray(reply) ? reply[0] : null;
  if (!Array.isArray(sentences)) return null;
  return sentences
    .map((sentence: unknown) => (Array.isArray(sentence) ? String(sentence[0] ?? '') : ''))
    .join('');
}

/** The fields of a listing that hold a text, the same in the other language, and what that one translates. */
export const itemName = { text: 'name', translation: 'secondName', translated: 'translatedName' } as const;
export const itemDescription = {
  text: 'description',
  translation: 'secondDescription',
  translated: 'translatedDescription',
} as const;

export type TextFields = typeof itemName | typeof itemDescription;

interface TranslatedText {
  text: string;
  translation: string;
  /** The text that this translation is of, where the lender has changed it since. */
  translated: string | undefined;
}

export function textIn(form: AddItemForm, fields: TextFields): TranslatedText {
  return {
    text: form[fields.text],
    translation: form[fields.translation],
    translated: form[fields.translated],
  };
}

/**
 * The translation that belongs to the text now; nothing when the service can't be had. One that the lender has written
 * themselves stays, unless it only repeats the text.
 */
export async function followText(now: TranslatedText): Promise<string | null> {
  const { text, translation, translated = text } = now;
  if (text.trim() === '') return translation;
  const isOfText = translated === text;
  if (!isOfText && translation === translated) return translate(text);
  if (translation && (isOfText || (await translate(translated)) !== translation)) return translation;
  return translate(text);
}

/** Whether the lender wants the texts in the other language, too. */
export function isInBothLanguages(form: AddItemForm): boolean {
  return [itemName, itemDescription]
    .map((fields) => textIn(form, fields))
    .some(({ translation, translated }) => translation !== '' || translated !== undefined);
}

/** The listing may be sent, or go on, faster than the service answers. */
export async function finishTranslations(form: AddItemForm): Promise<FormChanges> {
  if (!isInBothLanguages(form)) return {};
  const { end } = currentSession();
  const [name, description] = await Promise.all(
    [itemName, itemDescription].map(async (fields) => {
      const now = textIn(form, fields);
      const translation = await followText(now);
      return {
        // None is better than that of another text.
        [fields.translation]: translation ?? '',
        ...(translation !== now.translation && { [fields.translated]: now.text }),
      };
    }),
  );
  end.throwIfAborted();
  return { ...name, ...description };
}
