import { availableParallelism, totalmem } from 'node:os';

const cores = availableParallelism();
/** A container may have less than its machine. */
const gigabytes = Math.min(totalmem(), process.constrainedMemory() || Infinity) / 1e9;

/** A journey mostly waits, for answers, pictures and movements, and takes up to a gigabyte. */
export const journeysAtOnce = Math.max(
  1,
  Math.floor(Math.min(cores, Math.max(4, cores * 0.75), gigabytes - 1)),
);

/**
 * Whether there is memory for the unit tests while the journeys run: that takes up to 8 GB, beside whatever else is open.
 * A laptop of 12 GB tells a little less than it has.
 */
export const hasRoomForBoth = gigabytes > 11;
