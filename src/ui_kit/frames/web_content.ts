import type { ContentItem } from '#backend/models/configuration.ts';
import { currentLanguageCode, currentTextDirection, pair } from '#core/language.ts';
import { settings } from '#core/settings.ts';

/** Links inside a content page may lead anywhere, except to the one site that the app keeps out. */
export function mayFollow(address: string): boolean {
  return !address.startsWith(settings.siteRefusedInContentPages);
}

/** The text of the language in force as a page of its own, in the app's font and measures. */
export function contentDocument(item: ContentItem, fontsAddress: string): string {
  const family = pair("'Nunito Variable', 'Tajawal', sans-serif", "'Tajawal', sans-serif");
  // The frame is as high as its text: what wants to be as high as the frame would make both grow without end.
  const own = pair(item.summary ?? '', item.arabicSummary ?? '');
  const text = (own || item.summary || item.arabicSummary || '').replace(/[\d.]+[sld]?vh\b/g, 'auto');
  // The policy keeps out scripts and whatever else a text might bring along. In some browsers 'self' isn't the app in here.
  // What a phone darkens by itself would be a black block on the app's white page.
  return `<!doctype html>
<html lang="${currentLanguageCode()}" dir="${currentTextDirection()}">
<head>
<meta charset="utf-8">
<meta name="color-scheme" content="only light">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; img-src https: data:; media-src https:; style-src ${location.origin} 'unsafe-inline'; font-src ${location.origin} data:">
<link rel="stylesheet" href="${fontsAddress}">
<style>
html { font-size: calc(100vw / 375); -webkit-text-size-adjust: none; text-size-adjust: none; }
body { margin: 0; padding: 1px 20rem; color: #000000; background: #fff; font-family: ${family}; font-size: 14rem; letter-spacing: 0; line-height: 22rem; overflow-wrap: break-word; }
html, body { height: auto !important; }
p { font-family: inherit; }
img, video, table { max-width: 100%; height: auto; }
a { color: #42368c; }
</style>
</head>
<body ${own ? '' : 'dir="auto"'}>${text}</body>
</html>`;
}
