/**
 * What the local market has pictures of. An object is an emoji's name, or `own:` and the name of a drawing
 * in objects.ts. Each item gets one photo per entry of VIEWS in photos.ts.
 */
export type PicturedItem = {
  /**
   * Lower-case Latin words joined by hyphens, even where the English name has other letters:
   * Piñata has the key pinata. The items' keys differ from one another across all categories, so a
   * key can stand for its item without naming the subcategory. It may equal a key of another
   * level, as with the item books in the subcategory books. The type can't tell a repeated key, so
   * compare with the whole list before adding one.
   */
  key: string;
  /**
   * The second field of a line in items(). It can't contain a vertical bar, as that would split
   * the name in two and push the fields after it one place on. Other signs are fine, such as the
   * apostrophe in Artist's kit.
   */
  en: string;
  /**
   * The third field. Arabic runs from right to left, so an editor may show the fields around it in
   * another order than the one they are stored in. Go by the stored order when changing a line:
   * the Arabic name comes after the English one and before the object.
   */
  ar: string;
  /**
   * Chosen apart from the key: kabsa-pot shows pot-of-food. Items may share an object, as
   * gaming-pc and computer both take desktop-computer. The type is a plain string, so the compiler
   * does not notice a misspelt name. The prefix own: stays part of the value; items() does not cut
   * it off.
   */
  object: string;
  /** Smaller things that stand beside the object in some of its photos. */
  companion?: string;
};

/**
 * The middle level of the tree. It has no reference back to its category, and its items have none
 * to it, so code that needs the parent has to keep it at hand while it walks down from CATEGORIES.
 */
export type PicturedSubcategory = {
  /**
   * Differs from the other subcategories' keys in the whole tree, not just within its category. A
   * new one should be compared with all of them, since a general word may already be taken:
   * accessories belongs to fashion, water to sports and beach to travel.
   */
  key: string;
  /**
   * Written as a plain string, not through items(), so a vertical bar would do no harm here.
   * Several of these names hold an ampersand, such as Keys & wind, and have to be escaped before
   * they are put into SVG or HTML text.
   */
  en: string;
  /**
   * Translated by sense rather than word by word: Keys & wind reads as piano and wind in Arabic.
   * Both languages are required by the type, so an entry that lacks one does not compile.
   */
  ar: string;
  /**
   * Given for the group itself, not taken from its first item. lights shows a flashlight, though
   * its items are drawn as own:ring-light and light-bulb; tents repeats the tent of its first
   * item. Reordering or removing items therefore leaves the group's object as it is.
   */
  object: string;
  /**
   * Filled by items() from a small text table, in the order of its lines. Each subcategory has at
   * least one item; baby has just the stroller. The type would allow an empty array, but items()
   * can't return one: even an empty text gives one item with empty fields, so a group without
   * items needs a literal empty array.
   */
  items: PicturedItem[];
};

/**
 * The top level. Beside key and names it holds what the category's own picture needs: a ground,
 * one or two objects and, for some, a tilt. The objects stand in a list here, while the two lower
 * levels have a single object, so code that treats all levels alike has to tell them apart.
 */
export type PicturedCategory = {
  /**
   * Also what the category field of BANNERS points to: winter-nights names camping. That link is a
   * plain string, so after renaming a key here the banners have to be searched by hand; the
   * compiler does not report one that was left behind.
   */
  key: string;
  /**
   * For display, and not always close to the key: study is shown as Books & study. Neither can be
   * worked out from the other, so look a category up by its key and read its name from here.
   */
  en: string;
  /**
   * Not suited for a search by part of the name: the Arabic word for gaming also begins the names
   * of the board games, the toys, the playground and the ball games. As on the lower levels, it is
   * required.
   */
  ar: string;
  /**
   * Names of grounds, not colours. The set is closed, so a misspelt ground fails to compile,
   * unlike a misspelt object. Neighbours in CATEGORIES have different grounds, from brand beside
   * orange at the start to brand beside orange at the end; moving or inserting a category can
   * bring two alike together.
   */
  ground: 'brand' | 'violet' | 'orange' | 'plum' | 'night';
  /**
   * One or two names: the question mark makes the second place optional, and a third fails to
   * compile. camping has just the tent, so index 1 is undefined there, while photography has
   * camera and video-camera. The order counts, because tilt belongs to the first: swapping the two
   * would lean the other object.
   */
  objects: [string, string?];
  /** Degrees that the first object leans. */
  tilt?: number;
  /**
   * Each category has two to four of them, in the order listed. Categories hold subcategories and
   * those hold items, so three nested loops from CATEGORIES reach each item once; an item moves to
   * another group when its line moves.
   */
  subcategories: PicturedSubcategory[];
};

