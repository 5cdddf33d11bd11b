/*
 * Plays restarts, sign-ins and other tabs against unsent values, and checks which text wins: the
 * one in memory or the one in the store. `startAs` stands for a restart, while writing to
 * `keptPrivately` directly stands for another tab. The tests share `question` and that store, so
 * they clear what they leave behind where a later one could meet it.
 */
import { createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test, vi } from 'vitest';

import { Category } from '#backend/models/catalogue.ts';
import * as privateStore from '#platform/private_store.ts';
import { keptPrivately } from '#platform/testing.ts';

import { listOf, orNull, partOf, recordOf } from './blank_form.ts';
import { currentMemberId } from './current_member.ts';
import { resetMember } from './member_reset.ts';
import { renewUnsent, restoreUnsent, unsentChange, unsentValue, useUnsentState } from './unsent.ts';

/**
 * One object serves all members, since its getter looks the name up among the current values each
 * time.
 */
const question = unsentValue('question', '');

/** The app begins anew, with this member or none. */
async function startAs(memberId: string): Promise<void> {
  resetMember();
  // The id comes before the restore, which reads it at once to tell its own keys from those of
  // others.
  currentMemberId.publish(memberId);
  await restoreUnsent();
}

test('what a guest has typed is theirs after they have signed in, and after a restart', async () => {
  await startAs('');
  question.publish('How do I pay?');
  // There is no `resetMember` here, unlike in `startAs`: the app goes on running while the guest
  // signs in.
  currentMemberId.publish('member-layan');
  await restoreUnsent();
  await startAs('member-layan');
  expect(question.value).toBe('How do I pay?');
  question.clear();

  await startAs('');
  question.publish('How do I join?');
  // They sign in in another tab, which has been open since before.
  for (const _tab of ['the other one', 'this one']) {
    // The first pass finds the text under the guest's key, keeps it as "unsent member-layan:
    // question" and forgets the guest's. The second finds it under the member's own key.
    await startAs('member-layan');
    expect(question.value).toBe('How do I join?');
  }
  question.clear();
});

test('what a guest gives up stays with the member who had begun it', async () => {
  await startAs('member-layan');
  question.publish('How do I pay?');
  // Their sign-in has expired, and the field is left with that.
  await startAs('');
  // Clearing forgets the key of whoever is current, here the guest's, so the member's entry stays
  // in the store.
  question.clear();
  currentMemberId.publish('member-layan');
  await restoreUnsent();
  expect(question.value).toBe('How do I pay?');
  // What they give up themselves meanwhile doesn't come back.
  const restored = restoreUnsent();
  // The read has already noted the values from before. Clearing puts a new object in place, which
  // differs from the noted one and so wins over the text that was read.
  question.clear();
  await restored;
  expect(question.value).toBe('');
});

test('what was typed is there again for the same member, and gone for good once somebody else comes', async () => {
  await startAs('member-faisal');
  question.publish('Is it heavy?');
  // For instance in another tab of the same browser.
  await startAs('');
  // A restore for a guest returns before it forgets anything, so the member's entry outlasts it
  // unseen.
  expect(question.value).toBe('');
  question.publish('How do I join?');
  question.clear();
  await startAs('member-faisal');
  expect(question.value).toBe('Is it heavy?');

  // A restore for a member forgets the keys of everybody else, including what member-faisal had
  // typed.
  await startAs('member-noura');
  expect(question.value).toBe('');
  await startAs('member-faisal');
  expect(question.value).toBe('');

  question.publish('Sent');
  question.clear();
  await startAs('member-faisal');
  expect(question.value).toBe('');
});

test('what was changed in another tab is as it is there, whether it was restored or typed in this one', async () => {
  keptPrivately.set('unsent member-faisal: question', 'Is it heavy?');
  await startAs('member-faisal');
  for (const changed of ['Is it light?', 'Is it red?']) {
    // The first round replaces a restored text, the second one typed here: "Is it blue?" was there
    // before the read began, so the store's "Is it red?" wins.
    keptPrivately.set('unsent member-faisal: question', changed);
    await restoreUnsent();
    expect(question.value).toBe(changed);
    question.publish('Is it blue?');
  }
  question.clear();
});

/**
 * The second read is for another name and carries the cleared entry over as the same object, so
 * the first read still finds it changed.
 */
const giveUpAndRenew = (): void => {
  question.clear();
  void renewUnsent('answer');
};

test.each([
  ['what is typed meanwhile', () => question.publish('Is it light?'), 'Is it light?'],
  ['what is given up meanwhile, also when it is read once more', giveUpAndRenew, ''],
  ['who signs in meanwhile', () => (resetMember(), currentMemberId.publish('member-noura')), ''],
])('what other tabs have kept is read too late for %s', async (_what, happen, seen) => {
  keptPrivately.set('unsent member-faisal: question', 'Is it heavy?');
  await startAs('member-faisal');
  const renewed = renewUnsent('question');
  // This has to happen between the start of the read and its end, so the promise is awaited only
  // afterwards.
  happen();
  await renewed;
  expect(question.value).toBe(seen);
  question.clear();
  // In the last row `clear` forgets the key of member-noura, and the one of member-faisal would
  // remain.
  keptPrivately.clear();
});

