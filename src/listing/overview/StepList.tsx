/*
 * Draws the steps of a listing as a column of buttons, each with an icon, a tick if it is done,
 * and a sign at its end. The list works out from the form which steps appear, which are done and
 * which may be opened; a row only draws what it is told. A tap goes back to the owner of the list
 * through onOpen.
 */
import Banknote from 'lucide-react/icons/banknote';
import CalendarClock from 'lucide-react/icons/calendar-clock';
import Check from 'lucide-react/icons/check';
import ChevronRight from 'lucide-react/icons/chevron-right';
import Clock from 'lucide-react/icons/clock-3';
import IdCard from 'lucide-react/icons/id-card';
import Images from 'lucide-react/icons/images';
import ListChecks from 'lucide-react/icons/list-checks';
import MapPin from 'lucide-react/icons/map-pin';
import NotebookPen from 'lucide-react/icons/notebook-pen';
import Shapes from 'lucide-react/icons/shapes';
import Tag from 'lucide-react/icons/tag';
import Truck from 'lucide-react/icons/truck';
import type { ComponentType, ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { IconDisc } from '#ui_kit/pictures/IconDisc.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { type AddItemForm, type StepNumber, stepNumbers } from '../add_item_form.ts';
import { type AddItemStep, mayOpenStep, stepsOf } from '../add_item_steps.ts';
import styles from './StepList.module.css';

/**
 * The Record type demands an icon for each step number, so a new step without one fails the type
 * check. That includes the step the list leaves out.
 */
const icons: Readonly<Record<StepNumber, ComponentType<{ size: string; strokeWidth: number }>>> = {
  1: Shapes,
  2: NotebookPen,
  3: Tag,
  4: ListChecks,
  5: Banknote,
  6: CalendarClock,
  7: Images,
  8: MapPin,
  9: Truck,
  10: IdCard,
};

/**
 * onOpen is called only for steps that mayOpenStep allows, so the owner needn't check again.
 */
interface StepListProps {
  form: AddItemForm;
  onOpen: (step: AddItemStep) => void;
}

/** Each step with its mark. The proof of identity is the lender's, not the item's: it isn't listed. */
export function StepList({ form, onOpen }: StepListProps): ReactNode {
  // Being done and being open to a tap are judged apart: a step without a tick can still be tapped
  // if mayOpenStep lets it.
  return (
    <ul className={styles.steps}>
      {stepsOf(form)
        .filter(({ number }) => number !== stepNumbers.idProof)
        .map((step) => (
          <li key={step.number}>
            <StepRow
              step={step}
              isDone={form.doneSteps.includes(step.number)}
              onTap={mayOpenStep(form, step) ? () => onOpen(step) : undefined}
            />
          </li>
        ))}
    </ul>
  );
}

interface StepRowProps {
  step: AddItemStep;
  isDone: boolean;
  /**
   * Undefined is how a row learns that it is locked. The property isn't optional, so a caller
   * can't forget to decide.
   */
  onTap: (() => void) | undefined;
}

function StepRow({ step, isDone, onTap }: StepRowProps): ReactNode {
  const Icon = icons[step.number];
  // Without onTap the button is disabled, which also takes it out of the keyboard's reach. The
  // chevron and the clock are hidden from screen readers, so the label of the tick is what tells
  // them that a step is done.
  return (
    <button type="button" className={styles.step} disabled={!onTap} onClick={onTap}>
      <IconDisc>
        <Icon size="18rem" strokeWidth={2} />
        {isDone && (
          <span className={styles.tick}>
            <Check size="9rem" strokeWidth={4} aria-label={pair('Done', 'تم')} />
          </span>
        )}
      </IconDisc>
      <span className={text.inkRegular16}>{step.title()}</span>
      {isDone ? (
        <ChevronRight size="20rem" strokeWidth={2.6} color="var(--accent)" aria-hidden data-mirrored />
      ) : (
        <Clock size="19rem" strokeWidth={2.2} color="var(--quiet-ink)" aria-hidden />
      )}
    </button>
  );
}
