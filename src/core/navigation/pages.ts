import type { ReactNode } from 'react';

import type { VerificationCodes } from '#backend/models/account.ts';
import type { Category } from '#backend/models/catalogue.ts';
import type { Collection, LenderPayout } from '#backend/models/collections.ts';
import type { CityEntry, ContentItem } from '#backend/models/configuration.ts';
import type { MyProductItem } from '#backend/models/drafts.ts';
import type { FilterGraph, MemberSearchHit, ProductListItem, ReviewsPage } from '#backend/models/lists.ts';
import type { RentalOrder } from '#backend/models/order.ts';
import type { GeocodingResult } from '#backend/models/places.ts';
import type { Product } from '#backend/models/product.ts';
import type { RentalListItem } from '#backend/models/rentals.ts';
import type { ProviderAccount } from '#platform/social_sign_in.ts';

import type { MemberType, SocialType, Term } from '../enumerations.ts';

/** True when nobody else is signed in, or when they agree to leave the phone to the member with this address. */
type MakeRoomFor = (email: string) => Promise<boolean>;

/**
 * Every page of the app: its name, what it is opened with, and the result that it is closed with.
 * `src/app/routes.ts` tells where each one lives. The steps of a rental request are in
 * `src/orders/request/request_pages.ts`.
 */
export interface Pages {
  SplashScreen: Page;
  MainShell: Page;

  SetupScreen: Page;
  LandingCityPage: Page<{ cities: CityEntry[] }>;
  LandingLanguagePage: Page;
  IntroScreen: Page;
  TrackingPromptScreen: Page;
  WelcomeScreen: Page;

  SignInScreen: Page;
  ForgotPasswordScreen: Page;
  AccountTypeScreen: Page;
  CreateAccountScreen: Page<{
    memberType: MemberType;
    socialType: SocialType;
    /** Who joins with a provider's account has no password here. */
    account?: ProviderAccount;
    /** From a mailed link. */
    codes?: VerificationCodes;
    makeRoomFor?: MakeRoomFor;
  }>;
  ResetPasswordScreen: Page<{ email: string; verificationCode: string; makeRoomFor: MakeRoomFor }>;
  EmailVerificationScreen: Page<{ isFromRegister?: boolean }>;
  MobileNumberScreen: Page<{
    /** A member has to show a number: there is no way round it but to sign out. Otherwise somebody joins with one. */
    isVerify?: boolean;
    isFromRegister?: boolean;
  }>;
  RegistrationOtpScreen: Page<{ number: string; dialCode: string; isoCode: string }>;
  MobileOtpPage: Page<
    MobileNumber & {
      /** The member has to show a number before going on; otherwise an older number is changed. */
      isVerify?: boolean;
      isFromRegister?: boolean;
    }
  >;
  RegistrationTailorScreen: Page<MobileNumber>;
  TailorQuestionsScreen: Page;

  GlobalSearchScreen: Page;
  /** The pages for found items and found people both begin with what the search has found already. */
  ItemResultsScreen: Page<{ keyword: string; items: ProductListItem[]; priceChart: FilterGraph | null }>;
  PeopleResultsScreen: Page<{ keyword: string; members: MemberSearchHit[]; total: number }>;
  /** Shows at once what the item's card in a list knows, when it is opened with that. */
  ProductDetailsScreen: Page<{ productId: string; item?: ProductListItem; openOnReviews?: boolean }>;
  /** "other" shows the description in the lender's other language. */
  ProductDescriptionScreen: Page<{ product: Product; other?: boolean }>;
  ProductReviewsScreen: Page<{ productId: string; page: ReviewsPage }>;
  PhotoGalleryScreen: Page<{ photos: string[] }>;
  PhotoViewerScreen: Page<{ photo: string }>;
  /** The lender counts before the list of categories, and that before the single one. An offer's id is a category's. */
  ProductsScreen: Page<{
    selectedCategoryName: string | null;
    selectedCategoryId?: string | null;
    selectedCategoryIds?: string[];
    lenderId?: string;
    isOffer?: boolean;
  }>;
  SubcategoriesScreen: Page<{ selectedCategory: Category }>;
  /** Without "canZoom" the place is only shown about. */
  ItemLocationMapScreen: Page<{ lat?: number; lng?: number; canZoom: boolean }>;
  /** Shows the first thirty of a list on the map. */
  MapSearchScreen: Page<{ items: readonly ProductListItem[] }>;

