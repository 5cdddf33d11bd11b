import { type AddItemForm, type PartMarks, stepNumbers } from '../add_item_form.ts';
import { doneStepsAmong, furthestStep, keepToRules } from '../add_item_steps.ts';
import { differingParts, listingParts, marksOf, tellingParts } from '../listing_parts.ts';
import { withAddressesOf } from '../steps/photos/listing_photos.ts';

/** Which version of a part the lender wants: that of this device, or the one that was saved elsewhere. */
export type PartChoices = Readonly<Record<string, 'here' | 'elsewhere'>>;

interface Merged {
  form: AddItemForm;
  /** Parts that were changed on both sides, in different ways: only the lender knows which version is right. */
  conflictingParts: string[];
}

/** The listing with what was saved on other devices since. `now` is how the back end has it. */
export function withChangesElsewhere(form: AddItemForm, now: AddItemForm, choices: PartChoices = {}): Merged {
  const [here, there] = [marksOf(form), marksOf(now)];
  const before = lastInCommon(form, there);
  const changedHere = differingParts(here, before.here);
  const changedThere = differingParts(there, before.there);
  const taken: string[] = [];
  const conflictingParts: string[] = [];
  for (const name of changedThere) {
    if (!changedHere.includes(name) || choices[name] === 'elsewhere') taken.push(name);
    else if (!choices[name] && here[name] !== there[name]) conflictingParts.push(name);
  }
  const takenFields = taken.flatMap((name) => listingParts[name]?.fields ?? []);
  const isAnsweredHere = form.stepNumber >= stepNumbers.delivery && !taken.includes('delivery');
  const isReopened = (isAnsweredHere && reopensDelivery(form, changedHere)) || reopensDelivery(now, taken);
  const merged = keepToRules({
    ...form,
    photos: withAddressesOf(now, form.photos),
    ...Object.fromEntries(takenFields.map((field) => [field, now[field]])),
    isFrozenForever: now.isFrozenForever,
    stepNumber: furthestStep(form.stepNumber, now.stepNumber),
    doneSteps: [...form.doneSteps, ...now.doneSteps].filter(
      (step) => step !== stepNumbers.delivery || !isReopened,
    ),
    lastSaved: {
      here: { ...before.here, ...only([...taken, 'steps'], there) },
      // The lender is asked about a conflict until they have said something.
      there: { ...there, ...only(conflictingParts, before.there) },
    },
  });
  return { form: { ...merged, doneSteps: doneStepsAmong(merged.doneSteps, merged) }, conflictingParts };
}

/** How the listing stood on either side when both had the same, as far as this device can tell. */
function lastInCommon({ lastSaved }: AddItemForm, there: PartMarks): { here: PartMarks; there: PartMarks } {
  const { here = there, sent = here } = lastSaved ?? {};
  // Where the back end wasn't asked after a save, it had at least these as they were sent.
  const before = lastSaved?.there ?? { ...there, ...only(tellingParts, here) };
  const changed = differingParts(sent, here);
  // A save without an answer has arrived when all that it changed is another by now.
  const hasArrived = changed.every(
    (name) => there[name] !== before[name] && (there[name] === sent[name] || !tellingParts.includes(name)),
  );
  if (!hasArrived) return { here, there: before };
  return { here: { ...here, ...only(changed, sent) }, there: { ...before, ...only(changed, there) } };
}

/** After another category or size was chosen, delivery may wait for a new answer. */
function reopensDelivery({ doneSteps }: AddItemForm, changed: readonly string[]): boolean {
  return (
    !doneSteps.includes(stepNumbers.delivery) && (changed.includes('categories') || changed.includes('size'))
  );
}

function only(names: readonly string[], marks: PartMarks): PartMarks {
  return Object.fromEntries(names.map((name) => [name, marks[name] ?? '']));
}
