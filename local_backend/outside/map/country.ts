import type { CityPlan, Named } from './cities.ts';
import { lines, type Point } from './coasts.ts';
import type { Names } from './drawing.ts';

export interface Town extends Named {
  /** Kilometres from its middle to its edge; 0 where our map has only the name. */
  readonly reach: number;
}

const town = (
  reach: number,
  name: string,
  arabicName: string,
  latitude: number,
  longitude: number,
): Town => ({ reach, name, arabicName, latitude, longitude });

/** Beside those that have a plan. Where two names would meet, the first one stays. */
export const towns: readonly Town[] = [
  town(0, 'Manama', 'المنامة', 26.224, 50.586),
  town(0, 'Doha', 'الدوحة', 25.287, 51.533),
  town(0, 'Kuwait City', 'مدينة الكويت', 29.37, 47.978),
  town(0, 'Amman', 'عمّان', 31.952, 35.931),
  town(0, 'Abu Dhabi', 'أبوظبي', 24.45, 54.38),
  town(0, 'Dubai', 'دبي', 25.2, 55.27),
  town(0, 'Basra', 'البصرة', 30.51, 47.81),
  town(6, 'Hail', 'حائل', 27.52, 41.7),
  town(6, 'Al Hofuf', 'الهفوف', 25.36, 49.585),
  town(6, 'Najran', 'نجران', 17.507, 44.155),
  town(6, 'Jazan', 'جازان', 16.895, 42.57),
  town(5, 'Sakaka', 'سكاكا', 29.97, 40.2),
  town(5, 'Arar', 'عرعر', 30.98, 41.02),
  town(5, 'Yanbu', 'ينبع', 24.09, 38.07),
  town(5, 'Hafar Al Batin', 'حفر الباطن', 28.434, 45.96),
  town(6, 'Khamis Mushait', 'خميس مشيط', 18.306, 42.735),
  town(5, 'Al Jubail', 'الجبيل', 27.005, 49.63),
  town(5, 'Al Kharj', 'الخرج', 24.155, 47.312),
  town(3.5, 'Al Bahah', 'الباحة', 20.012, 41.466),
  town(4, 'Bisha', 'بيشة', 20, 42.6),
  town(3.5, 'AlUla', 'العلا', 26.62, 37.92),
  town(3.5, 'Wadi Ad Dawasir', 'وادي الدواسر', 20.49, 44.8),
  town(4, 'Al Majmaah', 'المجمعة', 25.9, 45.35),
  town(3.5, 'Ad Dawadimi', 'الدوادمي', 24.5, 44.39),
  town(3.5, 'Rafha', 'رفحاء', 29.62, 43.49),
  town(3.5, 'Al Qurayyat', 'القريات', 31.33, 37.34),
  town(3, 'Al Wajh', 'الوجه', 26.24, 36.47),
  town(3, 'Al Qunfudhah', 'القنفذة', 19.13, 41.09),
  town(4, 'Unayzah', 'عنيزة', 26.09, 43.99),
  town(4, 'Al Qatif', 'القطيف', 26.54, 49.99),
  town(3.5, 'Al Khafji', 'الخفجي', 28.44, 48.48),
  town(3, 'Duba', 'ضباء', 27.35, 35.7),
  town(3, 'Rabigh', 'رابغ', 22.8, 39.04),
  town(3, 'Umluj', 'أملج', 25.03, 37.28),
  town(3, 'Haql', 'حقل', 29.29, 34.95),
  town(3, 'Afif', 'عفيف', 23.91, 42.92),
  town(3, 'Ar Rass', 'الرس', 25.87, 43.5),
  town(3, 'Shaqra', 'شقراء', 25.24, 45.25),
  town(3, 'Az Zulfi', 'الزلفي', 26.3, 44.81),
  town(2.5, 'Layla', 'ليلى', 22.28, 46.73),
  town(2.5, 'As Sulayyil', 'السليل', 20.46, 45.57),
  town(3, 'Sharurah', 'شرورة', 17.49, 47.11),
  town(2.5, 'Turaif', 'طريف', 31.67, 38.66),
  town(2.5, 'Tayma', 'تيماء', 27.63, 38.54),
  town(2.5, 'Khaybar', 'خيبر', 25.7, 39.29),
  town(2.5, 'Al Quwayiyah', 'القويعية', 24.07, 45.28),
  town(3, 'Al Muzahimiyah', 'المزاحمية', 24.47, 46.26),
  town(2.5, 'Dhurma', 'ضرما', 24.6, 46.12),
  town(2.5, 'Huraymila', 'حريملاء', 25.12, 46.12),
  town(2.5, 'Rumah', 'رماح', 25.56, 47.16),
  town(2.5, 'Thadiq', 'ثادق', 25.29, 45.87),
  town(2.5, 'Hawtat Bani Tamim', 'حوطة بني تميم', 23.52, 46.85),
  town(2.5, 'Al Jumum', 'الجموم', 21.62, 39.7),
  town(2.5, 'Bahrah', 'بحرة', 21.4, 39.45),
  town(2.5, 'Thuwal', 'ثول', 22.28, 39.11),
  town(2.5, 'Badr', 'بدر', 23.78, 38.79),
  town(2.5, 'Al Lith', 'الليث', 20.15, 40.28),
  town(2.5, 'Baljurashi', 'بلجرشي', 19.86, 41.56),
  town(2.5, 'An Namas', 'النماص', 19.15, 42.12),
  town(2.5, 'Muhayil', 'محايل', 18.55, 42.05),
  town(2.5, 'Ad Darb', 'الدرب', 17.72, 42.25),
  town(3, 'Sabya', 'صبيا', 17.15, 42.63),
  town(2.5, 'Ranyah', 'رنية', 21.26, 42.85),
  town(2.5, 'Turabah', 'تربة', 21.21, 41.64),
  town(2.5, 'Al Khurmah', 'الخرمة', 21.91, 42.03),
  town(2.5, 'Dhahran Al Janub', 'ظهران الجنوب', 17.66, 43.52),
  town(2.5, 'Dumat Al Jandal', 'دومة الجندل', 29.81, 39.87),
  town(2.5, 'An Nuayriyah', 'النعيرية', 27.47, 48.49),
  town(2.5, 'Qaryat Al Ulya', 'قرية العليا', 27.55, 47.7),
  town(2.5, 'Abqaiq', 'بقيق', 25.93, 49.67),
  town(2, 'Haradh', 'حرض', 24.24, 49.06),
  town(2, 'Khurais', 'خريص', 25.07, 48.04),
  town(2, 'Baqaa', 'بقعاء', 27.9, 42.39),
  town(2.5, 'Al Ghat', 'الغاط', 26.03, 44.96),
];

