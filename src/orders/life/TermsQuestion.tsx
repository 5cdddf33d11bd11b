/*
 * Puts a question above a list of an order's terms, so that whoever answers sees what they agree
 * to. The order and the changed terms go through termsToName, which gives the labelled values that
 * are then drawn. A caller that has named terms already can use the inner component directly.
 */
import type { ReactNode } from 'react';

import type { RentalOrder } from '#backend/models/order.ts';
import type { Term } from '#core/enumerations.ts';
import { pair } from '#core/language.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { type NamedTerm, termsToName } from './terms.ts';
import styles from './TermsQuestion.module.css';

interface TermsQuestionProps {
  question: string;
  order: RentalOrder;
  /** Since the member was shown them. */
  changed: readonly Term[];
  /** Names also what stands on the order's page alone. */
  withDetails?: boolean;
}

/** Asks a lender, and names what the answer is about. */
export function TermsQuestion({ question, order, changed, withDetails }: TermsQuestionProps): ReactNode {
  // The notice about changes goes before the question on a line of its own, and only when
  // something has changed.
  return (
    <QuestionWithTerms
      question={changed.length > 0 ? `${changedText()}\n${question}` : question}
      terms={termsToName(order, changed, withDetails)}
    />
  );
}

export function QuestionWithTerms(props: { question: string; terms: readonly NamedTerm[] }): ReactNode {
  // Labels serve as keys, so no two terms may share one. Each value is isolated with bdi, because
  // Arabic and Latin text or numbers may meet in it and would otherwise reorder each other.
  return (
    <div className={styles.question}>
      <p className={classNames(text.inkRegular15, text.paragraph, text.centred)}>{props.question}</p>
      <dl className={styles.terms}>
        {props.terms.map(({ label, value, isChanged }) => (
          <div key={label} data-changed={isChanged}>
            <dt className={text.inkRegular14}>{label}</dt>
            <dd className={classNames(text.inkBold14, text.paragraph)}>
              <bdi>{value}</bdi>
            </dd>
          </div>
        ))}
      </dl>
    </div>
  );
}

function changedText(): string {
  return pair(
    'The borrower has changed this request. Please review it again.',
    'غيّر المستأجر هذا الطلب. الرجاء مراجعته مرة أخرى.',
  );
}
