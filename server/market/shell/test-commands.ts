/*
 * Lets tests replace single configuration values by key, keeping the rest.
 */
import type { TestCommands } from '../test-command.ts';

export const shellTestCommands: TestCommands = {
  'operator changes configuration': ({ settings }, { keys }) => Object.assign(settings.configuration, keys),
};
