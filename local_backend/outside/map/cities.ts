/** What our own map draws of a city. Streets between the named roads are made up, see city_streets.ts. */
export interface CityPlan extends Named {
  /**
   * Tells the plans apart and has to stay distinct within cityPlans. Names can't do that job
   * across the table, since King Fahd Rd and Al Faisaliyah each turn up in several cities.
   */
  readonly id: string;
  /** Kilometres from the centre to where the city ends. */
  readonly reach: number;
  /** By how much more it reaches to the north and south, and less to the east and west. */
  readonly length?: number;
  /** Degrees by which its streets lean to the west of north. */
  readonly lean: number;
  /** Where this one has streets, the other has none. */
  readonly beside?: CityPlan;
  /**
   * Placed in kilometres from the city's centre, so moving the centre moves every road with it.
   * One line across the city may consist of several entries: in Riyadh, King Abdullah Rd and
   * Dammam Rd both lie at 2.9, and the second begins at 9.6, where the first one ends.
   */
  readonly roads: readonly MainRoad[];
  /**
   * Placed by latitude and longitude, not by kilometres from the centre as the roads are. A change
   * to a road's offset or to the city's centre therefore leaves the parks where they were, and
   * their place among the roads has to be looked at again.
   */
  readonly parks: readonly Park[];
  /**
   * Each is a name at a single point, without an outline or a size. A district may lie farther out
   * than reach: Al Shafa is 0.198 degrees south of the centre of Taif, about 22 km, while that
   * city's reach is 7.5.
   */
  readonly districts: readonly Named[];
}

/**
 * The common part of cities, parks and districts. Roads don't extend it, because they have no
 * point of their own, only an offset from the centre.
 */
export interface Named {
  readonly name: string;
  /**
   * Required just like the other name, so an entry can't be added in one language only.
   */
  readonly arabicName: string;
  /**
   * In decimal degrees, and before the longitude here and in the arguments of place. GeoJSON
   * positions have the longitude first, so the two change places when a point becomes a position.
   */
  readonly latitude: number;
  readonly longitude: number;
}

/**
 * A straight line, fixed by one number across its direction and two along it. A ring road that
 * goes round a city thus takes four entries: in Riyadh two that run north, at -8.6 and 9.6, and
 * two that run east, at 5.4 and -12.4.
 */
export interface MainRoad {
  readonly name: string;
  readonly arabicName: string;
  /** "north": it runs north, so many kilometres east of the centre. "east": it runs east, so many north of it. */
  readonly towards: 'north' | 'east';
  /**
   * Signed distance from the centre, across the direction of the road. For "north" a negative
   * number lies to the west, for "east" to the south: King Khalid Rd at -8.6 is west of the centre
   * of Riyadh, and Southern Ring Rd at -12.4 is south of it. A road at 0 goes through the centre
   * itself.
   */
  readonly kilometres: number;
  /** A ring road turns into the next one; a highway goes on to the next city. */
  readonly rank: 'ring' | 'highway' | 'main';
  /** The kilometres along it where it begins and ends, if that isn't where the city does. */
  readonly between: readonly [from: number, to: number];
}

/**
 * A named point like a district, but with a size. Both sizes are in kilometres although the point
 * is in degrees.
 */
export interface Park extends Named {
  /** Kilometres along the city's streets. */
  readonly width: number;
  readonly height: number;
}

/**
 * Works in two steps: the first call fixes direction and rank, and the function that it returns
 * makes the single roads. Without a between, a road is unbounded at both ends, so whoever draws it
 * has to cut it off. The infinite ends hold only in memory, as JSON would turn them into null.
 */
const roads =
  (towards: MainRoad['towards'], rank: MainRoad['rank']) =>
  (
    kilometres: number,
    name: string,
    arabicName: string,
    between: MainRoad['between'] = [-Infinity, Infinity],
  ): MainRoad => ({ name, arabicName, towards, kilometres, rank, between });
/**
 * The first word of these makers is the direction in which the road runs, not the side of the city
 * where it lies. Eastern Ring Rd is therefore made by northRing, since it runs north at 9.6 km
 * east of the centre.
 */
