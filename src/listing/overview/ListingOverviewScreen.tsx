/*
 * Shows the state of a listing and takes the lender on from there, either to the next step to do
 * or to publishing. With a product id, the item is loaded first and a loading page stands in until
 * that has worked. The overview itself gets no data from the loader: it reads the current form,
 * and what nextToDo finds there decides both heading and footer.
 */
import { useEffect, type ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { useLoading } from '#core/loading.ts';
import { useBackAction, usePage } from '#core/navigation/PageStack.tsx';
import { homeController } from '#home/home_controller.ts';
import { noteOverviewOpen } from '#items/off_market.ts';
import { CloseButton } from '#ui_kit/buttons/IconButton.tsx';
import { TextButton } from '#ui_kit/buttons/TextButton.tsx';
import { LoadedView } from '#ui_kit/feedback/LoadedView.tsx';
import { PlainPage } from '#ui_kit/frames/PlainPage.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { addItemController } from '../add_item_controller.ts';
import type { AddItemForm } from '../add_item_form.ts';
import { nextToDo } from '../add_item_steps.ts';
import { useAddItemForm } from '../current_listing.ts';
import { leaveOverview, saveAndExit } from '../leave_wizard.tsx';
import { trackListing } from '../listing_events.ts';
import { sendListing } from '../saving/send_listing.tsx';
import { AddItemBottomBar } from '../steps/AddItemBottomBar.tsx';
import { openInterruptedStep, openStep } from '../steps/step_state.ts';
import { showItemLive } from './ItemLiveSheet.tsx';
import styles from './ListingOverviewScreen.module.css';
import { StepList } from './StepList.tsx';

interface ListingOverviewScreenProps {
  /** Loads this item first. */
  productId?: string;
  /** The lender comes from their own items, which are shown again afterwards. */
  openedFromMyItems?: boolean;
  /** The item has just been taken off the market for changes. */
  editingPublishedItem?: boolean;
}

/** The listing at a glance: what is answered, what is missing, and the way onto the market. */
export function ListingOverviewScreen(props: ListingOverviewScreenProps): ReactNode {
  // Null stands for "nothing to load": the check further down then shows the overview at once,
  // with whatever the current form holds.
  const { productId = null, openedFromMyItems = false, editingPublishedItem = false } = props;
  const { isOpen, close } = usePage();
  // Runs once when the screen appears. The function is handed over as it is, so if it returns
  // another function, React calls that one when the screen goes.
  useEffect(noteOverviewOpen, []);
  const origin = editingPublishedItem ? 'published' : 'draft';
  const loading = useLoading(async () => {
    // isOpen is passed as a function, not as its present value, so that it can be asked again
    // later, when the lender may have left the page.
    const item = { id: productId ?? '', origin, openedFromMyItems, isWanted: isOpen } as const;
    const loaded = await addItemController.add({ type: 'DraftProductRequested', ...item });
    // A failure is returned instead of thrown, and no step is opened after it.
    if (loaded.type === 'AddItemFailed') return loaded;
    // The lender goes on where they left it.
    if (isOpen()) openInterruptedStep();
    // The value is only a mark that loading is over. It has to be truthy, because the choice of
    // what to render tests it.
    return { kind: 'done', data: true };
  }, productId);
  if (productId === null || loading.value) return <ListingOverview />;
  // The child renders nothing since the branch above takes over as soon as there is a value. This
  // page is for waiting and for failures.
  return (
    <PlainPage start={<CloseButton />}>
      <LoadedView loading={loading} onLeave={() => close()}>
        {() => null}
      </LoadedView>
    </PlainPage>
  );
}

function ListingOverview(): ReactNode {
  const form = useAddItemForm();
  // Undefined means that no step is left to do. Only then does the footer offer to publish.
  const missing = nextToDo(form);
  const { title, subtitle } = headingOf(form, missing === undefined);

  // A slip of the finger doesn't leave a listing that is nearly done.
  useBackAction(() => true);

  // Sends the listing and, if that works, reports it, refreshes the home page and shows the
  // closing sheet. With any other outcome the lender stays on the overview, with nothing tracked
  // or refreshed.
  async function publish(): Promise<void> {
    const published = await sendListing({ type: 'AddItemPublishRequested' });
    if (published.type !== 'AddItemPublished') return;
    // This is the form as it was rendered when the button was pressed, not one changed by the
    // sending.
    trackListing('everything', form);
    // Not awaited, so the closing sheet doesn't wait for the home page, which reloads without
    // showing it.
    void homeController.add({ type: 'HomeRequested', showLoading: false });
    void showItemLive();
  }

  // The footer holds one of two bars. As long as a step is missing, "Continue" opens exactly that
  // step; otherwise the bar publishes. A tap on the list goes through the same openStep, with the
  // step of the lender's choice.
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
            commits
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

/**
 * The origin is looked at before the readiness. A published item taken back for changes is usually
 * complete, and would otherwise be greeted with "Finally!" as if it were new.
 */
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
      subtitle: pair('Your item is now ready to be published.', 'أصبح غرضك جاهزاً للنشر.'),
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
