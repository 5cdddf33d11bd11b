/*
 * Drives the pages where a member picks, confirms and sees places, with a simulated map that
 * records its camera in `mapInSight`. A typical test opens the picker, searches or drags the map,
 * confirms, and then reads the address form or what was saved. `mapInSight.condition` and
 * `deviceAnswers.position` are shared state, read when a page asks for a map or a position, so a
 * test sets them before the step that asks. Answers arrive in their own time, which is why cameras
 * and fields are polled for.
 */
import { useState } from 'react';
import { describe, expect, test, vi } from 'vitest';

import {
  appForTests,
  press,
  pressAll,
  pressEnter,
  see,
  seeNotice,
  text,
  type,
  valueOf,
} from '#app/testing.tsx';
import { callBackend } from '#backend/client.ts';
import { topRoute } from '#core/navigation/stack.ts';
import { deviceAnswers } from '#platform/device_answers.ts';

import { dataOf } from '../../local_backend/testing.ts';
import { MapPins } from './map/MapPins.tsx';
import { MapView } from './map/MapView.tsx';
import { pickMyLocation } from './my_location.ts';
import { PlacePreview } from './PlacePreview.tsx';
import type { MapPoint } from './point.ts';
import { mapInSight } from './testing.ts';

const app = appForTests();

const search = 'Search for location';
const alHamra: MapPoint = { latitude: 21.5254, longitude: 39.1603 };
const alShati: MapPoint = { latitude: 21.61, longitude: 39.11 };

/**
 * The order of these labels is the order of the expected lists below. The building isn't among
 * them, so it is checked through the saved address.
 */
const filledIn = () => ['City', 'Region', 'Street', 'Zip Code'].map(valueOf);
/**
 * Counts on the backend listing addresses from oldest to newest. Without an answer it gives
 * undefined, so a poll simply goes on.
 */
const newestAddress = async () => dataOf(await callBackend('getAllAddresses'))?.addresses?.at(-1);
const seeMapAt = (point: MapPoint, zoom: number) =>
  expect.poll(() => mapInSight.camera).toEqual({ point, zoom });

test('a new address is where the pin stood, with what the member added to it', async () => {
  await app.open('faisal', 'AddressesPage');
  await press('ADD ADDRESS');
  await type(search, 'hamra, j', { staysInField: true });
  await press('Al Hamra, Jeddah, Saudi Arabia');
  await seeMapAt(alHamra, 15);
  await expect.poll(() => valueOf(search)).toBe('Al Hamra, Jeddah, Saudi Arabia');
  await press('CONFIRM LOCATION');
  await see('SAVE LOCATION');
  await expect.poll(filledIn).toEqual(['Jeddah', 'Al Hamra', 'Al Hamra', '23225']);
  // The map knows better than the member in which city it is.
  expect(document.querySelector<HTMLInputElement>('[placeholder="City"]')?.readOnly).toBe(true);

  // The tick shows that the region named by the map is already chosen in the list.
  await press('Region');
  expect(await see('Select a region')).toContain('✓\nAl Hamra');
  await press('Al Shati');
  await type('Street', 'Palestine St ');
  await type('Building & floor', ' 7, 2nd floor');
  // All of it is there again for who looks at the map once more.
  await pressAll('Back', 'CONFIRM LOCATION');
  await see('SAVE LOCATION');
  await expect.poll(filledIn).toEqual(['Jeddah', 'Al Shati', 'Palestine St ', '23225']);
  await press('SAVE LOCATION');
  await see('Palestine St');
  // Blanks at the ends go on saving: the form above still held 'Palestine St ' with its blank. The
  // zip code stays 23225, that of the pin, although the member chose another region.
  expect(await newestAddress()).toMatchObject({
    latitude: '21.5254',
    longitude: '39.1603',
    countryName: 'Saudi Arabia',
    cityName: 'Jeddah',
    region: 'Al Shati',
    street: 'Palestine St',
    building: '7, 2nd floor',
    zipCode: '23225',
  });
  // The next one is probably near.
  await press('ADD ADDRESS');
  // The same point as the address just saved, but from further away than the 15 of a place that
  // was searched for.
  await seeMapAt(alHamra, 10);
});

