/*
 * Drives the controller of the listing form from first step to publishing and checks three things:
 * the state it returns, the form it leaves behind and the rows in the test back end's store. The
 * helpers at the top turn answers into events; the tests add them in sequence and then read the
 * form through currentForm and the store through itemsCalled or find. The form, the signed-in
 * member and the back end are shared by the whole module, so a test begins with a form reset or by
 * opening an item. Broken connections are queued with failNext before the event that should meet
 * them, and a second device is played by writing straight to the store.
 */
import { readFileSync } from 'node:fs';

import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { Category } from '#backend/models/catalogue.ts';
import { currentMember } from '#core/current_member.ts';
import { applyLanguageCode } from '#core/language.ts';
import { configurationController } from '#home/configuration_controller.ts';
import { unpublishController } from '#items/edit_listing.ts';
import { newItemId } from '#items/new_listing.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { answerRequestsWith, type HttpRequest } from '#platform/http.ts';

import { products } from '../../local_backend/tables.ts';
import { backendForTests } from '../../local_backend/testing.ts';
import { addItemController } from './add_item_controller.ts';
import { type FormChanges, type StepNumber } from './add_item_form.ts';
import { nextToDo } from './add_item_steps.ts';
import { addItemForm, changeStep, currentForm, unconfirmedChanges } from './current_listing.ts';
import { forgetUnsavedChanges, goOnWithNewListing } from './drafts/unsaved_listings.ts';
import { unsavedParts } from './listing_parts.ts';
import { largeItemCategoryId } from './steps/category/category_rules.ts';
import { isInBothLanguages } from './steps/description/translation.ts';
import { chooseSchedule, noAvailability } from './steps/hours/hourly_availability.ts';

const backend = backendForTests();
/**
 * These are filled in beforeAll, so answers may be called inside tests and hooks but not in a
 * test.each table, which is evaluated earlier, when cameras is still undefined.
 */
let cameras: Category;
let vehicles: Category;

beforeAll(async () => {
  await configurationController.add({ type: 'ConfigurationRequested' });
  const answer = await callBackend('getAllCategories');
  // Any answer other than 'done' gives an empty list here, which would leave both categories
  // undefined; the casts below only satisfy the type checker.
  const categories = (answer.kind === 'done' && answer.data?.categoriesList) || [];
  cameras = categories[0] as Category;
  vehicles = categories.find(({ id }) => id === largeItemCategoryId) as Category;
});
// The arrow returns the promise, so Vitest waits for the sign-in before a test starts. The hooks
// nested in describe blocks run after this one and can rely on the member.
beforeEach(() => signIn());

/**
 * The caller has to be set first, because the request for the user's info is answered for whoever
 * is calling at that moment.
 */
async function signIn(): Promise<void> {
  backend.callAs('noura');
  await userInfoController.add({ type: 'UserInfoRequested' });
}

/**
 * The path is relative to the working directory, so the tests have to be run from the project
 * root. The bytes are WebP although the file calls itself a JPEG, and photosOf is later expected
 * to give the .webp names.
 */
const photo = (name: string) =>
  new File([readFileSync(`local_backend/pictures/items/${name}.webp`)], `${name}.jpg`, {
    type: 'image/jpeg',
  });

/**
 * The coordinates go in as text, while a draft that is loaded again has its latitude as the number
 * 24.7. The city is given by name, and the stored item is expected to have the cityId 'riyadh'.
 */
const address = {
  ...{ cityName: 'Riyadh', street: 'Olaya Street', building: '7', zipCode: '12345' },
  ...{ latitude: '24.7', longitude: '46.7' },
};

/**
 * The steps are in the order in which a lender meets them, and tests cut them by position:
 * slice(0, 2) keeps category and description, slice(0, -1) drops the delivery that triggers the
 * first sending. Step 6, the hours, is left out, and the listing can be published without it. Give
 * each listing its own name, since itemsCalled finds rows by name and would otherwise count those
 * of another test.
 */
const answers = (name: string): [StepNumber, FormChanges][] => [
  [1, { selectedCategories: [cameras], categoryIds: ['cameras'] }],
  [2, { name, description: 'With two lenses and a bag' }],
  [
    3,
    {
      tags: [
        { id: 'tag-4k', name: '4K' },
        { id: '', name: '#vlog' },
      ],
    },
  ],
  [4, { itemConditionId: 'condition-good', packageDimensions: 'size-small', quantity: '2' }],
  [5, { rentalPerDay: '150', rentalPerWeek: '900', rentalPerMonth: '3000', retailPrice: '8000' }],
  [7, { photos: [photo('camera-1'), photo('lens-1')] }],
  [8, { address }],
  [9, { deliveryMethodIds: ['delivery-zumbal'] }],
];

/**
 * The reset makes every call a new listing, so calling this twice doesn't continue the first one.
 * The steps are awaited one after the other because each builds on the form that the one before
 * has left; the result is the state after the last step.
 */
async function answerSteps(steps: readonly [StepNumber, FormChanges][]) {
  let state = await addItemController.add({ type: 'AddItemFormReset' });
  for (const [step, changes] of steps) {
    state = await addItemController.add({
      type: 'AddItemSaveRequested',
      step,
      changes,
      returnToOverview: false,
    });
  }
  return state;
}

/**
 * isWanted is a function and not a value, so that its answer can change while the item is still
 * being loaded.
 */
const openItem = (id: string, origin: 'draft' | 'published' = 'draft', isWanted = () => true) =>
  addItemController.add({ type: 'DraftProductRequested', id, origin, isWanted });
/**
 * Returning to the overview confirms the step in the form without sending anything: the bodies
 * caught below begin with the save that follows such a change. Tests therefore need saveAndExit or
 * publish before they look at the store.
 */
