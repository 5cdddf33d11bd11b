/*
 * Runs the real page stack and overlay host on small pages that push, answer, close, break and
 * start over. The component sets the first page and connects the back button; from then on the
 * pages move about through the navigation functions alone. List opens Item and shows what it
 * answers, and Item holds the buttons for the other cases. The route names are borrowed, so the
 * arguments must fit the real routes, though the pages here may ignore them.
 */
import { useEffect, useState, type ReactNode } from 'react';

import { applyLanguageCode, currentTextDirection, pair, useLanguage } from '#core/language.ts';
import {
  goBack,
  popUntilRouteNamed,
  pushPage,
  replaceAllPages,
  systemBack,
} from '#core/navigation/navigation.ts';
import { showSheet } from '#core/navigation/overlays.ts';
import { usePage, type PageTable } from '#core/navigation/PageStack.tsx';
import { onBackButton } from '#platform/back_button.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { FadingPageStack } from '#ui_kit/frames/FadingPageStack.tsx';

import { OpenPages } from '../OpenPages.tsx';
import styles from './PageStackDemonstration.module.css';

/** Plain pages under the names of real ones, to try the page stack with nothing else around it. */
const pages: Partial<PageTable> = {
  // The table wants functions that promise a component, as if its code had yet to be fetched. Here
  // the promise is fulfilled at once.
  ProductsScreen: async () => List,
  ProductDetailsScreen: async () => Item,
  FaqPage: async () => Fresh,
  ContactUsPage: async () => Broken,
  MainShell: async () => BrokenTab,
};

/**
 * The texts "1" to "60", enough rows to scroll, so that one can see whether the list keeps its
 * place after a visit to an item.
 */
const numbers = Array.from({ length: 60 }, (_, index) => String(index + 1));

export function PageStackDemonstration(): ReactNode {
  const language = useLanguage();
  useEffect(() => {
    document.documentElement.lang = language;
    document.documentElement.dir = currentTextDirection();
  }, [language]);
  // Runs once, since a second run would throw away the open pages. The function that onBackButton
  // returns is the effect's cleanup.
  useEffect(() => {
    replaceAllPages('ProductsScreen', { selectedCategoryId: null, selectedCategoryName: null });
    return onBackButton(systemBack);
  }, []);

  return (
    <div className={styles.column}>
      <OpenPages pages={pages} />
    </div>
  );
}

function List(): ReactNode {
  const [answer, setAnswer] = useState<unknown>();

  async function open(number: string): Promise<void> {
    // The wait lasts until the pushed page is gone. "Keep it" on item 7 answers "kept 7", which
    // the output shows as JSON, quotes included; an undefined answer leaves the output empty.
    setAnswer(await pushPage('ProductDetailsScreen', { productId: number }));
  }

  return (
    <div className={styles.page}>
      <h1>{pair('Items', 'الأغراض')}</h1>
      {numbers.map((number) => (
        <button key={number} className={styles.row} onClick={() => void open(number)}>
          {`${pair('Item', 'غرض')} ${number}`}
        </button>
      ))}
      <output className={styles.answer}>{answer === undefined ? '' : JSON.stringify(answer)}</output>
    </div>
  );
}

function Item({ productId }: { productId: string }): ReactNode {
  // The type parameter makes close take a text here, but List receives the answer as unknown.
  const { close } = usePage<string>();
  // The id is a text, so it becomes a number before the addition: "7" gives "8", where joining
  // would give "71". Nothing stops at 60, so item 60 leads on to 61.
  const next = String(Number(productId) + 1);
  // Each "Next item" puts one more Item on the stack, and "To the list" leaves them all in one
  // step. The note field keeps its text in the page itself, which shows whether a covered page
  // stays as it was. The last button names the other language and switches to it: in English, pair
  // gives "ar".
  return (
    <div className={styles.page}>
      <h1>{`${pair('Item', 'غرض')} ${productId}`}</h1>
      <input aria-label={pair('Note', 'ملاحظة')} />
      <AppButton
        label={pair('Next item', 'الغرض التالي')}
        onPressed={() => void pushPage('ProductDetailsScreen', { productId: next })}
      />
      <AppButton label={pair('Keep it', 'احتفظ به')} onPressed={() => close(`kept ${productId}`)} />
      <AppButton label={pair('Ask', 'اسأل')} onPressed={() => void showSheet(() => <Question />)} />
      <AppButton
        label={pair('To the list', 'إلى القائمة')}
        onPressed={() => popUntilRouteNamed('ProductsScreen')}
      />
      <AppButton label={pair('Broken page', 'صفحة معطلة')} onPressed={() => void pushPage('ContactUsPage')} />
      <AppButton label={pair('Broken tab', 'تبويب معطل')} onPressed={() => void pushPage('MainShell')} />
      <AppButton
        label={pair('Broken sheet', 'ورقة معطلة')}
        onPressed={() => void showSheet(() => <Broken />)}
      />
      <AppButton label={pair('Begin anew', 'ابدأ من جديد')} onPressed={() => replaceAllPages('FaqPage')} />
      <AppButton label={pair('العربية', 'English')} onPressed={() => applyLanguageCode(pair('ar', 'en'))} />
    </div>
  );
}

/**
 * The sheet is given no close function; "Yes" leaves through goBack, the same call that pages use.
 */
function Question(): ReactNode {
  return (
    <div className={styles.sheet}>
      <h2>{pair('Are you sure?', 'هل أنت متأكد؟')}</h2>
      <AppButton label={pair('Yes', 'نعم')} onPressed={() => goBack()} />
    </div>
  );
}

/**
 * Throws at each draw, so drawing it again fails as well. The return type never says that no
 * content comes back.
 */
function Broken(): never {
  throw new Error('This can never be drawn.');
}

/**
 * Only the tab inside FadingPageStack throws. The heading is its sibling, so it shows whether the
 * failure stays within the tab or takes the whole page.
 */
function BrokenTab(): ReactNode {
  return (
    <>
      <FadingPageStack index={0} pages={[<Broken key="broken" />]} />
      <h1 className={styles.besideTabs}>{pair('Beside the tabs', 'بجانب التبويبات')}</h1>
    </>
  );
}

/**
 * Reached through replaceAllPages, so no earlier page is left beneath it to go back to.
 */
function Fresh(): ReactNode {
  return <h1>{pair('A new beginning', 'بداية جديدة')}</h1>;
}
