import { ZxcvbnFactory } from '@zxcvbn-ts/core';
import * as common from '@zxcvbn-ts/language-common';
import * as english from '@zxcvbn-ts/language-en';

const estimator = new ZxcvbnFactory({
  graphs: common.adjacencyGraphs,
  dictionary: { ...common.dictionary, ...english.dictionary },
});

/** How hard a password is to guess: 0 for common ones, 1 for the best. Its word lists are large: import it lazily. */
export function estimatePassword(password: string): number {
  return estimator.check(password).score / 4;
}
