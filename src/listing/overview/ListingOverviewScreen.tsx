import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { type Outcome, useLoading } from '#core/loading.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { useBackAction, usePage } from '#core/navigation/PageStack.tsx';
import { homeController } from '#home/home_controller.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { askToConfirm } from '#ui_kit/feedback/ask_to_confirm.tsx';
import { offerRetry } from '#ui_kit/feedback/feedback.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { whileSending } from '#ui_kit/feedback/while_sending.tsx';
import { PlainPage } from '#ui_kit/frames/PlainPage.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { addItemController } from '../add_item_controller.ts';
import type { AddItemForm } from '../add_item_form.ts';
import { type AddItemStep, nextToDo, stepsOf } from '../add_item_steps.ts';
import { currentForm, unconfirmedStep, useAddItemForm } from '../current_listing.ts';
import {
  areUnsavedChangesOutdated,
  forgetUnsavedChanges,
  takeUpUnsavedChanges,
} from '../drafts/unsaved_listings.ts';
import { leaveOverview, saveAndExit } from '../leave_wizard.tsx';
import { trackListing } from '../listing_events.ts';
import { AddItemBottomBar } from '../steps/AddItemBottomBar.tsx';
import { showItemLive } from './ItemLiveSheet.tsx';
import styles from './ListingOverviewScreen.module.css';
import { StepList } from './StepList.tsx';

interface ListingOverviewScreenProps {
  /** Loads this item first. */
  productId?: string;
  /** It has just been taken off the market for changes. */
  editingPublishedItem?: boolean;
}

/** The listing at a glance: what is answered, what is missing, and the way onto the market. */
export function ListingOverviewScreen(props: ListingOverviewScreenProps): ReactNode {
  const { productId = null, editingPublishedItem = false } = props;
  const { isOpen } = usePage();
  const loading = useLoading(() => loadItem(productId ?? '', editingPublishedItem, isOpen), productId);
  if (productId === null || loading.value) return <ListingOverview />;
  return (
    <PlainPage start={<CloseButton />}>
      <LoadedView loading={loading}>{() => null}</LoadedView>
    </PlainPage>
  );
}

async function loadItem(id: string, wasPublished: boolean, isWanted: () => boolean): Promise<Outcome<true>> {
  const origin = wasPublished ? 'published' : 'draft';
  const loaded = await addItemController.add({ type: 'DraftProductRequested', id, origin, isWanted });
  if (loaded.type === 'AddItemFailed') return loaded;
  if (isWanted()) void goOnWhereInterrupted(id);
  return { kind: 'done', data: true };
}

/** What the lender changed before the phone ended the app is there again, and so is the step that they were in. */
async function goOnWhereInterrupted(id: string): Promise<void> {
  if (areUnsavedChangesOutdated() && (await askToDiscard())) return forgetUnsavedChanges(id);
  takeUpUnsavedChanges();
  const form = currentForm();
  const step = stepsOf(form).find(({ number }) => number === unconfirmedStep.value?.step);
  if (step) openStep(form, step);
}

function askToDiscard(): Promise<boolean> {
  return askToConfirm({
    icon: 'icons/ic_info',
    title: pair('Discard your changes?', 'هل تريد تجاهل تغييراتك؟'),
    description: pair(
      "What you changed on this phone isn't saved yet. The item may have been saved on another one since.",
      'لم يتم حفظ ما عدلته على هذا الهاتف بعد، وربما تم حفظ الغرض من هاتف آخر بعد ذلك.',
    ),
  });
}

function ListingOverview(): ReactNode {
  const form = useAddItemForm();
  const missing = nextToDo(form);
  const { title, subtitle } = headingOf(form, missing === undefined);

  // A slip of the finger doesn't leave a listing that is nearly done.
  useBackAction(() => true);

  async function publish(): Promise<void> {
    const published = await whileSending((onSent) =>
      addItemController.add({ type: 'AddItemPublishRequested', onSent }),
    );
    if (published.type === 'AddItemFailed') {
      if (await offerRetry(published)) await publish();
      return;
    }
    if (published.type !== 'AddItemPublished') return;
    trackListing('Publish Button Clicked', form);
    void homeController.add({ type: 'HomeRequested', showLoading: false });
    void showItemLive();
  }

  return (
    <PlainPage
      start={<CloseButton onPressed={() => void leaveOverview()} />}
      end={
        <TextButton
          label={upperLabel(pair('Save and Exit', 'حفظ وخروج'))}
          onPressed={() => void saveAndExit()}
        />
      }
      footer={
        missing ? (
          <AddItemBottomBar
            form={form}
            label={pair('Continue', 'أكمل')}
            width={169}
            onPressed={() => openStep(form, missing)}
          />
        ) : (
          <AddItemBottomBar
            form={form}
            label={pair('Publish Now!', 'أضف غرضي!')}
            width={187.5}
            onPressed={() => void publish()}
          />
        )
      }
    >
      <header className={styles.head}>
        <div className={styles.texts}>
          <h1 className={classNames(text.brandBold22, text.headline)}>{title}</h1>
          <p className={classNames(text.inkRegular15, text.paragraph)}>{subtitle}</p>
        </div>
        <AssetPicture name="images/item_ready" className={styles.tovark} />
      </header>
      <StepList form={form} onOpen={(step) => openStep(form, step)} />
    </PlainPage>
  );
}

function headingOf({ origin }: AddItemForm, isReady: boolean): { title: string; subtitle: string } {
  if (origin === 'published') {
    return {
      title: pair('Your item is now unpublished', 'تحول غرضك إلى مسودة'),
      subtitle: pair('Edit your fields and publish it', 'قم بتعديل تفاصيل الغرض وانشره'),
    };
  }
  if (isReady) {
    return {
      title: pair('Finally!', 'أخيرَا!'),
      subtitle: pair('Your item is now ready to be published.', 'أصبح غرصك جاهز للنشر.'),
    };
  }
  return {
    title: pair("Let's Set up your Listing", 'تابع إضافة الغرض'),
    subtitle: pair(
      'Continue posting my item. Your item misses some info. Continue where you left off...',
      'يفتقد الغرض بعض المعلومات. تابع من حيث توقفت...',
    ),
  };
}

/** A step that the lender has been through is only changed; from a new one they go on. */
function openStep(form: AddItemForm, { page, number }: AddItemStep): void {
  void pushPage(page, { returnToOverview: number <= form.stepNumber });
}
