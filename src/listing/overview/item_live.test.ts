import { afterEach, expect, test } from 'vitest';

import { closeEverything, goBack, replaceAllPages } from '#core/navigation/navigation.ts';
import { openOverlays } from '#core/navigation/stack.ts';
import { answerRequestsWith } from '#platform/http.ts';

import { emptyForm } from '../add_item_form.ts';
import { addItemForm } from '../current_listing.ts';
import { showItemLive } from './ItemLiveSheet.tsx';

afterEach(() => {
  closeEverything();
  answerRequestsWith();
});

test.each([
  [true, ['{"productId":"tent","dateRange":null,"unfreezeAll":true}']],
  [undefined, []],
])(
  'an item that was frozen for ever is unfrozen after its change if its lender says so: %s',
  async (answer, sent) => {
    replaceAllPages('MainShell');
    const asked: string[] = [];
    answerRequestsWith(async ({ body = '' }) => {
      asked.push(body);
      return { status: 200, headers: {}, body: '{"status":200}' };
    });
    addItemForm.publish({ ...emptyForm, id: 'tent', isFrozenForever: true });
    const ended = showItemLive();
    goBack(answer);
    // It is live only then.
    if (answer) await expect.poll(() => openOverlays().map(({ kind }) => kind)).toEqual(['sheet']);
    closeEverything();
    await ended;
    expect(asked).toEqual(sent);
  },
);
