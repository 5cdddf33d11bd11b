/** Writes every drawing of the app, and the list of them in README.md. */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';

import * as icons from './icons.ts';
import { LOGO_COLOURS, appIcon, logoPicture, markPicture, splashLogo } from './logo.ts';
import { palette } from './palette.ts';
import * as scenes from './scenes.ts';

/**
 * Resolved against this module's own address, so the drawings land in public/assets whatever
 * folder the script is started from. The slash at the end matters: without it, resolving a name
 * would replace the last part, and images/mark.svg would end up in public instead of
 * public/assets.
 */
const assets = new URL('../public/assets/', import.meta.url);

/** Name, what it shows, drawing. */
const drawings: [string, string, string][] = [
  ['images/zumbal_logo', 'The still logo of the splash page', splashLogo()],
  ['images/logo_on_white', 'Wordmark for white grounds', logoPicture(LOGO_COLOURS.onWhite)],
  ['images/logo_on_brand', "Wordmark for the brand's ground", logoPicture(LOGO_COLOURS.onBrand)],
  [
    'images/logo_on_light_purple',
    'Wordmark for light purple grounds',
    logoPicture(LOGO_COLOURS.onLightPurple),
  ],
  ['images/mark', 'The mark alone, for white grounds', markPicture(LOGO_COLOURS.onWhite)],
  ['images/splash_bg', "The splash page's ground, seen through its tint", scenes.splashGround()],
  ['images/onboarding1', 'Intro: things to rent fly around Tovark', scenes.introRent()],
  ['images/onboarding2', 'Intro: a shelf of things and coins', scenes.introEarn()],
  ['images/onboarding3', 'Intro: Tovark hops to a door with a parcel', scenes.introDeliver()],
  ['images/welcome_img', 'Two who hand each other a camera', scenes.welcome()],
  ['images/tips_img_1', 'Foot of the empty renting tab', scenes.panelRent()],
  ['images/tips_img_2', 'Foot of the empty lending tab', scenes.panelLend()],
  ['images/orange_bg', 'Ground of orange headers', scenes.orangeHeader()],
  ['images/purple_bg', "Ground of the tracking page, drawn on the brand's colour", scenes.purplePage()],
  ['images/ic_default_image', 'In place of a missing photo', scenes.defaultPicture()],
  ['images/default_zumbal_image', "In place of a member's missing photo", scenes.defaultMember()],
  ['images/category_image', "In place of a category's missing picture", scenes.defaultCategory()],
  ['images/country_img', 'Below the lists of countries and cities', scenes.town()],
  ['images/setup_img', "The device's place is switched off", scenes.placeOff()],
  ['images/rate_img', 'Asks for a rating', scenes.rate()],
  ['images/favorite_image', 'No favourites yet', scenes.favourites()],
  ['images/ic_no_posted_bg', 'Invites to the first listing, text at the left', scenes.firstListing()],
  ['images/ic_no_posted_bg_ar', 'The same, text at the right', scenes.firstListing(true)],
  ['images/individual', 'A personal account', scenes.individual()],
  ['images/corporate', "A company's account", scenes.corporate()],
  ['images/single', 'Answer: single', scenes.single()],
  ['images/married', 'Answer: married', scenes.married()],
  ['images/parent', 'Answer: parent', scenes.parent()],
  ['images/male', 'Answer: male', scenes.male()],
  ['images/female', 'Answer: female', scenes.female()],
  ['images/empty_message_img', 'No messages yet', scenes.noMessages()],
  ['images/empty_notification_img', 'No notifications yet', scenes.noNotifications()],
  ['images/biography_image', 'Below the field where members tell about themselves', scenes.biography()],
  ['images/ic_sharing', 'Thanks for telling', scenes.sharing()],
  ['images/calculation_img', 'Ground of the sums of an order, for white text', scenes.calculation()],
  ['images/request_sent', 'A request has reached the lender', scenes.requestSent()],
  ['images/add_photo_tips_img', 'How to take a better photo', scenes.photoTips()],
  ['images/empty_image', 'An item without a photo, wide', scenes.defaultPicture(375, 294)],
  ['images/item_ready', 'An item that can be published', scenes.itemReady()],
  ['images/slider_bg', 'From worn to new', scenes.conditionBar()],
  ['images/ic_whatsapp_chat', 'Opens the chat with our support', icons.chatDisc()],
  ['images/visa', 'A Visa card', scenes.visa()],
  ['images/mastercard', 'A Mastercard', scenes.mastercard()],
  ['images/mada', 'A mada card', scenes.mada()],
  ['icons/no_items', 'An empty list', scenes.noItems()],
  ['icons/ic_error', 'Something failed', icons.errorSignal()],
  ['icons/ic_done', 'Something worked', icons.doneSignal()],
  ['icons/ic_info', 'Good to know', icons.infoSignal()],
  ['icons/ic_email_verification', 'A mail is on its way', icons.sheetSignal('mail-check')],
  ['icons/ic_reactivate', 'Asks whether the account shall go on', icons.sheetSignal('play', 'accent')],
  ['icons/ic_remove_list', 'Asks whether a list shall go', icons.sheetSignal('trash', 'error')],
  ['icons/ic_delete_dialog', 'Asks whether something shall go', icons.sheetSignal('trash', 'error')],
  ['icons/ic_hand', 'Asks whether to raise a dispute', icons.sheetSignal('hand', 'accent')],
  ['icons/ic_report', 'Asks whether to report a member', icons.sheetSignal('flag', 'accent')],
  ['icons/ic_dispute', 'A return that can not be confirmed', icons.sheetSignal('shield-alert', 'error')],
  ['icons/ic_reject', 'Asks whether to reject or cancel', icons.sheetSignal('x', 'error')],
  ['icons/ic_freeze', 'Asks whether to close days of the calendar', icons.sheetSignal('snowflake')],
  ['icons/ic_freeze_failure', 'Days that could not be closed', icons.sheetSignal('snowflake', 'error', 38)],
  ['icons/ic_item_live', 'An item is in the market', icons.sheetSignal('rocket', 'done')],
  ['icons/ic_payout', 'Payout details are kept', icons.sheetSignal('hand-coins', 'done')],
  ['icons/ic_sent', 'A request is on its way', icons.sheetSignal('send', 'done')],
  ['icons/ic_no_saved_cards', 'No cards yet', icons.noCards()],
  ['icons/ic_custom_map_pin', 'An item on the map', icons.mapPin(30)],
  ['icons/ic_bullet', 'Before each advantage', icons.bullet(palette.accent)],
  ['icons/ic_bullet_pink', 'Before each tip', icons.bullet(palette.warmOrange)],
  ['icons/ic_forgot_password', 'A padlock with a question mark', icons.forgotPassword()],
  ['icons/ic_mobile_lock', 'A telephone with a lock', icons.mobileLock()],
  ['icons/pause_ic', 'A paused account, on orange', icons.lineIcon('circle-pause', palette.white, 32)],
  ['icons/ic_att_tailored', 'Tracking page: tailored advertisements', icons.onBrand('megaphone')],
  ['icons/ic_att_product', 'Tracking page: matching items', icons.onBrand('package-search')],
  ['icons/ic_att_personlized', 'Tracking page: a personal experience', icons.onBrand('sparkles')],
  [
    'icons/ic_notification_rent',
    'Notifications: rent requests',
    icons.lineIcon('calendar-check', palette.brand, 28, 2),
  ],
  [
    'icons/ic_notification_messages',
    'Notifications: messages',
    icons.lineIcon('message-circle-more', palette.brand, 28, 2),
  ],
  [
    'icons/ic_notification_offers',
    'Notifications: offers',
    icons.lineIcon('badge-percent', palette.brand, 28, 2),
  ],
  [
    'icons/ic_notification_copouns',
    'Notifications: coupons',
    icons.lineIcon('ticket-percent', palette.brand, 28, 2),
  ],
  [
    'icons/ic_notification_items',
    'Notifications: new items',
    icons.lineIcon('package-plus', palette.brand, 28, 2),
  ],
  ['icons/ic_google', 'Google', icons.houseMark('google')],
  ['icons/ic_fb', 'Facebook', icons.houseMark('facebook')],
  ['icons/ic_apple', 'Apple', icons.houseMark('apple')],
  ['icons/ic_apple_pay', 'Apple Pay', icons.applePay()],
  ['icons/ic_google_pay_2', 'Google Pay', icons.houseMark('google')],
  ['icons/ic_insta', 'Instagram', icons.houseMark('instagram')],
  ['icons/ic_tiktok', 'TikTok', icons.houseMark('tiktok')],
  ['icons/ic_whatsapp', 'WhatsApp', icons.houseMark('whatsapp')],
  ['icons/ic_camera', 'On filled buttons: take a photo', icons.lineIcon('camera', palette.white)],
  ['icons/ic_gallery', 'On filled buttons: choose photos', icons.lineIcon('images', palette.white)],
  ['icons/ic_white_right_arrow', 'On filled buttons: go on', icons.lineIcon('arrow-right', palette.white)],
  ['icons/ic_start_quotations', 'A quotation begins', icons.quotation()],
  ['icons/ic_end_quotation', 'A quotation ends', icons.quotation(true)],
  ['icons/ic_rating_star', 'A rating', icons.ratingStar(palette.coin)],
  ['icons/ic_unselected_star', 'A star not given', icons.ratingStar('#DCDAE8')],
  ['icons/ic_favorites', 'Not a favourite', icons.heartButton(false)],
  ['icons/ic_fav_filled', 'A favourite', icons.heartButton(true)],
  ['icons/ic_map_pin', 'A place on the map', icons.mapPin()],
  ['icons/ic_pin_map', 'The place being chosen on the map', icons.mapPin(40)],
  ['icons/ic_location_area', 'A place that is only known roughly', icons.locationArea()],
  ['icons/search_icon', 'Walkthrough: search', icons.tourSearch()],
  ['icons/category_icon', 'Walkthrough: categories', icons.tourCategory()],
  ['icons/post_icon', 'Walkthrough: post', icons.tourPost()],
  ['icons/rental_icon', 'Walkthrough: rentals', icons.tourRental()],
  [
    'icons/search_arrow',
    'Walkthrough: up to the search bar',
    icons.pointer('M58 86C20 76 14 40 30 8', 'M18 19L31 6L40 22', 64, 90),
  ],
  [
    'icons/category_arrow',
    'Walkthrough: down to Categories',
    icons.pointer('M56 4C60 36 46 62 16 80', 'M32 82L13 82L20 64', 64, 90),
  ],
  [
    'icons/post_arrow',
    'Walkthrough: down to Post',
    icons.pointer('M24 4C38 24 8 46 20 80', 'M6 70L20 85L32 68', 40, 90),
  ],
  [
    'icons/rental_arrow',
    'Walkthrough: down to My Rentals',
    icons.pointer('M8 4C4 36 18 62 48 80', 'M32 82L51 82L44 64', 64, 90),
  ],
  ['icons/tips_icon', 'Listing: the tips explained', icons.tipsTour()],
  [
    'icons/tips_arrow',
    'Listing: up to the tips',
    icons.pointer('M8 86C46 76 50 40 36 8', 'M24 20L36 6L48 19', 64, 90),
  ],
  ['icons/calendar_coach_mark', 'Product page: the calendar explained', icons.calendarCoachMark()],
  [
    'icons/availability_arrow',
    'Product page: down to the button',
    icons.pointer('M24 4C38 24 8 46 20 80', 'M6 70L20 85L32 68', 40, 90),
  ],
];

