import type { Store } from '../store.ts';
import { members } from '../tables.ts';
import { countryId } from './cities.ts';
import { demoEmails } from './people.ts';

/** A demo member who has told little yet, has rented and lent nothing, and is free to leave. */
export function addNewcomer(store: Store, passwordHash: string): void {
  store.insert(members, {
    id: 'member-layan',
    email: demoEmails.newcomer,
    passwordHash,
    socialType: 'Email',
    memberType: 'Individual',
    firstName: 'Layan',
    lastName: 'Al-Amri',
    arabicFirstName: 'ليان',
    arabicLastName: 'العمري',
    countryId,
    cityId: 'riyadh',
    languageId: 'en',
    mobileCode: '+966',
    mobileCodeIso: 'SA',
    mobileNumber: '551203344',
    mobileVerified: true,
    emailVerified: true,
    isActive: true,
    joinedDate: new Date().toISOString(),
    pushNotifications: true,
    orderEmails: true,
  });
}