const northRing = roads('north', 'ring');
/**
 * The counterpart for the northern and southern sides: Northern Ring Rd runs east, 5.4 km north of
 * the centre.
 */
const eastRing = roads('east', 'ring');
/**
 * Also makes the highways that leave to the south. Al Kharj Rd has the between [-Infinity, -12.4],
 * so it starts at Southern Ring Rd and goes on southwards without an end.
 */
const northHighway = roads('north', 'highway');
/**
 * A highway to one side only gets one infinite end: [9.6, Infinity] leads Dammam Rd eastwards from
 * Eastern Ring Rd, and [-Infinity, -5.4] leads Jeddah Rd westwards from Third Ring Rd in Makkah.
 */
const eastHighway = roads('east', 'highway');
/**
 * The two makers without Ring or Highway in their names give the rank "main".
 */
const north = roads('north', 'main');
const east = roads('east', 'main');

/**
 * Takes two strings and then two numbers, so the type checker can't notice when names or
 * coordinates are swapped. The table allows a check by eye: its latitudes all lie below 29 and its
 * longitudes all above 36, so the smaller number has to come first.
 */
const place = (name: string, arabicName: string, latitude: number, longitude: number): Named => ({
  name,
  arabicName,
  latitude,
  longitude,
});

/**
 * The size comes first, width before height, and the rest goes to place unchanged: park(0.7, 0.9,
 * 'Salam Park', ...) is 0.7 km wide and 0.9 km high. The rest takes its type from place, so a new
 * parameter there is demanded here as well.
 */
const park = (width: number, height: number, ...named: Parameters<typeof place>): Park => ({
  ...place(...named),
  width,
  height,
});

/**
 * The finite ends in a between are mostly the offsets of crossing roads. King Salman Rd runs from
 * -8.6 to 13.2 because King Khalid Rd and Airport Rd lie there, so whoever moves one of those has
 * to change its ends too, or it stops short of the crossing or runs past it. A negative lean, as
 * in Makkah with -8, turns the streets to the east of north. Editors may show the numbers after an
 * Arabic name in another order than the stored one, so check the order of arguments by moving the
 * cursor through them.
 */