/**
 * Takes the place as a file URL and the whole text of the file. Text that was there before is
 * replaced, and the call returns once the file is written, so the steps below run strictly one
 * after another. A failing write throws and ends the script, leaving the files of earlier calls as
 * they are.
 */
function write(place: URL, content: string): void {
  // dirname works on plain paths, so the URL is turned into one first, which also decodes signs
  // such as %20 for a space. With recursive the call makes missing parent folders and accepts one
  // that is already there; without it, the second drawing for images would throw.
  mkdirSync(dirname(fileURLToPath(place)), { recursive: true });
  // writeFileSync takes a file URL as it is, so no path is needed here. The string is written as
  // UTF-8.
  writeFileSync(place, content);
}

// By now the whole table is built, so a drawing that throws, for instance over an unknown icon
// name, stops the script before anything is written. The name holds the folder but not the ending:
// images/mark goes to public/assets/images/mark.svg. Files whose entry was taken out of the table
// are not deleted, and of two entries with one name the later drawing would stay.
for (const [name, , drawing] of drawings) write(new URL(`${name}.svg`, assets), drawing);
// The app icons go beside this script, not into public/assets, and are not in the table, so the
// README list does not name them. The defaults of appIcon give this one square corners and a size
// of 1024.
write(new URL('app-icon.svg', import.meta.url), appIcon());
// The corner counts on the icon's grid of 100, not in final pixels: 23 of 100 becomes 14.72 on a
// picture 64 wide.
write(new URL('app-icon-rounded.svg', import.meta.url), appIcon({ corner: 23, size: 64 }));

