import { showAddress } from './address_bar.ts';
import { deviceAnswers } from './device_answers.ts';
import type { PushData, PushListener, PushService } from './push_service.ts';

interface ShownPush {
  text: { en: string; ar: string };
  data: PushData;
}

const shownMilliseconds = 8000;

/**
 * A browser gets no pushes of the phone's kind. The local back end sends them over a line that stays open, and a small
 * notice at the top of the page plays the system's own.
 */
export function openPushStandIn(
  address: string,
  launchSearch: string,
  { onArrival, onTap }: PushListener,
): PushService {
  const launchPush = takeLaunchPush(launchSearch);
  if (launchPush) onTap(launchPush);

  let line: EventSource | undefined;
  let member = '';
  let isDisabled = true;
  const reconnect = (): void => {
    line?.close();
    if (isDisabled || !member || deviceAnswers.notificationPermission === 'denied') return;
    line = new EventSource(address + member);
    line.addEventListener('message', ({ data }) => {
      const push = JSON.parse(data as string) as ShownPush;
      if (!onArrival(push.data)) showNotice(push, onTap);
    });
  };

  return {
    async subscribe(memberId) {
      if (memberId === member) return;
      member = memberId;
      reconnect();
    },
    askPermission: async () => deviceAnswers.notificationPermission !== 'denied',
    async setDisabled(disabled) {
      if (disabled === isDisabled) return;
      isDisabled = disabled;
      reconnect();
    },
  };
}

/** The back end's list of what it has sent opens the app as a tap on a push does. A reload is no second tap. */
function takeLaunchPush(search: string): PushData | undefined {
  const push = new URLSearchParams(search).get('push');
  if (!push) return undefined;
  if (window.location.search === search) showAddress('/');
  return JSON.parse(push) as PushData;
}

function showNotice({ text, data }: ShownPush, onTap: PushListener['onTap']): void {
  const notice = document.createElement('button');
  notice.style.cssText = noticeStyle;
  notice.textContent = document.documentElement.lang === 'ar' ? text.ar : text.en;
  notice.dataset['push'] = '';
  const icon = Object.assign(new Image(), { src: '/icon.svg', alt: '' });
  icon.style.cssText = 'inline-size: 32rem; block-size: 32rem; border-radius: 8rem';
  notice.prepend(icon);
  notice.addEventListener('click', () => {
    notice.remove();
    onTap(data);
  });
  document.body.append(notice);
  setTimeout(() => notice.remove(), shownMilliseconds);
}

const noticeStyle = `position: fixed; inset-block-start: 8rem; inset-inline: 0; z-index: 100; display: flex;
  align-items: center; gap: 12rem; inline-size: 359rem; max-inline-size: calc(100% - 16rem); margin-inline: auto;
  padding: 12rem 16rem; border-radius: 18rem; font: 14rem/1.35 system-ui; color: var(--ink); background: white;
  box-shadow: 0 4rem 24rem rgb(30 24 66 / 25%)`;
