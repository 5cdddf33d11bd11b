import type { Handlers } from '../handling.ts';
import { configurationEndpoints } from './configuration.ts';

/** One line a theme. */
export const handlers: Handlers = {
  ...configurationEndpoints,
};
