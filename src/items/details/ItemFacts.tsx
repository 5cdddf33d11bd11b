/*
 * Draws an item's facts as a list, each with an icon, a value with its unit, and a label. The
 * facts arrive with value and unit worked out; only their kind is used here, to look up the icon
 * and label in one table.
 */
import CalendarMinus from 'lucide-react/icons/calendar-minus';
import CalendarPlus from 'lucide-react/icons/calendar-plus';
import Package from 'lucide-react/icons/package';
import Repeat from 'lucide-react/icons/repeat';
import ShieldCheck from 'lucide-react/icons/shield-check';
import type { ComponentType, ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { IconDisc } from '#ui_kit/pictures/IconDisc.tsx';
import { text } from '#ui_kit/styles/text.ts';

import type { ItemFact } from './item_facts.ts';
import styles from './ItemFacts.module.css';

/** What is known of an item in numbers, two to a row. */
export function ItemFacts({ facts }: { facts: readonly ItemFact[] }): ReactNode {
  // The kind is the key, so a list may hold at most one fact of each kind.
  return (
    <ul className={styles.facts}>
      {facts.map((fact) => (
        <Fact key={fact.kind} {...fact} />
      ))}
    </ul>
  );
}

interface KindOfFact {
  Icon: ComponentType<{ size: string; strokeWidth: number }>;
  /**
   * A function, so that the label is chosen when the fact is drawn and follows a change of
   * language.
   */
  label: () => string;
}

/**
 * The Record type demands an entry for each kind of ItemFact: a kind added there won't compile
 * until it has an icon and a label here.
 */
const kinds: Record<ItemFact['kind'], KindOfFact> = {
  deposit: { Icon: ShieldCheck, label: () => pair('Security Deposit', 'مبلغ تأمين') },
  quantity: { Icon: Package, label: () => pair('Available', 'متوفر') },
  'shortest rental': {
    Icon: CalendarMinus,
    label: () => pair('Min. rental period', 'الحد الادنى لمدة الايجار'),
  },
  'longest rental': {
    Icon: CalendarPlus,
    label: () => pair('Max. rental period', 'الحد الاقصى لمدة الايجار'),
  },
  rentals: { Icon: Repeat, label: () => pair('Num. of Rental Times', 'عدد الايجارات') },
};

function Fact({ kind, value, unit }: ItemFact): ReactNode {
  const { Icon, label } = kinds[kind];
  return (
    <li className={styles.fact}>
      <IconDisc>
        <Icon size="17rem" strokeWidth={2} />
      </IconDisc>
      <div className={styles.texts}>
        <p className={text.inkRegular14}>
          <b>{value}</b> {unit}
        </p>
        <p className={text.quietRegular11}>{label()}</p>
      </div>
    </li>
  );
}
