import type { Deeds } from '../deed.ts';

export const locationDeeds: Deeds = {
  'operator lists cities': ({ settings }, { isOn }) => {
    settings.areCitiesListed = isOn;
  },
};
