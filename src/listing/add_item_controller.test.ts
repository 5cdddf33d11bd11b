import { readFileSync } from 'node:fs';

import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test } from 'vitest';

import { callBackend } from '#backend/client.ts';
import type { Category } from '#backend/models/catalogue.ts';
import { applyLanguageCode } from '#core/language.ts';
import { resetMember } from '#core/member_reset.ts';
import { configurationController } from '#home/configuration_controller.ts';
import { unpublishController } from '#items/edit_listing.ts';
import { userInfoController } from '#member/user_info_controller.ts';
import { deviceAnswers } from '#platform/device_answers.ts';
import { answerRequestsWith, type HttpRequest } from '#platform/http.ts';

import { products } from '../../local_backend/tables.ts';
import { type BackendForTests, startBackendForTests } from '../../local_backend/testing.ts';
import { addItemController } from './add_item_controller.ts';
import { type FormChanges, newItemId, type StepNumber } from './add_item_form.ts';
import { nextToDo } from './add_item_steps.ts';
import { currentForm, unconfirmedStep } from './current_listing.ts';
import {
  areUnsavedChangesOutdated,
  forgetUnsavedChanges,
  takeUpUnsavedChanges,
  turnToNewListing,
} from './drafts/unsaved_listings.ts';

let backend: BackendForTests;
let cameras: Category;

beforeAll(async () => {
  backend = await startBackendForTests();
  deviceAnswers.splashMilliseconds = 0;
  await configurationController.add({ type: 'ConfigurationRequested' });
  const categories = await callBackend('getAllCategories');
  cameras = (categories.kind === 'done' && categories.data?.categoriesList[0]) as Category;
});
afterAll(() => backend.close());
beforeEach(() => signIn());
afterEach(() => {
  answerRequestsWith();
  backend.standIns.reset();
  applyLanguageCode('en');
});

async function signIn(): Promise<void> {
  resetMember();
  backend.callAs('noura');
  await userInfoController.add({ type: 'UserInfoRequested' });
}

const photo = (name: string) =>
  new File([readFileSync(`local_backend/pictures/items/${name}.webp`)], `${name}.jpg`, {
    type: 'image/jpeg',
  });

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
  [8, { address: { cityName: 'Riyadh', street: 'Olaya Street', latitude: '24.7', longitude: '46.7' } }],
  [9, { deliveryMethodIds: ['delivery-zumbal'] }],
];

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

const openItem = (id: string, origin: 'draft' | 'published' = 'draft', isWanted = () => true) =>
  addItemController.add({ type: 'DraftProductRequested', id, origin, isWanted });
const publish = () => addItemController.add({ type: 'AddItemPublishRequested' });
const itemsCalled = (name: string) =>
  backend.store.select(products, 'where name = ? or arabicName = ?', name, name);

