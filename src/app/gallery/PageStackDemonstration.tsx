import { useEffect, useState, type ReactNode } from 'react';

import { applyLanguageCode, currentTextDirection, pair, useLanguage } from '#core/language.ts';
import {
  goBack,
  popUntilRouteNamed,
  pushPage,
  replaceAllPages,
  systemBack,
} from '#core/navigation/navigation.ts';
import { OverlayHost } from '#core/navigation/OverlayHost.tsx';
import { showSheet } from '#core/navigation/overlays.ts';
import { PageStack, usePage, type PageTable } from '#core/navigation/PageStack.tsx';
import { onBackButton } from '#platform/back_button.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';

import styles from './PageStackDemonstration.module.css';

/** Plain pages under the names of real ones, to try the page stack with nothing else around it. */
const pages: Partial<PageTable> = {
  ProductsScreen: async () => List,
  ProductDetailsScreen: async () => Item,
  FaqPage: async () => Fresh,
};

const numbers = Array.from({ length: 60 }, (_, index) => String(index + 1));

export function PageStackDemonstration(): ReactNode {
  const language = useLanguage();
  useEffect(() => {
    document.documentElement.lang = language;
    document.documentElement.dir = currentTextDirection();
  }, [language]);
  useEffect(() => {
    replaceAllPages('ProductsScreen', { selectedCategoryId: null, selectedCategoryName: null });
    return onBackButton(systemBack);
  }, []);

  return (
    <div className={styles.column}>
      <PageStack pages={pages} failure={() => null} />
      <OverlayHost />
    </div>
  );
}

function List(): ReactNode {
  const [answer, setAnswer] = useState<unknown>();

  async function open(number: string): Promise<void> {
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
  const { close } = usePage<string>();
  const next = String(Number(productId) + 1);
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
      <AppButton label={pair('Begin anew', 'ابدأ من جديد')} onPressed={() => replaceAllPages('FaqPage')} />
      <AppButton label={pair('العربية', 'English')} onPressed={() => applyLanguageCode(pair('ar', 'en'))} />
    </div>
  );
}

function Question(): ReactNode {
  return (
    <div className={styles.sheet}>
      <h2>{pair('Are you sure?', 'هل أنت متأكد؟')}</h2>
      <AppButton label={pair('Yes', 'نعم')} onPressed={() => goBack()} />
    </div>
  );
}

function Fresh(): ReactNode {
  return <h1>{pair('A new beginning', 'بداية جديدة')}</h1>;
}