const change = (step: StepNumber, changes: FormChanges) =>
  addItemController.add({ type: 'AddItemSaveRequested', step, changes, returnToOverview: true });
/**
 * Without an argument the spread adds nothing, and the event has neither step nor changes. With
 * one, the step that is open goes along with the save.
 */
const saveAndExit = (last?: { step: StepNumber; changes: FormChanges }) =>
  addItemController.add({ type: 'AddItemSaveAndExitRequested', ...last });
const publish = () => addItemController.add({ type: 'AddItemPublishRequested' });
/**
 * Both columns are searched because the language of the form decides which of them a typed name
 * ends up in.
 */
const itemsCalled = (name: string) =>
  backend.store.select(products, 'where name = ? or arabicName = ?', name, name);

test('a listing is sent after its last step, and renters find it once it is published', async () => {
  expect(await answerSteps(answers('Instant camera of 1972').slice(0, -1))).toEqual({
    type: 'AddItemStepSaved',
  });
  // Eight confirmed steps leave no row behind; the draft comes into being when step 9 is saved.
  expect(itemsCalled('Instant camera of 1972')).toEqual([]);
  await answerSteps(answers('Instant camera of 1972'));
  // An array given to toMatchObject has to match in length too, so a list with one object also
  // proves that there is no second item. Many tests below rely on this.
  expect(itemsCalled('Instant camera of 1972')).toMatchObject([{ status: 'draft' }]);

  expect(await publish()).toEqual({ type: 'AddItemPublished' });
  const [item] = itemsCalled('Instant camera of 1972');
  expect(item).toMatchObject({ status: 'available', stepNumber: 10, quantity: 2, cityId: 'riyadh' });

  // The search is made as another member, to see the item as a renter does. The two words of the
  // keyword aren't next to each other in the name.
  backend.callAs('faisal');
  const found = await callBackend('searchProducts', {
    body: { keyword: 'instant 1972', includeMembers: false, includeProducts: true, pageNumber: 0 },
  });
  expect(found.kind === 'done' && found.data?.products?.[0]).toMatchObject({
    productId: item?.id,
    rentalPerDay: 150,
  });
});

describe('the body', () => {
  /** What leaves the app, in place of sending it. */
  function catchBodies(): Record<string, unknown>[] {
    const bodies: Record<string, unknown>[] = [];
    // A save is answered with the id 'item', and other requests with data that serves both the
    // list of drafts and the details of one item. The details are built from the last body that
    // was caught, so that a later read agrees with what was sent: a rentalPerDay of '150' comes
    // back as 150.
    answerRequestsWith(async ({ address, body = '' }: HttpRequest) => {
      if (address.endsWith('SaveProduct')) bodies.push(JSON.parse(body) as Record<string, unknown>);
      if (address.includes('translate')) return { status: 200, headers: {}, body: '[[["خيمة"]]]' };
      // Before the first save there is no body. The prices then become NaN, which JSON writes as
      // null.
      const { name, description, rentalPerDay, rentalPerWeek, rentalPerMonth } = bodies.at(-1) ?? {};
      const details = {
        ...{ id: 'item', name, description },
        originalRentalPerDay: Number(rentalPerDay),
        originalRentalPerWeek: Number(rentalPerWeek),
        originalRentalPerMonth: Number(rentalPerMonth),
      };
      const data = { draftProducts: [], products: [], details };
      return {
        status: 200,
        headers: {},
        body: JSON.stringify({ status: 200, data: address.endsWith('SaveProduct') ? 'item' : data }),
      };
    });
    return bodies;
  }
  // The order counts as well, since toEqual compares these with Object.keys position by position.
  // The text starts directly after the backtick, because a space there would make the first key an
  // empty one.
  const keys =
    `id stepNumber categoryIds name description secondName secondDescription tags itemConditionId Quantity
    packageDimensions minRental maxRental rentalPerDay rentalPerWeek rentalPerMonth rentalPerHourFlag rentalPerHour
    UploadedImages scheduleType defaultWorkingHourFlag retailPrice SecurityDepositFlag SecurityDepositValue from to
    minRentalPeriod days address BorrowerPickupFlag DeliveryMethodIds FreeDeliveryFlag DeliveryFeesLessThen25
    DeliveryFeesMoreThen25 Published AddAddressToMemberAddressesFlag DoneStepsList deliveryMethods`.split(
      /\s+/,
    );

  test('has its 38 keys whichever way it is sent', async () => {
    const bodies = catchBodies();
    await answerSteps(answers('Camera'));
    await saveAndExit({ step: 2, changes: { name: 'Old camera' } });
    await publish();
    // Three sends are expected: the last step, the exit and the publishing. The first goes out
    // under newItemId, and the later two have to use the id 'item' from its answer, or they would
    // make further items.
    expect(bodies.map((body) => Object.keys(body))).toEqual([keys, keys, keys]);
    expect(bodies).toMatchObject([
      {
        id: newItemId,
        name: 'Camera',
        stepNumber: '9',
        Published: false,
        UploadedImages: [{ isCoverImage: true }, { isCoverImage: false }],
      },
      { id: 'item', name: 'Old camera', stepNumber: '9', Published: false },
      { id: 'item', name: 'Old camera', stepNumber: '10', Published: true },
    ]);
  });

  test('has each text in its language, also when that was changed while the listing lay open', async () => {
    const bodies = catchBodies();
    await addItemController.add({ type: 'AddItemFormReset' });
    await change(2, {
      name: 'Tent',
      description: 'For four people',
      secondName: 'خيمة',
      secondDescription: 'لأربعة',
    });
    changeStep(2, { name: 'Tent with a view' });
    applyLanguageCode('ar');
    // The change was typed as the English name, so after the switch it belongs to secondName, and
    // the confirmed Arabic text moves up to name. If the unconfirmed change kept its key, the
    // English text would be sent as the Arabic name.
    expect(unconfirmedChanges(2)).toMatchObject({ name: 'خيمة', secondName: 'Tent with a view' });
    await saveAndExit();
    expect(bodies[0]).toMatchObject({
      name: 'خيمة',
      secondName: 'Tent with a view',
      description: 'لأربعة',
      secondDescription: 'For four people',
    });
  });

  test('has the translation that was still on its way when the lender left', async () => {
    const bodies = catchBodies();
    await addItemController.add({ type: 'AddItemFormReset' });
    changeStep(2, { name: 'Tent', description: 'For four people' });
    await saveAndExit();
    changeStep(2, { translatedName: '' });
    await saveAndExit();
    // The first save goes out with an empty secondName. After translatedName has been emptied, the
    // next one carries the word with which the translation request is answered above.
    expect(bodies).toMatchObject([{ secondName: '' }, { name: 'Tent', secondName: 'خيمة' }]);
  });

  test('leaves out a schedule that no longer counts, and the ids that typed tags don’t have yet', async () => {
    const bodies = catchBodies();
    await answerSteps([
      [3, { tags: [{ id: '', name: '#vlog' }] }],
      [6, { availability: { ...chooseSchedule(noAvailability, 'Daily'), workingHours: 'default' } }],
    ]);
    await saveAndExit();
    expect(bodies[0]).toMatchObject({
      tags: [{ id: null, name: '#vlog' }],
      scheduleType: '',
      defaultWorkingHourFlag: false,
    });
    // The schedule is left out of the body alone. The form still has what was chosen, so reading
    // the body tells nothing about the state of the form here.
    expect(currentForm().availability.scheduleType).toBe('Daily');
  });

  test('of a listing that has hardly begun has the values that stand for nothing', async () => {
    const bodies = catchBodies();
    await addItemController.add({ type: 'AddItemFormReset' });
    await saveAndExit({ step: 2, changes: { name: 'Tent' } });
    // The rental limits go out as the texts '1' and '90' although nobody entered them, and a
    // quantity that isn't known goes out as an empty text. A name alone completes no step.
    expect(bodies[0]).toMatchObject({
      id: newItemId,
      Quantity: '',
      minRental: '1',
      maxRental: '90',
      minRentalPeriod: '1',
      BorrowerPickupFlag: true,
      FreeDeliveryFlag: false,
      DeliveryFeesLessThen25: '',
      DoneStepsList: [],
    });
  });
});

