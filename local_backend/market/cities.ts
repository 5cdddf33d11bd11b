export interface Area {
  readonly name: string;
  readonly arabicName: string;
  readonly latitude: number;
  readonly longitude: number;
}

export interface City extends Area {
  readonly id: string;
  readonly isAvailable: boolean;
  readonly areas: readonly Area[];
}

const area = (name: string, arabicName: string, latitude: number, longitude: number): Area => ({
  name,
  arabicName,
  latitude,
  longitude,
});

function city(id: string, center: Area, areas: readonly Area[], isAvailable = true): City {
  return { id, ...center, areas, isAvailable };
}

export const countryId = 'sa';

export const cities: readonly City[] = [
  city('riyadh', area('Riyadh', 'الرياض', 24.7136, 46.6753), [
    area('Al Olaya', 'العليا', 24.6953, 46.6833),
    area('Al Malqa', 'الملقا', 24.8103, 46.6112),
    area('Al Yasmin', 'الياسمين', 24.8262, 46.6438),
    area('Hittin', 'حطين', 24.7641, 46.6034),
    area('Al Nakheel', 'النخيل', 24.7458, 46.6331),
    area('Al Rawdah', 'الروضة', 24.7331, 46.7712),
    area('Al Narjis', 'النرجس', 24.8533, 46.6764),
  ]),
  city('jeddah', area('Jeddah', 'جدة', 21.5433, 39.1728), [
    area('Al Rawdah', 'الروضة', 21.5662, 39.1521),
    area('Al Hamra', 'الحمراء', 21.5254, 39.1603),
    area('Al Shati', 'الشاطئ', 21.5961, 39.1083),
    area('Al Salamah', 'السلامة', 21.5889, 39.1547),
    area('Obhur', 'أبحر', 21.7512, 39.1336),
  ]),
  city('makkah', area('Makkah', 'مكة المكرمة', 21.4225, 39.8262), [
    area('Al Aziziyah', 'العزيزية', 21.4092, 39.8679),
    area('Al Awali', 'العوالي', 21.3614, 39.9031),
    area('Al Shawqiyah', 'الشوقية', 21.3738, 39.7922),
  ]),
  city('madinah', area('Madinah', 'المدينة المنورة', 24.4686, 39.6142), [
    area('Quba', 'قباء', 24.4397, 39.6172),
    area('Al Khalidiyah', 'الخالدية', 24.4531, 39.6558),
    area('Al Azhari', 'الأزهري', 24.4923, 39.5764),
  ]),
  city('dammam', area('Dammam', 'الدمام', 26.4207, 50.0888), [
    area('Al Faisaliyah', 'الفيصلية', 26.3971, 50.0642),
    area('Al Shati', 'الشاطئ', 26.4763, 50.1227),
    area('Al Mazruiyah', 'المزروعية', 26.4408, 50.1134),
  ]),
  city('khobar', area('Khobar', 'الخبر', 26.2794, 50.2083), [
    area('Al Aqrabiyah', 'العقربية', 26.2958, 50.1907),
    area('Al Corniche', 'الكورنيش', 26.2893, 50.2218),
    area('Al Rakah', 'الراكة', 26.3571, 50.1925),
  ]),
  city('taif', area('Taif', 'الطائف', 21.2703, 40.4158), [
    area('Shihar', 'شهار', 21.2652, 40.3889),
    area('Al Shafa', 'الشفا', 21.0723, 40.3164),
    area('Al Hawiyah', 'الحوية', 21.4401, 40.4932),
  ]),
  city('buraydah', area('Buraydah', 'بريدة', 26.3592, 43.9818), [
    area('Al Rayyan', 'الريان', 26.3741, 43.9552),
    area('Al Safra', 'الصفراء', 26.3392, 43.9681),
  ]),
  city(
    'abha',
    area('Abha', 'أبها', 18.2164, 42.5053),
    [area('Al Mansak', 'المنسك', 18.2342, 42.5421), area('Al Sadd', 'السد', 18.2109, 42.4893)],
    false,
  ),
  city(
    'tabuk',
    area('Tabuk', 'تبوك', 28.3838, 36.5662),
    [area('Al Muruj', 'المروج', 28.4102, 36.5398), area('Al Rawdah', 'الروضة', 28.3924, 36.5811)],
    false,
  ),
];

export const cityOf = (id: string | null): City | undefined => cities.find((each) => each.id === id);

/** By its id or by its name in either language. */
export const findCity = (called: string | null): City | undefined =>
  cities.find(({ id, name, arabicName }) => [id, name, arabicName].includes(called ?? ''));
