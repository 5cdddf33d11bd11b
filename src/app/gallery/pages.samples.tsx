import type { ReactNode } from 'react';

import { pair, upperLabel } from '#core/language.ts';
import { AppButton } from '#ui_kit/AppButton.tsx';
import { CollapsingHeaderPage } from '#ui_kit/CollapsingHeaderPage.tsx';
import { ListChoiceTile } from '#ui_kit/ListChoiceTile.tsx';
import { text } from '#ui_kit/styles/text.ts';

const cities = [
  { name: 'Riyadh', arabicName: 'الرياض', isAvailable: true },
  { name: 'Jeddah', arabicName: 'جدة', isAvailable: true },
  { name: 'Dammam', arabicName: 'الدمام', isAvailable: false },
  { name: 'Abha', arabicName: 'أبها', isAvailable: false },
];

export function ChoiceTileSamples(): ReactNode {
  return (
    <div style={{ display: 'grid', gap: '20rem' }}>
      {cities.map(({ name, arabicName, isAvailable }) =>
        isAvailable ? (
          <ListChoiceTile key={name} label={pair(name, arabicName)} marked onTap={() => undefined} />
        ) : (
          <ListChoiceTile
            key={name}
            label={pair(name, arabicName)}
            fill="var(--line)"
            trailing={<span className={text.inkRegular14}>{pair('Coming Soon', 'قريبا')}</span>}
          />
        ),
      )}
      <ListChoiceTile
        label={pair('Language', 'اللغة')}
        detail={<span className={text.inkRegular16}>{pair('English', 'العربية')}</span>}
        marked
        onTap={() => undefined}
      />
    </div>
  );
}

export function CollapsingHeaderSample(): ReactNode {
  return (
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
        <AppButton label={upperLabel(pair('Continue', 'المتابعة'))} onPressed={() => undefined} />
      </div>
    </CollapsingHeaderPage>
  );
}

export function LowHeaderSample(): ReactNode {
  return (
    <CollapsingHeaderPage headerHeight={88} showBack>
      <div style={{ padding: '0 20rem' }}>
        <ChoiceTileSamples />
      </div>
    </CollapsingHeaderPage>
  );
}