describe('an answer that gets lost', () => {
  // Tests spread this into failNext and add the way in which the save goes wrong. With lost, the
  // back end carries out the save and its answer doesn't arrive; a status of 503 stands for a save
  // that didn't arrive at all. The form can't tell these apart by itself, which is what the tests
  // here are about.
  const saving = { path: 'api/Product/SaveProduct' };

  test('to the first save makes no second item', async () => {
    backend.standIns.failNext({ ...saving, lost: true });
    expect(await answerSteps(answers('Lost camera'))).toEqual({ type: 'AddItemStepSaved' });
    await publish();
    expect(itemsCalled('Lost camera')).toMatchObject([{ status: 'available' }]);
  });

  test('in part, so that the new item has no id, makes no second one', async () => {
    // Here the answer does arrive, but without the id, so publishing has to find the draft by
    // other means than the answer.
    backend.standIns.failNext({ ...saving, without: 'data' });
    await answerSteps(answers('Camera without an id'));
    await publish();
    expect(itemsCalled('Camera without an id')).toMatchObject([{ status: 'available' }]);
  });

  describe('because the phone has ended the app', () => {
    /** The next run finds the listing as a new one, and the back end has it as a draft. */
    async function interruptSaving(name: string): Promise<string> {
      // The delay holds the save open long enough for waitUntil to see the form while firstSending
      // is set.
      backend.standIns.failNext({ ...saving, delay: 200 });
      const begun = answerSteps(answers(name));
      // waitUntil returns the truthy value itself, which is the form as it was in the middle of
      // the save, and gives up after ten seconds.
      const kept = await vi.waitUntil(() => addItemForm.value.firstSending && addItemForm.value, 10_000);
      await begun;
      // This has to come after the save has ended, since its end changes the form once more.
      // Putting the kept form back gives the state that an app ended in the middle would find: a
      // new listing in the form and a draft in the store.
      addItemForm.publish(kept);
      return itemsCalled(name)[0]?.id ?? '';
    }

    test('makes no second item', async () => {
      await interruptSaving('Interrupted camera');
      await publish();
      expect(itemsCalled('Interrupted camera')).toMatchObject([{ status: 'available' }]);
    });

    test.each<[string, (id: string) => Promise<unknown>]>([
      ['goes on with it', openItem],
      ['goes on with it after another one', (id) => openItem('coffee-machine').then(() => openItem(id))],
      ['deletes it', (id) => addItemController.add({ type: 'DraftDeleteRequested', id })],
    ])('leaves nothing to list once more when the lender %s among the drafts', async (how, use) => {
      // Whichever way the lender meets the draft, the waiting new listing must be recognised as
      // the same item and dropped. Otherwise goOnWithNewListing would bring it back, and sending
      // it would make a duplicate.
      await use(await interruptSaving(`Camera whose lender ${how}`));
      await goOnWithNewListing();
      expect(currentForm()).toMatchObject({ id: newItemId, name: '' });
    });
  });

  test('is found out later when the line is dead for a while, even under another name', async () => {
    backend.standIns.failNext({ ...saving, lost: true });
    // A delay of 0 lets its request through unharmed. It uses up the first reading of the drafts,
    // so that the 503 meets the second one.
    backend.standIns.failNext({ path: 'api/Product/GetDraftProducts', delay: 0 });
    backend.standIns.failNext({ path: 'api/Product/GetDraftProducts', status: 503 });
    expect(await answerSteps(answers('Dead line'))).toMatchObject({ type: 'AddItemFailed' });
    await saveAndExit({ step: 2, changes: { name: 'Line is back' } });
    // A count of 0 and 1 means that the stored draft was renamed. Had the renamed listing been
    // sent as a new one, both names would be found once.
    expect([itemsCalled('Dead line').length, itemsCalled('Line is back').length]).toEqual([0, 1]);
  });

  test('to "Publish" is no failure when the item is there', async () => {
    await answerSteps(answers('Published camera'));
    backend.standIns.failNext({ ...saving, lost: true });
    expect(await publish()).toEqual({ type: 'AddItemPublished' });
    expect(itemsCalled('Published camera')).toHaveLength(1);
  });

  test('doesn’t make an item of the lender’s other phone this one', async () => {
    backend.standIns.failNext({ ...saving, status: 503 });
    expect(await answerSteps(answers('Camera that never arrived'))).toMatchObject({ type: 'AddItemFailed' });
    // An item that turns up between a failed first save and the next try looks much like that save
    // having arrived after all. It has other contents, though, so the form must not adopt its id,
    // and both items have to exist in the end.
    backend.store.insert(products, {
      ...backend.store.find(products, 'mirrorless-camera-with-two-lenses'),
      id: 'listed-elsewhere',
      name: 'Listed elsewhere',
    });
    await saveAndExit();
    expect([itemsCalled('Listed elsewhere').length, itemsCalled('Camera that never arrived').length]).toEqual(
      [1, 1],
    );
  });

  test('to changes of an item that is on the market doesn’t count as a yes', async () => {
    await answerSteps(answers('Camera on two phones'));
    await publish();
    await openItem(currentForm().id);
    await change(5, { rentalPerDay: '99' });
    backend.standIns.failNext({ ...saving, status: 503 });
    // The item is already available from the first publishing, so its status proves nothing about
    // this one. The price of 99 hasn't arrived, and success must not be reported; with the lost
    // answer below it has arrived, and the same check may succeed.
    expect(await publish()).toMatchObject({ type: 'AddItemFailed' });
    backend.standIns.failNext({ ...saving, lost: true });
    expect(await publish()).toEqual({ type: 'AddItemPublished' });
    expect(itemsCalled('Camera on two phones')).toMatchObject([{ pricePerDay: 99 }]);
  });

  test.each([
    ['another price', '90', { photos: [photo('camera-2')] }],
    ['the price that it had', '150', {}],
  ])(
    'isn’t taken for another device when the lender goes on with %s',
    async (_case, rentalPerDay, photos) => {
      // The item is opened at 150, and the save of 80 arrives without anybody knowing. The store
      // then differs from what was opened, which looks like a change from another device but is
      // the lender's own. In the second case the lender returns to 150, so the form equals what
      // was opened, and yet 150 has to be sent to replace the 80.
      await answerSteps(answers(`Camera for ${rentalPerDay}`));
      const { id } = currentForm();
      await openItem(id);
      await change(5, { rentalPerDay: '80' });
      await change(7, photos);
      backend.standIns.failNext({ ...saving, lost: true });
      // Nor can anybody tell whether it has arrived.
      backend.standIns.failNext({ path: 'api/Product/GetProduct', delay: 0 });
      backend.standIns.failNext({ path: 'api/Product/GetProduct', status: 503 });
      expect(await saveAndExit()).toMatchObject({ type: 'AddItemFailed' });
      expect(backend.store.find(products, id)?.pricePerDay).toBe(80);
      await change(5, { rentalPerDay });
      expect(await saveAndExit()).toEqual({ type: 'AddItemSavedAndExited' });
      expect(backend.store.find(products, id)?.pricePerDay).toBe(Number(rentalPerDay));
    },
  );

  test('leaves a draft a draft when publishing has never arrived', async () => {
    await answerSteps(answers('Unpublished camera'));
    backend.standIns.failNext({ ...saving, status: 503 });
    expect(await publish()).toMatchObject({ type: 'AddItemFailed' });
    // A publishing that failed isn't remembered as a wish: the save that follows sends the listing
    // as a draft.
    await saveAndExit();
    expect(itemsCalled('Unpublished camera')).toMatchObject([{ status: 'draft' }]);
  });
});

