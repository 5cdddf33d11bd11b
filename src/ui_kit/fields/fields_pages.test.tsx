/*
 * Mounts the fields as a member meets them, and drives them by label, key and tap through the
 * helpers of `#app/testing.tsx`. The fields that are typed into get their value from outside, so
 * small wrappers keep it in state and hand it back; without them typed text wouldn't stay. Most
 * checks read the page's visible text, the focused field's label or the calls of a mock. Steps
 * within a test build on each other: mocks keep counting, so a later number includes the earlier
 * calls.
 */
import { type ReactNode, useState } from 'react';
import { expect, test, vi } from 'vitest';

import { appForTests, press, pressAll, pressKey, see, text, type, valueOf } from '#app/testing.tsx';
import { applyLanguageCode } from '#core/language.ts';

import { AppButton } from '../buttons/AppButton.tsx';
import { AppCheckbox } from './AppCheckbox.tsx';
import { AppFormField, type AppFormFieldProps } from './AppFormField.tsx';
import { AppForm, useFormChecks } from './form_checks.tsx';
import { keepTypingInSight } from './keep_in_sight.ts';
import { LabelledTextField } from './LabelledTextField.tsx';
import { OtpPinField } from './OtpPinField.tsx';
import { PasswordField } from './PasswordField.tsx';
import { phoneNumberOf } from './phone_number.ts';
import { PhoneNumberField } from './PhoneNumberField.tsx';
import { QuantityStepper } from './QuantityStepper.tsx';
import { Slider } from './Slider.tsx';
import { SuggestionSearchField } from './SuggestionSearchField.tsx';

const app = appForTests();

/**
 * Tells which field has the focus by its label, or nothing when the focused element has none. A
 * required field's label reads differently from the `label` it was given: "Name" becomes "NAME*".
 */
const activeField = (): string | null | undefined =>
  (document.activeElement as HTMLInputElement).labels?.[0]?.textContent;

function Field({ start = '', ...field }: Partial<AppFormFieldProps> & { start?: string }): ReactNode {
  const [typed, setTyped] = useState(start);
  // `value` and `onChange` come after the spread, so the state here wins over any that a test
  // passes along. The empty label only serves tests that name none.
  return <AppFormField label="" {...field} value={typed} onChange={setTyped} />;
}

/**
 * The order of the fields matters: the checkbox stands between two text fields so that Enter has
 * something to skip, and "done" on the e-mail lets Enter press JOIN although another field
 * follows.
 */
function JoiningForm({ onSent }: { onSent: () => void }): ReactNode {
  const checks = useFormChecks();
  const [about, setAbout] = useState('');
  return (
    <AppForm checks={checks}>
      <Field label="Name" isRequired validatorType="name" />
      <AppCheckbox label="I have something to lend" value />
      <Field label="E-mail" keyboard="email" validatorType="email" checkTime="whenLeft" action="done" />
      <LabelledTextField
        label="About you"
        maxLines={4}
        value={about}
        onChange={setAbout}
        validate={(words) => (words.includes('@') ? 'No addresses here' : null)}
      />
      <AppButton label="JOIN" submits onPressed={() => checks.pass() && onSent()} />
    </AppForm>
  );
}

test('a form says what is wrong, leads to the first such field, and is sent once all is well', async () => {
  const send = vi.fn();
  await app.show(<JoiningForm onSent={send} />);
  await type('About you', 'noura@zumbal.example');
  // The "@" is already against the rule of this field, but nothing is said before the first
  // attempt to send.
  expect(text()).not.toMatch(/Please|No addresses/);
  await press('JOIN');
  expect(text()).toMatch(/Please enter a name[^]*Please enter your email address[^]*No addresses here/);
  // All three fields are wrong and all three say so, yet the focus goes to the topmost.
  expect(activeField()).toBe('NAME*');

  await type('NAME*', 'Noura');
  await type('About you', 'I lend cameras.');
  await type('E-mail', ' noura@zumbal ');
  expect(text()).toMatch(/E-mail\nPlease enter a valid email address\nAbout you\n/);
  await press('JOIN');
  // The name and the text are right by now, so the e-mail is the first wrong field, and nothing
  // has been sent.
  expect([activeField(), send.mock.calls.length]).toEqual(['E-mail', 0]);
  await type('E-mail', ' noura@zumbal.example ');
  // The spaces around the address are taken off in the field itself, not only for the check.
  expect(valueOf('E-mail')).toBe('noura@zumbal.example');
  await press('JOIN');
  expect(text()).not.toMatch(/Please/);
  expect(send).toHaveBeenCalledOnce();
});