/** Its streets are all made up. */
export function planOf({ reach, ...named }: Town, beside?: CityPlan): CityPlan {
  const lean = ((named.longitude * 137) % 1) * 50 - 25;
  return {
    id: named.name,
    ...named,
    reach,
    lean,
    roads: [],
    parks: [],
    districts: [],
    ...(beside && { beside }),
  };
}

/** Where a road leaves a city: how many kilometres beside its centre, seen along its streets. */
export type Gate = readonly [cityId: string, side: 'north' | 'south' | 'east' | 'west', kilometres: number];

/** On its way a road goes through towns, by their names, and through places in between. */
type Stop = Gate | Point | string;

interface LongRoad extends Names {
  readonly number: string;
  readonly by: readonly Stop[];
}

const road = (number: string, name: string, arabicName: string, ...by: readonly Stop[]): LongRoad => ({
  number,
  name,
  arabicName,
  by,
});

export const longRoads: readonly LongRoad[] = [
  road(
    '40',
    'Dammam Rd',
    'طريق الدمام',
    ['riyadh', 'east', 2.9],
    [25.1, 47.6],
    [25.6, 48.7],
    [26.15, 49.6],
    ['dammam', 'west', -3.4],
  ),
  road(
    '40',
    'Makkah Rd',
    'طريق مكة المكرمة',
    ['riyadh', 'west', -3.7],
    'Al Muzahimiyah',
    'Al Quwayiyah',
    [23.75, 44.2],
    [22.9, 42.7],
    [21.8, 41],
    ['taif', 'east', 3.7],
  ),
  road(
    '65',
    'Qassim Rd',
    'طريق القصيم',
    ['riyadh', 'north', 0],
    [25.35, 46.2],
    'Al Majmaah',
    'Al Ghat',
    [26.2, 44.4],
    ['buraydah', 'east', -3.2],
  ),
  road(
    '65',
    'Hail Rd',
    'طريق حائل',
    ['buraydah', 'north', -3.4],
    [26.9, 42.9],
    'Hail',
    [28.7, 41.3],
    'Sakaka',
    'Dumat Al Jandal',
    [30.6, 38.6],
    'Al Qurayyat',
  ),
  road(
    '60',
    'Madinah Rd',
    'طريق المدينة المنورة',
    ['buraydah', 'west', 3.6],
    'Ar Rass',
    [25.2, 41.8],
    ['madinah', 'east', 1.5],
  ),
  road('60', 'Yanbu Rd', 'طريق ينبع', ['madinah', 'west', -1.3], 'Badr', 'Yanbu'),
  road(
    '15',
    'Hijrah Rd',
    'طريق الهجرة',
    ['madinah', 'south', 0.8],
    [23.5, 39.55],
    [22.5, 39.35],
    ['jeddah', 'north', 8.4],
  ),
  road('15', 'Hijrah Rd', 'طريق الهجرة', [22.5, 39.35], [21.95, 39.6], 'Al Jumum', ['makkah', 'north', 0.9]),
  road('15', 'Tabuk Rd', 'طريق تبوك', ['madinah', 'north', -2], 'Khaybar', [26.9, 39], 'Tayma', [
    'tabuk',
    'east',
    -3.3,
  ]),
  road('15', 'Tabuk Rd', 'طريق تبوك', ['tabuk', 'north', -2.7], [28.9, 36.2], [29.19, 36.07]),
  road('80', 'Duba Rd', 'طريق ضباء', ['tabuk', 'west', -3.3], [27.9, 36.1], 'Duba'),
  road('70', 'Hail Rd', 'طريق حائل', 'Tayma', [27.6, 40], 'Hail'),
  road('70', 'AlUla Rd', 'طريق العلا', 'Khaybar', [26.3, 38.5], 'AlUla', [26.6, 37.2], 'Al Wajh'),
  road(
    '5',
    'Coast Rd',
    'طريق الساحل',
    'Haql',
    [28.6, 35.1],
    [28.2, 35.45],
    'Duba',
    [26.8, 36.2],
    'Al Wajh',
    [25.7, 37.05],
    'Umluj',
    [24.55, 37.75],
    'Yanbu',
    [23.4, 38.85],
    'Rabigh',
    'Thuwal',
    ['jeddah', 'north', 0],
  ),
  road(
    '5',
    'Jazan Rd',
    'طريق جازان',
    ['jeddah', 'south', 0],
    [20.8, 39.6],
    'Al Lith',
    [19.6, 40.95],
    'Al Qunfudhah',
    [18.4, 41.7],
    'Ad Darb',
    'Sabya',
    'Jazan',
  ),
  road('40', 'Makkah Rd', 'طريق مكة المكرمة', ['jeddah', 'east', -9.8], 'Bahrah', ['makkah', 'west', 2.6]),
  road('15', 'Al Hada Rd', 'طريق الهدا', ['makkah', 'east', -2.4], [21.33, 40.15], ['taif', 'west', -3.1]),
  road(
    '15',
    'Al Bahah Rd',
    'طريق الباحة',
    ['taif', 'south', -3],
    [20.6, 41],
    'Al Bahah',
    'Baljurashi',
    'An Namas',
    ['abha', 'north', -1.9],
  ),
  road(
    '10',
    'Khamis Rd',
    'طريق الخميس',
    ['abha', 'east', 2.4],
    'Khamis Mushait',
    [19.2, 43.5],
    'Wadi Ad Dawasir',
    'As Sulayyil',
    'Layla',
    'Hawtat Bani Tamim',
    'Al Kharj',
  ),
  road(
    '15',
    'Najran Rd',
    'طريق نجران',
    'Khamis Mushait',
    'Dhahran Al Janub',
    'Najran',
    [17.6, 45.6],
    'Sharurah',
  ),
  road(
    '10',
    'Al Kharj Rd',
    'طريق الخرج',
    ['riyadh', 'south', 6.2],
    'Al Kharj',
    [23.9, 48.2],
    'Haradh',
    [24.1, 50.3],
    [24.15, 51.5],
  ),
  road('80', 'Khurais Rd', 'طريق خريص', ['riyadh', 'east', -3.7], 'Khurais', 'Al Hofuf'),
  road('75', 'Al Ahsa Rd', 'طريق الأحساء', 'Al Hofuf', 'Abqaiq', ['khobar', 'west', -0.6]),
  road('5', 'Salwa Rd', 'طريق سلوى', 'Al Hofuf', [24.95, 50.2], [24.75, 50.9], [25.2, 51.4]),
  road(
    '95',
    'Al Jubail Rd',
    'طريق الجبيل',
    ['dammam', 'north', -6.2],
    'Al Qatif',
    [26.75, 49.85],
    'Al Jubail',
    [27.7, 48.8],
    'Al Khafji',
  ),
  road(
    '85',
    'Northern Rd',
    'طريق الشمال',
    'Al Jubail',
    'An Nuayriyah',
    'Qaryat Al Ulya',
    'Hafar Al Batin',
    'Rafha',
    'Arar',
    'Turaif',
    'Al Qurayyat',
  ),
  road('50', 'Hafar Rd', 'طريق حفر الباطن', 'Al Majmaah', [27.1, 45.5], 'Hafar Al Batin'),
  road(
    '505',
    'Shaqra Rd',
    'طريق شقراء',
    ['riyadh', 'north', -5],
    'Huraymila',
    'Shaqra',
    'Ad Dawadimi',
    'Afif',
  ),
  road(
    '205',
    'Bisha Rd',
    'طريق بيشة',
    ['taif', 'east', -3.1],
    'Turabah',
    'Ranyah',
    'Bisha',
    'Khamis Mushait',
  ),
  road('95', 'Dhahran Rd', 'طريق الظهران', ['dammam', 'south', -0.2], ['khobar', 'north', -4.1]),
  road('10', 'Abha Rd', 'طريق أبها', ['abha', 'west', -0.8], 'Muhayil', 'Ad Darb'),
];

