import type { TestCommands } from '../test-command.ts';

export const subscriptionTestCommands: TestCommands = {
  /** Sets whether customers can pause a single subscription, or only all of them together. */
  'operator allows pausing': ({ settings }, { single }) => {
    settings.canPauseSingleSubscription = single;
  },
};
