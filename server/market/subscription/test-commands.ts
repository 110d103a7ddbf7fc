import type { TestCommands } from '../test-command.ts';

export const subscriptionTestCommands: TestCommands = {
  /** Whether customers can pause one subscription, or only all at once. */
  'operator allows pausing': ({ settings }, { single }) => {
    settings.canPauseSingly = single;
  },
};