test('the keyboard leads from field to field, over those that it can’t fill, and sends from the last', async () => {
  const send = vi.fn();
  await app.show(<JoiningForm onSent={send} />);
  await type('NAME*', 'Noura', { staysInField: true });
  await pressKey('Enter');
  // "next" passes over the checkbox, because `focusNextField` leaves out what can't be typed into.
  expect(activeField()).toBe('E-mail');
  // Who only passes through hears nothing.
  await type('About you', 'I lend cameras.');
  expect(text()).not.toContain('Please');
  await type('E-mail', 'noura@zumbal.example', { staysInField: true });
  // "done" takes the focus from the input and clicks the form's submitting button, so this goes
  // through `checks.pass()` like a tap on JOIN.
  await pressKey('Enter');
  expect(send).toHaveBeenCalledOnce();
});

test.each<[Partial<AppFormFieldProps>, help: string, directionsInArabic: string]>([
  [{ keyboard: 'email' }, 'email none email next 100', 'rtl ltr'],
  [{ keyboard: 'number', action: 'done' }, 'numeric none off done', 'rtl ltr'],
  [{ capitalize: 'words', hint: 'Riyadh' }, 'text words off next 100 Riyadh', 'rtl rtl'],
  [{ autoComplete: 'new-password' }, 'text none new-password next 100', 'rtl ltr'],
  [{ direction: 'ltr', maxLength: 20 }, 'text none off next 20', 'ltr ltr'],
])('the phone’s keyboard and the line of writing fit what is typed: %o', async (field, help, directions) => {
  const marks = async (start: string, ...names: string[]) => {
    await app.show(<Field {...field} start={start} />);
    const input = document.querySelector('input');
    // An attribute that is absent adds nothing to the line. The number field has neither a maximum
    // length nor a placeholder, so its six questions give four words: "numeric none off done".
    return names.flatMap((name) => input?.getAttribute(name) ?? []).join(' ');
  };
  const asked = ['inputmode', 'autocapitalize', 'autocomplete', 'enterkeyhint', 'maxlength', 'placeholder'];
  expect(await marks('', ...asked)).toBe(help);
  applyLanguageCode('ar');
  // The empty field is asked first, then one that holds "12". "rtl ltr" thus means that an empty
  // e-mail field follows the Arabic page, while its content runs from left to right.
  expect([await marks('', 'dir'), await marks('12', 'dir')].join(' ')).toBe(directions);
});

test('a field that something else fills opens that by a tap and by keys, and others tell what they take', async () => {
  const pick = vi.fn();
  await app.show(
    <>
      <Field label="Region" readOnly onTap={pick} start="Al Olaya" end={<b>▾</b>} />
      <Field label="Fee" unit="SAR" />
      <LabelledTextField
        label="Note"
        hint="A few words"
        maxLines={3}
        maxLength={10}
        isCounted
        value="Tent "
        onChange={pick}
      />
      <PhoneNumberField label="Mobile" value={phoneNumberOf('BH', '36001234')} readOnly />
    </>,
  );
  expect(document.querySelector('textarea')).toMatchObject({ placeholder: 'A few words', maxLength: 10 });
  await press('Region');
  (document.activeElement as HTMLElement).blur();
  document.querySelector('input')?.focus();
  for (const key of ['Enter', ' ', 'x']) await pressKey(key);
  // The tap, Enter and the space make three. Neither the focus nor the "x" opens anything.
  expect(pick).toHaveBeenCalledTimes(3);
  // "Tent " has five characters but counts as four, as the space at its end is left out. The ✗
  // marks a disabled button: a read-only number keeps its country too. What stands in an input
  // isn't part of this text.
  expect(text()).toBe(
    'Region\n▾\nFee\nSAR\nNote\nTent\nTent\n(4/10)\nMOBILE*\n✗ [Country: Bahrain +973]\n+973',
  );
});

