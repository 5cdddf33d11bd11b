/*
 * Begins a listing and lets the lender choose its categories. Unless it was opened from the
 * overview, the page first settles which listing it is for: the begun ones are shown instead, the
 * form is reset, or the unsaved listing goes on. Only then is `CategoryChoice` mounted. It joins
 * the loaded categories with the chosen ones, opens the subcategory picker on a tap, and gives the
 * step a function that works out what the choice does to the other answers.
 */
import { useLayoutEffect, useState, type ReactNode } from 'react';

import { fetchData } from '#backend/client.ts';
import type { Category } from '#backend/models/catalogue.ts';
import { pair } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { isPageOpen, pushPage } from '#core/navigation/navigation.ts';
import { usePage } from '#core/navigation/PageStack.tsx';
import { closeRoutes } from '#core/navigation/stack.ts';
import { renewListings } from '#items/kept_listings.ts';
import { showMessageSheet } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { CheckMark } from '#ui_kit/fields/AppCheckbox.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { addItemController } from '../../add_item_controller.ts';
import { type AddItemForm, stepNumbers } from '../../add_item_form.ts';
import { addItemForm, currentForm } from '../../current_listing.ts';
import { begunListings, goOnWithNewListing } from '../../drafts/unsaved_listings.ts';
import { AddItemStepHeader } from '../AddItemStepHeader.tsx';
import { openNextOfNewListing, orFinish, type StepArguments, useStep } from '../step_state.ts';
import styles from './AddItemCategoryStep.module.css';
import {
  afterOtherCategories,
  chosenSubcategories,
  chooseSubcategories,
  isChosen,
  mayChoose,
  stillOffered,
} from './category_choice.ts';
import { showSubcategoryPicker } from './SubcategoryPickerSheet.tsx';
import { TipsCoachMark, useTipsCoachMark } from './TipsCoachMark.tsx';

interface AddItemCategoryStepProps extends StepArguments {
  isAnother?: boolean;
  openedFromMyItems?: boolean;
}

/** Where renters will find the item. A new listing begins here, or goes on with what isn't saved yet. */
export function AddItemCategoryStep({
  isAnother = false,
  openedFromMyItems = false,
  ...opening
}: AddItemCategoryStepProps): ReactNode {
  const { returnToOverview = false } = opening;
  // From the overview the listing is already the current one, so the choice shows at once.
  // Otherwise it waits for `begin`.
  const [isReady, setIsReady] = useState(returnToOverview);
  const { isOpen } = usePage();

  // Runs before the browser paints. `begin` waits several times, and the page may be closed
  // meanwhile, so `isOpen` is asked again before anything is published or opened.
  useLayoutEffect(() => {
    if (returnToOverview) return;
    void begin();

    async function begin(): Promise<void> {
      if (openedFromMyItems) {
        // Awaited before `begunListings` is read, so that the count rests on renewed listings.
        await renewListings();
        if (!isOpen()) return;
        // "My items" doesn't show what was begun: the lender would take it for lost.
        if (begunListings().length > 0) {
          // Nobody has seen this page yet, so the other one doesn't fade in above it.
          closeRoutes(({ name }) => name === 'AddItemCategoryStep', 'replaced');
          // This page is gone by now, so `isReady` stays false and no form is reset. The lender
          // picks from the drafts instead.
          return void pushPage('DraftsSheet');
        }
      }
      // Coming from "My items", this point is reached only when nothing is begun, so the reset
      // takes no listing along. Without either flag, the unsaved listing is taken up again.
      if (isAnother || openedFromMyItems) await addItemController.add({ type: 'AddItemFormReset' });
      else await goOnWithNewListing();
      // The lender may have gone back by now.
      if (!isOpen()) return;
      // Taken from the pages that are open, not from the prop: another listing may be begun with
      // "My items" still underneath while `openedFromMyItems` is false.
      const cameFromMyItems = isPageOpen('MyItemsScreen');
      // A blank form isn't kept for nothing: it would count as a begun listing.
      if (addItemForm.value.openedFromMyItems !== cameFromMyItems)
        addItemForm.publish({ ...addItemForm.value, openedFromMyItems: cameFromMyItems });
      setIsReady(true);
      // Comes last, because it needs the form settled above: a listing that goes on may have
      // answers already, and its next page opens over this one.
      openNextOfNewListing();
    }
  }, [returnToOverview, isAnother, openedFromMyItems, isOpen]);

  // Until then there is another listing, whose answers aren't those of the new one.
  return isReady && <CategoryChoice {...opening} />;
}