test('where the map knows no city the member names one, and chooses among its regions', async () => {
  await app.open('faisal', 'LocationPinPicker');
  // This point lies inside the service box, so the drag itself isn't refused, and the form opens
  // with nothing filled in.
  await mapInSight.drag({ latitude: 22.5, longitude: 50 });
  await press('CONFIRM LOCATION');
  await see('SAVE LOCATION');
  await expect.poll(filledIn).toEqual(['', '', '', '']);
  await type('Region', 'Near the well');
  await type('City', 'A village');
  await expect.poll(filledIn).toEqual(['A village', 'Near the well', '', '']);
  // Small letters and a blank at the end still lead to the regions of Riyadh, and the city is
  // saved as 'Riyadh'. Closing the list once without choosing must not keep it from opening again.
  await type('City', 'riyadh ');
  await pressAll('Region', 'Close', 'Region', 'Al Olaya');
  await expect.poll(filledIn).toEqual(['riyadh ', 'Al Olaya', '', '']);
  await type('Street', 'Olaya St');
  await type('Building & floor', '7');
  // Arabic digits are taken as typed and saved as '12345'.
  await type('Zip Code', '١٢٣٤٥');
  await press('SAVE LOCATION');
  await expect.poll(newestAddress).toMatchObject({
    cityName: 'Riyadh',
    region: 'Al Olaya',
    building: '7',
    zipCode: '12345',
  });
});

const atHamra = ['Jeddah', 'Al Hamra', 'Al Hamra', '23225'];

describe('the address that a member confirms', () => {
  const atShati = ['Jeddah', 'Al Shati', 'Al Shati', '23232'];
  // Each title leads to what the member does before confirming and the form that has to follow.
  // Undefined means that the map is confirmed untouched, where it began.
  const cases: Record<string, [(() => Promise<void>) | undefined, (string | undefined)[]]> = {
    'is where the map begins': [undefined, ['Riyadh', 'Al Wurud', 'Al Wurud', '12281']],
    'is where a finger moved the map': [() => mapInSight.drag(alShati), atShati],
    'is where they are themselves': [
      async () => {
        deviceAnswers.position = alHamra;
        // Typed first so that the empty field at the end proves something: finding the member
        // wipes the earlier search.
        await type(search, 'Al Olaya');
        await press('My Location');
        await seeMapAt(alHamra, 15);
        await expect.poll(() => valueOf(search)).toBe('');
      },
      atHamra,
    ],
    'was searched with the keyboard’s own key': [
      async () => {
        await type(search, 'Al Hamra, Jeddah', { staysInField: true });
        await pressEnter(search);
        await seeMapAt(alHamra, 15);
      },
      atHamra,
    ],
    'was only typed, and is shown to them first': [
      async () => {
        await type(search, 'Al Hamra, Jeddah');
        // This first press searches for the text and moves the map, but stays on the picker. The
        // press shared by all cases then confirms what is shown.
        await press('CONFIRM LOCATION');
        await seeMapAt(alHamra, 15);
        expect(topRoute()?.name).toBe('LocationPinPicker');
      },
      atHamra,
    ],
    'isn’t what they typed before the map was moved': [
      async () => {
        await type(search, 'Al Olaya');
        // The drag reports itself as made by the member, and that clears the field. If the text
        // stayed, confirming could search for Al Olaya instead of taking the point under the pin.
        await mapInSight.drag(alShati);
        await expect.poll(() => valueOf(search)).toBe('');
      },
      atShati,
    ],
  };
  test.each(Object.entries(cases))('%s', async (_title, [choose, address]) => {
    await app.open('faisal', 'LocationPinPicker');
    await choose?.();
    await press('CONFIRM LOCATION');
    await see('SAVE LOCATION');
    await expect.poll(filledIn).toEqual(address);
  });
});

describe('a place', () => {
  const abroad = 'Zumbal serves Saudi Arabia only.';
  // Longitude 56.3 is beyond the box's eastern edge of 55.8, so no confirming is needed. The other
  // two points are inside the box, and the address lookup has to decide: one has a country other
  // than 'SA', the other has no country at all, which gives a different message.
  test.each([
    ['beside the country', { latitude: 25.2, longitude: 56.3 }, 'at once', abroad],
    ['in a neighbour’s city', { latitude: 26.2235, longitude: 50.5876 }, 'when confirmed', abroad],
    [
      'in the sea',
      { latitude: 21.55, longitude: 39 },
      'when confirmed',
      'There is no address at this place.',
    ],
  ])('%s is refused', async (_where, point, time, reason) => {
    await app.open('faisal', 'LocationPinPicker');
    await mapInSight.drag(point);
    if (time === 'when confirmed') await press('CONFIRM LOCATION');
    await see(reason);
  });

  test('that nobody knows is told as such, and so is a search that doesn’t work', async () => {
    await app.open('faisal', 'LocationPinPicker');
    await type(search, 'Atlantis');
    await press('CONFIRM LOCATION');
    await see('This place could not be found.');
    await press('CLOSE');
    // Set before typing, because typing sends the request. A failed call keeps its own message on
    // the way through `places_client.ts`, unlike a reply with a bad status, which would become
    // 'The place search is not available'.
    app.backend.standIns.failNext({ path: 'stand-ins/maps/maps/api/place/autocomplete/json', status: 503 });
    await type(search, 'hamra', { staysInField: true });
    await seeNotice('Service is unavailable.');
  });

  test('can be found by its name on a phone that draws no maps', async () => {
    mapInSight.condition = 'not possible';
    await app.open('faisal', 'LocationPinPicker');
    await see('This phone can’t show maps. Search for your place by its name.');
    // With no map there is no pin to fall back on, so confirming needs a place that was searched
    // for.
    await press('CONFIRM LOCATION');
    await see('Please search for your place first.');
    await press('Close');
    await type(search, 'hamra, j', { staysInField: true });
    await press('Al Hamra, Jeddah, Saudi Arabia');
    await see('by its name.\nAl Hamra, Jeddah, Saudi Arabia');
    await press('CONFIRM LOCATION');
    await see('SAVE LOCATION');
    await expect.poll(filledIn).toEqual(atHamra);
  });
});

