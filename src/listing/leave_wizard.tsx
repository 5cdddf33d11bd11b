import { pair, upperLabel } from '#core/language.ts';
import { isPageOpen, popUntilRouteNamed, pushPage, replaceAllPages } from '#core/navigation/navigation.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';

import { type FormChanges, newItemId, type StepNumber } from './add_item_form.ts';
import { currentForm, unconfirmedSteps } from './current_listing.ts';
import { forgetUnsavedChanges, nameOfBegunListing, turnToNewListing } from './drafts/unsaved_listings.ts';
import { hasUnsavedChanges } from './listing_parts.ts';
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
  if (saved.type === 'AddItemSavedAndExited') leaveWizard();
}

/** Leaves at once when the back end has everything: for the drafts, if the lender came from there. */
export async function leaveOverview(): Promise<void> {
  const leave = (): void => (isPageOpen('DraftsSheet') ? popUntilRouteNamed('DraftsSheet') : leaveWizard());
  const hasChanges = hasUnsavedChanges(currentForm()) || unconfirmedSteps.value.length > 0;
  if (!hasChanges) return leave();
  const answer = await askToSave();
  if (answer === 'save') await saveAndExit();
  else if (answer === 'leave') {
    leave();
    // A new one is nowhere but here. It stays among the drafts, and goes on with the next listing that is begun.
    if (currentForm().id !== newItemId) forgetUnsavedChanges(currentForm().id);
  }
}

/** Another listing is to begin. One that was left before it was saved isn't lost with that. True: its place is free. */
export async function makeRoomForListing(): Promise<boolean> {
  turnToNewListing();
  if (nameOfBegunListing() === null) return true;
  const answer = await askToSave();
  if (answer === 'save') await saveAndExit();
  return answer === 'leave';
}

function askToSave(): Promise<'save' | 'leave' | undefined> {
  return showMessageSheet<'save' | 'leave'>({
    iconAsset: 'icons/ic_info',
    title: pair('Save your changes?', 'هل تريد حفظ التغييرات؟'),
    description: pair('You can continue your listing another time.', 'يمكنك متابعة إضافة الغرض في وقت آخر.'),
    buttons: (close) => (
      <>
        <AppButton tone="light" label={upperLabel(pair('No', 'لا'))} onPressed={() => close('leave')} />
        <AppButton label={upperLabel(pair('Save and Exit', 'حفظ وخروج'))} onPressed={() => close('save')} />
      </>
    ),
    dismissible: true,
    draggable: true,
  });
}
