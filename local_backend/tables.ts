import type { Address } from '#backend/models/member.ts';
import type { HourSlot } from '#backend/models/order.ts';

import type { NoticeKind } from './notifications/notices.ts';
import type { Period } from './orders/period.ts';
import type { OrderStatus } from './orders/status.ts';
import { flag, json, number, optional, type Row, table, text, word } from './store.ts';
import type { DayHours } from './week_hours.ts';

// Dates are ISO 8601 texts in UTC ("2026-11-12T08:30:00.000Z"), days are "2026-11-12". They sort as they stand.

/** What Apple tells of somebody at their first sign-in, and never again. The id is Apple's for them. */
export const appleAccounts = table('appleAccounts', { firstName: text, lastName: text, email: text });

export const members = table(
  'members',
  {
    /** Lower-case. A deleted member's is emptied, so that it can be used again. */
    email: text,
    /** None for someone who joined with another provider, see `socialType`. */
    passwordHash: optional(text),
    /** "Email", "Google", "Facebook" or "Apple". */
    socialType: text,
    /** "Individual" or "Corporate". */
    memberType: text,
    corporateName: optional(text),
    vatNumber: optional(text),
    firstName: text,
    lastName: text,
    /** The same name in Arabic letters, where it is known. Clear both when the member edits the name. */
    arabicFirstName: optional(text),
    arabicLastName: optional(text),
    biography: optional(text),
    arabicBiography: optional(text),
    profileImage: optional(text),
    countryId: optional(text),
    cityId: optional(text),
    languageId: text,
    mobileCode: optional(text),
    mobileCodeIso: optional(text),
    mobileNumber: optional(text),
    /** The client calls this "isVerified"; it is also what the verified mark means. */
    emailVerified: flag,
    mobileVerified: flag,
    /** False while the account is paused. */
    isActive: flag,
    isDeleted: flag,
    joinedDate: text,
    birthDate: optional(text),
    gender: optional(text),
    nationality: optional(text),
    nationalityCode: optional(text),
    maritalStatus: optional(text),
    userFamily: optional(text),
    favoriteCategories: json<string[]>([]),
    /** The questions about the member's preferences have been answered. */
    hasPreferences: flag,
    promotionalEmails: flag,
    pushNotifications: flag,
    orderEmails: flag,
    notificationsEmail: optional(text),
    customLenderMarkup: optional(text),
    idProofImage: optional(text),
    idProofId: optional(text),
    idProofApproved: flag,
    idProofSentDate: optional(text),
  },
  ['email'],
);

export type Member = Row<typeof members>;

/** Sign-ins. The id is the token's hash: who reads the data file can't sign in with it. */
export const tokens = table('tokens', { memberId: text, expiresAt: text }, ['memberId']);

/** Codes sent by mail or SMS. `purpose` is "email", "mobile" or "password"; `target` the address or number. */
export const codes = table(
  'codes',
  {
    purpose: text,
    target: text,
    memberId: optional(text),
    codeHash: text,
    expiresAt: text,
    attempts: number,
    used: flag,
    /** By a newer one. */
    isReplaced: flag,
  },
  ['target'],
);

/** Mobile numbers that members have shown to be theirs, each with its dial code. Nobody's are those of who joins. */
export const provenMobiles = table('provenMobiles', { memberId: text, mobile: text }, ['memberId']);

export const addresses = table(
  'addresses',
  {
    memberId: text,
    isDefault: flag,
    addressName: text,
    countryId: optional(text),
    cityId: optional(text),
    /** Of a city that isn't among the market's own. */
    cityName: text,
    region: text,
    state: text,
    address: text,
    street: text,
    building: text,
    floor: text,
    zipCode: text,
    nearBy: text,
    latitude: optional(text),
    longitude: optional(text),
    addedDate: text,
  },
  ['memberId'],
);

