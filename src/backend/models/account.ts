import { apiReply, bool, bools, dataReply, int, type Of, or, record, text, texts } from './record.ts';

// The account flows spell many keys in lower case that the member record has in camel case.

export const LoginResult = record(
  texts('token', 'firstname', 'lastname', 'email', 'country', 'city', 'language', 'languageid', 'memberId'),
);
export type LoginResult = Of<typeof LoginResult>;

export const LoginResponse = dataReply(LoginResult);

/** "accountType" is the way in which the account that uses the address signs in. */
export const EmailCheck = record({ isAvailable: bool, accountType: text });

export const CheckEmailResponse = dataReply(EmailCheck);

/** Also reads the query of the links in mails that verify an address or reset a password. */
export const VerificationCodes = record({
  ...texts('email', 'firstname', 'lastname', 'corporatename', 'vatnumber'),
  ...texts('emailVerificationCode', 'passwordResetVerificationCode', 'verificationcode'),
});
export type VerificationCodes = Of<typeof VerificationCodes>;

export const VerificationCodesResponse = dataReply(VerificationCodes);

export const RegisteredAccount = record({
  ...texts('token', 'membertype', 'email', 'firstname', 'lastname', 'corporatename', 'vatnumber'),
  ...texts('socialtype', 'socialtoken'),
  recievenewsletter: bool,
  ...texts('mobile', 'mobilecode', 'language'),
  languageid: or(text, 'en'),
  memberId: text,
});

export const RegisterResponse = dataReply(RegisteredAccount);

export const OtpStatus = record({ ...bools('otpSent', 'verified'), ...texts('otpStatus', 'mobile') });

export const OtpResponse = dataReply(OtpStatus);

export const PersonalInfo = record({
  ...texts('token', 'mobileCode', 'mobileCodeIso', 'mobile'),
  ...texts('maritalStatus', 'birthDate', 'gender', 'country', 'city'),
});

export const PersonalInfoResponse = dataReply(PersonalInfo);

export const AppleAccount = record({
  isAvailable: or(bool, true),
  firstName: or(text, ''),
  lastName: or(text, ''),
  email: or(text, ''),
  appleId: or(text, ''),
});

export const AppleDetailsResponse = dataReply(AppleAccount);

export const DeleteAccountResponse = record({ message: text, status: int });

export const UploadedImage = record({ image: text });

export const IdProofUploadResponse = apiReply(UploadedImage);