const gates = new Set(longRoads.flatMap(({ by }) => by.filter((stop) => stop.length === 3).map(String)));

/** Whether a road goes on there to the next city. */
export function isGate(gate: Gate): boolean {
  return gates.has(String(gate));
}

/** To Bahrain, over the sea. */
export const causeway: LongRoad = road(
  '',
  'King Fahd Causeway',
  'جسر الملك فهد',
  [26.182, 50.21],
  [26.186, 50.325],
  [26.2, 50.46],
);

const region = (name: string, arabicName: string, latitude: number, longitude: number): Named => ({
  name,
  arabicName,
  latitude,
  longitude,
});

export const countries: readonly Named[] = [
  region('Yemen', 'اليمن', 16.3, 46.2),
  region('Oman', 'عُمان', 19.6, 55.2),
  region('Emirates', 'الإمارات', 23.5, 54),
  region('Iraq', 'العراق', 30.9, 43.9),
  region('Jordan', 'الأردن', 31.1, 36.6),
  region('Kuwait', 'الكويت', 29.2, 47.4),
  region('Qatar', 'قطر', 25.3, 51.2),
  region('Egypt', 'مصر', 25.7, 34.6),
  region('Sudan', 'السودان', 19.8, 36),
  region('Iran', 'إيران', 29.5, 52.5),
];

