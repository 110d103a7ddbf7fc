import type { BannerAdvertisement, Manufacturer } from '../../src/records/shop.ts';
import { ApiResultStatus } from '../../src/utility/enums.ts';
import { seal } from '../cipher.ts';
import { banners, makers } from '../data/shop.ts';
import type { Actions, Context } from './action.ts';

const manufacturers = (_request: unknown, { site }: Context) => ({
  Status: ApiResultStatus.Success,
  r: seal(
    makers.map(({ id, name }): Manufacturer => {
      const address = `${site}pictures/maker/${id}.webp`;
      return { Id: id, Name: name, PictureModel: { ImageUrl: address, FullSizeImageUrl: address } };
    }),
  ),
});

/** The general shop's shelves: its home page, listings and products. */
export const shop: Actions = {
  'GET Home/GetBannerAdvertisements': (_request, { site }) => ({
    r: seal(banners.map(({ id }): BannerAdvertisement => ({ PictureUrl: `${site}pictures/banner/${id}.webp` }))),
  }),

  'POST Catalog/HomePageManufacturers': manufacturers,
  'POST Catalog/ManufacturerAll': manufacturers,
};
