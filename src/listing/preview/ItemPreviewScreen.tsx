import { useState, type ReactNode } from 'react';

import { Product } from '#backend/models/product.ts';
import { formatThousands } from '#core/formatting.ts';
import { pair, upperLabel } from '#core/language.ts';
import { goBack } from '#core/navigation/navigation.ts';
import { categoriesFullList } from '#items/categories_controller.ts';
import { daysFact, depositFact, quantityFact } from '#items/details/item_facts.ts';
import { noPrice, pricesWithin } from '#items/details/item_prices.ts';
import { ItemFacts } from '#items/details/ItemFacts.tsx';
import { ItemFigures } from '#items/details/ItemFigures.tsx';
import { ItemPrices } from '#items/details/ItemPrices.tsx';
import { MapView } from '#places/map/MapView.tsx';
import { TabRow } from '#ui_kit/buttons/TabRow.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { AssetPicture } from '#ui_kit/pictures/AssetPicture.tsx';
import { useCarousel } from '#ui_kit/pictures/carousel.ts';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { PageDots } from '#ui_kit/pictures/PageDots.tsx';
import { usePictureAddress } from '#ui_kit/pictures/picture_address.ts';
import { classNames } from '#ui_kit/styles/class_names.ts';
import { text, writtenParagraph } from '#ui_kit/styles/text.ts';

import carousel from '#ui_kit/pictures/Carousel.module.css';
import { type AddItemForm, emptyForm, hasPlace, type ListingPhoto, rulesOf } from '../add_item_form.ts';
import { chosenSubcategories } from '../steps/category/category_choice.ts';
import { usualMaxRental, usualMinRental } from '../steps/details/item_details.ts';
import { longestScheduled } from '../steps/hours/schedule_length.ts';
import { previewedForm } from './item_preview.ts';
import styles from './ItemPreviewScreen.module.css';

/** The listing as renters will see it. Nothing can be done here but to look. */
export function ItemPreviewScreen(): ReactNode {
  // The initializer runs on the first render only, so a form that is published later doesn't
  // change a preview that is already open. Without a published form the page shows emptyForm
  // instead of failing.
  const [form] = useState(() => previewedForm.value ?? emptyForm);
  return (
    <div className={styles.page}>
      <div className={styles.body}>
        <Photos photos={form.photos} />
        <Summary form={form} />
        <Prices form={form} />
        <Tabs />
        <section className={styles.section}>
          <h2 className={text.inkBold17}>{pair('Description', 'الوصف')}</h2>
          <p
            className={classNames(text.inkRegular14, writtenParagraph(form.description), styles.description)}
            dir="auto"
          >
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
      </div>
      <BottomButton label={pair('Exit Preview Mode', 'الخروج')} onPressed={() => goBack()} />
    </div>
  );
}

function Photos({ photos }: { photos: readonly ListingPhoto[] }): ReactNode {
  // The hook has to run before the early return below: React needs the same hooks in the same
  // order on each render, also when there are no photos.
  const { viewportRef, current } = useCarousel({ endless: true });
  if (photos.length === 0) return <AssetPicture name="images/empty_image" className={styles.noPhoto} />;
  // With a single photo the carousel gets no viewport, so there is nothing for it to swipe or
  // repeat. The index can serve as key because the list stays the same while the preview is open.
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

function Photo({ photo }: { photo: ListingPhoto }): ReactNode {
  const address = usePictureAddress(photo);
  // The frame is drawn even while there is no address, so each photo keeps its slide in the track
  // and the number of slides matches the dots.
  return <div className={styles.photo}>{address && <NetworkImageView isWide url={address} />}</div>;
}

function Summary({ form }: { form: AddItemForm }): ReactNode {
  // The listing has those that were chosen as they were called then, perhaps in the app's other language.
  const { value: categories } = categoriesFullList;
  // A category list that is missing or empty goes on as undefined, so chosenSubcategories never
  // has to look for names in an empty list. The condition is the only thing that ItemFigures gets
  // to know about the product.
  return (
    <section className={styles.summary}>
      <ul className={styles.chips}>
        {chosenSubcategories(form, categories?.length ? categories : undefined).map(({ id, name }) => (
          <li key={id} className={classNames(text.brandBold12, styles.chip)}>
            {name}
          </li>
        ))}
      </ul>
      <h1 className={classNames(text.inkRegular22, text.headline, styles.name)} dir="auto">
        {form.name}
      </h1>
      <ItemFigures product={Product.of({ itemConditionId: form.itemConditionId })} />
    </section>
  );
}

function Prices({ form }: { form: AddItemForm }): ReactNode {
  // With the hourly flag off, the first price is false, even if an amount is still in the form.
  // The day's price is always listed, while those for a week and a month go through pricesWithin
  // together with the longest rental that the schedule allows.
  const prices = [
    { price: form.rentalPerHourFlag && form.rentalPerHour, period: pair('an hour', 'بالساعة') },
    { price: form.rentalPerDay, period: pair('a day', 'يومي') },
    ...pricesWithin(longestScheduled(form), {
      week: { price: form.rentalPerWeek, period: pair('a week', 'اسبوعي') },
      month: { price: form.rentalPerMonth, period: pair('a month', 'شهري') },
    }),
  ];
  // False and an empty string both end as noPrice, so a period without an amount keeps its entry.
  // An amount such as '1500' becomes the number 1500 before it is formatted.
  return (
    <div className={styles.prices}>
      <ItemPrices
        prices={prices.map(({ price, period }) => ({
          price: price ? formatThousands(Number(price)) : noPrice,
          period,
        }))}
      />
    </div>
  );
}

/** The item page's tabs, of which only the first one can be shown before the item is published. */
function Tabs(): ReactNode {
  // The position in this list is the tab's value, so the selected 0 below is the overview. Another
  // order would mark another tab.
  const labels = [pair('overview', 'مواصفات'), pair('reviews', 'تقييمات'), pair('lender', 'المؤجر')];
  // The attribute inert takes the whole row out of reach of clicks, keyboard focus and screen
  // readers, which is why onSelect has nothing to do.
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

function Facts({ form }: { form: AddItemForm }): ReactNode {
  const deposit = form.securityDepositFlag && form.securityDepositValue;
  // Empty answers get the same defaults as in buildSaveProductRequest, so the preview agrees with
  // what would be sent. Only the longest rental is also capped by the schedule: with a maxRental
  // of '60' and a schedule that allows 30 days, 30 is shown, though the request carries '60'.
  return (
    <ItemFacts
      facts={[
        depositFact(deposit ? formatThousands(Number(deposit)) : '-'),
        quantityFact(rulesOf(form).quantityApplies ? Number(form.quantity || 1) : 1),
        daysFact('shortest rental', Number(form.minRental || usualMinRental)),
        daysFact(
          'longest rental',
          Math.min(Number(form.maxRental || usualMaxRental), longestScheduled(form)),
        ),
      ]}
    />
  );
}

const zoomOfCity = 10;

function Place({ form }: { form: AddItemForm }): ReactNode {
  const { latitude, longitude } = form;
  // The map is drawn in either case, and hasPlace only decides what lies with it: the picture of
  // an area or the note. That picture has no coordinates of its own, so it fits the place only as
  // long as the map can't be moved or zoomed.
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