test('a mobile number is judged by its country, and begins anew with another one', async () => {
  function Mobile(): ReactNode {
    const [phone, setPhone] = useState(phoneNumberOf());
    return <PhoneNumberField label="Mobile" value={phone} onChange={setPhone} />;
  }
  await app.show(<Mobile />);
  await type('MOBILE*', '+966 55 123');
  await see('Invalid Mobile Number');
  // The dial code and the spaces are dropped when a whole number is typed or pasted; what remains
  // is too short for Saudi Arabia.
  expect(valueOf('MOBILE*')).toBe('55123');

  await press('Country: Saudi Arabia +966');
  expect(await see('Search')).toContain('✓\nSaudi Arabia\n+966');
  await type('Search', 'Atlantis');
  await see('No country found.');
  await pressAll('Close', 'Country: Saudi Arabia +966');
  await type('Search', 'bahr');
  const flag = () => document.querySelector('img')?.src;
  await press('Bahrain');
  expect(await see('Country: Bahrain +973')).not.toContain('Invalid');
  // The picker answers through a promise, so the focus, the flag and the emptied number are waited
  // for instead of read at once.
  await expect.poll(activeField).toBe('MOBILE*');
  await expect.poll(flag).toContain('BH.svg');
  await expect.poll(() => valueOf('MOBILE*')).toBe('');
  await type('MOBILE*', '36001234');
  expect(text()).not.toContain('Invalid');
  // Who has only looked at the list loses nothing.
  await pressAll('Country: Bahrain +973', 'Bahrain');
  await expect.poll(() => valueOf('MOBILE*')).toBe('36001234');
});

test('a code is taken as soon as it is whole, in the digits of either language', async () => {
  const take = vi.fn();
  function Code(): ReactNode {
    const [code, setCode] = useState('');
    return <OtpPinField length={4} value={code} onChange={setCode} onCompleted={take} takesFocus />;
  }
  await app.show(<Code />);
  expect(document.activeElement?.getAttribute('autocomplete')).toBe('one-time-code');
  await type('Verification code', '١٢٣');
  // Three digits of four appear in Latin form, and the code isn't reported yet.
  expect([text(), take.mock.calls]).toEqual([expect.stringMatching(/^1\n2\n3\n/), []]);
  await type('Verification code', '1234');
  await type('Verification code', '1235');
  // A corrected code is reported again: changing the last digit gives a second call.
  expect(take.mock.calls).toEqual([['1234'], ['1235']]);
  // WebKit tells of no end when the page itself takes the focus away.
  document.querySelector('input')?.dispatchEvent(new Event('compositionstart', { bubbles: true }));
  await type('Verification code', '١٢');
  // The unfinished composition mustn't hold up what is typed next: ١٢ still arrives as 12.
  expect(valueOf('Verification code')).toBe('12');
});

test('a password can be looked at, and a full field tells that there is no more room', async () => {
  function Password(): ReactNode {
    const [password, setPassword] = useState('');
    return (
      <PasswordField label="Password" autoComplete="new-password" value={password} onChange={setPassword} />
    );
  }
  await app.show(<Password />);
  await type('Password', 'Tovark2026');
  const kindAfter = async (button: string) => {
    await press(button);
    return document.querySelector('input')?.type;
  };
  expect([await kindAfter('Show password'), await kindAfter('Hide password')]).toEqual(['text', 'password']);
  // Ten characters are far from the limit of 100, so no count is shown; it appears once the field
  // is full.
  expect(text()).not.toContain('/100');
  await type('Password', 'x'.repeat(100));
  await see('(100/100)');
});