test('an item is edited off the market, and can always be published again', async () => {
  const id = 'mirrorless-camera-with-two-lenses';
  // Taking an item off the market goes through the same path as publishing, and a lost answer has
  // to be seen through there as well.
  backend.standIns.failNext({ path: 'api/Product/PublishProduct', lost: true });
  expect(await unpublishController.add({ type: 'ProductUnpublishRequested', id })).toEqual({
    type: 'ProductUnpublished',
  });
  expect(backend.store.find(products, id)?.status).toBe('draft');

  await openItem(id, 'published');
  await change(2, { name: 'Camera for weddings' });
  expect(nextToDo(currentForm())).toBeUndefined();
  expect(await publish()).toEqual({ type: 'AddItemPublished' });
  // A save sends the whole listing, so values that weren't touched, such as the Arabic name and
  // the price per hour, have to survive being loaded and sent back.
  expect(backend.store.find(products, id)).toMatchObject({
    status: 'available',
    name: 'Camera for weddings',
    arabicName: 'كاميرا Lumo R5',
    stepNumber: 10,
    pricePerHour: 35,
  });
});

describe('a draft', () => {
  test('comes back with all that was entered, and goes on in the other language', async () => {
    await answerSteps(answers('Travel camera'));
    const [{ id } = { id: '' }] = itemsCalled('Travel camera');
    const before = currentForm();

    // The language changes between saving and opening. As the draft has no Arabic name yet, the
    // form is expected to show the English one instead of nothing.
    applyLanguageCode('ar');
    await signIn();
    await openItem(id);
    const loaded = currentForm();
    expect(loaded).toMatchObject({
      id,
      stepNumber: 9,
      doneSteps: before.doneSteps,
      name: 'Travel camera',
      quantity: '2',
      rentalPerWeek: '900',
      retailPrice: '8000',
      packageDimensions: 'size-small',
      deliveryMethodIds: ['delivery-zumbal'],
      latitude: 24.7,
    });
    expect(loaded.tags.map(({ name }) => name)).toEqual(['4K', '#vlog']);
    expect(loaded.photos).toHaveLength(2);

    await change(2, { name: 'كاميرا سفر', secondName: 'Travel camera' });
    expect(await publish()).toEqual({ type: 'AddItemPublished' });
    // The row is found by its Arabic name, while its name column still has the English one: what
    // is typed in an Arabic form has to be turned round before it is stored.
    expect(itemsCalled('كاميرا سفر')).toMatchObject([{ id, status: 'available', name: 'Travel camera' }]);
    expect(backend.photosOf(id)).toEqual(['camera-1.webp', 'lens-1.webp']);
  });

  test('keeps its unsaved changes while the lender is at other listings', async () => {
    const [id, other] = ['mirrorless-camera-with-two-lenses', 'microphone-for-interviews'];
    await openItem(id);
    const changes = { name: 'Camera for journeys' };
    await change(2, changes);
    expect(await openItem(other)).toEqual({ type: 'DraftProductLoaded' });
    await goOnWithNewListing();
    expect(currentForm()).toMatchObject({ id: newItemId, name: '' });

    // What was saved elsewhere since comes along.
    backend.store.update(products, id, { pricePerDay: 77 });
    await openItem(id);
    // Opening reads the item anew and lays the kept changes over it. The price of 77 comes from
    // the store and therefore isn't listed among the unsaved parts, while the name is.
    expect(currentForm()).toMatchObject({ ...changes, id, rentalPerDay: '77' });
    expect(unsavedParts(currentForm())).toEqual(['name']);
    forgetUnsavedChanges();
    expect(unsavedParts(currentForm())).toEqual([]);

    // A step that wasn't confirmed brings back nothing but itself.
    await openItem(id);
    changeStep(2, changes);
    backend.store.update(products, id, { pricePerDay: 78 });
    await openItem(id);
    expect([currentForm().rentalPerDay, currentForm().name]).not.toContain(changes.name);
    expect([currentForm().rentalPerDay, unconfirmedChanges(2)]).toMatchObject(['78', changes]);
  });

  test('that comes too late doesn’t take the place of another listing', async () => {
    backend.standIns.failNext({ path: 'api/Product/GetProduct', delay: 100 });
    let isOpen = true;
    const loading = openItem('mirrorless-camera-with-two-lenses', 'draft', () => isOpen);
    // The request is still waiting in its delay when the flag is turned, so the late answer finds
    // that it isn't wanted any more.
    isOpen = false;
    await answerSteps(answers('Camera in a hurry').slice(0, 2));
    // Waiting for the load lets its late answer arrive before the form is looked at; without this
    // the check could pass too early.
    await loading;
    expect(currentForm()).toMatchObject({ id: newItemId, name: 'Camera in a hurry' });
  });

  test('is deleted once, and no failure is told when only the answer gets lost', async () => {
    await answerSteps(answers('Unwanted camera'));
    const [{ id } = { id: '' }] = itemsCalled('Unwanted camera');
    backend.standIns.failNext({ path: 'api/Product/RemoveProduct', lost: true });
    expect(await addItemController.add({ type: 'DraftDeleteRequested', id })).toEqual({
      type: 'DraftDeleted',
    });
  });

  describe('whose photos get other addresses with each save', () => {
    const path = 'api/Product/SaveProduct';
    // Confirming step 9 without returning to the overview sends the listing, even though nothing
    // in that step has changed.
    const finish = () =>
      addItemController.add({ type: 'AddItemSaveRequested', step: 9, changes: {}, returnToOverview: false });

    test.each<[how: string, end: object, fail: () => void]>([
      ['was saved', { type: 'AddItemStepSaved' }, () => {}],
      [
        'was saved without an answer',
        { type: 'AddItemStepSaved' },
        () => backend.standIns.failNext({ path, lost: true }),
      ],
      [
        'was saved while nobody could tell',
        { type: 'AddItemFailed' },
        () => {
          backend.standIns.failNext({ path, lost: true });
          // The save has arrived, its answer is lost, and the second reading of the item fails
          // too. The form can't know whether its photos have new addresses by now.
          backend.standIns.failNext({ path: 'api/Product/GetProduct', delay: 0 });
          backend.standIns.failNext({ path: 'api/Product/GetProduct', status: 503 });
        },
      ],
    ])('can be published after it %s, also with a further photo', async (how, end, fail) => {
      await answerSteps(answers(`Camera that ${how}`));
      const { id } = currentForm();
      await openItem(id);
      await change(7, { photos: [...currentForm().photos, photo('tent-1')] });
      fail();
      expect(await finish()).toMatchObject(end);
      // The photos are read from the form again, because the save may have replaced the addresses
      // they had. Using the list from before would add the new photo to addresses that no longer
      // hold.
      await change(7, { photos: [...currentForm().photos, photo('tent-2')] });
      expect(await publish()).toEqual({ type: 'AddItemPublished' });
      const photos = ['camera-1.webp', 'lens-1.webp', 'tent-1.webp', 'tent-2.webp'];
      // The exact list shows that the older photos were neither dropped, doubled nor moved when
      // the item was sent again.
      expect(backend.photosOf(id)).toEqual(photos);
    });
  });

  test('can be published though the addresses of its photos have ended since it was opened', async () => {
    await answerSteps(answers('Camera of a patient lender'));
    const { id } = currentForm();
    await openItem(id);
    // Only Date is faked, so timers and requests keep running. The clock jumps ahead by 11 times
    // 60,000 ms, which is eleven minutes.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 });
    await change(7, { photos: [...currentForm().photos, photo('tent-1')] });
    expect(await publish()).toEqual({ type: 'AddItemPublished' });
    vi.useRealTimers();
    expect(backend.photosOf(id)).toHaveLength(3);
  });

  test('isn’t sent without the photos that it had', async () => {
    await answerSteps(answers('Photographed camera'));
    const [{ id } = { id: '' }] = itemsCalled('Photographed camera');
    // No picture belongs to these paths. Publishing has to stop before anything is stored, or the
    // draft would lose the photos it lists without its lender knowing.
    const photos = ['uploads/lost', 'uploads/lost-too'];
    backend.store.update(products, id, { photos });
    await openItem(id);
    expect(await publish()).toMatchObject({
      type: 'AddItemFailed',
      message: 'Photo 1 no longer exists. Please remove it from your photos.',
    });
    expect(itemsCalled('Photographed camera')).toMatchObject([{ status: 'draft', photos }]);
  });
});

