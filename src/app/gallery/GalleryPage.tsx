/*
 * Lays out sample components in columns for viewing in a browser. As the module loads, it gathers
 * the sample files and takes the language from the address; the page then filters the samples by
 * name and draws them. The language buttons change the shared language, and useLanguage brings the
 * change back here, to the samples and to the document's direction. Sheets and dialogs opened by
 * samples appear in the overlay host at the end.
 */
import { useLayoutEffect, type ComponentType, type ReactNode } from 'react';

import { applyLanguageCode, currentTextDirection, supportedLanguages, useLanguage } from '#core/language.ts';
import { OverlayHost } from '#core/navigation/OverlayHost.tsx';
import { BrokenSheet } from '#ui_kit/feedback/BrokenPage.tsx';
import { text } from '#ui_kit/styles/text.ts';

import styles from './GalleryPage.module.css';

/**
 * Each export is drawn without props, so a sample file may export nothing but components that need
 * none.
 */
type SampleFile = Record<string, ComponentType>;

/**
 * With eager loading the modules are there at once, so the samples can be listed without waiting.
 */
const sampleFiles = Object.values(import.meta.glob<SampleFile>('./*.samples.tsx', { eager: true }));

const { searchParams } = new URL(location.href);
// Runs before the first draw, so the page doesn't begin in another language and then change.
applyLanguageCode(searchParams.get('language') ?? 'en');

/**
 * Every part of the kit in every condition. It shows what the files *.samples.tsx export, one column for each export.
 * `?language=ar` opens it in Arabic, `?only=FeedbackSamples` shows a single column.
 */
export function GalleryPage(): ReactNode {
  const language = useLanguage();
  const only = searchParams.get('only');
  // The name must match the export exactly, with its ending: "FeedbackSamples", not "Feedback". A
  // name that no export has leaves the columns empty.
  const samples = sampleFiles
    .flatMap((file) => Object.entries(file))
    .filter(([name]) => only === null || name === only);

  useLayoutEffect(() => {
    document.documentElement.lang = language;
    document.documentElement.dir = currentTextDirection();
  }, [language]);

  // With a single column, the language buttons and the headings are left out. A heading drops the
  // ending and parts the words: "TextFieldSamples" becomes "Text Field".
  return (
    <>
      <div className={styles.page}>
        {only === null && (
          <header className={styles.header}>
            {supportedLanguages.map(({ value, title }) => (
              <button
                key={value}
                className={text.brandBold14}
                aria-pressed={value === language}
                onClick={() => applyLanguageCode(value)}
              >
                {title}
              </button>
            ))}
          </header>
        )}
        <div className={styles.columns}>
          {samples.map(([name, Samples]) => (
            <section key={name} className={styles.column}>
              {only === null && (
                <h2 className={text.brandBold18}>
                  {name.replace(/Samples$/, '').replaceAll(/\B([A-Z])/g, ' $1')}
                </h2>
              )}
              <Samples />
            </section>
          ))}
        </div>
      </div>
      <div className={styles.overlays}>
        <OverlayHost brokenContent={(close) => <BrokenSheet onClose={close} />} />
      </div>
    </>
  );
}