export const products = table(
  'products',
  {
    memberId: text,
    /** "available", "draft", "freezed" or "removed": the words of the configured item statuses. */
    status: text,
    stepNumber: number,
    doneSteps: json<number[]>([]),
    sku: text,
    name: text,
    arabicName: text,
    description: text,
    arabicDescription: text,
    categoryIds: json<string[]>([]),
    subcategoryIds: json<string[]>([]),
    tags: json<{ id: string; name: string; arabicName: string }[]>([]),
    photos: json<string[]>([]),
    conditionId: optional(text),
    packageDimensionId: optional(text),
    quantity: number,
    minimumDays: number,
    maximumDays: number,
    pricePerDay: optional(number),
    pricePerWeek: optional(number),
    pricePerMonth: optional(number),
    /** None for an item that isn't rented by the hour. */
    pricePerHour: optional(number),
    retailPrice: optional(number),
    /** The lender wants a deposit; in a draft they may not have said yet how much. */
    asksDeposit: flag,
    securityDeposit: number,
    /** "Daily", "Weekdays", "Weekends" or "Customized"; empty for an item that isn't rented by the hour. */
    scheduleType: text,
    minimumHours: optional(number),
    hasDefaultHours: flag,
    weekHours: json<DayHours[]>([]),
    borrowerPickup: flag,
    freeDelivery: flag,
    deliveryMethodIds: json<string[]>([]),
    deliveryFeeUnder25: number,
    deliveryFeeFrom25: number,
    /** Empty for a town that isn't among the market's cities. */
    cityId: text,
    /** As the lender has written it. */
    cityName: text,
    region: text,
    arabicRegion: text,
    street: text,
    building: text,
    zipCode: text,
    /** Empty until the lender of a draft has chosen its place. */
    latitude: text,
    longitude: text,
    featured: flag,
    createdDate: text,
    views: number,
    /** How many rentals have finished, kept with each so that lists can sort by them. */
    timesRented: number,
    /** The average and the count of its reviews, kept with each review so that lists can sort by them. */
    rating: optional(number),
    reviewsCount: number,
    /** What a search looks through, see `wordsOf` in product_lists.ts. */
    searchText: text,
    frozenForever: flag,
    frozenPeriods: json<{ fromDate: string; toDate: string }[]>([]),
  },
  [
    'memberId',
    // All that the usual lists sort and choose by: they never touch the long texts.
    [
      'status',
      'frozenForever',
      'featured',
      'freeDelivery',
      'rating',
      'reviewsCount',
      'pricePerDay',
      'timesRented',
      'views',
      'createdDate',
    ],
  ],
);

export type Product = Row<typeof products>;

/** The categories and subcategories an item stands under, for the lists. One row each. */
export const productCategories = table('productCategories', { productId: text, categoryId: text }, [
  'categoryId',
  'productId',
]);

export const productReviews = table(
  'productReviews',
  {
    /** Shown on the home page. */
    isHighlighted: flag,
    productId: text,
    reviewerId: text,
    orderId: optional(text),
    rating: number,
    review: text,
    arabicReview: text,
    createdDate: text,
  },
  ['productId'],
);

export const memberReviews = table(
  'memberReviews',
  {
    memberId: text,
    reviewerId: text,
    orderId: optional(text),
    rating: number,
    review: text,
    arabicReview: text,
    createdDate: text,
  },
  ['memberId'],
);

/** Riyals for one of the item, as its lender set them. */
export type Prices = Pick<Product, 'pricePerHour' | 'pricePerDay' | 'pricePerWeek' | 'pricePerMonth'>;

export interface RentalFees {
  /** For the renter, all units together. */
  readonly rental: number;
  /** For the lender, all units together, without Zumbal's markup. */
  readonly lenderRental: number;
  /** Kept back from the lender. */
  readonly service: number;
}

export interface Discounts {
  readonly code: string;
  readonly percent: number;
  readonly rental: number;
  readonly delivery: number;
}

export const noDiscounts: Discounts = { code: '', percent: 0, rental: 0, delivery: 0 };

/** What an order costs, as it was agreed: later changes of the item's prices don't touch it. */
export interface OrderFees extends RentalFees {
  readonly prices: Prices;
  /** Per cent on top of the lender's prices. */
  readonly markup: number;
  readonly delivery: number;
  readonly discounts: Discounts;
  readonly securityDeposit: number;
}

export const noFees: OrderFees = {
  rental: 0,
  lenderRental: 0,
  service: 0,
  prices: { pricePerHour: null, pricePerDay: null, pricePerWeek: null, pricePerMonth: null },
  markup: 0,
  delivery: 0,
  discounts: noDiscounts,
  securityDeposit: 0,
};

/** Days or hours that were added to a rental. */
export interface Extension {
  readonly added: Period;
  readonly fees: RentalFees;
  /** The order's own stays as it was agreed. Absent when the extension is paid for like the order. */
  readonly payment?: Pick<Order, 'paymentId' | 'cardId'>;
}