test('a listing isn’t sent for whoever signs in while its photos are read', async () => {
  const slow = photo('camera-1');
  // The original method is bound before it is replaced, since it needs the file as its this and
  // would otherwise be out of reach afterwards.
  const read = slow.arrayBuffer.bind(slow);
  slow.arrayBuffer = () => {
    backend.callAs('faisal');
    return read();
  };
  const steps = answers('Camera of the member before');
  const listing = steps.map(([step, changes]): [StepNumber, FormChanges] => [
    step,
    step === 7 ? { photos: [slow] } : changes,
  ]);
  // This is thrown and not returned as AddItemFailed, unlike the failures of the connection. The
  // listing belongs to the member from before and must not be stored for either of the two.
  await expect(answerSteps(listing)).rejects.toMatchObject({ name: 'SessionEnded' });
  expect(itemsCalled('Camera of the member before')).toEqual([]);
});

test('changes stay while nobody can tell how the item is now', async () => {
  const id = 'microphone-for-interviews';
  await openItem(id);
  await change(5, { rentalPerDay: '66' });
  // It is the reading of the item that fails, not the save. Without its current state nobody can
  // say what was changed elsewhere, so the changes stay in the form until a later try.
  backend.standIns.failNext({ path: 'api/Product/GetProduct', status: 503 });
  expect(await saveAndExit()).toMatchObject({ type: 'AddItemFailed', kind: 'unreachable' });
  expect(currentForm()).toMatchObject({ id, rentalPerDay: '66' });
  expect(await saveAndExit()).toEqual({ type: 'AddItemSavedAndExited' });
  expect(backend.store.find(products, id)?.pricePerDay).toBe(66);
});

