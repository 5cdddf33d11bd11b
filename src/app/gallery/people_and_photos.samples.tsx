/*
 * Renders the UI kit's avatars, clock row, icon disc and two carousels with fixed data. The
 * exported components hold no state and take no props. Pictures are made by samplePhoto as data
 * URLs, and a null stands where the look without a picture is to be seen.
 */
import Package from 'lucide-react/icons/package';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { ClockInfoRow } from '#ui_kit/cards/ClockInfoRow.tsx';
import { BannerCarousel } from '#ui_kit/pictures/BannerCarousel.tsx';
import { IconDisc } from '#ui_kit/pictures/IconDisc.tsx';
import { PhotoCarousel } from '#ui_kit/pictures/PhotoCarousel.tsx';
import { UserAvatar } from '#ui_kit/pictures/UserAvatar.tsx';
import { text } from '#ui_kit/styles/text.ts';

import { samplePhoto } from './sample_photo.ts';
import { Sample } from './SampleFrames.tsx';

const nothing = (): void => {};
/**
 * The first colour fills the ground, the second the circle. Made once when the module loads, and
 * shared by three avatars.
 */
const portrait = samplePhoto('#fadcd1', '#42368c');

export function AvatarSamples(): ReactNode {
  return (
    <>
      <Sample name="UserAvatar: large, medium, small; with and without photo">
        <div style={{ display: 'flex', gap: '12rem' }}>
          <UserAvatar size="large" photo={portrait} isVerified />
          <UserAvatar size="medium" photo={portrait} isVerified />
          <UserAvatar size="small" photo={portrait} isVerified />
          <UserAvatar size="large" photo={null} isVerified />
        </div>
      </Sample>
      <Sample name="ClockInfoRow">
        <ClockInfoRow
          title={pair('Receive:', 'الاستلام:')}
          detail={pair('Sunday, 9:00 AM to 11:00 AM', 'الأحد، 9:00 إلى 11:00 صباحاً')}
          textStyle={text.inkRegular13}
        />
      </Sample>
      <Sample name="IconDisc">
        <IconDisc>
          <Package size="19rem" strokeWidth={2} aria-hidden />
        </IconDisc>
      </Sample>
    </>
  );
}

export function CarouselSamples(): ReactNode {
  // The spread comes last, so a banner's own fields win over the nulls; placed first, it would
  // lose the subtitle and the link name of the first banner. The second banner, for instance, gets
  // id '1', order 1 and a null subTitle.
  const banners = [
    {
      title: pair('Winter nights in the desert', 'شتاء البر يناديك'),
      subTitle: pair('Tents from 85 SAR', 'خيام من 85 ريال'),
      image: samplePhoto('#42368c', '#fadcd1'),
      actionLinkName: pair('Explore', 'اكتشف'),
    },
    { title: pair('Party season', 'موسم الحفلات'), image: samplePhoto('#6a2f6e', '#f19574') },
    { title: pair('Without a picture', 'بلا صورة'), image: null },
  ].map((banner, order) => ({
    id: String(order),
    order,
    subTitle: null,
    action: null,
    actionId: null,
    actionInfo: null,
    actionLinkName: null,
    ...banner,
  }));
  // Each ground gives one picture; the null added below makes five entries, the last without a
  // picture.
  const photos = ['#f1dec4', '#dad6ee', '#d3e5d2', '#cfe3f2'].map((ground) => samplePhoto(ground, '#42368c'));
  return (
    <>
      <div style={{ inlineSize: '375rem', marginInline: '-20rem' }}>
        <BannerCarousel banners={banners} period={5000} onTap={nothing} />
      </div>
      <div style={{ margin: '0 -20rem' }}>
        <PhotoCarousel photos={[...photos, null]} onTap={nothing} />
      </div>
    </>
  );
}
