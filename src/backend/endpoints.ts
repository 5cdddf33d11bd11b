/*
 * Describes in one table every request that can be made by name: where it goes, what is sent, how
 * the reply is read and when it counts as a success. A caller gives a name, and the row supplies
 * the rest, with the types of body and reply taken from it. Rows are tied to each other by
 * subjects: one that alters something names it in `changes`, one that tells about it names it in
 * `shows`, and a shared subject means that the earlier answer is out of date. The table is checked
 * against `Endpoint` but keeps its literal types, from which `EndpointName` and the lists of
 * readers elsewhere are derived.
 */
import type { Subject } from './changes.ts';
import {
  AppleDetailsResponse,
  CheckEmailResponse,
  DeleteAccountResponse,
  IdProofUploadResponse,
  LoginResponse,
  OtpResponse,
  PersonalInfoResponse,
  RegisterResponse,
  VerificationCodesResponse,
} from './models/account.ts';
import {
  AddPaymentCardResponse,
  CardCustomer,
  type CardPaymentRequest,
  CardPaymentResponse,
  type CardTokenRequest,
  CardTokenResponse,
  PaymentCardsResponse,
} from './models/cards.ts';
import { CategoriesResponse } from './models/catalogue.ts';
import {
  CollectionItemsResponse,
  CollectionResponse,
  CollectionsResponse,
  LenderPayoutsResponse,
  TodoListResponse,
} from './models/collections.ts';
import { AppUpdateResponse, ConfigurationsResponse } from './models/configuration.ts';
import {
  DraftProductsResponse,
  FreezeResponse,
  MyProductsReply,
  SaveProductResponse,
} from './models/drafts.ts';
import {
  ProductInsightsResponse,
  ProductsInsightsResponse,
  RentalHistoryResponse,
  UserInsightsResponse,
} from './models/insights.ts';
import {
  BlockedDaysResponse,
  GlobalSearchResponse,
  HomeResponse,
  ProductsResponse,
  ReviewsResponse,
} from './models/lists.ts';
import { Address, AddressesResponse, LenderProfileResponse, UserInfoResponse } from './models/member.ts';
import {
  ConversationsResponse,
  MessagesResponse,
  NotificationsResponse,
  SendMessageResponse,
} from './models/messages.ts';
import { OrderDetailsResponse, RentalOrder, RequestOrderResponse } from './models/order.ts';
import {
  GeocodingReply,
  PlaceCandidatesReply,
  PlaceDetailsReply,
  SuggestionsReply,
} from './models/places.ts';
import { ProductDetailsResponse } from './models/product.ts';
import { ApiReply, bool, int, type Kind, type Model, text } from './models/record.ts';
import { OrderFeesResponse, PromoCodeResponse, RentalsQuery, RentalsResponse } from './models/rentals.ts';
import type {
  ContactUsBody,
  FreezeRequest,
  LoginBody,
  MyProductsFilter,
  NewPasswordBody,
  PayoutBody,
  PersonalInfoBody,
  PreferredCategoriesBody,
  ProductsFilter,
  ProductsInsightsBody,
  RegisterBody,
  SaveProductRequest,
  SearchQuery,
  UnfreezeRequest,
  UploadedPhoto,
  WalletTokenRequest,
} from './models/requests.ts';

/** How a body becomes the JSON that is sent. */
interface BodyKind<Body> {
  /**
   * Gives the value to be sent, not yet a string. `Address`, `RentalOrder` and `RentalsQuery`
   * stand in rows as bodies themselves, so they have to offer this method too; the other bodies
   * come from `json`. A row holds `BodyKind<never>`, which lets a writer for any type of body fit
   * the table. The price is that code knowing a row only as `Endpoint` can't pass a body without a
   * cast: the real type is found through the row's name.
   */
  write(body: Body): unknown;
}

/**
 * A row states only what departs from the usual, so a missing field has a meaning of its own. When
 * adding a row that changes something, look for each endpoint whose answer would then differ and
 * make sure that it shares a subject with the new row. For example, `acceptRejectOrder` changes
 * 'orders' and `getRentals` shows 'orders', so that list is known to be out of date;
 * `getCollection` shows only 'wishLists' and is left alone. A subject left out means an old answer
 * goes on being used, and one too many merely costs another request.
 */