test('what another tab has changed or sent since is as it is there, also if it was typed in this one', async () => {
  await startAs('member-faisal');
  question.publish('Is it heavy?');
  await renewUnsent('question');
  expect(question.value).toBe('Is it heavy?');
  keptPrivately.set('unsent member-faisal: question', 'Is it light?');
  // Only names that begin with "answer" are taken from the store, so `question` keeps its older
  // text.
  await renewUnsent('answer');
  expect(question.value).toBe('Is it heavy?');
  await renewUnsent('question');
  expect(question.value).toBe('Is it light?');

  // There is no room for it.
  vi.spyOn(privateStore, 'keepPrivately').mockResolvedValueOnce(false);
  // The refused write is remembered, so the store's "Is it light?" doesn't replace this text.
  question.publish('Is it red?');
  await renewUnsent('question');
  expect(question.value).toBe('Is it red?');
  // Then it was sent, and another tab has begun anew.
  question.clear();
  for (const begun of ['Is it', 'Is it blue?']) {
    // The refusal was remembered for "Is it red?", which the cleared value no longer equals, so
    // the store counts again.
    keptPrivately.set('unsent member-faisal: question', begun);
    await renewUnsent('question');
    expect(question.value).toBe(begun);
  }
  keptPrivately.clear();
  // A name that is missing from the store was sent or given up elsewhere, and falls back to its
  // blank.
  await renewUnsent('question');
  expect(question.value).toBe('');
});

test('what was restored stays while the store doesn’t answer any more', async () => {
  keptPrivately.set('unsent member-faisal: question', 'Is it heavy?');
  await startAs('member-faisal');
  // Undefined means no answer, unlike an empty list, which would remove the text.
  vi.spyOn(privateStore, 'readAllPrivately').mockResolvedValueOnce(undefined);
  await restoreUnsent();
  expect(question.value).toBe('Is it heavy?');
  question.clear();
});

test('what an earlier version of the app has kept is filled in at every depth', async () => {
  const photo = new File(['A tent'], 'tent.jpg');
  const blank = {
    ...{ name: '', price: 0, colour: 'red', photos: [] as File[], hours: { from: 9, to: 17 } },
    owner: orNull({ name: '', city: 'Riyadh' }),
    lender: orNull({ name: '', city: 'Riyadh' }),
    tags: listOf({ id: '', name: '' }),
    steps: listOf({ number: 1, changes: partOf({ price: 0, hours: { from: 9, to: 17 } }) }),
    categories: listOf(recordOf(Category)),
  };
  keptPrivately.set('unsent member-faisal: tent', {
    ...{ name: 'Tent', price: 'a lot', photos: [photo], hours: { from: 8 }, lender: { name: 'Noura' } },
    ...{ tags: [{ name: 'Camping' }], steps: [{ changes: { hours: { to: 20 } } }], typedTag: 'Out' },
    categories: [{ id: 'camping', subCategories: [{ id: 'tents' }] }],
  });
  // Nothing keeps the others from being there.
  keptPrivately.set('unsent member-faisal: damaged', 7);
  keptPrivately.set('unsent member-faisal: question', 'Is it heavy?');
  await startAs('member-faisal');
  const tent = unsentValue<object>('tent', blank);
  expect(tent.value).toMatchObject({
    ...{ name: 'Tent', price: 0, colour: 'red', photos: [photo], hours: { from: 8, to: 17 } },
    ...{ owner: null, lender: { name: 'Noura', city: 'Riyadh' }, tags: [{ id: '', name: 'Camping' }] },
    ...{ steps: [{ number: 1, changes: { hours: { from: 9, to: 20 } } }], typedTag: 'Out' },
    categories: [{ id: 'camping', tags: [], subCategories: [{ id: 'tents', hasItems: true }] }],
  });
  // `partOf` leaves a missing field out, but completes one that is there: `hours` gets its `from`.
  expect(tent.value).not.toHaveProperty('steps.0.changes.price');
  // Views follow it by its identity.
  expect(tent.value).toBe(unsentValue<object>('tent', blank).value);
  // A number can't be filled in as an object, so the whole blank takes its place.
  expect(unsentValue('damaged', { name: '' }).value).toEqual({ name: '' });
  expect(question.value).toBe('Is it heavy?');
  expect(unsentValue<object>('never kept', blank).value).toMatchObject({ owner: null, tags: [], steps: [] });
  question.clear();
});

test('a field begins with what was typed there, unless its text was changed elsewhere since', () => {
  let type = (_text: string): void => {};
  const firstText = (saved: string): string =>
    renderToStaticMarkup(
      createElement(() => {
        const [text, change] = useUnsentState('biography', saved);
        type = change;
        return text;
      }),
    );
  expect(firstText('I paint.')).toBe('I paint.');
  // Each render begins with fresh state, so the next one can know this text only from the shared
  // values.
  type('I paint and climb.');
  expect(firstText('I paint.')).toBe('I paint and climb.');
  expect(firstText('I swim.')).toBe('I swim.');
});

test('what was typed over a saved text outlives an update, which may know more or fewer fields', async () => {
  // `over` is the saved value as JSON, hence the quotes within the quotes for a plain text.
  const keep = (name: string, value: unknown, over: string) =>
    keptPrivately.set(`unsent member-faisal: ${name}`, { value, over });
  keep('biography', 'I paint and climb.', '"I paint."');
  keep('name', { first: 'Fahad', title: 'Dr' }, '{"first":"Faisal","title":"","age":7}');
  await startAs('member-faisal');
  expect(unsentChange('biography', 'I paint.').value).toBe('I paint and climb.');
  expect(unsentChange('biography', 'I swim.').value).toBe('I swim.');
  // Only `first` can be compared: `title` is gone, `last` is new, and `age` was a number and is a
  // text now. The saved value serves as the blank form and gives `last`.
  expect(unsentChange('name', { first: 'Faisal', last: 'Al-Harbi', age: '' }).value).toMatchObject({
    ...{ first: 'Fahad', last: 'Al-Harbi' },
  });
  expect(unsentChange('name', { first: 'Saad' }).value).toEqual({ first: 'Saad' });
});