describe('on two devices', () => {
  let id = '';

  // The item is saved and then opened, so the form starts from what the store has. From here on, a
  // write to the store that the controller doesn't see plays the other device.
  beforeEach(async () => {
    await answerSteps(answers('Shared camera'));
    id = currentForm().id;
    await openItem(id);
  });
  afterEach(() => backend.store.update(products, id, { status: 'removed' }));

  // This has to be a function, because both the id and the row differ from one call to the next.
  // It reads the store, while currentForm tells what this device believes.
  const now = () => backend.store.find(products, id);

  test('a phone that has changed nothing leaves the item as the other one has published it', async () => {
    backend.store.update(products, id, { status: 'available' });
    // Sending the form regardless would store the item as a draft and take it off the market.
    expect(await saveAndExit()).toEqual({ type: 'AddItemSavedAndExited' });
    expect(now()?.status).toBe('available');
  });

  test.each<[string, StepNumber, FormChanges]>([
    ['mirrorless-camera-with-two-lenses', 9, {}],
    ['cinema-camera-set', 5, {}],
    ['coffee-machine', 4, {}],
    // What stands for nothing is sent as what it means.
    ['mirrorless-camera-with-two-lenses', 4, { quantity: '', minRental: '' }],
    ['cinema-camera-set', 6, { availability: chooseSchedule(noAvailability, 'Weekends') }],
  ])('%s: its step %d, confirmed with %j, is no change', async (item, step, changes) => {
    await openItem(item);
    await change(step, changes);
    expect(unsavedParts(currentForm())).toEqual([]);
  });

  test('both changes stay, and the item stays on the market', async () => {
    await openItem(id, 'published');
    // The two devices have changed different values, so there is nothing to ask: the name from
    // there and the price from here both end up in the item.
    backend.store.update(products, id, { status: 'available', name: 'Camera with a story' });
    await change(5, { rentalPerDay: '80' });
    expect(await saveAndExit()).toEqual({ type: 'AddItemSavedAndExited' });
    expect(now()).toMatchObject({ status: 'available', name: 'Camera with a story', pricePerDay: 80 });
    // Else its lender would read that it stays off the market.
    expect(currentForm().origin).toBe('draft');
  });

  test.each([
    ['here', 80],
    ['elsewhere', 70],
  ] as const)(
    'a price that was changed on both is the one %s when the lender says so: %d',
    async (choice, price) => {
      // The price was 150 when it was opened and is now 70 there and 80 here, so the lender has to
      // decide. The quantity went from 2 to 5 only there, so it is taken over without a question
      // and isn't among the parts of the conflict.
      backend.store.update(products, id, { pricePerDay: 70, quantity: 5 });
      await change(5, { rentalPerDay: '80' });
      expect(await publish()).toMatchObject({ type: 'AddItemConflict', parts: ['pricePerDay'] });
      // Whoever hasn't decided is asked again.
      expect(await saveAndExit()).toMatchObject({ type: 'AddItemConflict' });
      expect(now()).toMatchObject({ status: 'draft', pricePerDay: 70 });

      // The choice uses the name of the part as the conflict reports it, pricePerDay, and not
      // rentalPerDay as in the form.
      const choices = { pricePerDay: choice };
      expect(await addItemController.add({ type: 'AddItemPublishRequested', choices })).toEqual({
        type: 'AddItemPublished',
      });
      expect(now()).toMatchObject({ status: 'available', pricePerDay: price, quantity: 5 });
    },
  );

  test.each([
    ['on a good line', { quantity: 7, pricePerDay: 70 }, {}],
    ['on a bad line', { pricePerDay: 70 }, { path: 'api/Product/GetProduct', status: 503 }],
  ])(
    'a draft that was just saved here is published with what was changed elsewhere since: %s',
    async (_line, changes, failure) => {
      // This is queued before the listing is saved, so the 503 meets the first reading of the
      // item. The form still has 150 for the price, and publishing must not write that over the 70
      // from elsewhere.
      if ('path' in failure) backend.standIns.failNext(failure);
      await answerSteps(answers('Second shared camera'));
      const { id: second } = currentForm();
      backend.store.update(products, second, changes);
      await publish();
      expect(backend.store.find(products, second)).toMatchObject({ status: 'available', ...changes });
    },
  );

  test('a step that was completed elsewhere is done here, too', async () => {
    // Emptying the package size makes step 4 open again, which gives the other device something to
    // complete.
    await change(4, { packageDimensions: '' });
    await saveAndExit();
    await openItem(id);
    expect(nextToDo(currentForm())?.number).toBe(4);
    const doneSteps = [...currentForm().doneSteps, 4];
    backend.store.update(products, id, { packageDimensionId: 'size-small', doneSteps });
    await change(2, { name: 'Camera of two phones' });
    await saveAndExit();
    expect(nextToDo(currentForm())).toBeUndefined();
  });

  test('an item isn’t published while its delivery is open, since another category was chosen elsewhere', async () => {
    const doneSteps = currentForm().doneSteps.filter((step) => step !== 9);
    // The other device has chosen another category, which has reopened the delivery. The form here
    // still counts step 9 as done, so publishing has to judge the merged listing and not the form
    // as it was opened.
    backend.store.update(products, id, { subcategoryIds: ['tents'], deliveryMethodIds: [], doneSteps });
    await change(5, { rentalPerDay: '80' });
    expect(await publish()).toMatchObject({ type: 'AddItemFailed', kind: 'refused' });
    expect([now()?.status, nextToDo(currentForm())?.number]).toEqual(['draft', 9]);
  });

  test('delivery that was only confirmed elsewhere leaves the item on the market', async () => {
    const doneSteps = [...currentForm().doneSteps];
    backend.store.update(products, id, { doneSteps: doneSteps.filter((step) => step !== 9) });
    await openItem(id);
    // The delivery itself is the same on both sides; only the step was confirmed. If the older
    // list of done steps were sent from here, the item would count as unfinished and leave the
    // market.
    backend.store.update(products, id, { doneSteps, status: 'available' });
    await change(5, { rentalPerDay: '80' });
    await saveAndExit();
    expect(now()).toMatchObject({ status: 'available', pricePerDay: 80, doneSteps });
  });

  test('what was chosen elsewhere can be ruled out by another category here', async () => {
    backend.store.update(products, id, { deliveryMethodIds: [] });
    await openItem(id);
    backend.store.update(products, id, { deliveryMethodIds: ['delivery-zumbal'] });
    // The delivery method chosen there and the category chosen here don't contradict each other as
    // single values, but they don't go together. The merged listing has to drop the method and
    // open step 9 again.
    await change(1, { selectedCategories: [vehicles], categoryIds: ['cars'] });
    expect(await publish()).toMatchObject({ type: 'AddItemFailed', kind: 'refused' });
    expect(currentForm().deliveryMethodIds).toEqual([]);
    expect(nextToDo(currentForm())?.number).toBe(9);
  });

  test('translations that were taken back elsewhere don’t come back', async () => {
    const { name, description } = currentForm();
    // These two have the lender's own texts from which the translations are made, not the
    // translations themselves.
    const translated = { translatedName: name, translatedDescription: description };
    await change(2, { secondName: 'كاميرا', secondDescription: 'مع عدستين', ...translated });
    await saveAndExit();
    backend.store.update(products, id, { arabicName: '', arabicDescription: '' });
    await change(5, { rentalPerDay: '80' });
    await saveAndExit();
    // The form held both translations before the price was saved. Changing the price alone must
    // not write them over the texts that were emptied elsewhere.
    expect(isInBothLanguages(currentForm())).toBe(false);
  });

  test('an item stays on the market also while the lender’s own record isn’t there', async () => {
    backend.store.update(products, id, { status: 'available' });
    currentMember.clear();
    await change(5, { rentalPerDay: '80' });
    expect(await saveAndExit()).toEqual({ type: 'AddItemSavedAndExited' });
    expect(now()?.status).toBe('available');
  });

  test('what is missing since it was changed here isn’t on the market, though published elsewhere', async () => {
    backend.store.update(products, id, { status: 'available' });
    // The other tests keep an item on the market when it was published elsewhere. That ends where
    // the change made here leaves a step incomplete.
    await change(4, { packageDimensions: '' });
    expect(await saveAndExit()).toEqual({ type: 'AddItemSavedAndExited' });
    expect(now()?.status).toBe('draft');
  });

  test('an item that was deleted elsewhere is listed anew when its lender wants to keep it', async () => {
    await change(2, { name: 'Camera that comes back' });
    backend.store.update(products, id, { status: 'removed' });
    // The first try tells the lender that the item is gone; trying again is the decision to keep
    // it. The second then makes a new item, and the old row stays removed.
    expect(await publish()).toMatchObject({ type: 'AddItemFailed', kind: 'refused' });
    expect(await publish()).toEqual({ type: 'AddItemPublished' });
    expect([now()?.status, itemsCalled('Camera that comes back')]).toMatchObject(['removed', [{}]]);
  });

  test('a new listing that waits is still there when a deleted item becomes another one', async () => {
    await answerSteps(answers('Camera that waits').slice(0, 2));
    await openItem(id);
    await change(2, { name: 'Camera that comes back' });
    backend.store.update(products, id, { status: 'removed' });
    expect(await publish()).toMatchObject({ type: 'AddItemFailed', kind: 'refused' });
    const names = [];
    // Two listings wait: the unfinished one and the one that was a deleted item. Opening another
    // item moves the current one aside, and saving it at the end of the round takes it off the
    // waiting ones, so that the second round reaches the other. The latest comes first.
    for (let count = 0; count < 2; count += 1) {
      await openItem('coffee-machine');
      await goOnWithNewListing();
      names.push(currentForm().name);
      await saveAndExit();
    }
    expect(names).toEqual(['Camera that comes back', 'Camera that waits']);
  });

  test('after a change of the language nothing counts as changed', async () => {
    applyLanguageCode('ar');
    // The switch swaps the texts in the form, so what they are compared with has to be swapped
    // too. Otherwise the name and the description would look like changes and be sent. The second
    // half tries the same in the other direction.
    expect(unsavedParts(currentForm())).toEqual([]);
    await openItem(id);
    applyLanguageCode('en');
    expect(unsavedParts(currentForm())).toEqual([]);
  });
});

