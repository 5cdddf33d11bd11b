import { ObservableValue } from './observable.ts';

/** Whether a hint is still to be shown. It stays answered on this device, whoever signs in next. */
export const homeCoachMarksFlag = new ObservableValue<boolean>();
export const availabilityCoachMarksFlag = new ObservableValue<boolean>();
export const tipsCoachMarksFlag = new ObservableValue<boolean>();
