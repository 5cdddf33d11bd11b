/** How a renter pays for an order or for its extension: what "Reserve" sends. There is none until they have chosen. */
export interface PaymentChoice {
  /** The id of the configured payment method: online, or cash on delivery. */
  readonly chosenPaymentMethodId: string | null;
  /** The saved card; cash on delivery leaves the one that was chosen before. */
  readonly chosenCardId: string | null;
}