test('a listing is sent after its last step, and renters find it once it is published', async () => {
  expect(await answerSteps(answers('Instant camera of 1972').slice(0, -1))).toEqual({
    type: 'AddItemStepSaved',
  });
  expect(itemsCalled('Instant camera of 1972')).toEqual([]);
  await answerSteps(answers('Instant camera of 1972'));
  expect(itemsCalled('Instant camera of 1972')).toMatchObject([{ status: 'draft' }]);

  expect(await publish()).toEqual({ type: 'AddItemPublished' });
  const [item] = itemsCalled('Instant camera of 1972');
  expect(item).toMatchObject({ status: 'available', stepNumber: 10, quantity: 2, cityId: 'riyadh' });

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
    answerRequestsWith(async ({ address, body = '' }: HttpRequest) => {
      if (address.endsWith('SaveProduct')) bodies.push(JSON.parse(body) as Record<string, unknown>);
      const data = { draftProducts: [], products: [] };
      return {
        status: 200,
        headers: {},
        body: JSON.stringify({ status: 200, data: address.endsWith('SaveProduct') ? 'item' : data }),
      };
    });
    return bodies;
  }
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
    await addItemController.add({
      type: 'AddItemSaveAndExitRequested',
      step: 2,
      changes: { name: 'Old camera' },
    });
    await publish();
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

  test('of a listing that has hardly begun has the values that stand for nothing', async () => {
    const bodies = catchBodies();
    await addItemController.add({ type: 'AddItemFormReset' });
    await addItemController.add({ type: 'AddItemSaveAndExitRequested', step: 2, changes: { name: 'Tent' } });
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
  const saving = { path: 'api/Product/SaveProduct' };

  test('to the first save makes no second item', async () => {
    backend.standIns.failNext({ ...saving, lost: true });
    expect(await answerSteps(answers('Lost camera'))).toEqual({ type: 'AddItemStepSaved' });
    await publish();
    expect(itemsCalled('Lost camera')).toMatchObject([{ status: 'available' }]);
  });

  test('is found out later when the line is dead for a while, even under another name', async () => {
    backend.standIns.failNext({ ...saving, lost: true });
    backend.standIns.failNext({ path: 'api/Product/GetDraftProducts', delay: 0 });
    backend.standIns.failNext({ path: 'api/Product/GetDraftProducts', status: 503 });
    expect(await answerSteps(answers('Dead line'))).toMatchObject({ type: 'AddItemFailed' });
    await addItemController.add({
      type: 'AddItemSaveAndExitRequested',
      step: 2,
      changes: { name: 'Line is back' },
    });
    expect([itemsCalled('Dead line').length, itemsCalled('Line is back').length]).toEqual([0, 1]);
  });

  test('to "Publish" is no failure when the item is there', async () => {
    await answerSteps(answers('Published camera'));
    backend.standIns.failNext({ ...saving, lost: true });
    expect(await publish()).toEqual({ type: 'AddItemPublished' });
    expect(itemsCalled('Published camera')).toHaveLength(1);
  });

  test('leaves a draft a draft when publishing has never arrived', async () => {
    await answerSteps(answers('Unpublished camera'));
    backend.standIns.failNext({ ...saving, status: 503 });
    expect(await publish()).toMatchObject({ type: 'AddItemFailed' });
    await addItemController.add({ type: 'AddItemSaveAndExitRequested' });
    expect(itemsCalled('Unpublished camera')).toMatchObject([{ status: 'draft' }]);
  });
});

test('an item is edited off the market, and can always be published again', async () => {
  const id = 'mirrorless-camera-with-two-lenses';
  backend.standIns.failNext({ path: 'api/Product/PublishProduct', lost: true });
  expect(await unpublishController.add({ type: 'ProductUnpublishRequested', id })).toEqual({
    type: 'ProductUnpublished',
  });
  expect(backend.store.find(products, id)?.status).toBe('draft');

  await openItem(id, 'published');
  const changes = { name: 'Camera for weddings' };
  await addItemController.add({ type: 'AddItemSaveRequested', step: 2, changes, returnToOverview: true });
  expect(nextToDo(currentForm())).toBeUndefined();
  expect(await publish()).toEqual({ type: 'AddItemPublished' });
  expect(backend.store.find(products, id)).toMatchObject({
    status: 'available',
    name: 'Camera for weddings',
    arabicName: 'كاميرا بدون مرآة مع عدستين',
    stepNumber: 10,
    pricePerHour: 35,
  });
});

describe('a draft', () => {
  test('comes back with all that was entered, and goes on in the other language', async () => {
    await answerSteps(answers('Travel camera'));
    const [{ id } = { id: '' }] = itemsCalled('Travel camera');
    const before = currentForm();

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

    const photosBefore = itemsCalled('Travel camera')[0]?.photos;
    await addItemController.add({
      type: 'AddItemSaveRequested',
      step: 2,
      changes: { name: 'كاميرا سفر', secondName: 'Travel camera' },
      returnToOverview: true,
    });
    expect(await publish()).toEqual({ type: 'AddItemPublished' });
    expect(itemsCalled('كاميرا سفر')).toMatchObject([
      { id, status: 'available', name: 'Travel camera', photos: photosBefore },
    ]);
  });

  test('keeps its unsaved changes while the lender is at other listings, and tells when it was saved elsewhere', async () => {
    const [id, other] = ['mirrorless-camera-with-two-lenses', 'microphone-for-interviews'];
    await openItem(id);
    const changes = { name: 'Camera for journeys' };
    await addItemController.add({ type: 'AddItemSaveRequested', step: 2, changes, returnToOverview: true });
    expect(await openItem(other)).toEqual({ type: 'DraftProductLoaded' });
    turnToNewListing();
    expect(currentForm()).toMatchObject({ id: newItemId, name: '' });

    await openItem(id);
    expect(areUnsavedChangesOutdated()).toBe(false);
    takeUpUnsavedChanges();
    expect(currentForm()).toMatchObject({ ...changes, id, hasUnsavedChanges: true });

    backend.store.update(products, id, { pricePerDay: 77 });
    await openItem(id);
    expect(areUnsavedChangesOutdated()).toBe(true);
    forgetUnsavedChanges(id);
    takeUpUnsavedChanges();
    expect(currentForm()).toMatchObject({ rentalPerDay: '77', hasUnsavedChanges: false });

    // A step that wasn't confirmed brings back nothing but itself.
    unconfirmedStep.publish({ step: 2, changes });
    backend.store.update(products, id, { pricePerDay: 78 });
    await openItem(id);
    takeUpUnsavedChanges();
    expect([currentForm().rentalPerDay, unconfirmedStep.value?.changes]).toEqual(['78', changes]);
  });

  test('that comes too late doesn’t take the place of another listing', async () => {
    backend.standIns.failNext({ path: 'api/Product/GetProduct', delay: 100 });
    let isOpen = true;
    const loading = openItem('mirrorless-camera-with-two-lenses', 'draft', () => isOpen);
    isOpen = false;
    await answerSteps(answers('Camera in a hurry').slice(0, 2));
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

  test('isn’t sent without the photos that it had', async () => {
    await answerSteps(answers('Photographed camera'));
    const [{ id } = { id: '' }] = itemsCalled('Photographed camera');
    await openItem(id);
    backend.store.query('delete from uploads');
    expect(await publish()).toMatchObject({ type: 'AddItemFailed' });
    expect(itemsCalled('Photographed camera')).toMatchObject([
      { status: 'draft', photos: [{}, {}].map(() => expect.any(String)) },
    ]);
  });
});

test('what the back end refuses is told in its own words, and kept', async () => {
  const body = { status: 400, errors: ['Too many photos'] };
  backend.standIns.failNext({ path: 'api/Product/SaveProduct', body, times: 2 });
  const refusal = { type: 'AddItemFailed', kind: 'refused', message: 'Too many photos' };
  expect(await answerSteps(answers('Refused camera'))).toEqual(refusal);
  expect(await publish()).toEqual(refusal);
  expect(currentForm()).toMatchObject({ name: 'Refused camera', deliveryMethodIds: ['delivery-zumbal'] });
});

test('an address is added to the lender’s own ones once', async () => {
  const addresses = async () => {
    const info = await callBackend('getUserInfo');
    return info.kind === 'done' ? info.data?.addresses?.length : undefined;
  };
  const before = (await addresses()) ?? 0;
  await answerSteps(
    answers('Located camera').map(([step, changes]) => [
      step,
      { ...changes, addAddressToMemberAddressesFlag: true },
    ]),
  );
  await publish();
  expect(await addresses()).toBe(before + 1);
});
