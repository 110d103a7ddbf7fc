import type { AppMenuItem } from '../../../src/records/shell.ts';

/** The settings that decide who sees a menu entry. */
export const everybody = { alwaysShow: true, requireSignIn: false };
export const customers = { alwaysShow: false, requireSignIn: true };
export const guests = { alwaysShow: false, requireSignIn: false };

type Entry = Partial<AppMenuItem> & Pick<AppMenuItem, 'key'>;

/**
 * Makes a menu entry. Its name and description are keys of labels. Only entries that open a page have a description.
 */
export const menuItem = (visibility: typeof everybody, { key, ...more }: Entry): AppMenuItem => ({
  key,
  name: key,
  description: more.url && !more.subCategory ? `${key}.hint` : '',
  url: '',
  isTab: false,
  isEnabled: true,
  iconName: '',
  subCategory: [],
  ...visibility,
  ...more,
});
