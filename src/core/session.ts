import { appLocale, currentLanguageCode, type LanguageCode } from './language.ts';
import { memberValue } from './observable.ts';

/** One member, or a guest, in one language. Each request belongs to the session in which it was sent. */
export interface Session {
  /** Goes with each request; empty for a guest. */
  readonly token: string;
  readonly language: LanguageCode;
  /** Aborted when the member signs out or another one signs in, and when the language changes. */
  readonly end: AbortSignal;
}

/** Interrupts whoever waits for an answer whose session is over, so that nothing of it is kept. */
export class SessionEnded extends Error {
  override readonly name = 'SessionEnded';
}

/** Work that nobody waits for stops without a word when its session ends: `void showMyself()` is enough. */
export function letSessionsEndQuietly(): void {
  window.addEventListener('unhandledrejection', (event) => {
    if (event.reason instanceof SessionEnded) event.preventDefault();
  });
}

let ending = new AbortController();
let session: Session = { token: '', language: currentLanguageCode(), end: ending.signal };

export function currentSession(): Session {
  return session;
}

/** From now on requests are this member's, or a guest's. What is still under way for somebody else ends. */
export function startSession(token: string): void {
  const language = currentLanguageCode();
  if (session.token === token && session.language === language) return;
  const earlier = ending;
  ending = new AbortController();
  session = { token, language, end: ending.signal };
  earlier.abort(new SessionEnded('Its session is over.'));
}

appLocale.subscribe(() => startSession(session.token));

export function isSignedIn(): boolean {
  return session.token !== '';
}

/** For views that change when somebody signs in or out. */
export const signedInFlag = memberValue<boolean>();

type Refusal = () => void;
let tellRefusal: Refusal = () => startSession('');

/** What happens when the back end no longer takes the token of the member who is signed in. */
export function onRefusedToken(action: Refusal): void {
  tellRefusal = action;
}

/** Only the first refusal of a session tells something: the others come after its end. */
export function refuseToken(refused: Session): void {
  if (refused === session && refused.token !== '') tellRefusal();
}