  /** Closes with all photos when one of them has changed. */
  PhotoEditSheet: Page<
    {
      photo: File;
      mayBecomeCover?: boolean;
      /** It proves who the member is, and the page has another title. */
      isIdProof?: boolean;
      /** At the end of the header, such as tips. */
      action?: () => ReactNode;
    },
    { photo: File; isCover: boolean } | 'deleted'
  >;
  /** Closes with the new photo. */
  ImageCropScreen: Page<
    {
      photo: File;
      /** Of the JPEG, from 0 to 1. */
      quality?: number;
      /** Cuts to the photo's own shape in place of a square, which would take the sides off a card. */
      keepsShape?: boolean;
    },
    File
  >;

  /** An order's page. From a list it shows at once what the order's card knows. */
  OrderDetailsScreen: Page<{ orderId: string; rental?: RentalListItem }>;
  /** The same page, opened by a link or a push. */
  RequestDetailsScreen: Page<{ orderId: string }>;
  /** The requests for one item in one status, of which the list has told the count. */
  ItemRequestsScreen: Page<{ productId: string | null; orderStatus: string | null; count: number }>;
  PastRentalDetailsScreen: Page<{ orderId: string; rental?: RentalListItem }>;
  /** More days, or more hours, for a rental. */
  ChangeDatesScreen: Page<{ order: RentalOrder }>;
  HourSlotPicker: Page<{ order: RentalOrder }>;
  /** Closes with true when the reason was sent from a notification; elsewhere it leads to the tabs by itself. */
  ReasonSheet: Page<ReasonPurpose, true>;
  ItemReviewScreen: Page<{
    productId: string | null;
    orderId: string | null;
    item: { name: string | null; image: string | null; rating: number | null };
    /** Whom to review next. */
    member?: ReviewedMember;
    /** The page is the last one, unless the item turns out to be reviewed already, perhaps on another phone. */
    isAskedAlone?: boolean;
    isFromNotification?: boolean;
  }>;
  MemberReviewScreen: Page<{
    orderId: string | null;
    member: ReviewedMember;
    /** The member is led back to the notifications, and not to the tabs. */
    isFromNotification?: boolean;
  }>;
  /** What was written about an order, or to support. The member is whom the messages go to, where the opener knows it. */
  ChatPage: Page<{ orderId: string; memberId?: string | null }>;

  /**
   * Goes on with a listing that isn't saved yet, unless another one is wanted. Who comes from "My items" is led to the drafts
   * if something was begun.
   */
  AddItemCategoryStep: Page<StepOfListing & { isAnother?: boolean; openedFromMyItems?: boolean }>;
  AddItemDescriptionStep: Page<StepOfListing>;
  AddItemTagsStep: Page<StepOfListing>;
  AddItemDetailsStep: Page<StepOfListing>;
  AddItemPriceStep: Page<StepOfListing>;
  HourlyAvailabilityStep: Page<StepOfListing>;
  AddItemPhotosStep: Page<StepOfListing>;
  AddItemLocationStep: Page<StepOfListing>;
  /** At this point of the map, with what lies there. */
  AddItemAddressForm: Page<
    StepOfListing & {
      point: { readonly latitude: number; readonly longitude: number };
      results: readonly GeocodingResult[];
    }
  >;
  AddItemDeliveryStep: Page<StepOfListing>;
  AddItemIdProofStep: Page<StepOfListing>;
  /** Loads the item first, when it is opened with one: a draft, or one that was taken off the market for changes. */
  ListingOverviewScreen: Page<{
    productId?: string;
    openedFromMyItems?: boolean;
    editingPublishedItem?: boolean;
  }>;
  ItemPreviewScreen: Page;
  DraftsSheet: Page;

