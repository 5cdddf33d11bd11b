/*
 * Shows the configured questions in two groups, one for renters and one for lenders, which can be
 * changed by tab or by swipe. One index in FaqPage ties the tab row to the pages, and faqsOfKind
 * picks the questions for each page from the app's configuration. A bar at the bottom leads to the
 * contact page for whatever isn't answered.
 */
import ChevronDown from 'lucide-react/icons/chevron-down';
import { useState, type ReactNode } from 'react';

import type { Faq } from '#backend/models/configuration.ts';
import { appValues } from '#core/app_values.ts';
import { pair, pairOrOther } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { TabRow } from '#ui_kit/buttons/TabRow.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';
import { SwipePages } from '#ui_kit/frames/SwipePages.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import styles from './FaqPage.module.css';

/** The configured groups, by their "type". */
const groupTypes = ["I'm renting", "I'm lending"] as const;

/** What members ask most, for renters and for lenders. */
export function FaqPage(): ReactNode {
  // The index of both the selected tab and the visible page. TabRow and SwipePages each set it,
  // which keeps them in step; 0 is the renters' group.
  const [current, setCurrent] = useState(0);
  const tabs = [pair("I'm Renting", 'أنا مستأجر'), pair("I'm Lending", 'أنا مؤجر')];
  return (
    <PageAppBar
      title={pair('FAQs', 'الاسئلة الشائعة')}
      stickyHeader={
        <TabRow
          tabs={tabs.map((label, value) => ({ value, label }))}
          selected={current}
          onSelect={setCurrent}
        />
      }
      footer={<ContactBar />}
    >
      <div className={styles.pages}>
        <SwipePages
          pages={groupTypes.map((type) => (
            <Questions key={type} faqs={faqsOfKind(type)} />
          ))}
          current={current}
          onPage={setCurrent}
        />
      </div>
    </PageAppBar>
  );
}

function faqsOfKind(kind: (typeof groupTypes)[number]): readonly Faq[] {
  return appValues.configuredFaqs.find(({ type }) => type === kind)?.faQs ?? [];
}

function Questions({ faqs }: { faqs: readonly Faq[] }): ReactNode {
  return (
    <div className={styles.questions}>
      {faqs.map((faq, index) => (
        <FaqTile key={faq.id ?? index} faq={faq} />
      ))}
    </div>
  );
}

/**
 * The browser's own details element opens and closes the answer, so no React state is needed and
 * several answers can be open at once.
 */
function FaqTile({ faq }: { faq: Faq }): ReactNode {
  return (
    <details className={styles.tile}>
      <summary className={classNames(text.inkBold14, text.paragraph)}>
        <span>{pairOrOther(faq.question, faq.arabicQuestion)}</span>
        <ChevronDown size="18rem" strokeWidth={2.4} aria-hidden />
      </summary>
      <p className={classNames(text.inkRegular14, text.paragraph)}>
        {pairOrOther(faq.answer, faq.arabicAnswer)}
      </p>
    </details>
  );
}

/**
 * Opens the contact page without a product or asMember, so the inquiry's origin there has null for
 * both ids.
 */
function ContactBar(): ReactNode {
  return (
    <div className={styles.contact}>
      <p className={classNames(text.inkBold14, text.centred)}>
        {pair('Have a Question?', 'هل لديك استفسار؟')}
      </p>
      <AppButton
        label={pair('Get in touch', 'تواصل معنا')}
        onPressed={() => void pushPage('ContactUsPage')}
      />
    </div>
  );
}