export interface Endpoint {
  /** POST when absent. */
  readonly method?: 'GET' | 'POST';
  /**
   * Written without a leading slash. It doesn't identify a row: `getProducts` and `searchProducts`
   * share a path and differ in body and reply, `getUserInfo` and `getMemberInfo` differ by the
   * query, and `removeDraftProduct` and `removeProduct` by the spelling of one key and by the
   * reply. Whatever is stored or looked up per endpoint therefore has to go by name, not by path.
   * The path of `getCustomer` ends in a slash because its `pathEnd` follows, while
   * `createCustomer` uses the same word without one.
   */
  readonly path: string;
  /** A value that ends the path, as one segment of it. */
  readonly pathEnd?: Kind<string | null>;
  /**
   * The keys are the parameter names as they are sent, so renaming one here changes the request;
   * that is why `placeid` and `inputtype` are all in lower case. The kind beside each key says
   * what sort of value it takes: `getProductBlockedDays` has text for `productId` and a whole
   * number for `requestedQuantity`, as in a call with 1. A query isn't tied to GET by this type,
   * though the rows that have one are all GET.
   */
  readonly query?: Readonly<Record<string, Kind<unknown>>>;
  /** A POST without one sends an empty object. */
  readonly body?: BodyKind<never>;
  /**
   * Decides what a caller gets back, so two rows may read the same path with different models. A
   * row with `listedBy` has the very model of the endpoint it names: `addAddress` and
   * `getAllAddresses` both use `AddressesResponse`. Keep the two alike, because the list asked for
   * afterwards takes the place of the answer that came without it, and callers rely on the type of
   * the change. `ApiReply` serves the rows that give their answer no model of its own.
   */
  readonly reply: Model<unknown>;
  /** The reply's own "status" when all went well; 200 for nearly every endpoint. */
  readonly succeedsWith?: number;
  /** The key of the data that may say no, though the reply's own status tells of success. */
  readonly confirmedBy?: 'approved' | 'success' | 'verified';
  /** Without "data", it succeeds all the same: there is nothing, or nothing more. */
  readonly mayBeEmpty?: true;
  /** The endpoint that tells the whole list, asked when a back end answers a change without it. */
  readonly listedBy?: 'getAllAddresses' | 'getAllMessages' | 'getCollectionsList' | 'getLenderPayout';
  /** Whose endpoint it is, when not the back end's own. */
  readonly service?: 'cardGateway' | 'cardRelay' | 'maps';
  /** Milliseconds that the answer may take once all is sent, when more than usual. */
  readonly timeout?: number;
  /** Made twice it is the same change: it is sent once more when its answer gets lost. */
  readonly isRepeatable?: true;
  /** What others tell about and this one changes. */
  readonly changes?: Subject | readonly Subject[];
  /** What this one tells about: it is asked again when that was changed while the answer was on its way. */
  readonly shows?: readonly Subject[];
}

/** A body that goes out as it is given. */
function json<Body>(): BodyKind<Body> {
  // `Body` exists for the compiler alone: nothing is checked, renamed or dropped when the program
  // runs. The type has to be written out at each use, as there is no argument to infer it from,
  // and its keys must be spelled just as the back end expects them. That spelling varies between
  // rows: `getProduct` sends `Id`, `removeProduct` sends `id`. In JSON a property that is
  // undefined disappears, such as an absent `reasonId`, whereas one that is null is sent as null.
  return { write: (body) => body };
}

/**
 * Null is allowed so that an id taken from a reply can be passed on without a check in between;
 * the request then carries null. Undefined is not allowed for a required key, hence the `?? null`
 * after an optional lookup. The alias doesn't tell one sort of id from another: a product's id
 * given where an order's belongs compiles just as well.
 */
type Id = string | null;

/** Milliseconds: whoever gets photos has something to store before answering. */
const timeoutForPhotos = 60_000;

