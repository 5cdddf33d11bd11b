/*
 * Joins the items of all subjects into one list. The order matters: `fillMarket` takes the first
 * `count` of them, so a small market holds photography first and loses vehicles and property
 * before anything else.
 */
import { camping } from './camping.ts';
import { familyAndHome } from './family_and_home.ts';
import { fashion } from './fashion.ts';
import { gamingAndMusic } from './gaming_and_music.ts';
import type { Item } from './item.ts';
import { parties } from './parties.ts';
import { photography } from './photography.ts';
import { sports } from './sports.ts';
import { studyAndElectronics } from './study_and_electronics.ts';
import { tools } from './tools.ts';
import { vehiclesAndProperty } from './vehicles_and_property.ts';

export type { Item };

export const items: readonly Item[] = [
  ...photography,
  ...camping,
  ...parties,
  ...gamingAndMusic,
  ...sports,
  ...tools,
  ...fashion,
  ...familyAndHome,
  ...studyAndElectronics,
  ...vehiclesAndProperty,
];
