/*
 * Walks through the location pages as the lender noura and compares what the back end stores
 * afterwards. Most tests open an existing item from its overview, choose an own address or move
 * the pin, and then save or leave. Together they pin down when a typed address is kept, when it
 * gives way to the one at the new pin, and when the lender is asked first. The tests wait for a
 * page with see before they act on it or read the store.
 */
import { expect, test } from 'vitest';

import { appForTests, isChosen, press, pressAll, see, text, type, valueOf } from '#app/testing.tsx';
import { pushPage } from '#core/navigation/navigation.ts';
import { mapInSight } from '#places/testing.ts';

import { addresses, products } from '../../../../local_backend/tables.ts';
import { emptyForm } from '../../add_item_form.ts';
import { addItemForm } from '../../current_listing.ts';

const app = appForTests();

const microphone = 'microphone-for-interviews';
/**
 * Geocoding this point is expected to give a street, region and zip code in Jeddah but no
 * building, so the address stays incomplete until a test types one.
 */
const alShati = { latitude: 21.61, longitude: 39.11 };

async function openLocation(): Promise<void> {
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press('Location');
}

/** Gives the item as the back end has it then. */
async function finish() {
  // Seeing Tabs marks the end of saving, so the store is read after that and not before.
  await pressAll('FINISH', 'SAVE AND EXIT');
  await see('Tabs');
  return app.backend.store.find(products, microphone);
}

const ownAddress = 'address-member-noura';
const addressesCount = () => app.backend.store.count(addresses, `where memberId = 'member-noura'`);

test('the place of an item is one of the lender’s own addresses', async () => {
  await openLocation();
  // The expected text holds invisible Unicode isolates around the number and the street; retyping
  // it without them breaks the match.
  expect(await see('or use one of your existing addresses')).toContain('Primary Address\n⁨12⁩, ⁨Olaya St');
  await press('Primary Address');
  await see('Finally!');
  await press('SAVE AND EXIT');
  await see('Tabs');
  expect(app.backend.store.find(products, microphone)).toMatchObject({
    street: 'Olaya St',
    building: '12',
  });
  // An own address is chosen with addAddressToMemberAddressesFlag off, so no copy of it joins the
  // list.
  expect(addressesCount()).toBe(1);
});

test('the lender’s primary address is called so, wherever it stands among theirs', async () => {
  const { store } = app.backend;
  store.insert(addresses, { memberId: 'member-noura', id: 'later', street: 'Sari St', isDefault: true });
  // The default now stands second in the list, which shows that the title follows isDefault and
  // not the position.
  store.update(addresses, ownAddress, { isDefault: false });
  await openLocation();
  const shown = await see('or use one of your existing addresses');
  expect(shown).toMatch(/Secondary Address\n.*Olaya St.*\nPrimary Address\n.*Sari St/);
});

test('the place of an item is none of their addresses that are on no map', async () => {
  // Without a latitude the address gives no point, so choosing it ends in the information sheet
  // and the form stays as it was.
  app.backend.store.update(addresses, ownAddress, { latitude: null });
  await openLocation();
  await press('Primary Address');
  await see('This address isn’t on the map.');
});

test('the place of an item is one of their addresses once that is complete', async () => {
  // An empty street makes the address incomplete, so choosing it opens the address page instead of
  // going on at once.
  app.backend.store.update(addresses, ownAddress, { street: '' });
  await openLocation();
  await press('Primary Address');
  await see('Add this location to my addresses');
  expect(text()).toContain('✗\nFINISH');
  await type('Street', 'Palm Street');
  // The building and floor are joined in one typed line, which writeAddress stores whole as the
  // building: '12, 2'.
  expect(await finish()).toMatchObject({ street: 'Palm Street', building: '12, 2', latitude: '24.6953' });
});

test('the place of an item is in the city that the map names, whatever the item said before', async () => {
  app.backend.store.update(products, microphone, { cityId: '', cityName: '' });
  await openLocation();
  // The pin still stands at the item's own point, so the typed address is kept and just its
  // missing city is filled in from the map. That is why the building is still 35 below.
  await press('CONFIRM LOCATION');
  await see('Zip Code');
  expect(['City', 'Region', 'Building & floor'].map(valueOf)).toEqual(['Riyadh', 'Al Malqa', '35']);
  expect(await finish()).toMatchObject({ cityId: 'riyadh', building: '35' });
});

test('an address that is on no map gets its point before it is published, and stays as it was typed', async () => {
  const { store } = app.backend;
  // Empty coordinates mean the form has no place, yet its address is complete. The location step
  // then keeps the typed street and building although the pin is dragged elsewhere.
  store.update(products, microphone, { latitude: '', longitude: '', street: 'Palm Street', building: '9' });
  await app.open('noura', 'ListingOverviewScreen', { productId: microphone });
  await press('CONTINUE');
  await see('or use one of your existing addresses');
  await mapInSight.drag({ latitude: 24.8, longitude: 46.61 });
  await pressAll('CONFIRM LOCATION', 'FINISH', 'PUBLISH NOW!');
  await see('Your Item is now live');
  const stored = { latitude: '24.8', street: 'Palm Street', building: '9' };
  expect(store.find(products, microphone)).toMatchObject(stored);
});

