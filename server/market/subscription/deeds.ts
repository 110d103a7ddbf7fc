import type { Deeds } from '../deed.ts';

export const subscriptionDeeds: Deeds = {
  /** Whether customers can pause one subscription, or only all at once. */
  'operator allows pausing': ({ settings }, { single }) => {
    settings.canPauseSingly = single;
  },
};