/**
 * Reads the size back out of the SVG text, so the list follows the drawings by itself. The pattern
 * wants width and height side by side, in this order and without units; exec returns the leftmost
 * pair, so the root's size has to stand before that of any inner rect. slice(1) drops the whole
 * match and keeps the two numbers, rounded to two decimals: 38.3333 is shown as 38.33. Without a
 * match the result is undefined, and the list prints that word.
 */
const size = (drawing: string) =>
  /width="([\d.]+)" height="([\d.]+)"/
    .exec(drawing)
    ?.slice(1)
    .map((side) => Math.round(Number(side) * 100) / 100)
    .join(' x ');
/**
 * One Markdown bullet per entry, in the order of the table. For images/mark, drawn 100 by 100, the
 * line holds the name in code marks, then (100 x 100), a colon and the description.
 */
const list = drawings
  .map(([name, shows, drawing]) => `- \`${name}\` (${size(drawing)}): ${shows}`)
  .join('\n');
/**
 * The README stands beside this script and has to exist, as the next step reads it. If it is
 * absent the script throws, by then with all drawings written.
 */
const readme = new URL('README.md', import.meta.url);
/**
 * Cuts at the start marker together with its line break. The text before it is kept; the old list
 * and what follows go into rest. If the marker is missing, before holds the whole README and rest
 * is empty, so the new list lands at the end with both markers.
 */
const [before = '', rest = ''] = readFileSync(readme, 'utf8').split('<!-- list -->\n');
/**
 * Index 0 is the old list, which is dropped; index 1 is the text after the end marker. Without an
 * end marker index 1 is undefined and nothing after the start marker survives, so handwritten text
 * has to stand outside the two markers.
 */
const after = rest.split('<!-- end of list -->')[1] ?? '';
// Both markers are written back, so the next run finds them again. The blank lines lie between the
// markers and go away with the old list, so they don't pile up: a second run with the same table
// yields the same README.
writeFileSync(readme, `${before}<!-- list -->\n\n${list}\n\n<!-- end of list -->${after}`);
