import { showSignInPromptSheet } from '#auth/SignInPrompt.tsx';
import type { BannerOffer } from '#backend/models/lists.ts';
import { isSignedIn } from '#core/app_state.ts';
import { pair } from '#core/language.ts';
import { pushPage } from '#core/navigation/navigation.ts';
import { settings } from '#core/settings.ts';
import { openAddress } from '#platform/address_opener.ts';

/** By the word that the back end gives a banner or an offer. */
const targets = new Map<string | null, (offer: BannerOffer) => void>([
  ['PushNotifications', () => void pushPage('NotificationSettingsPage')],
  ['PostItem', postItem],
  ['WhatsApp', () => void openAddress(settings.supportChatAddress)],
  ['Category', openProducts],
  ['Product', ({ actionId }) => void pushPage('ProductDetailsScreen', { productId: actionId ?? '' })],
  ['Offer', (offer) => openProducts(offer, true)],
]);

/** Opens what a banner or an offer is about; a word that the app doesn't know opens nothing. */
export function openShareLinkTarget(offer: BannerOffer): void {
  targets.get(offer.action)?.(offer);
}

function openProducts({ actionId, title }: BannerOffer, isOffer = false): void {
  void pushPage('ProductsScreen', {
    selectedCategoryId: actionId,
    selectedCategoryName: title ?? '',
    ...(isOffer && { isOffer }),
  });
}

function postItem(): void {
  if (isSignedIn()) void pushPage('AddItemCategoryStep', { editing: false });
  else
    void showSignInPromptSheet(
      pair('Please login to start posting items', 'الرجاء تسجيل الدخول لبدء نشر الغرض'),
    );
}