test('where a member is has a name, unless nobody can be asked for it', async () => {
  await app.open('faisal', 'MainShell');
  deviceAnswers.position = alHamra;
  const description = 'Makkah Province, Saudi Arabia';
  expect(await pickMyLocation()).toEqual({ point: alHamra, description });
  // A failed name lookup costs the description alone; the point is still given.
  app.backend.standIns.failNext({ path: 'stand-ins/maps/maps/api/geocode/json', status: 503 });
  expect(await pickMyLocation()).toEqual({ point: alHamra, description: '' });
});

test('who can’t be found hears why, and the map stays where it was', async () => {
  await app.open('faisal', 'LocationPinPicker');
  // Without this wait the camera could be undefined both before and after, and the last check
  // would prove nothing.
  await expect.poll(() => mapInSight.camera).toBeDefined();
  const before = mapInSight.camera;
  deviceAnswers.position = 'not found';
  await press('My Location');
  await seeNotice('Your location could not be found.');
  deviceAnswers.position = 'refused';
  await press('My Location');
  await see('Please enable access to location from your settings.');
  await press('CLOSE');
  // Compares the object itself, not its values, so even a new camera with the same point and zoom
  // would fail.
  expect(mapInSight.camera).toBe(before);
});

test('who tells their place only roughly sees all of it, and hears what to do about that', async () => {
  deviceAnswers.position = { ...alHamra, accuracy: 4800 };
  await app.open('faisal', 'LocationPinPicker');
  await press('My Location');
  await seeNotice('Your location is only approximate. Please move the pin.');
  // An accuracy of 4800 m widens the view. Each zoom level less doubles the width in sight, so
  // 11.2 shows about 14 times the width of the usual 15.
  expect(mapInSight.camera?.zoom).toBeCloseTo(11.2, 1);
  mapInSight.condition = 'not possible';
  await app.open('faisal', 'LocationPinPicker');
  await press('My Location');
  await seeNotice('Your location is only approximate.');
  // The notice awaited above is also the beginning of the longer one, so this line is what tells
  // them apart: without a map there is no pin to move.
  expect(document.body.textContent).not.toContain('move the pin');
});

test('a map that didn’t come can be asked for again', async () => {
  mapInSight.condition = 'not loaded';
  await app.open('faisal', 'LocationPinPicker');
  await see('The map could not be loaded.');
  await type(search, 'Al Hamra, Jeddah');
  await press('CONFIRM LOCATION');
  // The search works without a map. Its result is kept and named below the button, and the map
  // opens there after RETRY.
  await see('The map could not be loaded.\nRETRY\nAl Hamra, Jeddah');
  mapInSight.condition = 'open';
  await press('RETRY');
  await seeMapAt(alHamra, 15);
  expect(text()).not.toContain('The map could not be loaded.');
});

test('a place that was typed before the map has come is the one that is meant', async () => {
  mapInSight.condition = 'not loaded';
  await app.open('faisal', 'LocationPinPicker');
  await see('The map could not be loaded.');
  await type(search, 'Al Hamra, Jeddah');
  mapInSight.condition = 'open';
  await press('RETRY');
  // Waits until the map is open at its first zoom. Its arrival isn't a move by the member, so the
  // typed text has to survive it: the first confirm shows that place, the second accepts it.
  await expect.poll(() => mapInSight.camera?.zoom).toBe(10);
  await press('CONFIRM LOCATION');
  await seeMapAt(alHamra, 15);
  await press('CONFIRM LOCATION');
  await see('SAVE LOCATION');
  await expect.poll(filledIn).toEqual(atHamra);
});