test('the place of an item can join the lender’s own ones later, and isn’t forgotten unasked', async () => {
  await openLocation();
  // Ticking the box is a change of its own, so closing the page asks, and KEEP carries the flag
  // through to saving. The count goes from one to two.
  await pressAll('CONFIRM LOCATION', 'Add this location to my addresses', 'Close', 'KEEP', 'SAVE AND EXIT');
  await see('Tabs');
  expect(addressesCount()).toBe(2);
});

test.each([
  ['goes back', () => press('Back')],
  ['saves it', () => press('SAVE AND EXIT')],
])(
  'the place of a new listing gives way to another one only once that has its address: its lender %s',
  async (_what, leave) => {
    await app.open('noura', 'AddItemLocationStep');
    // Filling the form directly spares the test the wizard's earlier steps.
    addItemForm.publish({ ...emptyForm, name: 'Tent with a view' });
    await press('CONFIRM LOCATION');
    await type('Street', 'Palm Street');
    await type('Building & floor', '9');
    await press('CHOOSE DELIVERY METHOD');
    // The first Back leaves the delivery page, the second the address page. Going on to delivery
    // has already confirmed the Palm Street address, so this is the one to return to.
    await pressAll('Back', 'Back');
    await see('CONFIRM LOCATION');
    await mapInSight.drag(alShati);
    await press('CONFIRM LOCATION');
    // The new pin is another place, so its geocoded street replaces Palm Street in the form. The
    // building is now empty and the new address incomplete.
    await expect.poll(() => valueOf('Street')).toBe('Al Shati');
    await press('Back');
    await see('CONFIRM LOCATION');
    // Going back to the map alone doesn't drop the new place; that happens when the lender leaves
    // the step.
    expect(mapInSight.camera?.point).toEqual(alShati);
    await leave();
    await see('Tabs');
    void pushPage('AddItemLocationStep');
    await press('CONFIRM LOCATION');
    await see('Zip Code');
    // The incomplete address at the second pin was dropped on leaving, and the confirmed one is
    // back with its building.
    expect(['City', 'Street', 'Building & floor'].map(valueOf)).toEqual(['Riyadh', 'Palm Street', '9']);
  },
);

test('a whole address that was typed for an item isn’t lost unasked', async () => {
  await openLocation();
  await see('or use one of your existing addresses');
  await mapInSight.drag(alShati);
  await press('CONFIRM LOCATION');
  await type('Building & floor', '9');
  // The typed building makes the address whole, so leaving the map asks before it drops anything,
  // and KEEP has to be answered here.
  await pressAll('Back', 'Back', 'KEEP');
  await see('Finally!');
  await press('SAVE AND EXIT');
  await see('Tabs');
  expect(app.backend.store.find(products, microphone)).toMatchObject({ building: '9' });
});

test('the place of an item is the same when its lender has only looked at another one', async () => {
  await openLocation();
  await see('or use one of your existing addresses');
  const before = app.backend.store.find(products, microphone);
  await mapInSight.drag(alShati);
  await press('CONFIRM LOCATION');
  await see('Zip Code');
  // No question follows the second Back, since the address at the new pin has no building. The new
  // place is dropped and the stored item must equal the earlier one in full.
  await pressAll('Back', 'Back');
  await see('Finally!');
  await press('SAVE AND EXIT');
  await see('Tabs');
  expect(app.backend.store.find(products, microphone)).toEqual(before);
});

test.each([
  ['joins the lender’s own ones', true],
  ['is told to nobody else', false],
])('the place of an item is where the pin stands, and %s', async (_what, isKept) => {
  await openLocation();
  await see('or use one of your existing addresses');
  // Waits until the map stands at the item's stored point, so that the drag begins from a settled
  // map.
  await expect.poll(() => mapInSight.camera?.point).toEqual({ latitude: 24.805736, longitude: 46.613601 });
  await mapInSight.drag(alShati);
  await press('CONFIRM LOCATION');
  await see('Zip Code');
  const filledIn = () => ['City', 'Region', 'Street', 'Zip Code'].map(valueOf);
  await expect.poll(filledIn).toEqual(['Jeddah', 'Al Shati', 'Al Shati', '23232']);
  // The cross shows that FINISH can't be pressed yet: the address still lacks its building.
  expect(text()).toContain('✗\nFINISH');
  await type('Building', '9');
  // A new place comes with the box ticked, so one press unticks it.
  if (!isKept) await press('Add this location to my addresses');
  expect(isChosen('Add this location to my addresses')).toBe(isKept);
  expect(await finish()).toMatchObject({ cityId: 'jeddah', region: 'Al Shati', building: '9' });
  // One address is the lender's from the start; the second is there if the box stayed ticked.
  expect(addressesCount()).toBe(isKept ? 2 : 1);
  // The next listing can have it at once.
  void pushPage('AddItemLocationStep');
  await see(isKept ? 'Secondary Address' : 'Primary Address');
});
