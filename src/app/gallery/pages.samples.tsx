/*
 * Shows choice tiles, and the larger page frames that such tiles usually fill. The tiles form a
 * sample of their own and also serve as the body of the collapsing and large-title pages, where
 * they are repeated to make the content long enough to scroll. The last sample passes a made-up
 * policy, with its HTML in both languages, to the page for web content. Taps do nothing, so the
 * chosen tile stays the same.
 */
import Truck from 'lucide-react/icons/truck';
import type { ReactNode } from 'react';

import { pair } from '#core/language.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { ListChoiceTile } from '#ui_kit/cards/ListChoiceTile.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { CollapsingHeaderPage } from '#ui_kit/frames/CollapsingHeaderPage.tsx';
import { LargeTitlePageFrame } from '#ui_kit/frames/LargeTitlePageFrame.tsx';
import { WebContentPage } from '#ui_kit/frames/WebContentPage.tsx';

import { PhoneFrame } from './SampleFrames.tsx';

/**
 * The flag isAvailable decides which kind of tile a city gets: with a tap handler, or with a note
 * and no handler.
 */
const cities = [
  { name: 'Riyadh', arabicName: 'الرياض', isAvailable: true },
  { name: 'Jeddah', arabicName: 'جدة', isAvailable: true },
  { name: 'Dammam', arabicName: 'الدمام', isAvailable: false },
  { name: 'Abha', arabicName: 'أبها', isAvailable: false },
];

export function ChoiceTileSamples(): ReactNode {
  // The English name serves as the key and as the test for the chosen tile, so neither depends on
  // the language shown. With four cities and two delivery tiles, one use of this component gives
  // six tiles; the last of them has neither detail nor onTap.
  return (
    <div style={{ display: 'grid', gap: '10rem' }}>
      {cities.map(({ name, arabicName, isAvailable }) =>
        isAvailable ? (
          <ListChoiceTile
            key={name}
            label={pair(name, arabicName)}
            isChosen={name === 'Riyadh'}
            onTap={() => undefined}
          />
        ) : (
          <ListChoiceTile key={name} label={pair(name, arabicName)} note={pair('Coming Soon', 'قريبا')} />
        ),
      )}
      <ListChoiceTile
        icon={<Truck size="19rem" strokeWidth={2.1} aria-hidden />}
        label={pair('Delivery by Zumbal', 'توصيل زمبال')}
        detail={pair('45 SAR for both rides', '45 ريال للرحلتين')}
        onTap={() => undefined}
      />
      <ListChoiceTile
        icon={<Truck size="19rem" strokeWidth={2.1} aria-hidden />}
        label={pair('Lender delivery is not available for this item', 'توصيل المؤجر غير متوفر لهذا الغرض')}
      />
    </div>
  );
}

export function CollapsingHeaderSamples(): ReactNode {
  // Here headerHeight is a CSS length, a quarter of the screen's height: 200 when --screen-height
  // comes to 800. The tiles appear twice, twelve in all, to give the header room to collapse.
  return (
    <PhoneFrame>
      <CollapsingHeaderPage
        headerHeight="calc(var(--screen-height) * 0.25)"
        title={pair('Create an account', 'انشئ حساب')}
        subtitle={pair(
          'Please enter the below info to create an account.',
          'الرجاء إدخال المعلومات التالية لإنشاء الحساب.',
        )}
        showClose
      >
        <div style={{ display: 'grid', gap: '20rem', padding: '10rem 20rem 50rem' }}>
          <ChoiceTileSamples />
          <ChoiceTileSamples />
          <AppButton label={pair('Continue', 'المتابعة')} onPressed={() => undefined} />
        </div>
      </CollapsingHeaderPage>
    </PhoneFrame>
  );
}

/**
 * Passes headerHeight as a plain number and leaves out title and subtitle, to show the same frame
 * with a low header that holds just the back button.
 */
export function LowHeaderSamples(): ReactNode {
  return (
    <PhoneFrame>
      <CollapsingHeaderPage headerHeight={88} showBack>
        <div style={{ padding: '0 20rem' }}>
          <ChoiceTileSamples />
        </div>
      </CollapsingHeaderPage>
    </PhoneFrame>
  );
}

/**
 * The footer is a single BottomButton, handed over as a prop and not placed among the children,
 * which scroll.
 */
export function LargeTitleSamples(): ReactNode {
  return (
    <PhoneFrame>
      <LargeTitlePageFrame
        title={pair('My items', 'أغراضي')}
        footer={<BottomButton label={pair('Add A New Item', 'أضف غرض جديد')} onPressed={() => undefined} />}
      >
        <div style={{ display: 'grid', gap: '20rem', padding: '10rem 20rem 20rem' }}>
          <ChoiceTileSamples />
          <ChoiceTileSamples />
        </div>
      </LargeTitlePageFrame>
    </PhoneFrame>
  );
}

/**
 * The repeat adds twenty short paragraphs to each language, so that the page is longer than the
 * screen. The English text also has a heading and two links to different hosts, for trying out how
 * the page treats each; the Arabic text has no links.
 */
const policy = {
  id: '1',
  key: 'privacy',
  title: 'Privacy Policy',
  arabicTitle: 'سياسة الخصوصية',
  summary: `<h3>What we keep</h3><p>We keep what a rental needs: your name, your number and the address where an item is handed over.</p>
<p>Read more at <a href="https://www.example.com/">our site</a>; <a href="https://www.youtube.com/watch">films</a> don't open.</p>${'<p>We never sell it.</p>'.repeat(20)}`,
  arabicSummary: `<h3>ما نحتفظ به</h3><p>نحتفظ بما يحتاجه التأجير: اسمك ورقمك والعنوان الذي يتم فيه تسليم الغرض.</p>${'<p>لا نبيعه أبداً.</p>'.repeat(20)}`,
};

/**
 * Hands over the whole item with both languages, and leaves it to the page to pick the title and
 * summary.
 */
export function WebContentSamples(): ReactNode {
  return (
    <PhoneFrame>
      <WebContentPage item={policy} />
    </PhoneFrame>
  );
}