/** One line an item: key | English | Arabic | object | companion. */
function items(lines: string): PicturedItem[] {
  // The template strings begin and end with a line break, and trim takes both off along with the
  // last indentation. Without it split would add an empty row at either end, and each would turn
  // into an item with an empty key. Empty lines in between are not filtered out, so a table must
  // not contain any.
  return lines
    .trim()
    .split('\n')
    .map((line) => {
      // Fields go by their position. The line for fire-wood gives the key fire-wood, the object
      // wood and the companion axe. Each part is trimmed, so the bars may have spaces around them.
      // A missing field becomes an empty string, which pleases the type and raises no error: if a
      // name is left out along with its bar, the later fields move one place to the left and the
      // companion ends up as the object. Fields after the fifth are ignored.
      const [key = '', en = '', ar = '', object = '', companion] = line.split('|').map((part) => part.trim());
      // Without a companion the property is left out altogether instead of being set to undefined,
      // so a walk over the item's keys does not meet it. A line that ends in a bare bar has an
      // empty fifth field, which is falsy and counts as no companion too.
      return companion ? { key, en, ar, object, companion } : { key, en, ar, object };
    });
}

/**
 * Built once, when the module is first imported; the items() calls run then. Importers share this
 * one array and nothing freezes it, so sorting or changing it in place would show up in all of
 * them: work on a copy instead. A loop meets the categories in the order written here.
 */
