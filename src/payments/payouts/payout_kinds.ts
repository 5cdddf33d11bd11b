/*
 * Describes as data what each kind of payout account asks for and how it is presented. PayoutForm
 * builds its inputs from the fields, PayoutKindCard lists an account's values by them, and
 * showPayoutFees takes the fees and the address. payoutKindOf ties a configured method to its
 * entry by the method's word. The table is built at each call, because texts chosen once at import
 * would not follow a change of language.
 */
import type { PayoutMethodOption } from '#backend/models/configuration.ts';
import { convertArabicDigits } from '#core/formatting.ts';
import { pair } from '#core/language.ts';
import { settings } from '#core/settings.ts';

import { formatIban, formatSwift, isIban, isSwift } from './bank_numbers.ts';
import type { PayoutDetails } from './payouts_controller.ts';

/**
 * Both the keys of payoutKinds and the words that a configured method's value is compared with. A
 * word spelled differently from the configuration makes its method disappear from the screen.
 */
export type PayoutKindWord = 'stc_pay' | 'bank_account' | 'payoneer_id';

export interface PayoutField {
  /**
   * The same name reads the value from a stored account, holds it in the form and sends it to the
   * back end.
   */
  name: keyof PayoutDetails;
  label: string;
  hint: string;
  /** "phone" brings its country along; "fixed" can't be changed. */
  input?: 'phone' | 'fixed';
  /** For numbers: how they are written, and what is said when one can't be right. */
  format?: (typed: string) => string;
  /**
   * Gives null for a right text, otherwise the message to show.
   */
  check?: (text: string) => string | null;
}

export interface PayoutKind {
  /**
   * The page that PayoutKindCard pushes for adding and editing.
   */
  page: 'StcPayPayoutForm' | 'BankPayoutForm' | 'PayoneerPayoutForm';
  title: string;
  /** Above the form. */
  subtitle: string;
  /** What a payment costs. */
  fees: string;
  /** Where a lender without an account gets one; it follows the fees. */
  accountsAddress?: string;
  /**
   * Their order is that of the form and of the card. Each of them must be filled before the form
   * can be saved.
   */
  fields: readonly PayoutField[];
}

/**
 * detailsOf writes this into any field whose input is "fixed", whatever the account holds, so
 * another fixed field would get it as well.
 */
export const payoneerCurrency = 'SAR';

/** The kinds of accounts, by the word of the configured payout method, in the language of the moment. */
export function payoutKinds(): Readonly<Record<PayoutKindWord, PayoutKind>> {
  // A format does more than write a value: PayoutForm then also asks for capitals and removes
  // blanks from what is typed. The Payoneer customer ID is treated so although it has no check.
  return {
    stc_pay: {
      page: 'StcPayPayoutForm',
      title: 'STC Pay',
      subtitle: pair('Manage your STC Pay Details', 'أضف بيانات STC Pay الخاصة بك'),
      fees: pair('STC Pay processing fees may be deducted', 'قد يتم خصم رسوم تحويل من قبل اس تي سي باي '),
      fields: [
        {
          name: 'fullName',
          label: pair('Full Name', 'الاسم الكامل'),
          hint: pair('Enter Full Name', 'أدخل الاسم الكامل'),
        },
        {
          name: 'mobile',
          label: pair('Mobile Number', 'رقم الهاتف المحمول'),
          hint: pair('Enter Mobile Number', 'أدخل رقم الهاتف المحمول'),
          input: 'phone',
        },
      ],
    },
    bank_account: {
      page: 'BankPayoutForm',
      title: pair('Bank Account', 'حساب البنك'),
      subtitle: pair('Manage your Bank Account Details', 'أضف تفاصيل حسابك المصرفي'),
      fees: pair(
        'Bank processing fees may be deducted from the withdrawn amount by your bank or any other payment provider',
        'يتم خصم رسوم التحويل المصرفية من المبلغ المحول من قبل البنك الذي تتعامل معه أو أي مزود دفع آخر',
      ),
      fields: [
        {
          name: 'bankName',
          label: pair('Bank Name', 'اسم البنك'),
          hint: pair('Enter Bank Name', 'أدخل اسم البنك'),
        },
        {
          name: 'fullName',
          label: pair('Account Holder Name', 'اسم صاحب الحساب'),
          hint: pair('Enter Account Holder Name', 'أدخل اسم صاحب الحساب'),
        },
        {
          name: 'swiftNumber',
          label: pair('SWIFT Number', 'رقم السويفت'),
          hint: pair('Enter SWIFT Number', 'أدخل رقم السويفت'),
          format: formatSwift,
          // isSwift ignores blanks and case: "njdbsari" passes with its eight characters, while
          // "NJDBSARIX" with nine gets the message.
          check: (text) =>
            isSwift(text)
              ? null
              : pair('This SWIFT number looks incomplete', 'يبدو أن رقم السويفت غير مكتمل'),
        },
        {
          name: 'iban',
          label: pair('IBAN Number', 'رقم الآيبان'),
          hint: pair('Enter IBAN Number', 'أدخل رقم الآيبان'),
          format: formatIban,
          // isIban drops the blanks itself, so the grouped text and the stored one get the same
          // answer. Ending "SA44 2000 0001 2345 6789 1234" in 1243 instead brings the message.
          check: (text) =>
            isIban(text) ? null : pair('This IBAN has a mistake in it', 'يوجد خطأ في رقم الآيبان'),
        },
      ],
    },
    payoneer_id: {
      page: 'PayoneerPayoutForm',
      title: pair('Payoneer', 'رقم Payoneer'),
      subtitle: pair('Manage your Payoneer Details', 'أضف بيانات Payoneer الخاصة بك'),
      fees: pair(
        'When you receive payments from Zumbal to your Payoneer account it’s totally free! Create an account at ',
        'تلقي الايرادات على حساب بايونير  مجاني! أنشئ حسابًا على ',
      ),
      accountsAddress: settings.payoutProviderAccountsUrl,
      fields: [
        {
          name: 'username',
          label: pair('Payoneer Username', 'اسم مستخدم Payoneer'),
          hint: pair('Enter Payoneer Username', 'أدخل اسم مستخدم Payoneer'),
        },
        {
          name: 'customerId',
          label: pair('Payoneer Customer ID', 'رقم عميل Payoneer'),
          hint: pair('Enter Payoneer Customer ID', 'أدخل رقم عميل Payoneer'),
          format: convertArabicDigits,
        },
        {
          name: 'currency',
          label: pair('Currency', 'العملة'),
          hint: pair('Enter Currency', 'أدخل العملة'),
          input: 'fixed',
        },
      ],
    },
  };
}

/** None for a method that this version of the app doesn't know. */
export function payoutKindOf({ value }: PayoutMethodOption): PayoutKind | undefined {
  // Searches the table's own entries, so any value may be asked for: an unknown word, or an
  // inherited name such as "toString", finds nothing.
  return Object.entries(payoutKinds()).find(([word]) => word === value)?.[1];
}
