import { pair } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { offerRetry, showMessageSheet } from '#ui_kit/feedback/feedback.tsx';
import { whileSending } from '#ui_kit/feedback/while_sending.tsx';

import { addItemController, type AddItemState, type SavingEvent } from '../add_item_controller.ts';
import type { AddItemForm } from '../add_item_form.ts';
import { currentForm } from '../current_listing.ts';
import { type ListingPart, listingParts } from '../listing_parts.ts';
import type { PartChoices } from './changes_elsewhere.ts';
import type { Conflict } from './save_item.ts';
import { TwoVersions } from './TwoVersions.tsx';

/** Lets the controller save the listing, and asks the lender whatever has to be asked meanwhile. */
export async function sendListing(event: SavingEvent, isLong = true): Promise<AddItemState> {
  const state = await (isLong
    ? whileSending((onSent) => addItemController.add({ ...event, onSent }))
    : addItemController.add(event));
  // By now these changes are in the listing, merged with another device's. Sent again, they would undo the merge.
  const again = 'changes' in event ? { ...event, changes: {} } : event;
  if (state.type === 'AddItemFailed' && (await offerRetry(state))) return sendListing(again, isLong);
  if (state.type === 'AddItemConflict') {
    const choices = await chooseVersions(state);
    if (choices) return sendListing({ ...again, choices: { ...again.choices, ...choices } }, isLong);
  }
  return state;
}

/** Nothing when the lender hasn't decided. */
async function chooseVersions({ parts, elsewhere }: Conflict): Promise<PartChoices | undefined> {
  const choices: Record<string, 'here' | 'elsewhere'> = {};
  for (const name of parts) {
    const part = listingParts[name];
    const choice = part && (await chooseVersion(part, elsewhere));
    if (!choice) return undefined;
    choices[name] = choice;
  }
  return choices;
}

function chooseVersion(
  { title, shown }: ListingPart,
  elsewhere: AddItemForm,
): Promise<'here' | 'elsewhere' | undefined> {
  const question = pair(
    'You changed this on this device and on another one. Which version would you like to keep?',
    'عدّلتَ هذا على هذا الجهاز وعلى جهاز آخر. أي نسخة تريد الاحتفاظ بها؟',
  );
  const versions = { here: shown?.(currentForm()) ?? '', elsewhere: shown?.(elsewhere) ?? '' };
  return showMessageSheet<'here' | 'elsewhere'>({
    iconAsset: 'icons/ic_info',
    title: title(),
    // Some can't be told apart in words, such as two places in one street.
    description:
      versions.here === versions.elsewhere ? question : <TwoVersions question={question} {...versions} />,
    buttons: (close) => (
      <>
        <AppButton
          commits
          tone="light"
          label={pair('Other device', 'الجهاز الآخر')}
          onPressed={() => close('elsewhere')}
        />
        <AppButton commits label={pair('This device', 'هذا الجهاز')} onPressed={() => close('here')} />
      </>
    ),
    draggable: true,
  });
}
