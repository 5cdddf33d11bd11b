/*
 * Shows cards and pictures filled with made-up items, so that full, sparse, broken and missing
 * content can be compared side by side. The pictures are drawn in the code by photo and handed
 * over as data addresses, which the cards take like any other url. Only the image tiles keep
 * state: the list of chosen indexes decides both which tiles look selected and whether more can be
 * chosen.
 */
import { useState, type ReactNode } from 'react';

import { ProductListItem } from '#backend/models/lists.ts';
import { pair } from '#core/language.ts';
import { ItemCard } from '#items/ProductTile.tsx';
import { ImageTile } from '#ui_kit/cards/ImageTile.tsx';
import { StatusCard } from '#ui_kit/cards/StatusCard.tsx';
import { StatusChip } from '#ui_kit/cards/StatusChip.tsx';
import { NetworkImageView } from '#ui_kit/pictures/NetworkImageView.tsx';
import { text } from '#ui_kit/styles/text.ts';

import styles from './look.module.css';
import { Sample } from './SampleFrames.tsx';

/** A picture of its own for each colour, so that the samples need no back end. */
function photo(ground: string, thing: string): string {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="320" height="250"><rect width="320" height="250" fill="${ground}"/><rect y="168" width="320" height="82" opacity=".08"/><rect x="95" y="70" width="130" height="130" rx="26" fill="${thing}"/></svg>`;
  // The encoding is needed because a bare # would start the fragment of the address and cut the
  // drawing off at its first colour: #edf5ec has to travel as %23edf5ec.
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
}

const brokenAddress = '/there-is-no-such-picture';
/**
 * Shared by several samples. The grid of image tiles spreads it into a new object and replaces
 * display, so it keeps the gap and leaves this one unchanged.
 */
const row = { display: 'flex', gap: '9rem' };

export function ItemCardSamples(): ReactNode {
  // The result of ProductListItem.of may be empty as far as its type goes, hence the check before
  // each card is drawn.
  const tent = ProductListItem.of({
    image: photo('#edf5ec', '#3f9342'),
    title: pair('Family tent for 6', 'خيمة عائلية لـ 6'),
    rentalPerDay: 12500,
    rating: 4.56,
    featured: true,
    freeDelivery: true,
  });
  // Has a title and nothing else, to show how the card copes without picture, price or rating.
  const grill = ProductListItem.of({
    title: pair('Gas grill with stand and cover', 'شواية غاز مع حامل وغطاء'),
  });
  return (
    <>
      <Sample name="ItemCard: full; with nothing but a long name">
        <div style={row}>
          {tent && <ItemCard item={tent} />}
          {grill && <ItemCard item={grill} />}
        </div>
      </Sample>
      <Sample name="StatusCard">
        <StatusCard
          color="#1e8257"
          status={<StatusChip color="#1e8257" label={pair('On rent', 'مؤجر')} />}
          name={pair('Family tent for 6', 'خيمة عائلية لـ 6')}
          nameStyle={text.inkBold16}
          photo={<NetworkImageView url={photo('#edf5ec', '#3f9342')} width={93} height={74} />}
          onOpen={() => {}}
          className={styles.record}
        >
          <p className={text.inkRegular14}>{pair('Until Sunday', 'حتى الأحد')}</p>
        </StatusCard>
      </Sample>
    </>
  );
}

export function PictureSamples(): ReactNode {
  const [chosen, setChosen] = useState<readonly number[]>([0]);
  const names = [pair('Photography', 'التصوير'), pair('Camping', 'التخييم'), pair('Parties', 'الحفلات')];
  // Builds a new array each time, since React would skip the render if the old one were changed in
  // place. From [0], a tap on 1 gives [0, 1], and a tap on 0 then gives [1]. The limit of two is
  // not kept here: the tiles learn of it through selectable, which turns false once two are
  // chosen.
  const toggle = (index: number): void =>
    setChosen(chosen.includes(index) ? chosen.filter((each) => each !== index) : [...chosen, index]);
  return (
    <>
      <Sample name="NetworkImageView: loaded, failed, none, failed with a placeholder">
        <div style={row}>
          <NetworkImageView url={photo('#f1eff9', '#42368c')} width={76} height={76} />
          <NetworkImageView url={brokenAddress} width={76} height={76} />
          <NetworkImageView url={null} width={76} height={76} />
          <NetworkImageView
            url={brokenAddress}
            placeholderAsset="images/default_zumbal_image"
            width={76}
            height={76}
          />
        </div>
      </Sample>
      <Sample name="ImageTile: two of them can be chosen">
        <div style={{ ...row, display: 'grid', gridTemplateColumns: '1fr 1fr' }}>
          {names.map((name, index) => (
            <ImageTile
              key={name}
              url={index === 2 ? null : photo(index ? '#b9431c' : '#42368c', '#f19574')}
              caption={name}
              selected={chosen.includes(index)}
              selectable={chosen.length < 2}
              onTap={() => toggle(index)}
              height={162}
            />
          ))}
        </div>
      </Sample>
    </>
  );
}
