import type { RentalOrder } from '#backend/models/order.ts';
import type { GeocodingResult } from '#backend/models/places.ts';
import type { Page } from '#core/navigation/pages.ts';
import type { MapPoint } from '#places/point.ts';

import type { ChosenExtension } from '../extension/ask_for_extension.ts';
import type { RentalDraft } from './rental_draft.ts';

/**
 * True when a change was saved from this page or from one above it, false when it was given up there. After a mere step
 * back there is no result.
 */
type StepResult = boolean;
type StepPage = Page<{ draft: RentalDraft }, StepResult>;

export type StepPageName =
  | 'RentalRequestScreen'
  | 'RentalPeriodTypeStep'
  | 'RentalDatesSheet'
  | 'RentalPeriodChooser'
  | 'DeliveryMethodStep'
  | 'LocationChooserSheet'
  | 'PickupTimeScreen';

/** The app's list of pages lies below all that is known about orders, so the steps of a request join it from here. */
declare module '#core/navigation/pages.ts' {
  interface Pages {
    /** How many. */
    RentalRequestScreen: StepPage;
    /** For days or for hours. */
    RentalPeriodTypeStep: StepPage;
    RentalDatesSheet: StepPage;
    RentalPeriodChooser: StepPage;
    DeliveryMethodStep: StepPage;
    LocationChooserSheet: StepPage;
    /** The address at the point that was chosen on the map. */
    AddressStep: Page<
      { draft: RentalDraft; point: MapPoint; results: readonly GeocodingResult[] },
      StepResult
    >;
    PickupTimeScreen: StepPage;
    IdProofStep: Page<{ draft: RentalDraft }>;
    OrderSummaryScreen: Page<{ draft: RentalDraft }>;
    /**
     * How a request, or more time for a rental, is paid. It loads the order unless it is opened with it. The result is
     * true when the order has become another one than that, and false when a change or more time was given up.
     */
    PaymentScreen: Page<
      {
        orderId: string;
        order?: RentalOrder;
        stepCount?: number;
        extension?: ChosenExtension;
        /** Changes a request that the lender hasn't accepted, and that can't be paid as before. */
        change?: RentalDraft;
      },
      boolean
    >;
  }
}
