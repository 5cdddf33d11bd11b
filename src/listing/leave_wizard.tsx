import { pair } from '#core/language.ts';
import { isPageOpen, popUntilRouteNamed, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { currentSession } from '#core/session.ts';
import { restoreUnsent } from '#core/unsent.ts';
import { newItemId } from '#items/new_listing.ts';
import { tellItStaysOffMarket } from '#items/off_market.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';

import type { FormChanges, StepNumber } from './add_item_form.ts';
import { currentForm } from './current_listing.ts';
import {
  forgetUnsavedChanges,
  isOpenListingUnsaved,
  nameOfBegunListing,
  turnTo,
  turnToNewListing,
  turnToNextNewListing,
  unsavedItems,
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
  void tellItStaysOffMarket(currentForm().id);
}

/** Leaves at once when the back end has everything: for the drafts, if the lender came from there. */
export async function leaveOverview(): Promise<void> {
  const { id } = currentForm();
  const isNew = id === newItemId;
  const hasChanges = isOpenListingUnsaved();
  const answer = hasChanges ? await askToSave(isNew ? 'new' : 'saved') : 'leave';
  if (answer === 'save') return saveAndExit();
  if (answer !== 'leave') return;
  if (isPageOpen('DraftsSheet')) popUntilRouteNamed('DraftsSheet');
  else leaveWizard();
  void tellItStaysOffMarket(id);
  // A new one is nowhere but here. It stays among the drafts, and goes on with the next listing that is begun.
  if (hasChanges && !isNew) forgetUnsavedChanges(id);
}

/** Another listing is to begin. One that was left before it was saved isn't lost with that. True: its place is free. */
export async function makeRoomForListing(): Promise<boolean> {
  turnToNewListing();
  const answer = nameOfBegunListing() === null ? 'leave' : await askToSave('begun');
  if (answer === 'save') await saveAndExit();
  return answer === 'leave' && (!turnToNextNewListing() || makeRoomForListing());
}

/** Only this step was opened, to be changed, and the lender goes back from it. */
export const askToKeep = (): Promise<Answer | undefined> => askToSave('step');

/** The member is to sign out, and this device forgets their listings. True: it has nothing that they still want. */
export async function clearListings(): Promise<boolean> {
  // They may have written something in another tab of the browser.
  await restoreUnsent();
  const { end } = currentSession();
  let open = currentForm();

  async function isSettled(answer: Answer | undefined): Promise<boolean> {
    if (answer !== 'save') return answer === 'leave';
    const { id } = currentForm();
    const saved = await sendListing({ type: 'AddItemSaveAndExitRequested' });
    // The back end has the open one now, or has it no longer.
    if (id === open.id) open = currentForm();
    return saved.type === 'AddItemSavedAndExited';
  }

  const isClear = (await clearItems(isSettled)) && (await clearNewListings(isSettled));
  // They may stay after all, and a mailed link may have opened above the pages of this one.
  if (!end.aborted) turnTo(open);
  return isClear;
}

type Settle = (answer: Answer | undefined) => Promise<boolean>;

async function clearItems(isSettled: Settle): Promise<boolean> {
  for (const item of unsavedItems()) {
    turnTo(item);
    if (!(await isSettled(await askToSave('aside')))) return false;
  }
  return true;
}

async function clearNewListings(isSettled: Settle): Promise<boolean> {
  turnToNewListing();
  if (nameOfBegunListing() !== null) {
    const answer = await askToSave('begun');
    if (!(await isSettled(answer))) return false;
    if (answer === 'save') return clearNewListings(isSettled);
  }
  return !turnToNextNewListing() || clearNewListings(isSettled);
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
const dontSave = (): string => pair("Don't save", 'عدم الحفظ');

/** What becomes of a listing that isn't saved differs, and so does what its lender is asked. */
const questions = {
  new: () => ({
    title: saveChanges(),
    description: pair('You can continue your listing another time.', 'يمكنك متابعة إضافة الغرض في وقت آخر.'),
    no: pair('No', 'لا'),
  }),
  saved: () => ({
    title: saveChanges(),
    description: pair("Changes that you don't save will be lost.", 'ستفقد أي تغييرات لم تحفظها.'),
    no: dontSave(),
  }),
  aside: () => {
    const name = currentForm().name || pair('Item', 'الغرض');
    return {
      title: saveChanges(),
      description: pair(
        `What you changed in (\u2068${name}\u2069) will be lost if you don't.`,
        `إن لم تحفظها، فستفقد ما عدلته في (\u2068${name}\u2069).`,
      ),
      no: dontSave(),
    };
  },
  begun: () => {
    const name = nameOfBegunListing() || pair('Item', 'الغرض');
    return {
      title: pair('Save your other listing first?', 'هل تريد حفظ الغرض السابق أولاً؟'),
      description: pair(
        `If you don't, (\u2068${name}\u2069) will be deleted.`,
        `إن لم تحفظه، فسيُحذف (\u2068${name}\u2069).`,
      ),
      no: pair('Delete it', 'حذف'),
    };
  },
  step: () => ({
    title: pair('Keep your changes?', 'هل تريد الاحتفاظ بالتغييرات؟'),
    description: pair("If you don't, they will be lost.", 'ستفقدها إن لم تحتفظ بها.'),
    no: pair("Don't keep", 'عدم الاحتفاظ'),
    yes: pair('Keep', 'احتفاظ'),
  }),
} satisfies Record<string, () => Question>;

function askToSave(about: keyof typeof questions): Promise<Answer | undefined> {
  const { no, yes = pair('Save and Exit', 'حفظ وخروج'), ...texts }: Question = questions[about]();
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
