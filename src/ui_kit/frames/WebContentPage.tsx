import { useEffect, useMemo, useState, type ReactNode } from 'react';

import type { ContentItem } from '#backend/models/configuration.ts';
import { pairOrOther, useLanguage } from '#core/language.ts';
import { openAddress } from '#platform/address_opener.ts';
import { showWebPage } from '#platform/web_page.ts';

import fontsAddress from '../styles/fonts.css?url';
import { LargeTitlePageFrame } from './LargeTitlePageFrame.tsx';
import { contentDocument, mayFollow } from './web_content.ts';
import styles from './WebContentPage.module.css';

/** One of the texts that the back end keeps, such as the privacy policy. */
export function WebContentPage({ item }: { item: ContentItem }): ReactNode {
  const language = useLanguage();
  const [inside, setInside] = useState<Document | null>(null);
  const [height, setHeight] = useState(0);
  // The language is named because the text is drawn in it.
  // oxlint-disable-next-line react/exhaustive-deps
  const content = useMemo(() => contentDocument(item, fontsAddress), [item, language]);

  useEffect(() => {
    if (!inside) return;
    // The frame is as high as its text, so that the page scrolls as a whole.
    const observer = new ResizeObserver(() => setHeight(inside.body.offsetHeight));
    observer.observe(inside.body);
    inside.addEventListener('click', (click) => followLink(click, inside));
    // Left alone, it would keep the app drawing long after the page.
    return () => observer.disconnect();
  }, [inside]);

  return (
    <LargeTitlePageFrame title={pairOrOther(item.title, item.arabicTitle)}>
      <iframe
        key={language}
        className={styles.content}
        style={{ blockSize: height }}
        title={pairOrOther(item.title, item.arabicTitle)}
        // WebKit runs the app's own listener only where scripts may run. The text's are kept out by its policy.
        sandbox="allow-same-origin allow-scripts"
        srcDoc={content}
        onLoad={({ currentTarget }) => setInside(currentTarget.contentDocument)}
      />
    </LargeTitlePageFrame>
  );
}

/** Other pages open over the app, since most sites refuse to be shown in a frame; mails and calls in theirs. */
function followLink(click: MouseEvent, inside: Document): void {
  const link = (click.target as Element).closest('a');
  const target = link?.getAttribute('href');
  if (!link || !target) return;
  click.preventDefault();
  // The app opens nothing that isn't encrypted, and old texts still name such addresses.
  const address = link.href.replace(/^http:/, 'https:');
  if (target.startsWith('#')) inside.getElementById(target.slice(1))?.scrollIntoView();
  else if (!address.startsWith('https:')) void openAddress(address);
  else if (mayFollow(address)) void showWebPage(address);
}