test('a draft remembers that a deposit is wanted, also before the amount is known', async () => {
  await answerSteps(answers('Precious camera'));
  await change(5, { securityDepositFlag: true, securityDepositValue: '' });
  await saveAndExit();
  await openItem(currentForm().id);
  expect(currentForm()).toMatchObject({ securityDepositFlag: true, securityDepositValue: '' });
});

test('what the back end refuses is told in its own words, and kept', async () => {
  const body = { status: 400, errors: ['Too many photos'] };
  // The refusal has to last for two saves, the one after step 9 and the one for publishing. The
  // message shown is the text from the errors in the body.
  backend.standIns.failNext({ path: 'api/Product/SaveProduct', body, times: 2 });
  const refusal = { type: 'AddItemFailed', kind: 'refused', message: 'Too many photos' };
  expect(await answerSteps(answers('Refused camera'))).toEqual(refusal);
  expect(await publish()).toEqual(refusal);
  expect(currentForm()).toMatchObject({ name: 'Refused camera', deliveryMethodIds: ['delivery-zumbal'] });
  // It hasn't arrived: its lender can delete it without a connection.
  expect(currentForm().firstSending).toBeUndefined();
});

/**
 * The result is undefined both when the request fails and when the member has no list of
 * addresses, which is why the tests start counting from 0 in that case.
 */
