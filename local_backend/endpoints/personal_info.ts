/*
 * Changes what members keep about themselves: whether the account is active, their details and
 * their preferred categories. Details are first gathered into one partial member and then written
 * at once. Both details and categories go on to notePreferences, which reads the row afresh and
 * therefore has to run after the update.
 */
import { readPlainDate } from '#core/plain_date.ts';

import type { ApiRequest } from '../api_request.ts';
import { isObject } from '../api_request.ts';
import { forMembers, type Handlers } from '../handling.ts';
import { categories } from '../market/categories.ts';
import { cityOf, countryId } from '../market/cities.ts';
import { today } from '../orders/period.ts';
import { refuse, refuseInput, refuseValue } from '../refusal.ts';
import type { Store } from '../store.ts';
import { members, type Member } from '../tables.ts';
import { listedCategories } from './categories.ts';
import { mailAddress, mobileOf, nameOfFitLength } from './joining.ts';

export const personalInfoEndpoints = {
  activateAccount: forMembers(({ store, member }) => {
    store.update(members, member.id, { isActive: true });
    return null;
  }),

  pauseAccount: forMembers(({ store, member }) => {
    store.update(members, member.id, { isActive: false });
    return null;
  }),

  updatePersonalInfo: forMembers((request) => {
    const { store, member } = request;
    // Both parts are worked out before the write, so one refused value leaves all details
    // unchanged.
    store.update(members, member.id, { ...changedDetails(request), ...mobileOf(request, member.id) });
    const { maritalStatus, gender, birthDate, mobileCode, mobileCodeIso, mobileNumber } = notePreferences(
      store,
      member.id,
    );
    return { maritalStatus, gender, birthDate, mobileCode, mobileCodeIso, mobile: mobileNumber };
  }),

  savePreferredCategories: forMembers((request) => {
    const { store, member, objects } = request;
    const chosen = new Set(objects('categoriesList').map(({ id }) => id));
    // Goes through the known categories, not the sent ones. Unknown ids and duplicates fall away,
    // and the order is that of the configuration: with a, b and c known, sending c, a, c, x stores
    // a and c.
    const favoriteCategories = categories.map(({ id }) => id).filter((id) => chosen.has(id));
    store.update(members, member.id, { favoriteCategories });
    notePreferences(store, member.id);
    return { categoriesList: listedCategories(request) };
  }),
} satisfies Handlers;

/** What each answer looks like. */
const answers = {
  gender: /^(?:Male|Female)$/,
  maritalStatus: /^(?:Single|Married|Parent)$/,
  nationality: /^.{1,60}$/,
  nationalityCode: /^[A-Z]{2}$/i,
  countryId: new RegExp(`^${countryId}$`),
} as const;

/** These can be taken back, by an empty text. */
const openAnswers = ['gender', 'maritalStatus'] as const;

/** Only what was sent changes. */
function changedDetails({ body, optionalText, optionalFlag, pictures }: ApiRequest): Partial<Member> {
  const changed: Partial<Member> = {};
  for (const key of Object.keys(answers) as (keyof typeof answers)[]) {
    const answer = optionalText(key);
    if (answer) changed[key] = answers[key].test(answer) ? answer : refuseValue(key);
  }
  // The loop above passes over an empty text, so the body itself is looked at. An empty gender
  // becomes null, while an empty nationality changes nothing.
  for (const key of openAnswers) if (body[key] === '') changed[key] = null;
  for (const key of ['promotionalEmails', 'pushNotifications', 'orderEmails'] as const) {
    const wanted = optionalFlag(key);
    // False is a real answer here and null means not sent, hence the comparison with null.
    if (wanted !== null) changed[key] = wanted;
  }
  const { uploadedImage } = body;
  // Not sent leaves the picture alone, an object replaces it, and anything else, such as null,
  // removes it.
  if (uploadedImage !== undefined) {
    changed.profileImage = isObject(uploadedImage) ? pictures.keep(String(uploadedImage['base64'])) : null;
  }
  // Tests for the key, not for a text, so the biography can be emptied too. The Arabic version is
  // cleared because it belonged to the former text.
  if ('biography' in body)
    Object.assign(changed, { biography: optionalText('biography'), arabicBiography: null });
  const [firstName, lastName] = [optionalText('firstName'), optionalText('lastName')];
  // Names change only as a pair; one without the other is ignored. The Arabic names are dropped
  // along with the former ones.
  if (firstName && lastName) {
    Object.assign(changed, {
      firstName: nameOfFitLength(firstName),
      lastName: nameOfFitLength(lastName),
      arabicFirstName: null,
      arabicLastName: null,
    });
  }
  const notificationsEmail = optionalText('notificationsEmail');
  if (notificationsEmail) changed.notificationsEmail = mailAddress(notificationsEmail);
  // Keeps the day and cuts off a time: "1990-05-17T00:00:00Z" becomes "1990-05-17".
  const birthDate = optionalText('birthDate')?.slice(0, 10);
  if (birthDate)
    changed.birthDate = isPastDay(birthDate) ? birthDate : refuseInput('"birthDate" is no day of the past.');
  const city = cityOf(optionalText('cityId') ?? optionalText('cityID'));
  if (city) changed.cityId = city.id;
  return changed;
}

function isPastDay(date: string): boolean {
  // The first test makes sure that there is a real date before the texts are compared. Today
  // itself doesn't count as past.
  return readPlainDate(date) !== null && date < today();
}

/** Notes whether the questions about the member's preferences are answered, and gives the member as they are now. */
function notePreferences(store: Store, memberId: string): Member {
  const member =
    store.find(members, memberId) ?? refuse('This member has left Zumbal.', 'غادر هذا العضو زمبال.');
  const { memberType, gender, maritalStatus, birthDate, nationalityCode, favoriteCategories } = member;
  // Companies are only asked for their categories.
  const isDescribed =
    memberType === 'Corporate' || Boolean(gender && maritalStatus && birthDate && nationalityCode);
  // Worked out anew after each change, so it can turn false again, for example when the gender is
  // taken back. Categories alone are enough for a company; anyone else needs all four details as
  // well.
  const hasPreferences = favoriteCategories.length > 0 && isDescribed;
  store.update(members, memberId, { hasPreferences });
  return member;
}