function CategoryChoice(opening: StepArguments): ReactNode {
  const showsTour = useTipsCoachMark();
  // Until this has loaded, `loading.value` is empty and `renewed` gives the form back as it was.
  const loading = useLoading(() => fetchData('getAllCategories'));
  // Those that were chosen in another language are named anew.
  const renewed = (chosen: AddItemForm): AddItemForm => ({
    ...chosen,
    ...(loading.value && stillOffered(chosen, loading.value.categoriesList)),
  });
  // The function turns the choice into what is kept when the step is left with its answer, by
  // comparing it with the form as it was before.
  const step = useStep(stepNumbers.category, opening, (chosen) => {
    // If the form had category 3 and the lender unticks it, `now` has no ids, so `before` supplies
    // 3 again and the other answers stay.
    const [before, now] = [currentForm(), renewed(chosen)];
    // No category is no answer, and would take the item's size and delivery along.
    const { selectedCategories, categoryIds } = now.categoryIds.length > 0 ? now : renewed(before);
    // The categories come after the spread, so they win over whatever `afterOtherCategories`
    // returns for them.
    return {
      ...afterOtherCategories(before, { categoryIds }, opening.returnToOverview ?? false),
      selectedCategories,
      categoryIds,
    };
  });
  const { change } = step;
  // Ticks, chips and the button at the foot all read this one. With no category chosen, `next` is
  // false and the header draws no button.
  const form = renewed(step.form);

  async function toggle(category: Category): Promise<void> {
    // A second tap unticks: choosing an empty list takes all of the category's subcategories out,
    // without opening the picker.
    if (isChosen(form, category)) return change(chooseSubcategories(form, category, []));
    // "alone" explains itself in a sheet and "yes" opens the picker. After any other answer the
    // tap does nothing.
    const answer = mayChoose(form, category);
    if (answer === 'alone') return tellPropertyStandsAlone();
    if (answer === 'yes') {
      // The ids are applied to the form as it was at the tap. Nothing changes unless the picker
      // calls back.
      await showSubcategoryPicker(category, (ids) => change(chooseSubcategories(form, category, ids)));
    }
  }

  return (
    <>
      <AddItemStepHeader
        step={step}
        title={pair('Where will your item show?', 'في أي فئة سيظهر غرضك؟')}
        showBack={false}
        next={form.categoryIds.length > 0 && orFinish(step, pair('Add Item description', 'أضف تفاصيل الغرض'))}
        nextWidth={225}
        onNext={() => void step.goOn()}
      >
        <LoadedView loading={loading}>
          {({ categoriesList }) => (
            <ul className={styles.categories}>
              {categoriesList.map((category) => (
                <li key={category.id}>
                  <CategoryRow
                    category={category}
                    isChosen={isChosen(form, category)}
                    subcategories={chosenSubcategories(form, [category]).map(({ name }) => name ?? '')}
                    onTap={() => void toggle(category)}
                  />
                </li>
              ))}
            </ul>
          )}
        </LoadedView>
      </AddItemStepHeader>
      {showsTour && <TipsCoachMark />}
    </>
  );
}

/**
 * Shown when `mayChoose` answers "alone"; the choice made so far is left untouched.
 */
function tellPropertyStandsAlone(): void {
  void showMessageSheet({
    iconAsset: 'images/ic_sharing',
    iconSize: 100,
    description: pair(
      'You can only choose “Property” as a category alone.',
      'يمكنك فقط اختيار "عقارات" كفئة فقط.',
    ),
    draggable: true,
    showCloseIcon: true,
  });
}

interface CategoryRowProps {
  /**
   * Its name and picture come from the freshly loaded list, not from the listing's form.
   */
  category: Category;
  isChosen: boolean;
  /** The names of the chosen ones. */
  subcategories: readonly string[];
  onTap: () => void;
}

/**
 * The prop is renamed because `isChosen` is also the imported check. The whole row is the
 * checkbox, so its mark only shows the state.
 */
function CategoryRow({ category, isChosen: isTicked, subcategories, onTap }: CategoryRowProps): ReactNode {
  return (
    <button type="button" role="checkbox" aria-checked={isTicked} className={styles.category} onClick={onTap}>
      <NetworkImageView url={category.image} className={styles.picture} />
      <span className={styles.texts}>
        <span className={classNames(text.inkRegular16, text.headline)}>{category.name}</span>
        {subcategories.length > 0 && (
          <span className={styles.chips}>
            {subcategories.map((name) => (
              <span key={name} className={classNames(text.brandBold11, styles.chip)}>
                {name}
              </span>
            ))}
          </span>
        )}
      </span>
      <CheckMark value={isTicked} />
    </button>
  );
}
