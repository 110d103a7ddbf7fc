import type { TestCommands } from '../test-command.ts';

export const subscriptionTestCommands: TestCommands = {
  'operator allows pausing': ({ settings }, { single }) => {
    settings.canPauseSingleSubscription = single;
  },
};