  /** Closes with the id of the card that was saved. */
  AddCardScreen: Page<NoArguments, string | null>;
  PaymentMenuSection: Page;
  SavedCardsScreen: Page;
  PayoutMethodsScreen: Page;
  StcPayPayoutForm: PayoutPage;
  BankPayoutForm: PayoutPage;
  PayoneerPayoutForm: PayoutPage;

  MyItemsScreen: Page;
  /** The lender's view of an item. It closes with true when the item was deleted there. */
  LenderItemDetailsScreen: Page<{ productId: string; item: MyProductItem }, boolean>;
  /** Closes with true when days were frozen, or all of them. */
  FreezeItemSheet: Page<{ product: Product }, boolean>;
  PreviousRentalsScreen: Page;

  InsightsPage: Page;
  ItemAnalyticsPage: Page;
  ItemInsightsPage: Page<{ productId: string }>;
  RentalHistoryPage: Page<{ productId: string }>;
  /** What a lender got for an order of the past. */
  OrderFeesDetailsScreen: Page<{ orderId: string }>;

  MemberProfilePage: Page<{ memberId: string }>;
  EditProfilePage: Page;
  EditNamePage: Page;
  EditBiographyPage: Page;
  EditMobilePage: Page;
  AddIdProofPage: Page;
  PublicProfilePreview: Page;
  FavoritesPage: Page;
  CollectionDetailsPage: Page<{ collection: Collection }>;
  AddressesPage: Page;
  LocationPinPicker: Page;
  /** What the place search says about the point that was chosen on the map. */
  AddressFormPage: Page<{
    results: readonly GeocodingResult[];
    point: { latitude: number; longitude: number };
  }>;
  CountryCityPage: Page;
  CityPicker: Page<{ cities: CityEntry[]; countryId: string }>;
  LanguagePicker: Page;
  AccountSettingsPage: Page;
  ChangeEmailPage: Page;
  ChangePasswordPage: Page;
  NotificationSettingsPage: Page;
  RewardsPage: Page;
  FaqPage: Page;
  /** The item that a question is about, if any; "asMember" where it belongs to the account of whoever is signed in. */
  ContactUsPage: Page<{ productId?: string; asMember?: boolean }>;
  WebContentPage: Page<{ item: ContentItem }>;

  MessagesInboxPage: Page;
  NotificationCategoriesPrompt: Page;
  NotificationsPage: Page;
}

export interface MobileNumber {
  /** The dial code, with its plus sign. */
  countryCode: string;
  /** The number without it. */
  mobile: string;
  isoCode: string;
}

/** What somebody gives a reason for. */
export type ReasonPurpose =
  | { kind: 'report'; memberId: string }
  | {
      kind: 'reject';
      order: RentalOrder;
      /** What the lender has read otherwise in the notification. */
      changed?: readonly Term[] | undefined;
      isFromNotification?: boolean;
    }
  | { kind: 'dispute'; orderId: string };

interface ReviewedMember {
  readonly memberId: string | null;
  readonly name: string | null;
  readonly image: string | null;
  readonly rating: number | null;
  readonly isVerified: boolean | null;
  /** The renter of the order: the lender reviews. */
  readonly isBorrower: boolean;
}

export type PageName = keyof Pages;
export type PageArguments<Name extends PageName> = Pages[Name]['arguments'];
export type PageResult<Name extends PageName> = Pages[Name]['result'];

type NoArguments = Record<never, never>;

/** The pages that can be opened by their name alone. */
export type PlainPageName = {
  [Name in PageName]: NoArguments extends PageArguments<Name> ? Name : never;
}[PageName];

export interface Page<Arguments extends object = NoArguments, Result = void> {
  arguments: Arguments;
  result: Result;
}

/** The id is the configured payout method's; the item is the account to change, if there is one. */
type PayoutPage = Page<{ id: string | null; payoutItem?: LenderPayout }>;

interface StepOfListing {
  /** The lender changes only this step, and is back at the overview afterwards. */
  returnToOverview?: boolean;
}
