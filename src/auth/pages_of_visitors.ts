import type { PageName } from '#core/navigation/pages.ts';

/** On these somebody joins, signs in or shows who they are. A member has no use for them any more. */
export const pagesOfVisitors: readonly PageName[] = [
  'WelcomeScreen',
  'SignInScreen',
  'ForgotPasswordScreen',
  'ResetPasswordScreen',
  'AccountTypeScreen',
  'CreateAccountScreen',
  'EmailVerificationScreen',
  'MobileNumberScreen',
  'RegistrationOtpScreen',
  'MobileOtpPage',
  'RegistrationTailorScreen',
];