const addresses = async () => {
  const info = await callBackend('getUserInfo');
  return info.kind === 'done' ? info.data?.addresses?.length : undefined;
};

test('a change of nothing but the region is saved, and so is the wish to keep the address', async () => {
  const place = { address: { ...address, building: '8' } };
  await answerSteps(
    answers('Camera that has moved').map(([step, changes]) => [step, step === 8 ? place : changes]),
  );
  const { id } = currentForm();
  await openItem(id);
  // The rest of the address is carried over, so the region is the single difference, and it has to
  // be enough to count as a change of the location.
  await change(8, { address: { ...currentForm().address, region: 'Al Malaz' } });
  expect(unsavedParts(currentForm())).toEqual(['location']);
  await saveAndExit();
  expect(backend.store.find(products, id)?.region).toBe('Al Malaz');

  const before = (await addresses()) ?? 0;
  await openItem(id);
  await change(8, { addAddressToMemberAddressesFlag: true });
  backend.standIns.failNext({ path: 'api/Product/SaveProduct', status: 503 });
  expect(await saveAndExit()).toMatchObject({ type: 'AddItemFailed' });
  // The first try fails before anything is stored, so the wish to keep the address has to stay in
  // the form for this one. The count was taken after the listing had been saved, which leaves this
  // save to explain the one address more.
  await saveAndExit();
  expect(await addresses()).toBe(before + 1);
});

test('an address is added to the lender’s own ones once, and only when it is complete', async () => {
  const before = (await addresses()) ?? 0;
  await addItemController.add({ type: 'AddItemFormReset' });
  await saveAndExit({
    step: 8,
    changes: { address: { ...address, street: '' }, addAddressToMemberAddressesFlag: true },
  });
  // The street is empty, so step 8 isn't done, and the wish alone adds no address.
  expect([await addresses(), currentForm().doneSteps]).toEqual([before, []]);

  await answerSteps(
    answers('Located camera').map(([step, changes]) => [
      step,
      { ...changes, addAddressToMemberAddressesFlag: true },
    ]),
  );
  await publish();
  expect(await addresses()).toBe(before + 1);
  // The member's record is brought up to date without publishing waiting for it, so it is polled.
  // The id shows that the address comes from the back end and wasn't merely copied from the form.
  await expect.poll(() => currentMember.value?.addresses?.at(-1)).toMatchObject({ id: expect.any(String) });
});
