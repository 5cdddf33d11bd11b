/*
 * Draws the page on which a lender types the details of one payout account, as three pages that
 * differ only in their kind word. The word picks the texts and fields from payoutKinds; the typed
 * values live in one unsent record, into which each field merges its own changes. Saving runs the
 * form checks, sends PayoutSubmitted to payoutsController and, once that succeeds, forgets the
 * record, tells the member and goes back to PayoutMethodsScreen. A failure is shown and leaves the
 * page and what was typed as they are.
 */
import ChevronDown from 'lucide-react/icons/chevron-down';
import type { ReactNode } from 'react';

import type { LenderPayout } from '#backend/models/collections.ts';
import { pair } from '#core/language.ts';
import { isStillThereAfter, popUntilRouteNamed } from '#core/navigation/navigation.ts';
import { useUnsentState } from '#core/unsent.ts';
import { showFailure, showMessageSheet, whileLoading } from '#ui_kit/feedback/feedback.tsx';
import { AppFormField } from '#ui_kit/fields/AppFormField.tsx';
import { useFormChecks } from '#ui_kit/fields/form_checks.tsx';
import { PageForm } from '#ui_kit/fields/PageForm.tsx';
import { phoneNumberOf } from '#ui_kit/fields/phone_number.ts';
import { PhoneNumberField } from '#ui_kit/fields/PhoneNumberField.tsx';
import { BottomButton } from '#ui_kit/frames/BottomBar.tsx';
import { PageAppBar } from '#ui_kit/frames/PageAppBar.tsx';

import { payoneerCurrency, payoutKinds, type PayoutField, type PayoutKindWord } from './payout_kinds.ts';
import { payoutsController, type PayoutDetails } from './payouts_controller.ts';

interface PayoutPageProps {
  /** The configured payout method's. */
  id: string | null;
  /** The account that is changed; none while one is added. */
  payoutItem?: LenderPayout;
}

/**
 * Made once, when the module loads. Calling pageOf while rendering would give React a new
 * component type each time, and the form would be mounted anew.
 */
export const StcPayPayoutForm = pageOf('stc_pay');
export const BankPayoutForm = pageOf('bank_account');
export const PayoneerPayoutForm = pageOf('payoneer_id');

function pageOf(kindWord: PayoutKindWord): (props: PayoutPageProps) => ReactNode {
  return (props) => <PayoutForm {...props} kindWord={kindWord} />;
}

/** Takes the details of one account. Saving one that exists changes it. */
function PayoutForm({ id, payoutItem, kindWord }: PayoutPageProps & { kindWord: PayoutKindWord }): ReactNode {
  const { title, subtitle, fields } = payoutKinds()[kindWord];
  const checks = useFormChecks();
  // The key holds the kind and not the account, so adding an account and changing one of the same
  // kind share a key.
  const [details, setDetails, forget] = useUnsentState(`payout ${kindWord}`, detailsOf(payoutItem, fields));
  // Only looks for something in each field: "SA44" as an IBAN already enables the button, and save
  // leaves the rest to the form checks. The fixed currency is filled from the start, so it never
  // holds the button back.
  const canSave = fields.every(({ name }) => details[name]);

  async function save(): Promise<void> {
    if (!checks.pass()) return;
    const saving = payoutsController.add({ type: 'PayoutSubmitted', methodId: id, details });
    const saved = await whileLoading(saving);
    if (saved.type === 'PayoutsFailed') {
      void showFailure(saved.message);
    } else {
      // Comes before the wait for the sheet, so that details already saved don't stay behind as
      // unsent if the member leaves while it is open.
      forget();
      // The sheet has to be done before the pages are popped, and they are popped only if this one
      // is still there; otherwise the pop would act on wherever the member has gone.
      if (await isStillThereAfter(tellSaved(title))) popUntilRouteNamed('PayoutMethodsScreen');
    }
  }

  return (
    <PageAppBar
      title={title}
      subtitle={subtitle}
      footer={
        <BottomButton
          commits
          label={pair('Save Payment Details', 'حفظ تفاصيل الدفع')}
          onPressed={canSave ? () => void save() : undefined}
        />
      }
    >
      <PageForm checks={checks}>
        {fields.map((field) => (
          <DetailField
            key={field.name}
            field={field}
            details={details}
            onChange={(changes) => setDetails({ ...details, ...changes })}
          />
        ))}
      </PageForm>
    </PageAppBar>
  );
}

interface DetailFieldProps {
  field: PayoutField;
  details: PayoutDetails;
  onChange: (changes: PayoutDetails) => void;
}

function DetailField({ field, details, onChange }: DetailFieldProps): ReactNode {
  const { name, label, hint, input, format, check } = field;
  const value = details[name] ?? '';
  // A phone field reports two entries in one change, the number under its own name and the country
  // under isoCode. Two separate calls would each spread the same old details, and the second would
  // undo the first.
  if (input === 'phone') {
    return (
      <PhoneNumberField
        label={label}
        hint={hint}
        value={phoneNumberOf(details.isoCode, value)}
        onChange={({ number, isoCode }) => onChange({ [name]: number, isoCode })}
      />
    );
  }
  // A format means a number: capitals, and no limit of 50. The bank formats cut the length
  // themselves, and a limit here would count blanks too: an IBAN of 34 characters is shown with
  // 42.
  return (
    <AppFormField
      isRequired
      label={label}
      hint={hint}
      capitalize={format ? 'characters' : 'words'}
      format={format}
      maxLength={format ? undefined : 50}
      validate={check}
      checkTime="whenLeft"
      readOnly={input === 'fixed'}
      end={input === 'fixed' ? <ChevronDown size="20rem" aria-hidden /> : undefined}
      value={format?.(value) ?? value}
      // The blanks of a bank number are there for reading only.
      onChange={(typed) => onChange({ [name]: format ? typed.replaceAll(' ', '') : typed })}
    />
  );
}

/**
 * Copies only the fields of this kind, so the account's id and primary mark don't get into what is
 * sent. What is missing becomes an empty string, which canSave counts as not filled.
 */
function detailsOf(account: LenderPayout | undefined, fields: readonly PayoutField[]): PayoutDetails {
  const details: PayoutDetails = {};
  for (const { name, input } of fields) {
    details[name] = input === 'fixed' ? payoneerCurrency : (account?.[name] ?? '');
    // The country has no field of its own in the list, so it is set along with the phone, also
    // when there is no account yet.
    if (input === 'phone') details.isoCode = phoneNumberOf(account?.isoCode).isoCode;
  }
  return details;
}

function tellSaved(title: string): Promise<void> {
  return showMessageSheet({
    iconAsset: 'icons/ic_payout',
    iconSize: 56,
    title,
    description: pair('Your payout details have been saved', 'تم حفظ تفاصيل الدفع الخاص بك'),
    buttonLabel: pair('Ok', 'تم'),
  });
}