test('what a search proposes can be chosen by keys, and what was typed can be meant as it is', async () => {
  const [pick, submit] = [vi.fn(), vi.fn()];
  const lenses = ['Macro lens', 'Wide lens', 'Zoom lens'].map((name) => ({ name }));
  function Search(): ReactNode {
    const [typed, setTyped] = useState('');
    const source = async (words: string) => lenses.filter(({ name }) => name.includes(words));
    return (
      <SuggestionSearchField
        hint="Find a lens"
        value={typed}
        onChange={setTyped}
        source={source}
        onPicked={pick}
        onSubmit={submit}
      />
    );
  }
  await app.show(<Search />);
  await pressKey('Enter');
  const search = (words: string) => type('Find a lens', words, { staysInField: true });
  await search('lens');
  await see('Wide lens');
  // The mark starts at -1, before the first entry, and goes round at the ends: down to 0 and 1, up
  // to 0, then from 0 to 2, and up to 1. Enter therefore picks "Wide lens".
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowUp', 'ArrowUp', 'ArrowUp', 'Enter']) await pressKey(key);
  expect([pick.mock.calls, valueOf('Find a lens')]).toEqual([[[lenses[1]]], 'Wide lens']);
  // Picking clears the search, so the other proposals are gone as well.
  expect(text()).not.toContain('Zoom lens');

  await search('lens');
  await press('Zoom lens');
  expect(pick).toHaveBeenLastCalledWith(lenses[2]);
  // Who types on after all means that.
  await search('lens');
  await see('Wide lens');
  await pressKey('ArrowDown');
  // Typing takes the mark off the entry chosen by the arrow key. Otherwise the Enter below would
  // pick "Zoom lens" instead of submitting "Zoom".
  await search('Zoom');
  await see('Zoom lens');
  await pressKey('Enter');
  expect([submit.mock.calls.length, valueOf('Find a lens')]).toEqual([1, 'Zoom']);
  expect(text()).not.toContain('Zoom lens');
  await search('tent');
  await see('No matching items.');
  await search('  ');
  await pressKey('Enter');
  // Still the one call from before: text made only of spaces isn't submitted.
  expect(submit).toHaveBeenCalledOnce();
  await search('lens');
  await see('Wide lens');
  // A screen reader takes the focus there, and chooses after that.
  document.querySelector<HTMLElement>('[role="option"]')?.focus();
  // The focus has moved to an entry inside the field's own element, so the list stays open.
  await see('Wide lens');
  await type('Find a lens', 'len');
  // "len" fits all three lenses, but this time the focus leaves the field, and that closes the
  // list.
  expect(text()).not.toContain('Wide lens');
});

test('a number stays between its ends', async () => {
  const release = vi.fn();
  function Numbers(): ReactNode {
    const [count, setCount] = useState(1);
    const [distance, setDistance] = useState(1);
    return (
      <>
        <QuantityStepper value={count} most={2} onChange={setCount} />
        <Slider
          label="Distance"
          least={1}
          most={100}
          value={distance}
          valueText={`${distance} km`}
          onChange={setDistance}
          onRelease={release}
        />
      </>
    );
  }
  await app.show(<Numbers />);
  // At 1 there is no less, and at `most`, here 2, no more: the button that would pass the end is
  // disabled.
  expect(text()).toMatch(/^✗ \[Less\]\n1\n\[More\]/);
  await press('More');
  expect(text()).toMatch(/^\[Less\]\n2\n✗ \[More\]/);
  await press('Less');
  expect(text()).toMatch(/^✗ \[Less\]\n1/);

  await type('Distance', '15', { staysInField: true });
  await see('15 km');
  const slider = document.querySelector('input');
  const marks = ['min', 'max', 'step', 'value', 'aria-valuetext'].map((name) => slider?.getAttribute(name));
  // The slider sets no `step` attribute; a range input then goes by whole numbers from its `min`.
  expect(marks).toEqual(['1', '100', null, '15', '15 km']);
  // A screen reader sets it without a key to let go of. A key that moves nothing isn't about it.
  expect(release).toHaveBeenCalledOnce();
  await pressKey('Tab');
  expect(release).toHaveBeenCalledOnce();
});

test('a keyboard hides no field that is typed into, and two fingers that zoom lead nobody back to it', () => {
  const viewport = Object.assign(new EventTarget(), { height: 844, scale: 1 });
  vi.stubGlobal('visualViewport', viewport);
  const field = document.createElement('input');
  document.body.append(field);
  field.focus();
  const reveal = vi.spyOn(field, 'scrollIntoView');
  const stop = keepTypingInSight();
  // Gives the count of all reveals so far, not those of this one change.
  const resize = (height: number, scale = 1): number => {
    Object.assign(viewport, { height, scale }).dispatchEvent(new Event('resize'));
    return reveal.mock.calls.length;
  };
  // Zooming to twice the size halves the height to 422 without a keyboard, and going back to 844
  // only makes room: no reveal. At scale 1, the drop from 844 to 544 brings the field into view
  // once; the return to 844 adds nothing.
  expect([resize(422, 2), resize(844), resize(544), resize(844)]).toEqual([0, 0, 1, 1]);
  stop();
  field.remove();
});
