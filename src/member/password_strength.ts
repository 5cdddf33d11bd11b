import { ZxcvbnFactory } from '@zxcvbn-ts/core';
import { adjacencyGraphs, dictionary } from '@zxcvbn-ts/language-common';

const estimator = new ZxcvbnFactory({ graphs: adjacencyGraphs, dictionary });

/** How hard a password is to guess: 0 for common ones, 1 for the best. Its word lists are large: import it lazily. */
export function estimatePassword(password: string): number {
  return estimator.check(password).score / 4;
}
