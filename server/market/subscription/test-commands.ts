/*
 * Commands that change subscription settings and demo data for tests. Packages and kitchens are
 * looked up by id, and the id has to exist because the result is used unchecked.
 */
import { kitchens, packages } from '../../data/subscriptions.ts';
import { changeDemoData } from '../demo-data.ts';
import type { TestCommands } from '../test-command.ts';

export const subscriptionTestCommands: TestCommands = {
  'operator allows pausing': ({ settings }, { single }) => {
    // Overwrites the setting, so a later command can reverse it.
    settings.canPauseSingleSubscription = single;
  },
  'operator changes package': (_market, { keys, packageId }) =>
    changeDemoData(
      packages.find(({ id }) => id === packageId)!,
      keys,
    ),
  /** Changes what a vendor offers to subscribers, such as its delivery times. */
  'vendor changes kitchen': (_market, { keys, vendorId }) =>
    changeDemoData(
      kitchens.find(({ vendor }) => vendor === vendorId)!,
      keys,
    ),
};