export const CATEGORIES: PicturedCategory[] = [
  {
    key: 'photography',
    en: 'Photography',
    ar: 'تصوير',
    ground: 'brand',
    objects: ['camera', 'video-camera'],
    tilt: -5,
    subcategories: [
      {
        key: 'cameras',
        en: 'Cameras',
        ar: 'كاميرات',
        object: 'camera',
        items: items(`
        camera | Mirrorless camera | كاميرا بدون مرآة | camera | own:lens
        flash-camera | Camera with flash | كاميرا مع فلاش | camera-with-flash | own:lens
        camcorder | Camcorder | كاميرا فيديو | video-camera | videocassette
        cinema-camera | Cinema camera | كاميرا سينمائية | movie-camera | clapper-board
        lens | Zoom lens | عدسة زووم | own:lens | camera
        drone | Camera drone | طائرة درون للتصوير | own:drone | own:remote
      `),
      },
      {
        key: 'lights',
        en: 'Lights',
        ar: 'إضاءة',
        object: 'flashlight',
        items: items(`
        studio-light | Studio light | إضاءة استوديو | own:ring-light | camera
        party-lights | Light bulbs | لمبات إضاءة | light-bulb | electric-plug
      `),
      },
      {
        key: 'projectors',
        en: 'Projectors',
        ar: 'أجهزة عرض',
        object: 'film-projector',
        items: items(`
        film-projector | Cinema projector | جهاز عرض سينمائي | film-projector | popcorn
        projector | Home projector | بروجكتر منزلي | own:projector | popcorn
      `),
      },
    ],
  },
  {
    key: 'camping',
    en: 'Camping',
    ar: 'تخييم',
    ground: 'orange',
    objects: ['tent'],
    subcategories: [
      {
        key: 'tents',
        en: 'Tents',
        ar: 'خيام',
        object: 'tent',
        items: items(`
        tent | Family tent | خيمة عائلية | tent | flashlight
        sun-shade | Beach umbrella | مظلة شاطئ | umbrella-on-ground | own:cooler
        camp-chair | Camping chair | كرسي رحلات | own:camp-chair | own:cooler
      `),
      },
      {
        key: 'camp-cooking',
        en: 'Cooking',
        ar: 'طبخ',
        object: 'pot-of-food',
        items: items(`
        kabsa-pot | Kabsa pot | قدر كبسة | pot-of-food | spoon
        grill | Charcoal grill | شواية فحم | own:grill | meat-on-bone
        cooler | Cool box | حافظة تبريد | own:cooler | cup-with-straw
        picnic-basket | Picnic basket | سلة نزهات | basket | sandwich
        fire-wood | Fire wood set | طقم حطب | wood | axe
      `),
      },
      {
        key: 'fishing',
        en: 'Fishing',
        ar: 'صيد',
        object: 'fishing-pole',
        items: items(`
        fishing-rod | Fishing rod | صنارة صيد | fishing-pole | bucket
      `),
      },
      {
        key: 'hiking',
        en: 'Hiking',
        ar: 'هايكنج',
        object: 'backpack',
        items: items(`
        hiking-backpack | Hiking backpack | حقيبة هايكنج | backpack | hiking-boot
        hiking-boots | Hiking boots | حذاء هايكنج | hiking-boot | compass
        flashlight | Camp flashlight | كشاف تخييم | flashlight | battery
        compass | Compass | بوصلة | compass | world-map
        telescope | Star telescope | تلسكوب فلكي | telescope | ringed-planet
      `),
      },
    ],
  },
  {
    key: 'parties',
    en: 'Parties',
    ar: 'حفلات',
    ground: 'plum',
    objects: ['birthday-cake', 'balloon'],
    subcategories: [
      {
        key: 'decoration',
        en: 'Decoration',
        ar: 'زينة',
        object: 'balloon',
        items: items(`
        balloons | Balloon set | طقم بالونات | balloon | wrapped-gift
        cake-stand | Birthday cake stand | حامل كيك | birthday-cake | balloon
        party-set | Party set | طقم حفلة | party-popper | balloon
        disco-ball | Disco ball | كرة ديسكو | mirror-ball | studio-microphone
        flowers | Flower arrangement | تنسيق ورد | bouquet | candle
        lantern | Ramadan lantern | فانوس رمضان | own:lantern | crescent-moon
      `),
      },
      {
        key: 'party-food',
        en: 'Food stands',
        ar: 'أركان ضيافة',
        object: 'popcorn',
        items: items(`
        popcorn-stand | Popcorn stand | ركن فشار | popcorn | cup-with-straw
        ice-cream-stand | Ice cream stand | ركن آيس كريم | soft-ice-cream | shaved-ice
        chocolate-fondue | Chocolate fondue | فوندو شوكولاتة | fondue | strawberry
      `),
      },
      {
        key: 'party-fun',
        en: 'Fun',
        ar: 'ترفيه',
        object: 'circus-tent',
        items: items(`
        party-tent | Party tent | خيمة حفلات | circus-tent | balloon
        magic-set | Magic set | طقم ألعاب خفة | top-hat | magic-wand
        pinata | Piñata | بنياتا | piata | candy
      `),
      },
    ],
  },
  {
    key: 'gaming',
    en: 'Gaming',
    ar: 'ألعاب',
    ground: 'violet',
    objects: ['video-game'],
    tilt: -8,
    subcategories: [
      {
        key: 'consoles',
        en: 'Consoles',
        ar: 'أجهزة ألعاب',
        object: 'video-game',
        items: items(`
        game-console | Game console | جهاز ألعاب | own:console | video-game
        game-controller | Game controller | يد تحكم | video-game | headphone
        vr-headset | VR headset | نظارة واقع افتراضي | own:vr-headset | video-game
        arcade-stick | Arcade stick | عصا ألعاب | joystick | alien-monster
        gaming-pc | Gaming computer | كمبيوتر ألعاب | desktop-computer | headphone
      `),
      },
      {
        key: 'board-games',
        en: 'Board games',
        ar: 'ألعاب طاولة',
        object: 'game-die',
        items: items(`
        board-game | Board game | لعبة طاولة | game-die | puzzle-piece
        chess | Chess set | شطرنج | chess-pawn | stopwatch
        billiards | Billiard table set | طقم بلياردو | pool-8-ball | trophy
        darts | Dart board | لوحة سهام | bullseye | trophy
      `),
      },
    ],
  },
  {
    key: 'music',
    en: 'Music',
    ar: 'موسيقى',
    ground: 'night',
    objects: ['guitar', 'long-drum'],
    subcategories: [
      {
        key: 'strings',
        en: 'Strings',
        ar: 'وتريات',
        object: 'guitar',
        items: items(`
        electric-guitar | Electric guitar | جيتار كهربائي | guitar | own:speaker
        oud | Oud | عود | own:oud | musical-score
        violin | Violin | كمان | violin | musical-score
      `),
      },
      {
        key: 'drums',
        en: 'Drums',
        ar: 'إيقاع',
        object: 'long-drum',
        items: items(`
        tabla | Tabla drum | طبلة | long-drum | maracas
        snare-drum | Snare drum | طبل | drum | maracas
      `),
      },
      {
        key: 'wind-and-keys',
        en: 'Keys & wind',
        ar: 'بيانو ونفخ',
        object: 'saxophone',
        items: items(`
        keyboard-piano | Digital piano | بيانو رقمي | own:piano | headphone
        saxophone | Saxophone | ساكسفون | saxophone | musical-score
        trumpet | Trumpet | ترومبيت | trumpet | musical-score
        accordion | Accordion | أكورديون | accordion | maracas
      `),
      },
      {
        key: 'sound',
        en: 'Sound',
        ar: 'صوتيات',
        object: 'own:speaker',
        items: items(`
        speaker | Party speaker | سماعة حفلات | own:speaker | microphone
        microphone | Microphone | ميكروفون | microphone | headphone
        studio-microphone | Studio microphone | ميكروفون استوديو | studio-microphone | headphone
        megaphone | Megaphone | مكبر صوت | loudspeaker | microphone
      `),
      },
    ],
  },
  {
    key: 'sports',
    en: 'Sports',
    ar: 'رياضة',
    ground: 'brand',
    objects: ['bicycle'],
    subcategories: [
      {
        key: 'wheels',
        en: 'Bikes & scooters',
        ar: 'دراجات وسكوترات',
        object: 'bicycle',
        items: items(`
        bicycle | City bicycle | دراجة هوائية | bicycle | own:helmet
        scooter | Kick scooter | سكوتر | kick-scooter | own:helmet
        skateboard | Skateboard | لوح تزلج | skateboard | running-shoe
        roller-skates | Roller skates | حذاء تزلج | roller-skate | own:helmet
      `),
      },
      {
        key: 'ball-games',
        en: 'Ball games',
        ar: 'ألعاب كرة',
        object: 'soccer-ball',
        items: items(`
        football | Football | كرة قدم | soccer-ball | running-shoe
        football-goal | Football goal | مرمى كرة قدم | goal-net | soccer-ball
        basketball | Basketball | كرة سلة | basketball | stopwatch
        volleyball | Volleyball set | طقم كرة طائرة | volleyball | stopwatch
        tennis-racket | Tennis racket | مضرب تنس | tennis | trophy
        padel-racket | Padel racket | مضرب بادل | own:padel | tennis
        badminton | Badminton set | طقم ريشة | badminton | trophy
        table-tennis | Table tennis set | طقم تنس طاولة | ping-pong | trophy
        bowling | Bowling set | طقم بولينج | bowling | trophy
      `),
      },
      {
        key: 'fitness',
        en: 'Fitness',
        ar: 'لياقة',
        object: 'own:dumbbell',
        items: items(`
        dumbbells | Dumbbells | دمبل | own:dumbbell | stopwatch
        boxing-gloves | Boxing gloves | قفازات ملاكمة | boxing-glove | stopwatch
        archery | Archery bow | قوس رماية | bow-and-arrow | bullseye
      `),
      },
      {
        key: 'water',
        en: 'Water sports',
        ar: 'رياضات مائية',
        object: 'diving-mask',
        items: items(`
        kayak | Kayak | كاياك | own:kayak | ring-buoy
        snorkel | Snorkel set | طقم سنوركل | diving-mask | spiral-shell
        paddle-board | Paddle board | لوح تجديف | own:paddle-board | ring-buoy
      `),
      },
    ],
  },
  {
    key: 'tools',
    en: 'Tools',
    ar: 'عدد وأدوات',
    ground: 'orange',
    objects: ['toolbox', 'hammer'],
    subcategories: [
      {
        key: 'hand-tools',
        en: 'Hand tools',
        ar: 'عدة يدوية',
        object: 'toolbox',
        items: items(`
        toolbox | Tool box | صندوق عدة | toolbox | hammer
        hammer | Hammer | مطرقة | hammer | nut-and-bolt
        saw | Hand saw | منشار | carpentry-saw | straight-ruler
        wrench | Wrench set | طقم مفاتيح | wrench | nut-and-bolt
        clamp | Clamp | ملزمة | clamp | wood
      `),
      },
      {
        key: 'power-tools',
        en: 'Power tools',
        ar: 'عدة كهربائية',
        object: 'own:drill',
        items: items(`
        drill | Cordless drill | دريل | own:drill | nut-and-bolt
        generator | Power generator | مولد كهرباء | own:generator | electric-plug
        extension-cord | Extension cord | توصيلة كهرباء | electric-plug | battery
      `),
      },
      {
        key: 'building',
        en: 'Building',
        ar: 'بناء',
        object: 'ladder',
        items: items(`
        ladder | Ladder | سلم | ladder | paintbrush
        paint-set | Painting set | طقم دهان | paintbrush | bucket
        safety-set | Safety helmet and vest | خوذة وسترة سلامة | safety-vest | own:helmet
      `),
      },
    ],
  },
  {
    key: 'fashion',
    en: 'Fashion',
    ar: 'أزياء',
    ground: 'plum',
    objects: ['dress'],
    subcategories: [
      {
        key: 'dresses',
        en: 'Dresses',
        ar: 'فساتين',
        object: 'dress',
        items: items(`
        evening-dress | Evening dress | فستان سهرة | dress | high-heeled-shoe
        wedding-dress | Wedding dress | فستان زفاف | own:wedding-dress | bouquet
        kimono | Kimono | كيمونو | kimono | umbrella
      `),
      },
      {
        key: 'menswear',
        en: 'Menswear',
        ar: 'ملابس رجالية',
        object: 'own:suit',
        items: items(`
        suit | Suit | بدلة رسمية | own:suit | mans-shoe
        bisht | Bisht | بشت | own:bisht | watch
        coat | Winter coat | معطف شتوي | coat | scarf
        graduation-gown | Graduation cap | قبعة تخرج | graduation-cap | scroll
      `),
      },
      {
        key: 'accessories',
        en: 'Accessories',
        ar: 'إكسسوارات',
        object: 'handbag',
        items: items(`
        handbag | Handbag | حقيبة يد | handbag | sunglasses
        clutch | Evening clutch | كلاتش سهرة | clutch-bag | high-heeled-shoe
        heels | High heels | كعب عالي | high-heeled-shoe | clutch-bag
        tiara | Tiara | تاج | crown | ring
        watch | Watch | ساعة يد | watch | sunglasses
      `),
      },
    ],
  },
  {
    key: 'kids',
    en: 'Kids',
    ar: 'أطفال',
    ground: 'violet',
    objects: ['teddy-bear'],
    subcategories: [
      {
        key: 'baby',
        en: 'Baby',
        ar: 'رضّع',
        object: 'own:stroller',
        items: items(`
        stroller | Stroller | عربة أطفال | own:stroller | teddy-bear
      `),
      },
      {
        key: 'toys',
        en: 'Toys',
        ar: 'ألعاب أطفال',
        object: 'teddy-bear',
        items: items(`
        teddy-bear | Giant teddy bear | دب محشو كبير | teddy-bear | balloon
        toy-robot | Toy robot | روبوت لعبة | robot | battery
        race-car | Toy race car | سيارة سباق لعبة | racing-car | trophy
        kite | Kite | طائرة ورقية | kite | yo-yo
      `),
      },
      {
        key: 'playground',
        en: 'Playground',
        ar: 'ألعاب خارجية',
        object: 'playground-slide',
        items: items(`
        slide | Garden slide | زحليقة | playground-slide | bucket
        rocking-horse | Carousel horse | حصان دوّار | carousel-horse | balloon
      `),
      },
    ],
  },
  {
    key: 'travel',
    en: 'Travel',
    ar: 'سفر',
    ground: 'night',
    objects: ['luggage', 'airplane'],
    subcategories: [
      {
        key: 'luggage',
        en: 'Luggage',
        ar: 'حقائب سفر',
        object: 'luggage',
        items: items(`
        suitcase | Suitcase | حقيبة سفر | luggage | sunglasses
        briefcase | Briefcase | حقيبة عمل | briefcase | necktie
      `),
      },
      {
        key: 'beach',
        en: 'Beach',
        ar: 'شاطئ',
        object: 'umbrella-on-ground',
        items: items(`
        life-ring | Swim ring | عوامة سباحة | ring-buoy | sunglasses
        sailing-boat | Sailing boat | قارب شراعي | own:sailboat | ring-buoy
        motor-boat | Motor boat | قارب بمحرك | own:speedboat | ring-buoy
      `),
      },
    ],
  },
  {
    key: 'electronics',
    en: 'Electronics',
    ar: 'إلكترونيات',
    ground: 'brand',
    objects: ['laptop', 'headphone'],
    subcategories: [
      {
        key: 'computers',
        en: 'Computers',
        ar: 'كمبيوترات',
        object: 'laptop',
        items: items(`
        laptop | Laptop | لابتوب | laptop | computer-mouse
        computer | Desktop computer | كمبيوتر مكتبي | desktop-computer | computer-mouse
        printer | Printer | طابعة | printer | page-with-curl
        tablet | Tablet | جهاز لوحي | own:tablet | headphone
      `),
      },
      {
        key: 'audio-and-tv',
        en: 'Audio & TV',
        ar: 'صوت وتلفاز',
        object: 'headphone',
        items: items(`
        headphones | Headphones | سماعات رأس | headphone | mobile-phone
        television | Television | تلفاز | own:television | popcorn
        retro-television | Retro television | تلفاز كلاسيكي | television | videocassette
        radio | Radio | راديو | radio | battery
        satellite-dish | Satellite dish | طبق ستلايت | satellite-antenna | television
      `),
      },
    ],
  },
  {
    key: 'home',
    en: 'Home',
    ar: 'منزل',
    ground: 'violet',
    objects: ['couch-and-lamp'],
    subcategories: [
      {
        key: 'furniture',
        en: 'Furniture',
        ar: 'أثاث',
        object: 'couch-and-lamp',
        items: items(`
        sofa | Lounge set | طقم جلوس | couch-and-lamp | potted-plant
        armchair | Wooden chair | كرسي خشبي | chair | potted-plant
        table | Folding table | طاولة قابلة للطي | own:table | potted-plant
        bed | Guest bed | سرير ضيوف | bed | teddy-bear
        carpet | Majlis carpet | سجادة مجلس | own:carpet | teapot
        mirror | Standing mirror | مرآة | mirror | potted-plant
      `),
      },
      {
        key: 'climate',
        en: 'Heating & cooling',
        ar: 'تدفئة وتبريد',
        object: 'own:fan',
        items: items(`
        fan | Pedestal fan | مروحة | own:fan | ice
        heater | Oil heater | دفاية | own:heater | hot-beverage
      `),
      },
      {
        key: 'cleaning',
        en: 'Cleaning',
        ar: 'تنظيف',
        object: 'own:vacuum',
        items: items(`
        vacuum | Vacuum cleaner | مكنسة كهربائية | own:vacuum | broom
        cleaning-set | Cleaning set | طقم تنظيف | bucket | broom
      `),
      },
    ],
  },
  {
    key: 'kitchen',
    en: 'Kitchen',
    ar: 'مطبخ',
    ground: 'orange',
    objects: ['cooking', 'teapot'],
    subcategories: [
      {
        key: 'coffee-and-tea',
        en: 'Coffee & tea',
        ar: 'قهوة وشاي',
        object: 'own:dallah',
        items: items(`
        dallah | Arabic coffee pot | دلة قهوة | own:dallah | own:coffee-cup
        coffee-machine | Coffee machine | آلة قهوة | own:coffee-machine | hot-beverage
        tea-set | Tea set | طقم شاي | teapot | teacup-without-handle
      `),
      },
      {
        key: 'cookware',
        en: 'Cookware',
        ar: 'أواني طبخ',
        object: 'cooking',
        items: items(`
        frying-pan | Frying pan | مقلاة | cooking | egg
        paella-pan | Serving pan | صاج تقديم | shallow-pan-of-food | spoon
        mixer | Stand mixer | عجانة | own:mixer | cupcake
      `),
      },
      {
        key: 'tableware',
        en: 'Tableware',
        ar: 'أدوات مائدة',
        object: 'fork-and-knife-with-plate',
        items: items(`
        dinner-set | Dinner set | طقم سفرة | fork-and-knife-with-plate | candle
      `),
      },
    ],
  },
  {
    key: 'vehicles',
    en: 'Vehicles',
    ar: 'مركبات',
    ground: 'night',
    objects: ['sport-utility-vehicle'],
    subcategories: [
      {
        key: 'cars',
        en: 'Cars',
        ar: 'سيارات',
        object: 'automobile',
        items: items(`
        car | Small car | سيارة صغيرة | automobile | key
        suv | Off-road car | سيارة دفع رباعي | sport-utility-vehicle | tent
      `),
      },
      {
        key: 'vans',
        en: 'Vans & trucks',
        ar: 'فانات وشاحنات',
        object: 'minibus',
        items: items(`
        van | Family van | فان عائلي | minibus | luggage
        pickup | Pickup truck | وانيت | pickup-truck | package
        delivery-truck | Moving truck | شاحنة نقل | delivery-truck | package
        bus | Bus | حافلة | bus | luggage
      `),
      },
      {
        key: 'motorbikes',
        en: 'Motorbikes',
        ar: 'دراجات نارية',
        object: 'motor-scooter',
        items: items(`
        motor-scooter | Motor scooter | سكوتر بمحرك | motor-scooter | own:helmet
        motorbike | Motorbike | دراجة نارية | motorcycle | own:helmet
      `),
      },
    ],
  },
  {
    key: 'study',
    en: 'Books & study',
    ar: 'كتب ودراسة',
    ground: 'plum',
    objects: ['books', 'graduation-cap'],
    subcategories: [
      {
        key: 'books',
        en: 'Books',
        ar: 'كتب',
        object: 'books',
        items: items(`
        books | Book set | مجموعة كتب | books | glasses
      `),
      },
      {
        key: 'science',
        en: 'Science',
        ar: 'علوم',
        object: 'microscope',
        items: items(`
        microscope | Microscope | مجهر | microscope | test-tube
        globe | Globe | كرة أرضية | own:globe | books
      `),
      },
      {
        key: 'crafts',
        en: 'Arts & crafts',
        ar: 'فنون وأشغال',
        object: 'artist-palette',
        items: items(`
        painting-kit | Artist's kit | طقم رسم | artist-palette | paintbrush
      `),
      },
    ],
  },
  {
    key: 'health',
    en: 'Health',
    ar: 'صحة',
    ground: 'brand',
    objects: ['manual-wheelchair'],
    subcategories: [
      {
        key: 'mobility',
        en: 'Mobility',
        ar: 'تنقل',
        object: 'manual-wheelchair',
        items: items(`
        wheelchair | Wheelchair | كرسي متحرك | manual-wheelchair | crutch
        electric-wheelchair | Electric wheelchair | كرسي متحرك كهربائي | motorized-wheelchair | battery
        crutches | Crutches | عكازات | crutch | adhesive-bandage
      `),
      },
      {
        key: 'care',
        en: 'Care',
        ar: 'رعاية',
        object: 'stethoscope',
        items: items(`
        stethoscope | Stethoscope | سماعة طبية | stethoscope | thermometer
      `),
      },
    ],
  },
  {
    key: 'property',
    en: 'Property',
    ar: 'عقارات',
    ground: 'orange',
    objects: ['house-with-garden', 'palm-tree'],
    subcategories: [
      {
        key: 'chalets',
        en: 'Chalets & rest houses',
        ar: 'شاليهات واستراحات',
        object: 'house-with-garden',
        items: items(`
        chalet | Chalet | شاليه | house-with-garden | palm-tree
        rest-house | Rest house | استراحة | houses | goal-net
      `),
      },
      {
        key: 'halls',
        en: 'Halls',
        ar: 'قاعات',
        object: 'classical-building',
        items: items(`
        event-hall | Event hall | قاعة مناسبات | classical-building | birthday-cake
        meeting-room | Meeting room | غرفة اجتماعات | office-building | chair
      `),
      },
    ],
  },
];

