import type { AppMenuItem } from '../../../src/records/shell.ts';

/** Who sees an entry. */
export const everybody = { alwaysShow: true, requireSignIn: false };
export const customers = { alwaysShow: false, requireSignIn: true };
export const guests = { alwaysShow: false, requireSignIn: false };

type Entry = Partial<AppMenuItem> & Pick<AppMenuItem, 'key'>;

/** An entry whose name is a label, and so is its second line, where one exists. */
export const menuItem = (who: typeof everybody, { key, ...more }: Entry): AppMenuItem => ({
  key,
  name: key,
  description: more.url && !more.subCategory ? `${key}.hint` : '',
  url: '',
  isTab: false,
  isEnabled: true,
  iconName: '',
  subCategory: [],
  ...who,
  ...more,
});
