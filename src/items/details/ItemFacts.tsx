import CalendarMinus from 'lucide-react/icons/calendar-minus';
import CalendarPlus from 'lucide-react/icons/calendar-plus';
import Package from 'lucide-react/icons/package';
import Repeat from 'lucide-react/icons/repeat';
import ShieldCheck from 'lucide-react/icons/shield-check';
import type { ComponentType, ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { IconDisc } from '#ui_kit/pictures/IconDisc.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { factsOf, type ItemFact } from './item_facts.ts';
import styles from './ItemFacts.module.css';

/** What is known of an item in numbers, two to a row. */
export function ItemFacts({ product }: { product: Product | null }): ReactNode {
  return (
    <ul className={styles.facts}>
      {factsOf(product).map((fact) => (
        <Fact key={fact.kind} {...fact} />
      ))}
    </ul>
  );
}

const icons: Record<ItemFact['kind'], ComponentType<{ size: string; strokeWidth: number }>> = {
  deposit: ShieldCheck,
  quantity: Package,
  'shortest rental': CalendarMinus,
  'longest rental': CalendarPlus,
  rentals: Repeat,
};

function Fact({ kind, value, unit, label }: ItemFact): ReactNode {
  const Icon = icons[kind];
  return (
    <li className={styles.fact}>
      <IconDisc>
        <Icon size="17rem" strokeWidth={2} />
      </IconDisc>
      <div className={styles.texts}>
        <p className={text.inkRegular14}>
          <b>{value}</b> {unit}
        </p>
        <p className={classNames(text.inkRegular11, styles.label)}>{label}</p>
      </div>
    </li>
  );
}
