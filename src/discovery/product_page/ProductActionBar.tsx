import type { ReactNode } from 'react';

import type { Product } from '#backend/models/product.ts';
import { trackEvent } from '#core/analytics.ts';
import { availabilityCoachMarksFlag } from '#core/hints.ts';
import { pair } from '#core/language.ts';
import { markAvailabilityCoachMarksShown } from '#core/member_store.ts';
import { isSignedIn } from '#core/session.ts';
import { showSignInPromptSheet } from '#member/SignInPrompt.tsx';
import { startRentalRequest } from '#orders/request/request_flow.ts';
import { AppButton } from '#ui_kit/buttons/AppButton.tsx';
import { BottomBar } from '#ui_kit/frames/BottomBar.tsx';

/** Stays at the foot of an item's page: from here a renter asks for it. */
export function ProductActionBar({ product }: { product: Product }): ReactNode {
  return (
    <BottomBar>
      <CheckAvailabilityButton product={product} />
    </BottomBar>
  );
}

export function CheckAvailabilityButton({ product }: { product: Product }): ReactNode {
  return (
    <AppButton
      label={pair('Check Availability', 'رزنامة التوفر')}
      onPressed={() => void checkAvailability(product)}
    />
  );
}

async function checkAvailability(product: Product): Promise<void> {
  trackAvailabilityClicked(product);
  await dismissAvailabilityCoachMark();
  if (isSignedIn()) return startRentalRequest(product.id ?? '');
  return showSignInPromptSheet(
    pair(
      'Please login to check the availability of this item',
      'الرجاء تسجيل الدخول للتحقق من توافر هذا الغرض',
    ),
  );
}

export async function dismissAvailabilityCoachMark(): Promise<void> {
  await markAvailabilityCoachMarksShown();
  availabilityCoachMarksFlag.publish(false);
}

function trackAvailabilityClicked({ id, name, categories, rentalPerDay }: Product): void {
  void trackEvent('Availability Button Clicked', {
    category_name: categories?.map((category) => category?.analyticsName ?? null) ?? [],
    category_id: categories?.map((category) => category?.id ?? null) ?? [],
    product_name: name,
    product_id: id,
    dailyrent_price: String(rentalPerDay && Math.trunc(rentalPerDay)),
  });
}
