/*
 * Lists well-known places with their names, positions and signs. The list is read in two ways: as
 * named points on the map, and as grounds with buildings, which are found by city and sign.
 */
import type { Named } from './cities.ts';

/** Each has its picture in sign_shapes.ts. */
export type Sign = 'airport' | 'mosque' | 'school' | 'shop' | 'tower' | 'beach' | 'museum' | 'park';

export interface Landmark extends Named {
  /**
   * The `id` of a city plan. Grounds are placed along that city's streets, so with an unknown id
   * the name still appears but its site is not drawn.
   */
  readonly cityId: string;
  /**
   * Chooses the picture and also the size of the grounds and their halls in sites.ts. Airports and
   * beaches have no grounds there. Parks come from the city plans, which give them this sign in
   * land.ts.
   */
  readonly sign: Sign;
}

/**
 * The order is English name, Arabic name, latitude, longitude. Types can't tell the two names or
 * the two numbers apart, so a swap would compile and put the landmark elsewhere.
 */
const landmark = (
  cityId: string,
  sign: Sign,
  ...[name, arabicName, latitude, longitude]: [string, string, number, number]
): Landmark => ({ cityId, sign, name, arabicName, latitude, longitude });

/** What people know in a city. Where two signs would meet, the first one stays. */
export const landmarks: readonly Landmark[] = [
  landmark(
    'riyadh',
    'airport',
    'King Khalid International Airport',
    'مطار الملك خالد الدولي',
    24.9576,
    46.6988,
  ),
  landmark('riyadh', 'tower', 'Kingdom Centre', 'برج المملكة', 24.7113, 46.6744),
  landmark('riyadh', 'school', 'King Saud University', 'جامعة الملك سعود', 24.7224, 46.6271),
  landmark('riyadh', 'museum', 'Masmak Fortress', 'قصر المصمك', 24.6312, 46.7134),
  landmark('riyadh', 'shop', 'Riyadh Park', 'الرياض بارك', 24.7561, 46.6302),
  landmark('riyadh', 'museum', 'National Museum', 'المتحف الوطني', 24.6477, 46.7106),
  landmark(
    'jeddah',
    'airport',
    'King Abdulaziz International Airport',
    'مطار الملك عبدالعزيز الدولي',
    21.6796,
    39.1565,
  ),
  landmark('jeddah', 'beach', 'Jeddah Corniche', 'كورنيش جدة', 21.6034, 39.1058),
  landmark('jeddah', 'museum', 'Historic Jeddah', 'جدة التاريخية', 21.4839, 39.1861),
  landmark('jeddah', 'school', 'King Abdulaziz University', 'جامعة الملك عبدالعزيز', 21.4937, 39.2503),
  landmark('makkah', 'mosque', 'Al Masjid Al Haram', 'المسجد الحرام', 21.4225, 39.8262),
  landmark('makkah', 'school', 'Umm Al Qura University', 'جامعة أم القرى', 21.3284, 39.9462),
  landmark('madinah', 'mosque', 'Al Masjid An Nabawi', 'المسجد النبوي', 24.4672, 39.6111),
  landmark('madinah', 'airport', 'Prince Mohammad Airport', 'مطار الأمير محمد', 24.5534, 39.7051),
  landmark('madinah', 'mosque', 'Quba Mosque', 'مسجد قباء', 24.4393, 39.6173),
  landmark('dammam', 'airport', 'King Fahd International Airport', 'مطار الملك فهد الدولي', 26.4712, 49.7979),
  landmark('dammam', 'beach', 'Dammam Corniche', 'كورنيش الدمام', 26.4603, 50.1284),
  landmark('khobar', 'beach', 'Khobar Corniche', 'كورنيش الخبر', 26.2886, 50.2226),
  landmark('khobar', 'museum', 'Ithra', 'إثراء', 26.3365, 50.1206),
];
