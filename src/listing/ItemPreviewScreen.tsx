/*
 * Draws a listing from its unpublished form, in the look of an item's page. The screen takes one
 * form when it opens and passes it down to parts that each read the fields they show; none of them
 * writes to it or sends anything. Fields left empty get a dash, a default or a notice in their
 * place, so a half-filled form can be previewed too. The one control that acts is the button that
 * goes back.
 */
import CalendarMinus from 'lucide-react/icons/calendar-minus';
import CalendarPlus from 'lucide-react/icons/calendar-plus';
import Eye from 'lucide-react/icons/eye';
import Package from 'lucide-react/icons/package';
import ShieldCheck from 'lucide-react/icons/shield-check';
import Star from 'lucide-react/icons/star';
import { useState, type ComponentType, type ReactNode } from 'react';

import { appValues } from '#core/app_values.ts';
import { pair, upperLabel } from '#core/language.ts';
import { goBack } from '#core/navigation/navigation.ts';
import { findItemCondition } from '#items/item_lookups.ts';
import { MapView } from '#places/map/MapView.tsx';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { TabRow } from '#ui_kit/buttons/TabRow.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { useBlobAddress } from '#ui_kit/pictures/blob_address.ts';
import { useCarousel } from '#ui_kit/pictures/carousel.ts';
import carousel from '#ui_kit/pictures/Carousel.module.css';
import { PageDots } from '#ui_kit/pictures/PageDots.tsx';
import { IconDisc } from '#ui_kit/pictures/IconDisc.tsx';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text } from '#ui_kit/styles/text.ts';

import { type AddItemForm, emptyForm, hasPlace, type ListingPhoto } from './add_item_form.ts';
import { chosenSubcategories } from './category_choice.ts';
import { previewedForm } from './item_preview.ts';
import styles from './ItemPreviewScreen.module.css';

/** The listing as renters will see it. Nothing can be done here but to look. */
export function ItemPreviewScreen(): ReactNode {
  // Read once, on the first render, so the page keeps the same form for as long as it is open,
  // even if `previewedForm` changes meanwhile. Without a previewed form the empty one is drawn.
  const [form] = useState(() => previewedForm.value ?? emptyForm);
  return (
    <div className={styles.page}>
      <main className={styles.body}>
        <Photos photos={form.photos} />
        <Summary form={form} />
        <Prices form={form} />
        <Tabs />
        <section className={styles.section}>
          <h2 className={text.inkBold17}>{pair('Description', 'الوصف')}</h2>
          <p className={classNames(text.inkRegular14, text.paragraph, styles.description)} dir="auto">
            {form.description}
          </p>
        </section>
        <section className={styles.section}>
          <h2 className={text.inkBold17}>{pair('Details', 'التفاصيل ')}</h2>
          <Facts form={form} />
        </section>
        <h2 className={classNames(text.inkBold17, styles.placeTitle)}>
          {pair('Where is this item located?', 'العنوان')}
        </h2>
        <Place form={form} />
      </main>
      <BottomBar>
        <AppButton label={upperLabel(pair('Exit Preview Mode', 'الخروج'))} onPressed={() => goBack()} />
      </BottomBar>
    </div>
  );
}

function Photos({ photos }: { photos: readonly ListingPhoto[] }): ReactNode {
  // Called before the early return below, since React needs the same hooks in the same order on
  // each render, with photos or without.
  const { viewportRef, current } = useCarousel({ endless: true });
  if (photos.length === 0) return <AssetPicture name="images/empty_image" className={styles.noPhoto} />;
  // A single photo gets no carousel: the ref is left off, so there is nothing to swipe. The index
  // can serve as key because the photos of the form held by the screen are neither added to nor
  // reordered here.
  return (
    <div>
      <div ref={photos.length > 1 ? viewportRef : undefined} className={carousel.viewport}>
        <div className={carousel.track}>
          {photos.map((photo, index) => (
            <Photo key={index} photo={photo} />
          ))}
        </div>
      </div>
      <PageDots className={styles.dots} count={photos.length} current={current} />
    </div>
  );
}

/**
 * A photo is either an address already, as a string, or picture data that needs an address made
 * for it first.
 */
function Photo({ photo }: { photo: ListingPhoto }): ReactNode {
  // The hook runs for both kinds, as hooks can't be skipped; a string photo passes null.
  const ownAddress = useBlobAddress(typeof photo === 'string' ? null : photo);
  const address = typeof photo === 'string' ? photo : ownAddress;
  // As long as there is no address the frame is drawn empty, which keeps the photo's place in the
  // track.
  return <div className={styles.photo}>{address && <img src={address} alt="" draggable={false} />}</div>;
}

/**
 * Shows the chosen subcategories as chips, then the name and a row of figures. Reviews and views
 * are fixed at 0, since a listing that isn't published has none to count. The condition is left
 * out when the form's choice matches none.
 */
function Summary({ form }: { form: AddItemForm }): ReactNode {
  const condition = findItemCondition(form);
  // `dir="auto"` lets the browser take the direction from the name itself, so an Arabic name runs
  // right to left in the English app as well.
  return (
    <section className={styles.summary}>
      <ul className={styles.chips}>
        {form.selectedCategories
          .flatMap((category) => chosenSubcategories(form, category))
          .map(({ id, name }) => (
            <li key={id} className={classNames(text.whiteBold11, styles.chip)}>
              {name}
            </li>
          ))}
      </ul>
      <h1 className={classNames(text.inkRegular22, text.headline)} dir="auto">
        {form.name}
      </h1>
      <div className={classNames(text.inkRegular13, styles.figures)}>
        <span>
          <Star size="14rem" fill="currentcolor" className={styles.star} aria-hidden />
          <span>0 (0) {pair('Reviews', 'التقييمات')}</span>
        </span>
        <span>
          <Eye size="14rem" strokeWidth={2.4} className={styles.eye} aria-hidden />
          <span>0 {pair('views', 'مشاهدات')}</span>
        </span>
        {condition && (
          <span className={styles.condition}>
            {condition.image && <img src={condition.image} alt="" draggable={false} />}
            <span>{condition.title}</span>
          </span>
        )}
      </div>
    </section>
  );
}