export const orders = table(
  'orders',
  {
    referenceNumber: text,
    productId: text,
    renterId: text,
    lenderId: text,
    status: word<OrderStatus>('draft'),
    quantity: number,
    fromDate: text,
    toDate: text,
    /** Whole hours; none for a rental by the day. */
    fromHour: optional(number),
    toHour: optional(number),
    /** None when the renter fetches the item. */
    deliveryMethodId: optional(text),
    deliveryAddress: json<Address | null>(null),
    savesAddress: flag,
    hasFlexibleTimes: flag,
    receiveTimes: json<HourSlot[]>([]),
    returnTimes: json<HourSlot[]>([]),
    fees: json(noFees),
    paymentId: optional(text),
    cardId: optional(text),
    /** The extensions that the lender has accepted. `askedExtension` waits for an answer. */
    extensions: json<Extension[]>([]),
    askedExtension: json<Extension | null>(null),
    /** The renter says so; the lender hasn't confirmed it yet. */
    isBroughtBack: flag,
    /** The day on which one of them said so first. */
    returnedDate: optional(text),
    /** The lender of a request that has expired has told its renter that they would still say yes. */
    isRenterReminded: flag,
    createdDate: text,
    /** When it reached its status. */
    changedDate: text,
  },
  ['renterId', ['lenderId', 'status'], ['productId', 'status']],
);

export type Order = Row<typeof orders>;

/** What the two members of an order write to each other, and what passes between a member and support. */
export const chatMessages = table(
  'chatMessages',
  {
    orderId: text,
    sourceId: text,
    destinationId: text,
    message: text,
    /** The message in Arabic, where the market or support has written it. */
    arabicMessage: text,
    sentDate: text,
    isRead: flag,
    /** The members who have deleted the conversation since; the other one still has it. */
    deletedBy: json<string[]>([]),
  },
  ['sourceId', 'destinationId'],
);

/** What a member is told of, with their orders for the most part. Its words and buttons are made when it is read. */
export const notifications = table(
  'notifications',
  {
    memberId: text,
    kind: word<NoticeKind>('welcome'),
    orderId: optional(text),
    createdDate: text,
    isSeen: flag,
    /** When the order was to be as the notice was written, whatever became of it. */
    orderPeriod: json<Period | null>(null),
  },
  ['memberId'],
);

/** What a lender complains about, with the keys of the photos. */
export const disputes = table(
  'disputes',
  { orderId: text, reasonId: text, reason: text, photos: json<string[]>([]), createdDate: text },
  ['orderId'],
);

export const memberReports = table('memberReports', {
  memberId: text,
  reporterId: text,
  reasonId: text,
  reason: text,
  createdDate: text,
});

/** Who looked at which item last, for "recently viewed". */
export const productViews = table('productViews', { memberId: text, productId: text, viewedDate: text }, [
  'memberId',
]);

/** The member's wish lists. An item is a favourite while it is in any of them. */
export const collections = table('collections', { memberId: text, name: text, createdDate: text }, [
  'memberId',
]);

export const collectionItems = table(
  'collectionItems',
  { collectionId: text, memberId: text, productId: text, addedDate: text },
  ['collectionId', 'memberId'],
);

/** Mails and SMS that a real back end would have sent. */
export const messagesSent = table('messagesSent', {
  kind: text,
  recipient: text,
  subject: text,
  text,
  code: optional(text),
  link: optional(text),
  sentDate: text,
});

/** Pictures that members uploaded, as base64. */
export const uploads = table('uploads', { mediaType: text, content: text });

/** The cards that members pay with. Nobody keeps a number or a security code: the gateway has them. */
export const paymentCards = table(
  'paymentCards',
  {
    memberId: text,
    customerId: optional(text),
    /** The configured payment type: a card, or the wallet it lies in. */
    cardTypeId: optional(text),
    scheme: text,
    last4: number,
    expiryDate: text,
    isPrimary: flag,
    /** A card has the same one whenever it is entered. */
    fingerprint: text,
    createdDate: text,
  },
  ['memberId'],
);

/** Cards that the gateway has approved for a member and that aren't saved yet. The id is the payment's. */
export const verifiedCards = table('verifiedCards', {
  memberId: text,
  customerId: optional(text),
  scheme: text,
  last4: number,
  expiryDate: text,
  fingerprint: text,
});

/** Where lenders get their money: one account of each kind. */
export const payouts = table(
  'payouts',
  {
    memberId: text,
    /** The id of the configured payout method. */
    type: text,
    fullName: text,
    mobile: text,
    isoCode: optional(text),
    bankName: text,
    swiftNumber: text,
    iban: text,
    username: text,
    customerId: text,
    currency: text,
    isPrimary: flag,
    createdDate: text,
  },
  ['memberId'],
);
