import type { ShopType } from '../../src/records/shell.ts';
import type { LanguageId } from '../texts.ts';
import rows from './vendors/shop-types.json' with { type: 'json' };

/** The shop types as they go out. Their pictures are drawn below the site address. */
export function shopTypes(_language: LanguageId): ShopType[] {
  return rows.map(({ picture: _picture, ground: _ground, ...shopType }) => ({
    ...shopType,
    FileUrl: `pictures/shop-type/${shopType.Id}.webp`,
  }));
}

/** What a shop type says about its orders, cashback included. */
export const orderRules = (shopType: number) => rows.find(({ Id }) => Id === shopType)!;
