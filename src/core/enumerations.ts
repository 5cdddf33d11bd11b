/** The closed sets of choices that several features share. The words are the app's own unless said otherwise. */

export type MemberType = 'individual' | 'corporate';

/** How a member signs in or registers; the back end knows each by its word in `socialTypeWords`. */
export type SocialType = 'email' | 'google' | 'facebook' | 'apple';

export const socialTypeWords: Record<SocialType, string> = {
  email: 'Email',
  google: 'Google',
  facebook: 'Facebook',
  apple: 'Apple',
};

/** Which page of the rental request an edit of an order opens. */
export type EditType = 'rentalDaysEdit' | 'qtyEdit' | 'deliveryMethodEdit' | 'addressEdit' | 'pickUpTimeEdit';

/** What two members agree on with an order. The total follows. */
export type Term = 'period' | 'extension' | 'quantity' | 'receiving' | 'returning' | 'delivery' | 'total';

/** Where a tap on a push leads. The back end writes "NotificationType." before the word. */
export type NotificationType =
  | 'orderDetails'
  | 'addPayoutDetails'
  | 'reviewMember'
  | 'reviewItem'
  | 'changePassword'
  | 'messages';

/** The buttons that a notification can carry. The back end sends these very words. */
export const lenderActions = [
  'AcceptOrder',
  'RejectOrder',
  'SendNotification',
  'AddPayOut',
  'AcceptExtension',
  'RejectExtension',
  'ViewDetails',
  'SendMessage',
  'ConfirmReturn',
  'GetLenderReview',
  'GetProductReview',
  'ReviewMember',
  'ViewTips',
] as const;
export type LenderActions = (typeof lenderActions)[number];

export const borrowerActions = [
  'ViewRequest',
  'SendMessage',
  'GetProducts',
  'CheckAvailability',
  'Reorder',
  'ContactSupport',
  'ContactUs',
  'RateAndReview',
  'QRCode',
  'ConfirmReturn',
  'ReviewLender',
  'GetLenderReview',
  'ViewTips',
] as const;
export type BorrowerActions = (typeof borrowerActions)[number];

/** The action that a notification's word means, in whatever letter case; an unknown word means none. */
export function findAction<Action extends string>(
  actions: readonly Action[],
  word: string | null | undefined,
): Action | undefined {
  return actions.find((action) => action.toLowerCase() === word?.toLowerCase());
}