/** The member is known by the "token" header: an endpoint without a body asks for what is theirs. */
export const endpoints = {
  activateAccount: { path: 'api/Account/ActivateAccount', reply: ApiReply, changes: 'member' },
  addAddress: {
    path: 'api/Account/AddAddress',
    body: Address,
    reply: AddressesResponse,
    listedBy: 'getAllAddresses',
    changes: 'addresses',
  },
  addItemsToCollection: {
    path: 'api/Account/AddItemsToCollection',
    body: json<{ collectionId: Id; productIds: Id[] }>(),
    reply: CollectionItemsResponse,
    isRepeatable: true,
    changes: 'wishLists',
  },
  addLenderPayout: {
    path: 'api/Account/AddLenderPayout',
    body: json<PayoutBody>(),
    reply: LenderPayoutsResponse,
    listedBy: 'getLenderPayout',
    changes: 'payouts',
  },
  checkEmail: {
    path: 'api/Account/CheckEmail',
    body: json<{ email: string }>(),
    reply: CheckEmailResponse,
  },
  createCollection: {
    path: 'api/Account/CreateCollection',
    body: json<{ name: string }>(),
    reply: CollectionsResponse,
    listedBy: 'getCollectionsList',
    changes: 'wishLists',
  },
  deleteAccount: { path: 'api/Account/DeleteAccount', reply: DeleteAccountResponse },
  deleteAddress: {
    path: 'api/Account/DeleteAddress',
    body: json<{ id: Id }>(),
    reply: AddressesResponse,
    listedBy: 'getAllAddresses',
    changes: 'addresses',
  },
  deleteCollection: {
    path: 'api/Account/DeleteCollection',
    body: json<{ collectionId: Id }>(),
    reply: CollectionsResponse,
    listedBy: 'getCollectionsList',
    changes: 'wishLists',
  },
  deleteIdProof: {
    path: 'api/Account/DeleteIdProof',
    body: json<{ IdProofId: Id }>(),
    reply: ApiReply,
    changes: 'member',
  },
  deleteLenderPayout: {
    path: 'api/Account/DeleteLenderPayout',
    body: json<{ paymentId: Id }>(),
    reply: LenderPayoutsResponse,
    listedBy: 'getLenderPayout',
    changes: 'payouts',
  },
  editCollection: {
    path: 'api/Account/EditCollection',
    body: json<{ name: string; collectionId: Id }>(),
    reply: CollectionResponse,
    isRepeatable: true,
    changes: 'wishLists',
  },
  emailVerificationCode: { path: 'api/Account/EmailVerificationCode', reply: ApiReply },
  forgotPassword: {
    path: 'api/Account/ForgotPassword',
    body: json<{ email: string }>(),
    reply: VerificationCodesResponse,
  },
  getAllAddresses: {
    path: 'api/Account/GetAllAddresses',
    reply: AddressesResponse,
    shows: ['addresses', 'orders', 'ownItems'],
  },
  getAllNotifications: {
    path: 'api/Account/GetAllNotifications',
    reply: NotificationsResponse,
    shows: ['orders', 'messages', 'payouts', 'ownItems'],
    changes: 'unread',
  },
  getCollection: {
    path: 'api/Account/GetCollection',
    body: json<{ collectionId: Id }>(),
    reply: CollectionResponse,
    shows: ['wishLists'],
  },
  getCollectionsList: {
    method: 'GET',
    path: 'api/Account/GetCollectionsList',
    reply: CollectionsResponse,
    shows: ['wishLists'],
  },
  getLenderPayout: {
    method: 'GET',
    path: 'api/Account/GetLenderPayout',
    reply: LenderPayoutsResponse,
    shows: ['payouts'],
  },
  getMyProducts: {
    path: 'api/Account/GetMyProducts',
    body: json<MyProductsFilter>(),
    reply: MyProductsReply,
    mayBeEmpty: true,
    shows: ['ownItems', 'orders'],
  },
  getProductInsightsDetails: {
    path: 'api/Account/GetProductInsightsDetails',
    body: json<{ productId: Id; interval: 'month' | 'year' }>(),
    reply: ProductInsightsResponse,
    shows: ['orders', 'ownItems'],
  },
  getProductsInsights: {
    path: 'api/Account/GetProductsInsights',
    body: json<ProductsInsightsBody>(),
    reply: ProductsInsightsResponse,
    shows: ['orders', 'ownItems'],
  },
  getTodoList: {
    path: 'api/Account/GetTodoList',
    reply: TodoListResponse,
    shows: ['member', 'payouts', 'orders'],
  },
  getUserInfo: {
    method: 'GET',
    path: 'api/Account/GetUserInfo',
    reply: UserInfoResponse,
    shows: ['member', 'addresses', 'payouts', 'ownItems', 'orders', 'messages', 'unread'],
  },
  getMemberInfo: {
    method: 'GET',
    path: 'api/Account/GetUserInfo',
    query: { memberId: text },
    reply: UserInfoResponse,
    shows: ['member', 'wishLists', 'ownItems', 'orders'],
  },
  getUserInsights: {
    path: 'api/Account/GetUserInsights',
    body: json<{ interval: 'month' | 'year' }>(),
    reply: UserInsightsResponse,
    shows: ['orders', 'ownItems'],
  },
  login: {
    path: 'api/Account/Login',
    body: json<LoginBody | Pick<LoginBody, 'email' | 'password'>>(),
    reply: LoginResponse,
  },
  makeAddressPrimary: {
    path: 'api/Account/MakeAddressPrimary',
    body: json<{ id: Id }>(),
    reply: AddressesResponse,
    listedBy: 'getAllAddresses',
    changes: 'addresses',
  },
  makeLenderPayoutPrimary: {
    path: 'api/Account/MakeLenderPayoutPrimary',
    body: json<{ paymentId: Id }>(),
    reply: LenderPayoutsResponse,
    listedBy: 'getLenderPayout',
    changes: 'payouts',
  },
  pauseAccount: { path: 'api/Account/PauseAccount', reply: ApiReply, changes: 'member' },
  register: {
    path: 'api/Account/Register',
    body: json<RegisterBody>(),
    reply: RegisterResponse,
  },
  removeItemsFromCollection: {
    path: 'api/Account/RemoveItemsFromCollection',
    body: json<{ productId: Id }>(),
    reply: CollectionItemsResponse,
    isRepeatable: true,
    changes: 'wishLists',
  },
  reportMember: {
    path: 'api/Account/ReportMember',
    body: json<{ reportedMember: Id; reason: string; reasonId: Id; UploadedImages: UploadedPhoto[] }>(),
    reply: ApiReply,
    isRepeatable: true,
    timeout: timeoutForPhotos,
  },
  resetPassword: {
    path: 'api/Account/ResetPassword',
    body: json<NewPasswordBody & { passwordResetVerificationCode: string }>(),
    reply: VerificationCodesResponse,
  },
  resetPasswordFromSettings: {
    path: 'api/Account/ResetPassword',
    body: json<NewPasswordBody & { oldPassword: string }>(),
    reply: VerificationCodesResponse,
  },
  reviewMember: {
    path: 'api/Account/ReviewMember',
    body: json<{ memberId: Id; rating: number; review: string; orderId: Id }>(),
    reply: ApiReply,
    changes: ['orders', 'ratings'],
  },
  saveAppleDetails: {
    path: 'api/Account/SaveAppleDetails',
    body: json<{ firstName: string; lastName: string; email: string; appleId: string }>(),
    reply: AppleDetailsResponse,
  },
  savePreferredCategories: {
    path: 'api/Account/SavePreferredCategories',
    body: json<PreferredCategoriesBody>(),
    reply: CategoriesResponse,
    changes: 'member',
  },
  sendOTP: {
    path: 'api/Account/SendOTP',
    // Whoever joins with a number asks with another first letter.
    body: json<{ Mobile: string } | { mobile: string }>(),
    reply: OtpResponse,
  },
  updatePersonalInfo: {
    path: 'api/Account/UpdatePersonalInfo',
    body: json<PersonalInfoBody>(),
    reply: PersonalInfoResponse,
    changes: 'member',
    timeout: timeoutForPhotos,
  },
  uploadIdProof: {
    path: 'api/Account/UploadIdProof',
    body: json<{ uploadedImages: UploadedPhoto[] }>(),
    reply: IdProofUploadResponse,
    changes: 'member',
    timeout: timeoutForPhotos,
  },
  verifyEmail: {
    path: 'api/Account/VerifyEmail',
    body: json<{ Code: string }>(),
    reply: ApiReply,
    isRepeatable: true,
    changes: 'member',
  },
  verifyOTP: {
    path: 'api/Account/VerifyOTP',
    body: json<{ mobile: string; otp: string }>(),
    reply: OtpResponse,
    confirmedBy: 'verified',
    isRepeatable: true,
    changes: 'member',
  },

  acceptRejectOrder: {
    path: 'api/Order/AcceptRejectOrder',
    body: json<{ orderId: Id; accept: boolean; extend: boolean; rejectionReason: string; reasonId?: Id }>(),
    reply: ApiReply,
    changes: 'orders',
  },
  addPaymentCard: {
    path: 'api/Order/AddPaymentCard',
    body: json<CardPaymentResponse | Record<string, never>>(),
    reply: AddPaymentCardResponse,
    changes: 'cards',
  },
  cancelDispute: {
    path: 'api/Order/CancelDispute',
    body: json<{ orderId: Id }>(),
    reply: ApiReply,
    changes: 'orders',
  },
  confirmReturn: {
    path: 'api/Order/ConfirmReturn',
    body: json<{ orderId: Id }>(),
    reply: ApiReply,
    changes: 'orders',
  },
  deleteMessage: {
    path: 'api/Order/DeleteMessage',
    body: json<{ OrderId: Id }>(),
    reply: ConversationsResponse,
    listedBy: 'getAllMessages',
    changes: 'messages',
  },
  editOrderDetails: {
    path: 'api/Order/EditOrderDetails',
    body: RentalOrder,
    reply: OrderFeesResponse,
    changes: 'orders',
  },
  getAllMessages: {
    path: 'api/Order/GetAllMessages',
    reply: ConversationsResponse,
    shows: ['messages', 'unread'],
  },
  getMessages: {
    path: 'api/Order/GetMessages',
    body: json<{ OrderId: Id }>(),
    reply: MessagesResponse,
    shows: ['messages', 'orders'],
    changes: 'unread',
  },
  getOrderDetails: {
    path: 'api/Order/GetOrderDetails',
    body: json<{ OrderId: Id }>(),
    reply: OrderDetailsResponse,
    shows: ['orders', 'requests', 'payouts', 'ownItems'],
  },
  getPaymentCardsList: {
    method: 'GET',
    path: 'api/Order/GetPaymentCardsList',
    reply: PaymentCardsResponse,
    shows: ['cards'],
  },
  getRentals: {
    path: 'api/Order/GetRentals',
    body: RentalsQuery,
    reply: RentalsResponse,
    shows: ['orders'],
  },
  makeCardPrimary: {
    path: 'api/Order/MakeCardPrimary',
    body: json<{ id: Id }>(),
    reply: ApiReply,
    changes: 'cards',
  },
  raiseDispute: {
    path: 'api/Order/RaiseDispute',
    body: json<{ orderId: Id; reason: string; reasonId: Id; uploadedImages: UploadedPhoto[] }>(),
    reply: ApiReply,
    changes: 'orders',
    timeout: timeoutForPhotos,
  },
  removeCard: {
    path: 'api/Order/RemoveCard',
    body: json<{ id: Id }>(),
    reply: ApiReply,
    changes: 'cards',
  },
  requestOrder: {
    path: 'api/Order/RequestOrder',
    body: RentalOrder,
    reply: RequestOrderResponse,
    // A renter has one draft of an item.
    isRepeatable: true,
    changes: 'requests',
  },
  saveOrderPayment: {
    path: 'api/Order/SaveOrderPayment',
    body: json<{ orderId: Id; paymentId: Id; cardId: Id }>(),
    reply: ApiReply,
    changes: 'orders',
  },
  sendMessage: {
    path: 'api/Order/SendMessage',
    body: json<{ OrderId: Id; Message: string; DestinationId: Id }>(),
    reply: SendMessageResponse,
    changes: 'messages',
  },
  sendNotification: {
    path: 'api/Order/SendNotification',
    body: json<{ orderId: Id; RequestExpiredOrder: true }>(),
    reply: ApiReply,
    isRepeatable: true,
    changes: 'orders',
  },
  submitPromoCode: {
    path: 'api/Order/SubmitPromoCode',
    body: json<{ orderId: Id; code: string }>(),
    reply: PromoCodeResponse,
    confirmedBy: 'approved',
    changes: 'requests',
  },
  updateStatus: {
    path: 'api/Order/UpdateStatus',
    body: json<{
      /**
       * Spelled with a small letter here, while `getOrderDetails`, `getMessages`, `sendMessage`
       * and `deleteMessage` want `OrderId`. A body can't simply be moved from one of those rows to
       * this one.
       */
      orderId: Id;
      /**
       * Any text or null passes: the compiler knows no list of statuses, and it won't notice when
       * this value and `orderId` are swapped, as both have the same type.
       */
      orderStatus: Id;
      /**
       * Null says that there is no reason, but the key itself must be given. `raiseDispute` is
       * stricter and takes only a string for its reason.
       */
      reason: string | null;
      /**
       * The capital letter is part of the key that is sent; `acceptRejectOrder` has a similar flag
       * called `extend`. An object literal with `extension` instead is refused by the compiler,
       * but at run time `json` would let it through unchanged.
       */
      Extension: boolean;
      /**
       * Required like the other flag, so a plain change of status has to say false for both.
       * Whichever combination is sent, the row changes 'orders', and every endpoint that shows
       * them counts as out of date. The row isn't marked `isRepeatable`, so an update whose answer
       * gets lost isn't sent a second time; the order has to be read again to learn whether it
       * arrived.
       */
      cancel: boolean;
    }>(),
    reply: ApiReply,
    changes: 'orders',
  },

  freezeProduct: {
    path: 'api/Product/FreezeProduct',
    body: json<FreezeRequest>(),
    reply: FreezeResponse,
    confirmedBy: 'success',
    changes: 'ownItems',
  },
  getDraftProducts: {
    method: 'GET',
    path: 'api/Product/GetDraftProducts',
    reply: DraftProductsResponse,
    mayBeEmpty: true,
    shows: ['ownItems'],
  },
  getMoreFromLender: {
    path: 'api/Product/GetMoreFromLender',
    body: json<{ lenderId: Id }>(),
    reply: LenderProfileResponse,
    mayBeEmpty: true,
    shows: ['member', 'wishLists', 'ownItems', 'orders'],
  },
  getProduct: {
    path: 'api/Product/GetProduct',
    body: json<{ Id: Id }>(),
    reply: ProductDetailsResponse,
    shows: ['wishLists', 'ownItems', 'orders'],
  },
  getProductBlockedDays: {
    method: 'GET',
    path: 'api/Product/GetProductBlockedDays',
    query: { productId: text, requestedQuantity: int },
    reply: BlockedDaysResponse,
    shows: ['orders', 'ownItems'],
  },
  getProductRentalHistory: {
    path: 'api/Product/GetProductRentalHistory',
    body: json<{ productId: Id }>(),
    reply: RentalHistoryResponse,
    shows: ['orders'],
  },
  getProducts: {
    path: 'api/Product/GetProducts',
    body: json<ProductsFilter>(),
    reply: ProductsResponse,
    mayBeEmpty: true,
    shows: ['wishLists', 'ownItems', 'orders'],
  },
  searchProducts: {
    path: 'api/Product/GetProducts',
    body: json<SearchQuery>(),
    reply: GlobalSearchResponse,
    shows: ['member', 'wishLists', 'ownItems', 'orders'],
  },
  getReviews: {
    path: 'api/Product/GetReviews',
    body: json<{ productId: Id; pageNumber: number }>(),
    reply: ReviewsResponse,
    mayBeEmpty: true,
    shows: ['orders'],
  },
  getHome: {
    path: 'api/Product/Home',
    reply: HomeResponse,
    shows: ['member', 'wishLists', 'ownItems', 'orders', 'views'],
  },
  publishProduct: {
    path: 'api/Product/PublishProduct',
    body: json<{ id: Id; publish: boolean }>(),
    reply: ApiReply,
    changes: 'ownItems',
  },
  removeDraftProduct: {
    path: 'api/Product/RemoveProduct',
    body: json<{ Id: Id }>(),
    reply: DraftProductsResponse,
    changes: 'ownItems',
  },
  removeProduct: {
    path: 'api/Product/RemoveProduct',
    body: json<{ id: Id }>(),
    reply: ApiReply,
    changes: 'ownItems',
  },
  reviewItem: {
    path: 'api/Product/ReviewItem',
    body: json<{ productId: Id; rating: number; review: string; orderId: Id }>(),
    reply: ApiReply,
    changes: ['orders', 'ratings'],
  },
  saveProduct: {
    path: 'api/Product/SaveProduct',
    body: json<SaveProductRequest>(),
    reply: SaveProductResponse,
    timeout: timeoutForPhotos,
    changes: 'ownItems',
  },
  unfreezeProduct: {
    path: 'api/Product/UnfreezeProduct',
    body: json<UnfreezeRequest>(),
    reply: FreezeResponse,
    confirmedBy: 'success',
    changes: 'ownItems',
  },

  getAllConfigurations: {
    method: 'GET',
    path: 'api/Configuration/GetAllConfigurations',
    reply: ConfigurationsResponse,
  },
  getUpdate: {
    method: 'GET',
    path: 'api/Configuration/Update',
    query: { v: text, os: text },
    reply: AppUpdateResponse,
    succeedsWith: 1,
  },
  getAllCategories: {
    method: 'GET',
    path: 'api/Category/GetAllCategories',
    query: { searchCategories: bool },
    reply: CategoriesResponse,
  },
  submitContactUs: {
    path: 'api/ContactUs/SubmitContactUs',
    body: json<ContactUsBody>(),
    reply: ApiReply,
    isRepeatable: true,
    changes: 'messages',
  },

  requestCardToken: {
    service: 'cardGateway',
    path: 'tokens',
    body: json<CardTokenRequest | WalletTokenRequest>(),
    reply: CardTokenResponse,
  },
  createCustomer: {
    service: 'cardRelay',
    path: 'customers',
    body: json<{ email: string | null; name: string | null }>(),
    reply: CardCustomer,
  },
  getCustomer: {
    service: 'cardRelay',
    method: 'GET',
    path: 'customers/',
    pathEnd: text,
    reply: CardCustomer,
  },
  requestPayment: {
    service: 'cardRelay',
    path: 'payments',
    body: json<CardPaymentRequest>(),
    reply: CardPaymentResponse,
  },

  suggestPlaces: {
    service: 'maps',
    method: 'GET',
    path: 'maps/api/place/autocomplete/json',
    query: { input: text, key: text, components: text, language: text },
    reply: SuggestionsReply,
  },
  findPlace: {
    service: 'maps',
    method: 'GET',
    path: 'maps/api/place/findplacefromtext/json',
    query: { input: text, inputtype: text, key: text },
    reply: PlaceCandidatesReply,
  },
  getPlaceDetails: {
    service: 'maps',
    method: 'GET',
    path: 'maps/api/place/details/json',
    query: { placeid: text, key: text },
    reply: PlaceDetailsReply,
  },
  geocodePoint: {
    service: 'maps',
    method: 'GET',
    path: 'maps/api/geocode/json',
    query: { latlng: text, sensor: bool, key: text, language: text },
    reply: GeocodingReply,
  },
} as const satisfies Record<string, Endpoint>;

/**
 * A union of the literal keys, which grows by itself with each new row. It depends on `satisfies`
 * above: were the table annotated as `Record<string, Endpoint>`, this would be plain `string`,
 * misspelt names would compile and a row's own body and reply types would be lost. Types built on
 * it follow along, so a new row with `shows` makes the table of readers in the tests incomplete
 * until a call for it is added. `Object.entries` gives names back as plain strings, which is why
 * they need a cast to this type.
 */
export type EndpointName = keyof typeof endpoints;