export const regions: readonly Named[] = [
  region('Empty Quarter', 'الربع الخالي', 20.3, 50.3),
  region('An Nafud', 'صحراء النفود', 28.4, 41),
  region('Ad Dahna', 'الدهناء', 25.75, 47.25),
  region('Hejaz Mountains', 'جبال الحجاز', 25.1, 38.3),
  region('Asir Mountains', 'جبال عسير', 19.5, 41.95),
  region('Tuwaiq', 'جبال طويق', 23.1, 46.25),
];

export const seas: readonly Named[] = [
  region('Red Sea', 'البحر الأحمر', 21.2, 38.1),
  region('Red Sea', 'البحر الأحمر', 25.1, 36.1),
  region('Arabian Gulf', 'الخليج العربي', 27.2, 51),
];

/** The names of the seas, at the cities. */
export const bays: readonly Named[] = [
  region('Red Sea', 'البحر الأحمر', 21.52, 38.98),
  region('Arabian Gulf', 'الخليج العربي', 26.45, 50.36),
  region('Half Moon Bay', 'خليج نصف القمر', 26.08, 50.01),
  region('Tarut Bay', 'خليج تاروت', 26.63, 50.09),
];

export const wadis: readonly (readonly Point[])[] = lines(`
  25.5,45.95 25.2,46.2 25,46.42 24.8,46.52 24.71,46.584 24.61,46.65 24.5,46.79 24.36,46.9 24.15,47.2

  25.5,46.75 25.05,46.9 24.75,46.93 24.45,46.96 24.22,47.15

  25.6,42.3 25.83,43.4 26.17,43.93 26.5,44.4

  21.8,40.2 21.66,39.75 21.45,39.4 21.2,39.22

  24.1,39.65 24.4,39.55 24.53,39.53 24.7,39.3

  21.15,40.3 21.28,40.42 21.5,40.55

  18.2,42.6 19.2,42.55 20,42.6 21,43

  17.55,43.7 17.49,44.3 17.7,45

  20.2,43.8 20.45,44.8 20.4,45.6
`);
