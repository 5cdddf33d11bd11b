import { camping } from './camping.ts';
import type { Item } from './item.ts';
import { photography } from './photography.ts';

export type { Item };

export const items: readonly Item[] = [...photography, ...camping];
