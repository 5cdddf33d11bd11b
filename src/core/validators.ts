/*
 * Turns the text of a form field into the message to show under it, or null. `validateField` looks
 * the type up in a table of functions, some of which are also exported for direct use. They check
 * for an empty text first where it has a message of its own, then for length or form. Messages are
 * chosen by `pair` during the call, so they follow a change of language.
 */
import { pair } from './language.ts';

export type ValidatorType =
  | 'email'
  | 'password'
  | 'name'
  | 'companyName'
  | 'vat'
  | 'itemName'
  | 'itemDesc'
  | 'validNumber'
  | 'rangeFee'
  | 'securityDeposit'
  | 'password2';

type Validator = (text: string) => string | null;

/** The message to show under a field, or null when its text is valid. A field without a type accepts anything. */
export function validateField(
  type: ValidatorType | null | undefined,
  text: string | null | undefined,
): string | null {
  // A missing text is checked as an empty one, so it gets the message for an empty field.
  return type ? validators[type](text ?? '') : null;
}

/**
 * The `Record` type demands an entry for each `ValidatorType`, so a new type doesn't compile
 * without its function.
 */
const validators: Record<ValidatorType, Validator> = {
  email: validateEmail,
  password: validatePassword,
  name: validateName,
  companyName: validateCompanyName,
  vat: validateVatNumber,
  itemName: validateItemTitle,
  itemDesc: validateItemDescription,
  validNumber: validateNumber,
  rangeFee: validateFee,
  securityDeposit: validateDigits,
  password2: validateSecondPassword,
};

function validateEmail(text: string): string | null {
  if (text === '') return pair('Please enter your email address', 'الرجاء إدخال البريد الإلكتروني');
  if (!isMailAddress(text))
    return pair('Please enter a valid email address', 'يرجى إدخال بريد إلكتروني صالح');
  return null;
}

/** For a new password. */
export function validatePassword(text: string): string | null {
  return validatePasswordLength(text, 8);
}

/** For signing in: members from before today's minimum have shorter passwords. */
function validateSecondPassword(text: string): string | null {
  return validatePasswordLength(text, 6);
}

function validatePasswordLength(text: string, minimum: number): string | null {
  if (text === '') return pair('Please enter a password', 'الرجاء إدخال كلمة المرور');
  // Nothing is trimmed: spaces count as characters of a password.
  if (text.length < minimum) {
    return pair(
      'Please enter a password of minimum 8 characters long',
      'الرجاء إدخال كلمة مرور لا تقل عن 8 أحرف',
    );
  }
  return null;
}

/** Of a person: some have a single letter. */
function validateName(text: string): string | null {
  return text.trim() === '' ? pair('Please enter a name', 'الرجاء إدخال اسم') : null;
}

function validateCompanyName(text: string): string | null {
  // Only a single character is caught here. An empty name goes on to `validateName`, which asks
  // for one.
  if (text.trim().length === 1) return pair('The name is too short', 'الاسم قصير جدا');
  return validateName(text);
}

function validateVatNumber(text: string): string | null {
  if (text === '') return pair('Please enter a VAT number', 'الرجاء إدخال رقم الضريبي');
  if (text.length < 3) return pair('The number is too short', 'الرقم قصير جدا');
  return null;
}

export function validateItemTitle(text: string): string | null {
  if (text === '') return pair('Please give your item a name', 'الرجاء ادخال اسم الغرض');
  // Spaces alone aren't the empty text above: "   " is trimmed to length 0 and is too short.
  if (text.trim().length < 3) return pair('Title is too short', 'العنوان قصير جدًا');
  return null;
}

export function validateItemDescription(text: string): string | null {
  if (text === '') return pair('Please enter the item description', 'الرجاء ادخال مواصفات الغرض');
  if (text.trim().length < 10) return pair('Description is too short', 'الوصف قصير جدًا');
  return null;
}

/** An amount of at least 1. Not for bank numbers, which hold letters. */
export function validateNumber(text: string): string | null {
  const number = readDecimal(text);
  return number === null || number < 1 ? pair('Please enter a valid number', 'الرجاء ادخال رقم صحيح') : null;
}

/** English in both languages. */
export function validateFee(text: string): string | null {
  if (text === '') return 'Please enter a fee';
  if (text === '0' || text === '0.0') return 'Please enter a fee that is not 0';
  return null;
}

function validateDigits(text: string): string | null {
  if (text === '') return pair('Please enter a number', 'من فضلك أدخل رقما صالحا');
  // This catches 0 as well as null, so "0000000" gets this message and not the one about its
  // length.
  if (!readDecimal(text)) return pair('Please enter a valid number', 'من فضلك أدخل رقما صالحا');
  if (text.length > 6) return pair('Maximum allowed digits is 6', 'الحد الأقصى للأرقام المسموح بها هو 6 أرقام');
  return null;
}

/** Null for what isn't a decimal number. `Number` alone takes "" for 0 and "0x10" for 16. */
function readDecimal(text: string): number | null {
  // A digit is required: "5." and ".5" pass, "." doesn't. `Number` ignores spaces around the text
  // itself, so " 1.5 " gives 1.5.
  return /^[+-]?(\d+\.?\d*|\.\d+)$/.test(text.trim()) ? Number(text) : null;
}

/**
 * Dots stand only between two atoms, so "sara..h" fails. Letters of any script pass, with their
 * combining marks.
 */
const atoms = /^[\p{L}\p{M}\p{N}!#$%&'*+/=?^_`{|}~-]+(\.[\p{L}\p{M}\p{N}!#$%&'*+/=?^_`{|}~-]+)*$/u;
const quotedText = /^"([^"\\\r\n]|\\.)*"$/;
/**
 * Needs at least one dot, and no label begins or ends with a hyphen. The lookahead refuses a last
 * label of digits alone, as in "example.123".
 */
const domain =
  /^([\p{L}\p{N}]([\p{L}\p{M}\p{N}-]*[\p{L}\p{M}\p{N}])?\.)+(?!\d+$)[\p{L}\p{N}]([\p{L}\p{M}\p{N}-]*[\p{L}\p{M}\p{N}])?$/u;
const addressLiteral = /^\[(\d{1,3}(\.\d{1,3}){3}|IPv6:[\da-f:.]+)\]$/i;

function isMailAddress(text: string): boolean {
  // The last "@" divides the address, since a quoted local part may hold one itself. Without any,
  // `at` is -1 and fails the check below, as does 0 for an empty local part.
  const at = text.lastIndexOf('@');
  const [local, host] = [text.slice(0, at), text.slice(at + 1)];
  return (
    at > 0 &&
    text.length < 255 &&
    local.length <= 64 &&
    (atoms.test(local) || quotedText.test(local)) &&
    (domain.test(host) || addressLiteral.test(host))
  );
}
