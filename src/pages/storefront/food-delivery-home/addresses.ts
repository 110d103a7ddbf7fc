import type { AppLinkData } from '../../../records/storefront.ts';

export const isWebAddress = (address: string) => /^https?:\/\//i.test(address);

/** Where a linked app is to be had. An Android phone opens the app itself, if it knows its name. */
export function appAddress({ IosUrl, PlayStoreUrl }: AppLinkData, on: 'android' | 'ios' | 'web'): string | undefined {
  const [, name] = /[?&]id=([\w.]+)/.exec(PlayStoreUrl) ?? [];
  if (on === 'android' && name) return `android-app://${name}`;
  const address = on === 'ios' ? IosUrl : PlayStoreUrl;
  return isWebAddress(address) ? address : undefined;
}