export const cityPlans: readonly CityPlan[] = [
  {
    id: 'riyadh',
    ...place('Riyadh', 'الرياض', 24.7136, 46.6753),
    reach: 21,
    lean: 24,
    roads: [
      northRing(-8.6, 'King Khalid Rd', 'طريق الملك خالد'),
      north(-5, 'Prince Turki Rd', 'طريق الأمير تركي'),
      northHighway(0, 'King Fahd Rd', 'طريق الملك فهد', [-12.4, Infinity]),
      north(0.95, 'Olaya St', 'شارع العليا'),
      north(2.9, 'King Abdulaziz Rd', 'طريق الملك عبدالعزيز'),
      north(5.6, 'Othman bin Affan Rd', 'طريق عثمان بن عفان'),
      northRing(9.6, 'Eastern Ring Rd', 'الطريق الدائري الشرقي'),
      northHighway(13.2, 'Airport Rd', 'طريق المطار', [2.9, 23.2]),
      northHighway(6.2, 'Al Kharj Rd', 'طريق الخرج', [-Infinity, -12.4]),
      eastHighway(13.2, 'King Salman Rd', 'طريق الملك سلمان', [-8.6, 13.2]),
      east(9.2, 'Anas bin Malik Rd', 'طريق أنس بن مالك'),
      eastRing(5.4, 'Northern Ring Rd', 'الطريق الدائري الشمالي'),
      east(2.9, 'King Abdullah Rd', 'طريق الملك عبدالله', [-12, 9.6]),
      east(0.9, 'Al Urubah Rd', 'طريق العروبة'),
      east(-1.9, 'Tahlia St', 'شارع التحلية', [-Infinity, 2.9]),
      eastHighway(-3.7, 'Makkah Rd', 'طريق مكة المكرمة'),
      eastRing(-12.4, 'Southern Ring Rd', 'الطريق الدائري الجنوبي'),
      eastHighway(2.9, 'Dammam Rd', 'طريق الدمام', [9.6, Infinity]),
    ],
    parks: [
      park(2.5, 2.5, 'King Salman Park', 'حديقة الملك سلمان', 24.7118, 46.7202),
      park(0.9, 0.8, 'King Abdullah Park', 'حديقة الملك عبدالله', 24.6663, 46.7386),
      park(0.7, 0.9, 'Salam Park', 'منتزه السلام', 24.6208, 46.7086),
      park(2.2, 1.7, 'Diplomatic Quarter', 'حي السفارات', 24.6812, 46.6228),
      park(1.1, 1.4, 'Wadi Hanifah', 'وادي حنيفة', 24.7108, 46.5862),
    ],
    districts: [
      place('Al Olaya', 'العليا', 24.6953, 46.6833),
      place('Al Malqa', 'الملقا', 24.8103, 46.6112),
      place('Al Yasmin', 'الياسمين', 24.8262, 46.6438),
      place('Hittin', 'حطين', 24.7641, 46.6034),
      place('Al Nakheel', 'النخيل', 24.7458, 46.6331),
      place('Al Rawdah', 'الروضة', 24.7331, 46.7712),
      place('Al Narjis', 'النرجس', 24.8533, 46.6764),
      place('Al Sulimaniyah', 'السليمانية', 24.7044, 46.7029),
      place('King Fahd', 'الملك فهد', 24.7393, 46.6742),
      place('Al Wurud', 'الورود', 24.7243, 46.6711),
      place('Al Mursalat', 'المرسلات', 24.7486, 46.6924),
      place('Al Nuzhah', 'النزهة', 24.7571, 46.7081),
      place('Al Masif', 'المصيف', 24.7642, 46.6868),
      place('Al Muruj', 'المروج', 24.7553, 46.6608),
      place('Al Taawun', 'التعاون', 24.7719, 46.7003),
      place('Al Izdihar', 'الازدهار', 24.7794, 46.7183),
      place('Al Ghadir', 'الغدير', 24.7724, 46.6566),
      place('Al Nafal', 'النفل', 24.7822, 46.6731),
      place('Al Wadi', 'الوادي', 24.7918, 46.6892),
      place('Al Aqiq', 'العقيق', 24.7757, 46.6262),
      place('Al Sahafah', 'الصحافة', 24.8013, 46.6389),
      place('Al Rabie', 'الربيع', 24.7963, 46.6577),
      place('Al Nada', 'الندى', 24.8071, 46.6807),
      place('Al Falah', 'الفلاح', 24.7966, 46.7076),
      place('Al Arid', 'العارض', 24.8791, 46.6243),
      place('Qurtubah', 'قرطبة', 24.8132, 46.7398),
      place('Ghirnatah', 'غرناطة', 24.7896, 46.7492),
      place('Al Hamra', 'الحمراء', 24.7752, 46.7598),
      place('Ishbiliyah', 'إشبيلية', 24.7941, 46.7931),
      place('Al Yarmuk', 'اليرموك', 24.8078, 46.7842),
      place('Al Munsiyah', 'المونسية', 24.8369, 46.7704),
      place('Al Quds', 'القدس', 24.7548, 46.7527),
      place('Al Rayyan', 'الريان', 24.7062, 46.7741),
      place('Al Rabwah', 'الربوة', 24.6898, 46.7552),
      place('Al Malaz', 'الملز', 24.6664, 46.7288),
      place('Al Murabba', 'المربع', 24.6598, 46.7042),
      place('Al Dirah', 'الديرة', 24.6316, 46.7129),
      place('Al Batha', 'البطحاء', 24.6442, 46.7183),
      place('Al Naseem', 'النسيم', 24.7258, 46.8247),
      place('Al Salam', 'السلام', 24.7079, 46.8118),
      place('Al Aziziyah', 'العزيزية', 24.5931, 46.7594),
      place('Manfuhah', 'منفوحة', 24.6079, 46.7238),
      place('Al Suwaidi', 'السويدي', 24.5963, 46.6689),
      place('Al Shifa', 'الشفا', 24.5622, 46.6986),
      place('Laban', 'لبن', 24.6302, 46.5627),
      place('Irqah', 'عرقة', 24.6937, 46.5814),
      place('Al Mathar', 'المعذر', 24.6716, 46.6652),
      place('Umm Al Hamam', 'أم الحمام', 24.6871, 46.6497),
      place('Al Muhammadiyah', 'المحمدية', 24.7291, 46.6512),
      place('Diriyah', 'الدرعية', 24.7344, 46.5758),
    ],
  },
  {
    id: 'jeddah',
    ...place('Jeddah', 'جدة', 21.5433, 39.1728),
    reach: 18,
    length: 0.32,
    lean: 13,
    roads: [
      north(-3.5, 'King Abdulaziz Rd', 'طريق الملك عبدالعزيز'),
      north(-1.9, 'Prince Sultan Rd', 'طريق الأمير سلطان'),
      northHighway(0, 'Al Madinah Rd', 'طريق المدينة المنورة'),
      north(1.7, 'King Fahd Rd', 'طريق الملك فهد', [-15, 10.9]),
      north(3.9, 'Prince Majid Rd', 'طريق الأمير ماجد', [-15, 10.9]),
      northHighway(8.4, 'Al Haramain Rd', 'طريق الحرمين'),
      eastHighway(10.9, 'Prince Naif Rd', 'طريق الأمير نايف'),
      east(7.6, 'Hira St', 'شارع حراء'),
      east(5.2, 'Sari St', 'شارع صاري'),
      east(3, 'Al Rawdah St', 'شارع الروضة'),
      east(0.4, 'Tahlia St', 'شارع التحلية'),
      east(-2.3, 'Palestine St', 'شارع فلسطين'),
      eastHighway(-5.6, 'King Abdullah Rd', 'طريق الملك عبدالله'),
      eastHighway(-9.8, 'Makkah Rd', 'طريق مكة المكرمة'),
    ],
    parks: [
      park(1.3, 0.9, 'Prince Majid Park', 'حديقة الأمير ماجد', 21.5188, 39.2141),
      park(0.9, 0.7, 'Al Masarrah Park', 'حديقة المسرة', 21.5841, 39.1846),
    ],
    districts: [
      place('Al Rawdah', 'الروضة', 21.5662, 39.1521),
      place('Al Hamra', 'الحمراء', 21.5254, 39.1603),
      place('Al Shati', 'الشاطئ', 21.5961, 39.1083),
      place('Al Salamah', 'السلامة', 21.5889, 39.1547),
      place('Obhur', 'أبحر', 21.7512, 39.1336),
      place('Al Khalidiyah', 'الخالدية', 21.5536, 39.1366),
      place('Al Andalus', 'الأندلس', 21.5396, 39.1484),
      place('Al Zahra', 'الزهراء', 21.5886, 39.1312),
      place('Al Nahdah', 'النهضة', 21.6112, 39.1296),
      place('Al Muhammadiyah', 'المحمدية', 21.6487, 39.1318),
      place('Al Basatin', 'البساتين', 21.6811, 39.1268),
      place('Al Murjan', 'المرجان', 21.6838, 39.1034),
      place('Al Safa', 'الصفا', 21.5876, 39.2098),
      place('Al Marwah', 'المروة', 21.6153, 39.2007),
      place('Al Faisaliyah', 'الفيصلية', 21.5712, 39.1784),
      place('Al Aziziyah', 'العزيزية', 21.5484, 39.1889),
      place('Mishrifah', 'مشرفة', 21.5327, 39.1976),
      place('Al Rehab', 'الرحاب', 21.5492, 39.2203),
      place('Al Sulimaniyah', 'السليمانية', 21.5041, 39.2411),
      place('Al Balad', 'البلد', 21.4858, 39.1872),
      place('Al Baghdadiyah', 'البغدادية', 21.4998, 39.1813),
      place('Al Samer', 'السامر', 21.6022, 39.2379),
      place('Al Hamdaniyah', 'الحمدانية', 21.7447, 39.1862),
      place('Al Ruwais', 'الرويس', 21.5129, 39.1716),
    ],
  },
  {
    id: 'makkah',
    ...place('Makkah', 'مكة المكرمة', 21.4225, 39.8262),
    reach: 9,
    lean: -8,
    roads: [
      northRing(-5.4, 'Third Ring Rd', 'الطريق الدائري الثالث'),
      north(-2.3, 'Umm Al Qura Rd', 'طريق أم القرى'),
      north(0.9, 'Al Masjid Al Haram Rd', 'طريق المسجد الحرام'),
      northRing(4.4, 'Al Aziziyah Rd', 'طريق العزيزية'),
      eastRing(4.9, 'Al Zahir Rd', 'طريق الزاهر'),
      eastHighway(2.6, 'Jeddah Rd', 'طريق جدة', [-Infinity, -5.4]),
      east(1.2, 'Al Hujun Rd', 'طريق الحجون'),
      east(-1.6, 'Ibrahim Al Khalil Rd', 'طريق إبراهيم الخليل'),
      eastRing(-5, 'Fourth Ring Rd', 'الطريق الدائري الرابع'),
      eastHighway(-2.4, 'Taif Rd', 'طريق الطائف', [4.4, Infinity]),
    ],
    parks: [park(0.8, 0.6, 'Al Husainiyah Park', 'منتزه الحسينية', 21.3527, 39.8576)],
    districts: [
      place('Al Aziziyah', 'العزيزية', 21.4092, 39.8679),
      place('Al Awali', 'العوالي', 21.3614, 39.9031),
      place('Al Shawqiyah', 'الشوقية', 21.3738, 39.7922),
      place('Al Zahir', 'الزاهر', 21.4461, 39.8069),
      place('Al Rusayfah', 'الرصيفة', 21.4109, 39.7893),
      place('Jarwal', 'جرول', 21.4302, 39.8171),
      place('Al Misfalah', 'المسفلة', 21.4096, 39.8236),
      place('Al Sharai', 'الشرائع', 21.4693, 39.9322),
      place('Al Nuzhah', 'النزهة', 21.4421, 39.7861),
    ],
  },
  {
    id: 'madinah',
    ...place('Madinah', 'المدينة المنورة', 24.4686, 39.6142),
    reach: 9.5,
    lean: 6,
    roads: [
      northRing(-5.2, 'King Abdullah Ring Rd', 'طريق الملك عبدالله الدائري'),
      north(-2, 'Al Salam Rd', 'طريق السلام'),
      north(0.8, 'Abu Bakr Rd', 'طريق أبي بكر الصديق'),
      northRing(5.3, 'Eastern Ring Rd', 'الدائري الشرقي'),
      northHighway(-2, 'Tabuk Rd', 'طريق تبوك', [5.1, Infinity]),
      eastRing(5.1, 'Airport Rd', 'طريق المطار'),
      eastHighway(1.5, 'Qassim Rd', 'طريق القصيم', [5.3, Infinity]),
      east(1.5, 'King Faisal Rd', 'طريق الملك فيصل'),
      east(-1.3, 'Quba Rd', 'طريق قباء'),
      eastRing(-4.8, 'Southern Ring Rd', 'الدائري الجنوبي'),
      northHighway(0.8, 'Hijrah Rd', 'طريق الهجرة', [-Infinity, -4.8]),
    ],
    parks: [park(1.1, 0.8, 'King Fahd Park', 'حديقة الملك فهد', 24.4318, 39.5873)],
    districts: [
      place('Quba', 'قباء', 24.4397, 39.6172),
      place('Al Khalidiyah', 'الخالدية', 24.4531, 39.6558),
      place('Al Azhari', 'الأزهري', 24.4923, 39.5764),
      place('Al Uyun', 'العيون', 24.5126, 39.5981),
      place('Uhud', 'أحد', 24.5018, 39.6187),
      place('Al Aziziyah', 'العزيزية', 24.4412, 39.5521),
      place('Al Anbariyah', 'العنبرية', 24.4628, 39.6011),
      place('Al Rawabi', 'الروابي', 24.4177, 39.6339),
    ],
  },
  {
    id: 'dammam',
    ...place('Dammam', 'الدمام', 26.4207, 50.0888),
    reach: 12,
    lean: 4,
    roads: [
      northHighway(-6.2, 'Abu Hadriyah Rd', 'طريق أبو حدرية'),
      north(-3.2, 'King Saud Rd', 'طريق الملك سعود'),
      northHighway(-0.2, 'King Fahd Rd', 'طريق الملك فهد', [-5.5, Infinity]),
      north(2.3, 'King Abdulaziz Rd', 'طريق الملك عبدالعزيز'),
      east(5.2, 'Gulf Rd', 'طريق الخليج'),
      east(2.3, 'King Khalid St', 'شارع الملك خالد'),
      east(0, 'Al Ashriah St', 'شارع العشرين'),
      eastHighway(-3.4, 'King Faisal Rd', 'طريق الملك فيصل'),
    ],
    parks: [park(0.9, 0.7, 'King Fahd Park', 'منتزه الملك فهد', 26.3939, 50.1061)],
    districts: [
      place('Al Faisaliyah', 'الفيصلية', 26.3971, 50.0642),
      place('Al Shati', 'الشاطئ', 26.4763, 50.1227),
      place('Al Mazruiyah', 'المزروعية', 26.4408, 50.1134),
      place('Al Adamah', 'العدامة', 26.4302, 50.0998),
      place('Al Badi', 'البديع', 26.4201, 50.0702),
      place('Al Jalawiyah', 'الجلوية', 26.4156, 50.0871),
      place('Uhud', 'أحد', 26.3783, 50.0317),
      place('Al Rayyan', 'الريان', 26.4031, 50.1306),
    ],
  },
  {
    id: 'khobar',
    ...place('Khobar', 'الخبر', 26.2794, 50.2083),
    reach: 10.5,
    lean: 7,
    roads: [
      northHighway(-4.1, 'Dhahran Rd', 'طريق الظهران', [-Infinity, 4.6]),
      northHighway(-1.8, 'King Faisal Rd', 'طريق الملك فيصل'),
      north(0.2, 'Prince Turki St', 'شارع الأمير تركي'),
      east(4.6, 'King Saud Rd', 'طريق الملك سعود'),
      east(2, 'King Khalid St', 'شارع الملك خالد'),
      eastHighway(-0.6, 'King Fahd Rd', 'طريق الملك فهد'),
      east(-3.4, 'Custodian Rd', 'طريق خادم الحرمين الشريفين'),
    ],
    parks: [park(0.9, 0.6, 'Prince Faisal Park', 'منتزه الأمير فيصل', 26.2566, 50.1957)],
    districts: [
      place('Al Aqrabiyah', 'العقربية', 26.2958, 50.1907),
      place('Al Corniche', 'الكورنيش', 26.2893, 50.2218),
      place('Al Rakah', 'الراكة', 26.3571, 50.1925),
      place('Al Thuqbah', 'الثقبة', 26.2694, 50.1889),
      place('Al Khuzama', 'الخزامى', 26.2437, 50.2041),
      place('Al Hizam', 'الحزام الذهبي', 26.3194, 50.2052),
      place('Dhahran', 'الظهران', 26.2886, 50.1141),
    ],
  },
  {
    id: 'taif',
    ...place('Taif', 'الطائف', 21.2703, 40.4158),
    reach: 7.5,
    lean: -14,
    roads: [
      northHighway(-3, 'Al Hada Rd', 'طريق الهدا'),
      north(0, 'Shihar St', 'شارع شهار'),
      north(2.7, 'Wadi Wajj Rd', 'طريق وادي وج'),
      eastHighway(3.7, 'Riyadh Rd', 'طريق الرياض'),
      east(0.6, 'King Faisal St', 'شارع الملك فيصل'),
      eastHighway(-3.1, 'Southern Rd', 'طريق الجنوب'),
    ],
    parks: [
      park(1.4, 1, 'Al Rudaf Park', 'منتزه الردف', 21.2369, 40.4273),
      park(0.6, 0.5, 'King Fahd Garden', 'حديقة الملك فهد', 21.2836, 40.4267),
    ],
    districts: [
      place('Shihar', 'شهار', 21.2652, 40.3889),
      place('Al Shafa', 'الشفا', 21.0723, 40.3164),
      place('Al Hawiyah', 'الحوية', 21.4401, 40.4932),
      place('Al Faisaliyah', 'الفيصلية', 21.2864, 40.4389),
      place('Qarwa', 'قروى', 21.2787, 40.4073),
      place('Al Sharqiyah', 'الشرقية', 21.2682, 40.4266),
    ],
  },
  {
    id: 'buraydah',
    ...place('Buraydah', 'بريدة', 26.3592, 43.9818),
    reach: 7.5,
    lean: 9,
    roads: [
      northHighway(-3.4, 'King Fahd Rd', 'طريق الملك فهد'),
      north(0, 'King Abdulaziz Rd', 'طريق الملك عبدالعزيز'),
      north(2.8, 'Othman bin Affan Rd', 'طريق عثمان بن عفان'),
      eastHighway(3.6, 'King Salman Rd', 'طريق الملك سلمان'),
      east(0.5, 'Al Khubayb St', 'شارع الخبيب'),
      eastHighway(-3.2, 'Riyadh Rd', 'طريق الرياض'),
    ],
    parks: [park(1, 0.8, 'King Khalid Park', 'حديقة الملك خالد', 26.3289, 43.9953)],
    districts: [
      place('Al Rayyan', 'الريان', 26.3741, 43.9552),
      place('Al Safra', 'الصفراء', 26.3392, 43.9681),
      place('Al Iskan', 'الإسكان', 26.3877, 43.9893),
      place('Al Fayziyah', 'الفايزية', 26.3508, 44.0103),
    ],
  },
  {
    id: 'abha',
    ...place('Abha', 'أبها', 18.2164, 42.5053),
    reach: 6,
    lean: -20,
    roads: [
      northHighway(-1.9, 'King Fahd Rd', 'طريق الملك فهد'),
      north(1.6, 'Airport Rd', 'طريق المطار'),
      eastHighway(2.4, 'King Khalid Rd', 'طريق الملك خالد'),
      east(-0.8, 'Al Fan St', 'شارع الفن'),
    ],
    parks: [park(1.2, 0.8, 'Al Sad Lake Park', 'منتزه بحيرة السد', 18.2042, 42.4871)],
    districts: [
      place('Al Mansak', 'المنسك', 18.2342, 42.5421),
      place('Al Sadd', 'السد', 18.2109, 42.4893),
      place('Al Muftaha', 'المفتاحة', 18.2137, 42.5031),
    ],
  },
  {
    id: 'tabuk',
    ...place('Tabuk', 'تبوك', 28.3838, 36.5662),
    reach: 7.5,
    lean: 2,
    roads: [
      northHighway(-2.7, 'King Khalid Rd', 'طريق الملك خالد'),
      north(0.3, 'Prince Fahd bin Sultan Rd', 'طريق الأمير فهد بن سلطان'),
      north(3, 'Al Madinah Rd', 'طريق المدينة'),
      eastHighway(2.9, 'King Abdullah Rd', 'طريق الملك عبدالله'),
      east(-0.4, 'King Faisal Rd', 'طريق الملك فيصل'),
      eastHighway(-3.3, 'Duba Rd', 'طريق ضباء'),
    ],
    parks: [park(0.9, 0.7, 'Prince Fahd Park', 'حديقة الأمير فهد', 28.3993, 36.5819)],
    districts: [
      place('Al Muruj', 'المروج', 28.4102, 36.5398),
      place('Al Rawdah', 'الروضة', 28.3924, 36.5811),
      place('Al Faisaliyah', 'الفيصلية', 28.3741, 36.5532),
    ],
  },
];