test('a map that comes while the member is looked for shows them', async () => {
  mapInSight.condition = 'not loaded';
  await app.open('faisal', 'LocationPinPicker');
  await see('The map could not be loaded.');
  mapInSight.condition = 'open';
  let find = (_position: MapPoint): void => {};
  // A promise runs its function at once, so `find` is already the real resolver here. The position
  // stays open until the test calls it, and the cast lets a promise stand where a position is
  // declared.
  deviceAnswers.position = new Promise<MapPoint>((resolve) => (find = resolve)) as unknown as MapPoint;
  // Clicked directly, with no waiting in between, so that the member is being looked for before
  // the map has come.
  [...document.querySelectorAll('button')].find((each) => each.textContent === 'RETRY')?.click();
  document.querySelector<HTMLElement>('[aria-label="My Location"]')?.click();
  await expect.poll(() => mapInSight.camera?.zoom).toBe(10);
  find(alHamra);
  await seeMapAt(alHamra, 15);
});

describe('where an item is', () => {
  const item = 'zoom-lens-70-200-mm';

  test('is shown to others about, to its lender exactly', async () => {
    await app.open('faisal', 'ProductDetailsScreen', { productId: item });
    await press('Al Malqa');
    expect(topRoute()).toMatchObject({ name: 'ItemLocationMapScreen', arguments: { canZoom: false } });
    // 24.819 is 8273 × 0.003 and 46.605 is 15535 × 0.003, so this is a point as `readArea` rounds
    // it, not the exact place.
    await seeMapAt({ latitude: 24.819, longitude: 46.605 }, 10);

    await app.open('noura', 'MyItemsScreen');
    await pressAll('Zoom lens', 'Prince Turki Rd');
    expect(topRoute()).toMatchObject({ name: 'ItemLocationMapScreen', arguments: { canZoom: true } });
  });

  test('is drawn once it is seen, and a phone that can’t do that names the area', async () => {
    // Reports the element as in sight as soon as it is observed, without any layout or scrolling.
    // The entry carries nothing but `isIntersecting`. It has to be stubbed before the preview is
    // shown.
    class Sight extends IntersectionObserver {
      readonly #tell: IntersectionObserverCallback;
      constructor(tell: IntersectionObserverCallback) {
        super(tell);
        this.#tell = tell;
      }
      override observe(): void {
        this.#tell([{ isIntersecting: true } as IntersectionObserverEntry], this);
      }
    }
    vi.stubGlobal('IntersectionObserver', Sight);
    const place = { point: alHamra, name: 'Al Hamra, Jeddah' };
    await app.show(<PlacePreview {...place} />);
    // Without address lines the preview shows the wider area; with them it moves in to 15.
    await seeMapAt(alHamra, 11.5);
    await app.show(<PlacePreview {...place} address={['7, Palestine St', 'Jeddah']} />);
    await seeMapAt(alHamra, 15);
    // Map services want to be named wherever their maps are seen.
    await see('© Map service');
    expect(text()).toBe('[Al Hamra, Jeddah]\n© Map service\n7, Palestine St\nJeddah');
    mapInSight.condition = 'not possible';
    await app.show(<PlacePreview {...place} />);
    await see('[Al Hamra, Jeddah]\nAl Hamra, Jeddah');
  });

  test('can be told apart from others once the map is close enough, and where they share a house, by taps', async () => {
    const olaya = { latitude: 24.6953, longitude: 46.6833 };
    const besideOlaya = { latitude: 24.7053, longitude: 46.6833 };
    function Town() {
      const [raised, raise] = useState(0);
      // The null gets no pin but keeps its index, so the items are 0, 2 and 3. Items 0 and 3 share
      // one point, while item 2 lies 0.01 degrees north, about 1.1 km.
      return (
        <MapView start={{ point: alHamra, zoom: 12 }} zooms={[10, 14]}>
          <MapPins points={[olaya, null, besideOlaya, olaya]} raised={raised} onRaise={raise}>
            {(place) => <button type="button">{`Item ${place}`}</button>}
          </MapPins>
          <p>{`Item ${raised} is in front`}</p>
        </MapView>
      );
    }
    await app.show(<Town />);
    await press('3 items here');
    // 14 is the closest zoom allowed here. There item 2 stands alone, but no zoom can part 0 and
    // 3, so taps bring them forward in turn: from 0 to 3, then round to 0.
    await expect.poll(() => mapInSight.camera?.zoom).toBe(14);
    expect(await see('Item 2')).toContain('2 items here');
    for (const next of [3, 0]) {
      await press('2 items here');
      await see(`Item ${next} is in front`);
    }
    expect(mapInSight.camera).toMatchObject({ zoom: 14, point: { latitude: expect.closeTo(24.7, 2) } });
  });
});
