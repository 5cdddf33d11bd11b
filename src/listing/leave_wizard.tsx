import { answerWithin } from '#core/answer_within.ts';
import { pair } from '#core/language.ts';
import { isPageOpen, popUntilRouteNamed, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { currentListingKey } from '#items/kept_listings.ts';
import { newItemId, ownIdOf } from '#items/new_listing.ts';
import { tellItStaysOffMarket } from '#items/off_market.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showMessageSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';

import type { FormChanges, StepNumber } from './add_item_form.ts';
import { currentForm } from './current_listing.ts';
import {
  forgetUnsavedChanges,
  recogniseListings,
  unclearWhetherSaved,
  unsavedListings,
} from './drafts/unsaved_listings.ts';
import { sendListing } from './saving/send_listing.tsx';

/** Back to where the lender came from: the tabs, or their own items above them. */
export function leaveWizard(): void {
  const { openedFromMyItems } = currentForm();
  if (isPageOpen('MainShell')) popUntilRouteNamed('MainShell');
  else replaceAllPages('MainShell');
  if (openedFromMyItems) void pushPage('MyItemsScreen');
}

/** Keeps the listing as a draft, with what the lender is changing in a step. */
export async function saveAndExit(step?: StepNumber, changes?: FormChanges): Promise<void> {
  const saved = await sendListing({ type: 'AddItemSaveAndExitRequested', ...(step && { step, changes }) });
  if (saved.type !== 'AddItemSavedAndExited') return;
  leaveWizard();
  const { id, lastSaved } = currentForm();
  void tellItStaysOffMarket(id, lastSaved?.sent !== undefined);
}

/** Leaves at once when the back end has everything: for the drafts, if the lender came from there. */
export async function leaveOverview(): Promise<void> {
  const { id, name, firstSending, lastSaved } = currentForm();
  const isNew = id === newItemId;
  const hasChanges = unsavedListings().some(({ key }) => key === currentListingKey.value);
  const answer = hasChanges ? await askToSave(isNew ? 'staying' : 'changed', name) : 'leave';
  if (answer === 'save') return saveAndExit();
  if (answer !== 'leave') return;
  if (isPageOpen('DraftsSheet')) popUntilRouteNamed('DraftsSheet');
  else leaveWizard();
  // It may be on the market. `offerOffMarket` finds out, and asks or tells.
  if (isNew && firstSending) return;
  void tellItStaysOffMarket(ownIdOf(id), lastSaved?.sent !== undefined);
  // A new one is nowhere but here. It stays among the drafts.
  if (hasChanges && !isNew) forgetUnsavedChanges();
}

/** Only this step was opened, to be changed, and the lender goes back from it. */
export const askToKeep = (): Promise<Answer | undefined> => askToSave('step');

/** The member is to sign out, and this device forgets their listings. True: it has nothing that they still want. */
export async function clearListings(): Promise<boolean> {
  // Nobody has to stay signed in for a bad line.
  const found = await whileLoading(answerWithin(3000, recogniseListings()));
  const isUnclear = !found || 'kind' in found;
  const open = currentListingKey.value;
  for (const { key, form, name } of unsavedListings()) {
    const isNew = form.id === newItemId;
    const aboutNew = isUnclear && form.firstSending ? 'unclear' : 'new';
    const answer = isNew && name === null ? 'leave' : await askToSave(isNew ? aboutNew : 'changed', name);
    if (answer === 'leave') continue;
    if (answer !== 'save') return false;
    currentListingKey.publish(key);
    const saved = await sendListing({ type: 'AddItemSaveAndExitRequested' });
    // They may stay after all, and a mailed link may have opened above the pages of this one.
    currentListingKey.publish(open);
    if (saved.type !== 'AddItemSavedAndExited') return false;
  }
  return true;
}

type Answer = 'save' | 'leave';

interface Question {
  title: string;
  description: string;
  no: string;
  /** "Save and Exit" when absent. */
  yes?: string;
}

const saveChanges = (): string => pair('Save your changes?', 'هل تريد حفظ التغييرات؟');
const saveListing = (): string => pair('Save this listing first?', 'هل تريد حفظ هذا الغرض أولاً؟');
const dontSave = (): string => pair("Don't save", 'عدم الحفظ');

/** What becomes of a listing that isn't saved differs, and so does what its lender is asked. */
const questions = {
  /** It stays among the drafts. */
  staying: () => ({
    title: saveChanges(),
    description: pair('You can continue your listing another time.', 'يمكنك متابعة إضافة الغرض في وقت آخر.'),
    no: pair('No', 'لا'),
  }),
  changed: (name) => ({
    title: saveChanges(),
    description: pair(
      `What you changed in \u2068${name}\u2069 will be lost if you don't.`,
      `إن لم تحفظها، فستفقد ما عدلته في \u2068${name}\u2069.`,
    ),
    no: dontSave(),
  }),
  /** Only this device has it. */
  new: (name) => ({
    title: saveListing(),
    description: pair(
      `If you don't, \u2068${name}\u2069 will be deleted.`,
      `إن لم تحفظه، فسيُحذف \u2068${name}\u2069.`,
    ),
    no: pair('Delete it', 'حذف'),
  }),
  /** The same while nobody can tell whether it has arrived. */
  unclear: (name) => ({
    title: saveListing(),
    description: `${unclearWhetherSaved(name)} ${pair(
      'If it was, you will find it in “My items”.',
      'إن كان قد حُفظ، فستجده في "أغراضي".',
    )}`,
    no: dontSave(),
  }),
  step: () => ({
    title: pair('Keep your changes?', 'هل تريد الاحتفاظ بالتغييرات؟'),
    description: pair("If you don't, they will be lost.", 'ستفقدها إن لم تحتفظ بها.'),
    no: pair("Don't keep", 'عدم الاحتفاظ'),
    yes: pair('Keep', 'احتفاظ'),
  }),
} satisfies Record<string, (name: string) => Question>;

function askToSave(about: keyof typeof questions, name?: string | null): Promise<Answer | undefined> {
  const {
    no,
    yes = pair('Save and Exit', 'حفظ وخروج'),
    ...texts
  }: Question = questions[about](name || pair('Item', 'الغرض'));
  return showMessageSheet<Answer>({
    iconAsset: 'icons/ic_info',
    ...texts,
    buttons: (close) => (
      <>
        <AppButton commits tone="light" label={no} onPressed={() => close('leave')} />
        <AppButton commits label={yes} onPressed={() => close('save')} />
      </>
    ),
    draggable: true,
  });
}