/**
 * Lists all four periods, whether they have a price or not: an empty price becomes "-" before the
 * currency.
 */
function Prices({ form }: { form: AddItemForm }): ReactNode {
  // The unit is also the key of its row, so no two of these texts may be the same in either
  // language.
  const prices = [
    { price: form.rentalPerHour, unit: pair('an hour', 'بالساعة') },
    { price: form.rentalPerDay, unit: pair('a day', 'يومي') },
    { price: form.rentalPerWeek, unit: pair('a week', 'اسبوعي') },
    { price: form.rentalPerMonth, unit: pair('a month', 'شهري') },
  ];
  return (
    <ul className={styles.prices}>
      {prices.map(({ price, unit }) => (
        <li key={unit}>
          <span className={classNames(text.brandBold14, styles.price)}>
            {price || '-'} <span className={text.brandBold11}>{appValues.currencyCode}</span>
          </span>
          <span className={classNames(text.inkRegular12, styles.quiet)}>{unit}</span>
        </li>
      ))}
    </ul>
  );
}

/** Drawn as on the item's page; the others have nothing to show yet. */
/** They look as on the item's page, and only the first one can be shown before the item is published. */
function Tabs(): ReactNode {
  const labels = [pair('overview', 'مواصفات'), pair('reviews', 'تقييمات'), pair('lender', 'المؤجر')];
  // `inert` keeps the row from taking taps and focus, which is why `onSelect` can do nothing and
  // the first tab stays selected.
  return (
    <div className={styles.tabs} inert>
      <TabRow
        tabs={labels.map((label, value) => ({ value, label: upperLabel(label) }))}
        selected={0}
        onSelect={() => undefined}
      />
    </div>
  );
}

/**
 * Turns the deposit, quantity and rental periods into short texts. An empty deposit shows "-", an
 * empty quantity counts as 1, and empty periods read as 1 day at least and 90 days at most.
 */
function Facts({ form }: { form: AddItemForm }): ReactNode {
  // Takes the count as text and prints it unchanged; the number is needed just to choose the word.
  // "1" gives "1 Day" and "90" gives "90 Days".
  const days = (count: string): string =>
    `${count} ${Number(count) < 2 ? pair('Day', 'يوم') : pair('Days', 'أيام')}`;
  // The fallback comes before the conversion, because `Number('')` would be 0. So an empty field
  // gives "1 Item", and "3" gives "3 Items".
  const quantity = Number(form.quantity || 1);
  return (
    <ul className={styles.facts}>
      <Fact
        Icon={ShieldCheck}
        value={`${form.securityDepositValue || '-'} ${appValues.currencyCode}`}
        label={pair('Security Deposit', 'مبلغ تأمين')}
      />
      <Fact
        Icon={Package}
        value={`${quantity} ${quantity < 2 ? pair('Item', 'غرض') : pair('Items', 'أغراض')}`}
        label={pair('Available', 'متوفر')}
      />
      <Fact
        Icon={CalendarMinus}
        value={days(form.minRental || '1')}
        label={pair('Min. rental period', 'الحد الادنى لمدة الايجار')}
      />
      <Fact
        Icon={CalendarPlus}
        value={days(form.maxRental || '90')}
        label={pair('Max. rental period', 'الحد الاقصى لمدة الايجار')}
      />
    </ul>
  );
}

interface FactProps {
  /**
   * Spelled with a capital because JSX takes a lower-case tag for an HTML element, not for a
   * component.
   */
  Icon: ComponentType<{ size: string; strokeWidth: number }>;
  value: string;
  label: string;
}

function Fact({ Icon, value, label }: FactProps): ReactNode {
  return (
    <li>
      <IconDisc>
        <Icon size="17rem" strokeWidth={2} />
      </IconDisc>
      <span className={styles.factTexts}>
        <span className={text.brandBold14}>{value}</span>
        <span className={classNames(text.inkRegular12, styles.quiet)}>{label}</span>
      </span>
    </li>
  );
}

/**
 * Serves as the starting zoom and as both ends of the allowed range, so the map has no other zoom
 * to go to.
 */
const zoomOfCity = 10;

/**
 * Draws the map around the form's coordinates, and over it either the area picture or a notice
 * that no place was given. The area picture lies beside the map in the page and doesn't move with
 * it, so the map has to stay still for the two to fit together.
 */
function Place({ form }: { form: AddItemForm }): ReactNode {
  const { latitude, longitude } = form;
  return (
    <div className={styles.map}>
      <MapView
        start={{ point: { latitude, longitude }, zoom: zoomOfCity }}
        zooms={[zoomOfCity, zoomOfCity]}
        isStill
      />
      {hasPlace(form) ? (
        <AssetPicture name="icons/ic_location_area" className={styles.area} />
      ) : (
        <p className={classNames(text.inkRegular16, styles.noPlace)}>
          {pair('Location not specified', 'العنوان غير محدد')}
        </p>
      )}
    </div>
  );
}
