/*
 * Stores one member, at most one address and two to five reviews. The member's id seeds a single
 * chance, which gives the mobile number, then the number of reviews, then each review's rating and
 * age. Its draws depend on their order, so a new draw in between changes the values after it for
 * every member. Address and reviews point back to the member by that same id.
 */
import type { Store } from '../store.ts';
import { addresses, memberReviews, members } from '../tables.ts';
import { chanceOf } from './chance.ts';
import { cityOf, countryId } from './cities.ts';
import { daysAgo } from './days.ts';
import { people, type Person, personId } from './people.ts';
import { differentWords, memberWords } from './reviews.ts';

/** A member of the market, with an address when it is a demo member, and with reviews. */
export function addPerson(store: Store, person: Person, passwordHash: string): void {
  const id = personId(person);
  const chance = chanceOf(id);
  const [firstName, lastName] = person.name;
  const [arabicFirstName, arabicLastName] = person.arabicName;
  const city = cityOf(person.cityId);
  const email = `${firstName.toLowerCase()}@zumbal.example`;
  // `person.more` is spread last, so a field it carries replaces the default above it. The mobile
  // number has nine digits even for a small draw: 4711 is padded to 00004711 and becomes
  // 500004711.
  store.insert(members, {
    id,
    email,
    // Only the demo members can sign in.
    passwordHash: person.more?.email ? passwordHash : null,
    socialType: 'Email',
    memberType: 'Individual',
    firstName,
    lastName,
    arabicFirstName,
    arabicLastName,
    biography: person.biography,
    arabicBiography: person.arabicBiography,
    profileImage: `portraits/${person.portrait}.webp`,
    countryId,
    cityId: person.cityId,
    languageId: 'en',
    mobileCode: '+966',
    mobileCodeIso: 'SA',
    mobileNumber: `5${chance.whole(0, 99_999_999).toString().padStart(8, '0')}`,
    mobileVerified: true,
    isActive: true,
    joinedDate: `${person.joinedDate}T08:00:00.000Z`,
    nationality: 'Saudi Arabia',
    nationalityCode: 'SA',
    hasPreferences: true,
    pushNotifications: true,
    orderEmails: true,
    notificationsEmail: email,
    ...person.more,
  });

  const area = city?.areas[0];
  if (person.more?.email && city && area) {
    store.insert(addresses, {
      id: `address-${id}`,
      memberId: id,
      isDefault: true,
      addressName: 'Home',
      countryId,
      cityId: city.id,
      region: area.name,
      address: `${area.name}, ${city.name}`,
      street: city.streets.at(3)?.name ?? '',
      building: '12',
      floor: '2',
      zipCode: '12345',
      latitude: area.latitude.toFixed(6),
      longitude: area.longitude.toFixed(6),
    });
  }

  // Compared by reference: `person` must be the very object from `people`, or the member could
  // review themselves.
  const reviewers = people.filter((each) => each !== person);
  const reviews = chance.whole(2, 5);
  const wordsFor = differentWords(memberWords, chance);
  for (let index = 0; index < reviews; index += 1) {
    const rating = chance.next() < 0.8 ? 5 : 4;
    const [review, arabicReview] = wordsFor(rating);
    // Steps of five spread the reviewers over the list. With a first name of 4 letters and 12
    // reviewers, the indexes are 4, 9, 2, 7 and 0.
    store.insert(memberReviews, {
      id: `review-${id}-${index}`,
      memberId: id,
      reviewerId: personId(reviewers[(index * 5 + firstName.length) % reviewers.length] ?? person),
      rating,
      review,
      arabicReview,
      createdDate: daysAgo(chance.whole(5, 300)),
    });
  }
}