/** Portraits: the person's look in words, so that names can be chosen to fit. */
export const PORTRAITS: { key: string; en: string; ar: string; gender: 'female' | 'male' }[] = [
  { key: 'woman-1', en: 'Woman with a lilac headscarf', ar: 'امرأة بحجاب ليلكي', gender: 'female' },
  { key: 'woman-2', en: 'Woman with an orange headscarf', ar: 'امرأة بحجاب برتقالي', gender: 'female' },
  { key: 'woman-3', en: 'Woman with a dark headscarf', ar: 'امرأة بحجاب داكن', gender: 'female' },
  {
    key: 'woman-4',
    en: 'Woman with a rose headscarf and glasses',
    ar: 'امرأة بحجاب وردي ونظارة',
    gender: 'female',
  },
  { key: 'woman-5', en: 'Woman with long dark hair', ar: 'امرأة بشعر طويل داكن', gender: 'female' },
  { key: 'woman-6', en: 'Woman with a white headscarf', ar: 'امرأة بحجاب أبيض', gender: 'female' },
  { key: 'woman-7', en: 'Woman with curly hair', ar: 'امرأة بشعر مجعد', gender: 'female' },
  { key: 'man-1', en: 'Man with a short beard', ar: 'رجل بلحية قصيرة', gender: 'male' },
  { key: 'man-2', en: 'Man with a full beard', ar: 'رجل بلحية كاملة', gender: 'male' },
  { key: 'man-3', en: 'Man with glasses', ar: 'رجل بنظارة', gender: 'male' },
  { key: 'man-4', en: 'Young man with wavy hair', ar: 'شاب بشعر متموج', gender: 'male' },
  { key: 'man-5', en: 'Man with a grey beard', ar: 'رجل بلحية رمادية', gender: 'male' },
  { key: 'man-6', en: 'Young man with short hair', ar: 'شاب بشعر قصير', gender: 'male' },
  { key: 'man-7', en: 'Man with a moustache', ar: 'رجل بشارب', gender: 'male' },
];

