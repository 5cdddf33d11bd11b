import type { Outbox } from './outbox.ts';
import type { Pictures } from './pictures.ts';
import type { Pushes } from './pushes.ts';
import type { StandIns } from './stand_ins.ts';
import type { Store } from './store.ts';

/** What every part of the back end works with. */
export interface Backend {
  readonly store: Store;
  readonly outbox: Outbox;
  readonly pictures: Pictures;
  readonly pushes: Pushes;
  readonly standIns: StandIns;
}
