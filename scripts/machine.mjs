import { availableParallelism, totalmem } from 'node:os';

const cores = availableParallelism();
/** A container may have less than its machine. */
const gigabytes = Math.min(totalmem(), process.constrainedMemory() || Infinity) / 1e9;

/**
 * A journey mostly waits, for answers, pictures and movements, and takes up to a gigabyte. More than half of the memory is
 * left to whatever else is open.
 */
export const journeysAtOnce = Math.max(
  1,
  Math.floor(Math.min(cores, Math.max(4, cores * 0.75), gigabytes / 2.5)),
);

/** Whether there is memory for the unit tests, too, while the journeys run. A laptop of 12 GB may tell a little less. */
export const hasRoomForBoth = gigabytes > 11;