/**
 * Banners: "slider" ones fill the home page's carousel, "offer" ones its row of offers. All leave the left
 * half free for the white title.
 */
export const BANNERS: {
  /**
   * Has to be a key of SLIDES or OFFERS in banners.ts, which throws for a banner it finds in
   * neither. If both held it, SLIDES would win. The key also becomes the file name: party-season
   * is written to banners/party-season.webp, so renaming it here means renaming it there and
   * leaves the old picture behind.
   */
  key: string;
  /**
   * Says what can be seen, whereas the en of items and categories is a name. It has to change
   * along with the drawing in banners.ts: if game-night were given another object there, A game
   * controller would no longer be true, and no check ties the two together.
   */
  en: string;
  /**
   * The same description in Arabic. Tovark's name is spelt in Arabic letters here, so a search for
   * the Latin spelling misses these texts.
   */
  ar: string;
  /**
   * banners.ts does not read this; it takes the shape from the table that holds the key. Entries
   * of SLIDES are drawn on 335 by 193 and saved 1005 wide, those of OFFERS on 262 by 116 and saved
   * 786 wide. A slider therefore belongs in SLIDES and an offer in OFFERS, and turning one into
   * the other takes a change in both places.
   */
  place: 'slider' | 'offer';
  /**
   * The key of an entry in CATEGORIES, such as parties for party-season. Three of the six banners
   * leave it out, free-delivery among them, so readers have to expect undefined. It is a plain
   * string: a misspelt key compiles and merely matches no category.
   */
  category?: string;
}[] = [
  {
    key: 'winter-nights',
    en: 'Tovark waves beside a tent under the moon',
    ar: 'توفارك بجانب خيمة تحت القمر',
    place: 'slider',
    category: 'camping',
  },
  {
    key: 'lend-your-things',
    en: 'Tovark beside a shelf of things and coins',
    ar: 'توفارك بجانب رف أغراض ونقود',
    place: 'slider',
  },
  {
    key: 'to-your-door',
    en: 'Tovark hops with a parcel to a door',
    ar: 'توفارك يقفز بطرد إلى الباب',
    place: 'slider',
  },
  { key: 'party-season', en: 'A party popper', ar: 'مفرقعة حفلات', place: 'offer', category: 'parties' },
  { key: 'free-delivery', en: 'A delivery truck', ar: 'شاحنة توصيل', place: 'offer' },
  { key: 'game-night', en: 'A game controller', ar: 'يد تحكم', place: 'offer', category: 'gaming' },
];
