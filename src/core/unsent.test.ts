import { createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test, vi } from 'vitest';

import { currentMemberId } from './current_member.ts';
import { resetMember } from './member_reset.ts';
import { restoreUnsent, unsentValue, useUnsentState } from './unsent.ts';

vi.mock('#platform/private_store.ts', () => import('#platform/testing.ts'));

const question = unsentValue('question', '');

/** The app begins anew, with this member or none. */
async function startAs(memberId: string): Promise<void> {
  resetMember();
  currentMemberId.publish(memberId);
  await restoreUnsent();
}

test('what a guest has typed is theirs after they have signed in, and after a restart', async () => {
  await startAs('');
  question.publish('How do I pay?');
  currentMemberId.publish('member-layan');
  await restoreUnsent();
  await startAs('member-layan');
  expect(question.value).toBe('How do I pay?');
  question.clear();
});

test('what was typed is there again for the same member, and gone for good once somebody else comes', async () => {
  await startAs('member-faisal');
  question.publish('Is it heavy?');
  // For instance in another tab of the same browser.
  await startAs('');
  expect(question.value).toBe('');
  question.publish('How do I join?');
  question.clear();
  await startAs('member-faisal');
  expect(question.value).toBe('Is it heavy?');

  await startAs('member-noura');
  expect(question.value).toBe('');
  await startAs('member-faisal');
  expect(question.value).toBe('');

  question.publish('Sent');
  question.clear();
  await startAs('member-faisal');
  expect(question.value).toBe('');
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
  type('I paint and climb.');
  expect(firstText('I paint.')).toBe('I paint and climb.');
  expect(firstText('I swim.')).toBe('I swim.');
});
