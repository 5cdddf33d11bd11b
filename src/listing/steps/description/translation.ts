import { useEffect, useRef, useState } from 'react';

import { currentLanguageCode, otherLanguageCode } from '#core/language.ts';
import { settings } from '#core/settings.ts';
import { sendRequest } from '#platform/http.ts';

/** The text in the other language; nothing when the service can't be had. */
export async function translate(text: string): Promise<string | null> {
  const query = new URLSearchParams({
    client: 'gtx',
    sl: currentLanguageCode(),
    tl: otherLanguageCode(),
    dt: 't',
    q: text,
  });
  try {
    const { status, body } = await sendRequest({
      method: 'GET',
      address: `${settings.translationAddress}translate_a/single?${query.toString()}`,
      headers: {},
      patience: 5000,
    });
    return status === 200 ? readTranslation(JSON.parse(body)) : null;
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

/** Follows a text with its translation, until the lender writes one of their own. */
export class FollowingTranslation {
  /** The latest text that was translated, and what came of it. */
  #known: { text: string; translation: string };
  /** Whose words a translation is that was there before, shows once its text changes. */
  #isOwn: boolean | undefined;

  constructor(text: string, translation: string) {
    this.#known = { text: translation && text, translation };
    this.#isOwn = translation ? undefined : false;
  }

  /** The translation that belongs to the text now; nothing when the service can't be had. */
  async follow(text: string, shown: string): Promise<string | null> {
    const { text: knownText, translation } = this.#known;
    if (this.#isOwn || text.trim() === '') return shown;
    if (text === knownText) return translation;
    this.#isOwn ??= (await translate(knownText)) !== translation;
    if (this.#isOwn) return shown;
    const made = await translate(text);
    if (made) this.#known = { text, translation: made };
    return made;
  }

  noteOwn(typed: string): void {
    this.#isOwn = typed !== '';
    // What is emptied is translated anew.
    if (!this.#isOwn) this.#known = { text: '', translation: '' };
  }
}

const pauseMilliseconds = 400;

interface TranslatedText {
  text: string;
  translation: string;
  /** Whether the lender wants one. */
  isWanted: boolean;
  onTranslated: (translation: string) => void;
}

interface Translation {
  /** The one of the text as it is now, also when the lender is faster than the service. */
  readonly finish: () => Promise<string>;
  /** What the lender writes there themselves is never translated over. */
  readonly noteOwn: (typed: string) => void;
}

/** Translates a text anew whenever the lender has stopped typing for a moment. */
export function useTranslation({ text, translation, isWanted, onTranslated }: TranslatedText): Translation {
  const [following] = useState(() => new FollowingTranslation(text, translation));
  const latest = useRef({ translation, onTranslated });
  useEffect(() => {
    latest.current = { translation, onTranslated };
  });

  useEffect(() => {
    if (!isWanted) return;
    let isCurrent = true;
    const timer = setTimeout(async () => {
      const before = latest.current.translation;
      const made = await following.follow(text, before);
      if (isCurrent && made && made !== before) latest.current.onTranslated(made);
    }, pauseMilliseconds);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [text, isWanted, following]);

  return {
    // None is better than that of another text.
    finish: async () => (isWanted ? ((await following.follow(text, translation)) ?? '') : translation),
    noteOwn: (typed) => following.noteOwn(typed),
  };
}
