import { apiReply, bool, bools, dataReply, int, type Of, or, record, text, texts } from './record.ts';

// The account flows spell many keys in lower case that the member record has in camel case.

export const LoginResult = record(
  texts('token', 'firstname', 'lastname', 'email', 'country', 'city', 'language', 'languageid', 'memberId'),
);
export type LoginResult = Of<typeof LoginResult>;

export const LoginResponse = dataReply(LoginResult);
export type LoginResponse = Of<typeof LoginResponse>;

/** "accountType" is the way in which the account that uses the address signs in. */
export const EmailCheck = record({ isAvailable: bool, accountType: text });
export type EmailCheck = Of<typeof EmailCheck>;

export const CheckEmailResponse = dataReply(EmailCheck);
export type CheckEmailResponse = Of<typeof CheckEmailResponse>;

/** Also reads the query of the links in mails that verify an address or reset a password. */
export const VerificationCodes = record({
  ...texts('email', 'firstname', 'lastname', 'corporatename', 'vatnumber'),
  ...texts('emailVerificationCode', 'passwordResetVerificationCode', 'verificationcode'),
});
export type VerificationCodes = Of<typeof VerificationCodes>;

export const VerificationCodesResponse = dataReply(VerificationCodes);
export type VerificationCodesResponse = Of<typeof VerificationCodesResponse>;

export const RegisteredAccount = record({
  ...texts('token', 'membertype', 'email', 'firstname', 'lastname', 'corporatename', 'vatnumber'),
  ...texts('socialtype', 'socialtoken'),
  recievenewsletter: bool,
  ...texts('mobile', 'mobilecode', 'language'),
  languageid: or(text, 'en'),
  memberId: text,
});
export type RegisteredAccount = Of<typeof RegisteredAccount>;

export const RegisterResponse = dataReply(RegisteredAccount);
export type RegisterResponse = Of<typeof RegisterResponse>;

export const OtpStatus = record({ ...bools('otpSent', 'verified'), ...texts('otpStatus', 'mobile') });
export type OtpStatus = Of<typeof OtpStatus>;

export const OtpResponse = dataReply(OtpStatus);
export type OtpResponse = Of<typeof OtpResponse>;

export const PersonalInfo = record({
  ...texts('token', 'mobileCode', 'mobileCodeIso', 'mobile'),
  ...texts('maritalStatus', 'birthDate', 'gender', 'country', 'city'),
});
export type PersonalInfo = Of<typeof PersonalInfo>;

export const PersonalInfoResponse = dataReply(PersonalInfo);
export type PersonalInfoResponse = Of<typeof PersonalInfoResponse>;

export const AppleAccount = record({
  isAvailable: or(bool, true),
  firstName: or(text, ''),
  lastName: or(text, ''),
  email: or(text, ''),
  appleId: or(text, ''),
});
export type AppleAccount = Of<typeof AppleAccount>;

export const AppleDetailsResponse = dataReply(AppleAccount);
export type AppleDetailsResponse = Of<typeof AppleDetailsResponse>;

export const DeleteAccountResponse = record({ message: text, status: int });
export type DeleteAccountResponse = Of<typeof DeleteAccountResponse>;

export const UploadedImage = record({ image: text });
export type UploadedImage = Of<typeof UploadedImage>;

export const IdProofUploadResponse = apiReply(UploadedImage);
export type IdProofUploadResponse = Of<typeof IdProofUploadResponse>;
