/*
 * Merges the given keys into the live configuration overrides; others stay.
 */
import type { Deeds } from '../deed.ts';

export const shellDeeds: Deeds = {
  'operator configures': ({ settings }, { keys }) => Object.assign(settings.configuration, keys),
};
