import { useEffect, useRef } from 'react';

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

const pauseMilliseconds = 400;

/** Translates a text whenever the lender has stopped typing for a moment. A late answer to an earlier text is dropped. */
export function useTranslation(
  text: string,
  isWanted: boolean,
  onTranslated: (translated: string) => void,
): void {
  const latest = useRef(onTranslated);
  useEffect(() => {
    latest.current = onTranslated;
  });

  useEffect(() => {
    if (!isWanted || text.trim() === '') return;
    let isCurrent = true;
    const timer = setTimeout(async () => {
      const translated = await translate(text);
      if (isCurrent && translated) latest.current(translated);
    }, pauseMilliseconds);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [text, isWanted]);
}
