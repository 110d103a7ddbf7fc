import type { VendorPhoto } from '../../src/records/vendor.ts';
import { encipherJson } from '../cipher.ts';
import { findVendor, menuPage, vendorDetails } from '../market/vendor/vendor-details.ts';
import type { Actions } from './action.ts';

export const vendor: Actions = {
  'POST FoodDeliveryDetails/GetVendorViewDetails': ({ a }: { a: number }, context) => ({
    r: encipherJson(vendorDetails(context.market, findVendor(context.market, a), context)),
  }),

  'POST FoodDeliveryDetails/GetVendorPhotoes': ({ a }: { a: number }, { market, site }) => {
    const { id, photos } = findVendor(market, a);
    return {
      r: encipherJson<VendorPhoto[]>(
        photos.map((_, index) => ({ PictureUrl: `${site}pictures/photo/${id}-${index}.webp` })),
      ),
    };
  },

  'POST FoodDeliveryDetails/GetVendorReviewsDetails': ({ a }: { a: number }, { market }) => {
    const { id } = findVendor(market, a);
    return { r: encipherJson(market.reviews.average(id)), l: encipherJson(market.reviews.ofVendor(id)) };
  },

  'POST FoodDeliveryDetails/GetMenuCategoriesAndProductsSP': (
    { a, pi, rc }: { a: number; pi: number; rc: number },
    context,
  ) => ({ l: encipherJson(menuPage(context.market, findVendor(context.market, a), pi, rc, context)) }),
};
