/*
 * Maps the name of each page to a function that resolves to its component. The page stack looks a
 * name up here and calls the function, and the import behind it fetches the module the first time
 * and gives the loaded one afterwards. Each path is written out as a plain string, so that the
 * bundler can find the module and split it off. A failed import rejects and nothing here catches
 * it, so that is left to the caller. Importing one of these modules statically elsewhere would
 * bring its code into the part that loads it.
 */
import type { PageTable } from '#core/navigation/PageStack.tsx';

import { SplashScreen } from './SplashScreen.tsx';

/** Where each page lives. A page's code is loaded when it is first opened. */
export const routes: PageTable = {
  // The exception to loading on demand: this component is imported at the top, so it is there as
  // soon as the table is. The function is async only to return a promise like the others. While
  // this page is open, currentAddress gives null.
  SplashScreen: async () => SplashScreen,
  // Holds the tabs, and other code relies on this name: resumeListing goes on with a listing only
  // while MainShell is the current route, and currentAddress gives null while a link is still
  // awaited over it. Its address depends on the chosen tab, with Home as the fallback.
  MainShell: () => import('./MainShell.tsx').then((file) => file.MainShell),

  SetupScreen: () => import('#auth/onboarding/SetupScreen.tsx').then((file) => file.SetupScreen),
  LandingCityPage: () => import('#auth/onboarding/LandingCityPage.tsx').then((file) => file.LandingCityPage),
  LandingLanguagePage: () =>
    import('#auth/onboarding/LandingLanguagePage.tsx').then((file) => file.LandingLanguagePage),
  IntroScreen: () => import('#auth/onboarding/IntroScreen.tsx').then((file) => file.IntroScreen),
  TrackingPromptScreen: () =>
    import('#auth/onboarding/TrackingPromptScreen.tsx').then((file) => file.TrackingPromptScreen),
  // The pages before sign-in have no address of their own. With WelcomeScreen alone on the stack,
  // currentAddress falls back to "/", so nothing of an earlier member's pages is left in the
  // address bar.
  WelcomeScreen: () => import('#auth/onboarding/WelcomeScreen.tsx').then((file) => file.WelcomeScreen),

  SignInScreen: () => import('#auth/sign_in/SignInScreen.tsx').then((file) => file.SignInScreen),
  ForgotPasswordScreen: () =>
    import('#auth/sign_in/ForgotPasswordScreen.tsx').then((file) => file.ForgotPasswordScreen),
  AccountTypeScreen: () =>
    import('#auth/registration/AccountTypeScreen.tsx').then((file) => file.AccountTypeScreen),
  CreateAccountScreen: () =>
    import('#auth/registration/CreateAccountScreen.tsx').then((file) => file.CreateAccountScreen),
  ResetPasswordScreen: () =>
    import('#auth/sign_in/ResetPasswordScreen.tsx').then((file) => file.ResetPasswordScreen),
  EmailVerificationScreen: () =>
    import('#auth/registration/EmailVerificationScreen.tsx').then((file) => file.EmailVerificationScreen),
  MobileNumberScreen: () =>
    import('#auth/registration/MobileNumberScreen.tsx').then((file) => file.MobileNumberScreen),
  RegistrationOtpScreen: () =>
    import('#auth/registration/RegistrationOtpScreen.tsx').then((file) => file.RegistrationOtpScreen),
  MobileOtpPage: () => import('#auth/registration/MobileOtpPage.tsx').then((file) => file.MobileOtpPage),
  RegistrationTailorScreen: () =>
    import('#auth/registration/RegistrationTailorScreen.tsx').then((file) => file.RegistrationTailorScreen),
  TailorQuestionsScreen: () =>
    import('#auth/registration/TailorQuestionsScreen.tsx').then((file) => file.TailorQuestionsScreen),

  GlobalSearchScreen: () =>
    import('#discovery/search/GlobalSearchScreen.tsx').then((file) => file.GlobalSearchScreen),
  ItemResultsScreen: () =>
    import('#discovery/search/ItemResultsScreen.tsx').then((file) => file.ItemResultsScreen),
  PeopleResultsScreen: () =>
    import('#discovery/search/PeopleResultsScreen.tsx').then((file) => file.PeopleResultsScreen),
  // Opened with a productId, which is also all that its link carries: "tent" shows as
  // "/productdetails?productid=tent". Whatever else the page needs must be found from that id, or
  // a reload couldn't bring it back.
  ProductDetailsScreen: () =>
    import('#discovery/product_page/ProductDetailsScreen.tsx').then((file) => file.ProductDetailsScreen),
  ProductDescriptionScreen: () =>
    import('#discovery/product_page/ProductDescriptionScreen.tsx').then(
      (file) => file.ProductDescriptionScreen,
    ),
  ProductReviewsScreen: () =>
    import('#discovery/product_page/ProductReviewsScreen.tsx').then((file) => file.ProductReviewsScreen),
  PhotoGalleryScreen: () =>
    import('#discovery/product_page/PhotoGalleryScreen.tsx').then((file) => file.PhotoGalleryScreen),
  PhotoViewerScreen: () =>
    import('#discovery/product_page/PhotoViewerScreen.tsx').then((file) => file.PhotoViewerScreen),
  // Shows an address only for a subcategory found in the loaded categories. For offers, for a
  // missing id or before the categories are there, the address of the page below stays. With the
  // id "s1", the search goes through the subcategories of each category until one matches.
  ProductsScreen: () => import('#discovery/products/ProductsScreen.tsx').then((file) => file.ProductsScreen),
  // Takes the whole category as its argument, not just an id. The address can hold only the name
  // and id, so whoever opens the page from a link has to find the category again.
  SubcategoriesScreen: () =>
    import('#discovery/categories/SubcategoriesScreen.tsx').then((file) => file.SubcategoriesScreen),

  // The photo pages come from the shared kit and not from one feature. They have no address, so
  // the one of the page they were opened from stays in the bar.
  PhotoEditSheet: () => import('#ui_kit/photos/PhotoEditSheet.tsx').then((file) => file.PhotoEditSheet),
  ImageCropScreen: () => import('#ui_kit/photos/ImageCropScreen.tsx').then((file) => file.ImageCropScreen),
  ItemLocationMapScreen: () =>
    import('#discovery/maps/ItemLocationMapScreen.tsx').then((file) => file.ItemLocationMapScreen),
  MapSearchScreen: () => import('#discovery/maps/MapSearchScreen.tsx').then((file) => file.MapSearchScreen),

  RentalRequestScreen: () =>
    import('#checkout/steps/RentalRequestScreen.tsx').then((file) => file.RentalRequestScreen),
  RentalPeriodTypeStep: () =>
    import('#checkout/steps/RentalPeriodTypeStep.tsx').then((file) => file.RentalPeriodTypeStep),
  RentalDatesSheet: () =>
    import('#checkout/steps/RentalDatesSheet.tsx').then((file) => file.RentalDatesSheet),
  RentalPeriodChooser: () =>
    import('#checkout/steps/RentalPeriodChooser.tsx').then((file) => file.RentalPeriodChooser),
  DeliveryMethodStep: () =>
    import('#checkout/steps/DeliveryMethodStep.tsx').then((file) => file.DeliveryMethodStep),
  LocationChooserSheet: () =>
    import('#checkout/address/LocationChooserSheet.tsx').then((file) => file.LocationChooserSheet),
  AddressStep: () => import('#checkout/address/AddressStep.tsx').then((file) => file.AddressStep),
  PickupTimeScreen: () =>
    import('#checkout/steps/PickupTimeScreen.tsx').then((file) => file.PickupTimeScreen),
  // Opened with a rental draft, which no address could carry. So its address is Home's, even above
  // an item's page: a reload in the middle of a request begins there and not at the item.
  // OrderSummaryScreen is treated the same way.
  IdProofStep: () => import('#checkout/steps/IdProofStep.tsx').then((file) => file.IdProofStep),
  OrderSummaryScreen: () =>
    import('#checkout/summary/OrderSummaryScreen.tsx').then((file) => file.OrderSummaryScreen),
  // Has no address of its own. Opened above OrderSummaryScreen, it keeps the Home address that the
  // summary shows, since currentAddress carries the last address found up through the stack.
  PaymentScreen: () => import('#checkout/payment/PaymentScreen.tsx').then((file) => file.PaymentScreen),

  OrderDetailsScreen: () =>
    import('#rentals/order/OrderDetailsScreen.tsx').then((file) => file.OrderDetailsScreen),
  // Two names for one component: this entry and the one above load the same module, which is
  // fetched once. Both take an orderId and share an address, so the order "7" shows as
  // "/en/orderdetails?orderId=7" under either name. A change to the component therefore reaches
  // both, while code that compares route names has to allow for the two.
  RequestDetailsScreen: () =>
    import('#rentals/order/OrderDetailsScreen.tsx').then((file) => file.OrderDetailsScreen),
  ChangeDatesScreen: () =>
    import('#rentals/extension/ChangeDatesScreen.tsx').then((file) => file.ChangeDatesScreen),
  HourSlotPicker: () => import('#rentals/extension/HourSlotPicker.tsx').then((file) => file.HourSlotPicker),
  ReasonSheet: () => import('#rentals/reasons/ReasonSheet.tsx').then((file) => file.ReasonSheet),
  ItemReviewScreen: () =>
    import('#rentals/reviews/ItemReviewScreen.tsx').then((file) => file.ItemReviewScreen),
  MemberReviewScreen: () =>
    import('#rentals/reviews/MemberReviewScreen.tsx').then((file) => file.MemberReviewScreen),
  ItemRequestsScreen: () =>
    import('#rentals/my_rentals/ItemRequestsScreen.tsx').then((file) => file.ItemRequestsScreen),
  PastRentalDetailsScreen: () =>
    import('#rentals/past/PastRentalDetailsScreen.tsx').then((file) => file.PastRentalDetailsScreen),
  ChatPage: () => import('#messaging/chat/ChatPage.tsx').then((file) => file.ChatPage),

  // The first step of the wizard. startNewListing opens it with editing set to false.
  AddItemCategoryStep: () =>
    import('#listing/steps/category/AddItemCategoryStep.tsx').then((file) => file.AddItemCategoryStep),
  AddItemDescriptionStep: () =>
    import('#listing/steps/description/AddItemDescriptionStep.tsx').then(
      (file) => file.AddItemDescriptionStep,
    ),
  AddItemTagsStep: () =>
    import('#listing/steps/tags/AddItemTagsStep.tsx').then((file) => file.AddItemTagsStep),
  AddItemDetailsStep: () =>
    import('#listing/steps/details/AddItemDetailsStep.tsx').then((file) => file.AddItemDetailsStep),
  AddItemPriceStep: () =>
    import('#listing/steps/price/AddItemPriceStep.tsx').then((file) => file.AddItemPriceStep),
  HourlyAvailabilityStep: () =>
    import('#listing/steps/hours/HourlyAvailabilityStep.tsx').then((file) => file.HourlyAvailabilityStep),
  // This name can outlast a run of the app: when the camera ends it, the step is kept on the
  // device as { page: 'AddItemPhotosStep', returnToOverview: true } and opened by that name at the
  // next start. If the entry were renamed, a step kept before the update would name a page that
  // this table no longer has.
  AddItemPhotosStep: () =>
    import('#listing/steps/photos/AddItemPhotosStep.tsx').then((file) => file.AddItemPhotosStep),
  AddItemLocationStep: () =>
    import('#listing/steps/location/AddItemLocationStep.tsx').then((file) => file.AddItemLocationStep),
  AddItemAddressForm: () =>
    import('#listing/steps/location/AddItemAddressForm.tsx').then((file) => file.AddItemAddressForm),
  AddItemDeliveryStep: () =>
    import('#listing/steps/delivery/AddItemDeliveryStep.tsx').then((file) => file.AddItemDeliveryStep),
  AddItemIdProofStep: () =>
    import('#listing/steps/id_proof/AddItemIdProofStep.tsx').then((file) => file.AddItemIdProofStep),
  ListingOverviewScreen: () =>
    import('#listing/overview/ListingOverviewScreen.tsx').then((file) => file.ListingOverviewScreen),
  ItemPreviewScreen: () =>
    import('#listing/preview/ItemPreviewScreen.tsx').then((file) => file.ItemPreviewScreen),
  DraftsSheet: () => import('#listing/drafts/DraftsSheet.tsx').then((file) => file.DraftsSheet),

  AddCardScreen: () => import('#payments/cards/AddCardScreen.tsx').then((file) => file.AddCardScreen),
  PaymentMenuSection: () =>
    import('#payments/PaymentMenuSection.tsx').then((file) => file.PaymentMenuSection),
  SavedCardsScreen: () =>
    import('#payments/cards/SavedCardsScreen.tsx').then((file) => file.SavedCardsScreen),
  PayoutMethodsScreen: () =>
    import('#payments/payouts/PayoutMethodsScreen.tsx').then((file) => file.PayoutMethodsScreen),
  // The three payout forms are exports of one module. Opening the first of them loads the code of
  // all three, and the other two then come without a further request.
  StcPayPayoutForm: () => import('#payments/payouts/PayoutForm.tsx').then((file) => file.StcPayPayoutForm),
  BankPayoutForm: () => import('#payments/payouts/PayoutForm.tsx').then((file) => file.BankPayoutForm),
  PayoneerPayoutForm: () =>
    import('#payments/payouts/PayoutForm.tsx').then((file) => file.PayoneerPayoutForm),

  MyItemsScreen: () => import('#my_items/MyItemsScreen.tsx').then((file) => file.MyItemsScreen),
  LenderItemDetailsScreen: () =>
    import('#my_items/item_page/LenderItemDetailsScreen.tsx').then((file) => file.LenderItemDetailsScreen),
  FreezeItemSheet: () => import('#my_items/FreezeItemSheet.tsx').then((file) => file.FreezeItemSheet),
  // Belongs to the past rentals by its folder, next to PastRentalDetailsScreen, though it is
  // listed with the lender's items. The place in this table has no effect; only the name and the
  // import path count.
  PreviousRentalsScreen: () =>
    import('#rentals/past/PreviousRentalsScreen.tsx').then((file) => file.PreviousRentalsScreen),

  InsightsPage: () => import('#insights/InsightsPage.tsx').then((file) => file.InsightsPage),
  ItemAnalyticsPage: () => import('#insights/ItemAnalyticsPage.tsx').then((file) => file.ItemAnalyticsPage),
  ItemInsightsPage: () => import('#insights/ItemInsightsPage.tsx').then((file) => file.ItemInsightsPage),
  RentalHistoryPage: () => import('#insights/RentalHistoryPage.tsx').then((file) => file.RentalHistoryPage),
  // Lies in the same folder as OrderDetailsScreen but in a module of its own, so opening an order
  // doesn't by itself load the fees page through this table.
  OrderFeesDetailsScreen: () =>
    import('#rentals/order/OrderFeesDetailsScreen.tsx').then((file) => file.OrderFeesDetailsScreen),

  // The profile pages below have no addresses either. Opened from the account tab, which has no
  // link, they leave the bar at Home's address, and that is where a reload leads.
  MemberProfilePage: () =>
    import('#profile/public_profile/MemberProfilePage.tsx').then((file) => file.MemberProfilePage),
  EditProfilePage: () =>
    import('#profile/own_profile/EditProfilePage.tsx').then((file) => file.EditProfilePage),
  EditNamePage: () => import('#profile/own_profile/EditNamePage.tsx').then((file) => file.EditNamePage),
  EditBiographyPage: () =>
    import('#profile/own_profile/EditBiographyPage.tsx').then((file) => file.EditBiographyPage),
  EditMobilePage: () => import('#profile/own_profile/EditMobilePage.tsx').then((file) => file.EditMobilePage),
  AddIdProofPage: () => import('#profile/own_profile/AddIdProofPage.tsx').then((file) => file.AddIdProofPage),
  PublicProfilePreview: () =>
    import('#profile/public_profile/PublicProfilePreview.tsx').then((file) => file.PublicProfilePreview),
  FavoritesPage: () => import('#profile/favourites/FavoritesPage.tsx').then((file) => file.FavoritesPage),
  CollectionDetailsPage: () =>
    import('#profile/favourites/CollectionDetailsPage.tsx').then((file) => file.CollectionDetailsPage),
  AddressesPage: () => import('#profile/addresses/AddressesPage.tsx').then((file) => file.AddressesPage),
  LocationPinPicker: () =>
    import('#profile/addresses/LocationPinPicker.tsx').then((file) => file.LocationPinPicker),
  AddressFormPage: () =>
    import('#profile/addresses/AddressFormPage.tsx').then((file) => file.AddressFormPage),
  CountryCityPage: () => import('#profile/settings/CountryCityPage.tsx').then((file) => file.CountryCityPage),
  CityPicker: () => import('#profile/settings/CityPicker.tsx').then((file) => file.CityPicker),
  LanguagePicker: () => import('#profile/settings/LanguagePicker.tsx').then((file) => file.LanguagePicker),
  AccountSettingsPage: () =>
    import('#profile/settings/AccountSettingsPage.tsx').then((file) => file.AccountSettingsPage),
  ChangeEmailPage: () => import('#profile/settings/ChangeEmailPage.tsx').then((file) => file.ChangeEmailPage),
  ChangePasswordPage: () =>
    import('#profile/settings/ChangePasswordPage.tsx').then((file) => file.ChangePasswordPage),
  NotificationSettingsPage: () =>
    import('#profile/settings/NotificationSettingsPage.tsx').then((file) => file.NotificationSettingsPage),
  RewardsPage: () => import('#profile/help/RewardsPage.tsx').then((file) => file.RewardsPage),
  FaqPage: () => import('#profile/help/FaqPage.tsx').then((file) => file.FaqPage),
  // Shows how a page without a link behaves: opened above the item "tent", the bar still reads
  // "/productdetails?productid=tent", and a reload leads to the item and not back here.
  ContactUsPage: () => import('#profile/help/ContactUsPage.tsx').then((file) => file.ContactUsPage),
  WebContentPage: () => import('#ui_kit/frames/WebContentPage.tsx').then((file) => file.WebContentPage),

  MessagesInboxPage: () =>
    import('#messaging/inbox/MessagesInboxPage.tsx').then((file) => file.MessagesInboxPage),
  NotificationCategoriesPrompt: () =>
    import('#messaging/NotificationCategoriesPrompt.tsx').then((file) => file.NotificationCategoriesPrompt),
  // A new page needs an entry like these. It also needs one in pageAddresses if a reload or a
  // copied address should lead to it; otherwise the address of the page below is shown.
  NotificationsPage: () =>
    import('#messaging/notifications/NotificationsPage.tsx').then((file) => file.NotificationsPage),
};
