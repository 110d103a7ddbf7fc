/*
 * Serves the details, photos, reviews and menu of a food vendor. The actions turn the id in `a`
 * into a vendor with `findVendor` first and build their reply from the result, encrypted under
 * `r`, `l` or both.
 */
import type { VendorPhoto } from '../../src/records/vendor.ts';
import { encryptJson } from '../cipher.ts';
import { findVendor, menuPage, vendorDetails } from '../market/vendor/vendor-details.ts';
import type { Actions } from './action.ts';

export const vendor: Actions = {
  'POST FoodDeliveryDetails/GetVendorViewDetails': ({ a }: { a: number }, context) => ({
    r: encryptJson(vendorDetails(context.market, findVendor(context.market, a), context)),
  }),

  'POST FoodDeliveryDetails/GetVendorPhotoes': ({ a }: { a: number }, { market, site }) => {
    // The addresses are built from the position of a photo, not from its entry: vendor 7 with two
    // photos gets "7-0.webp" and "7-1.webp". Reordering the photos therefore changes which picture
    // an address stands for.
    const { id, photos } = findVendor(market, a);
    return {
      r: encryptJson<VendorPhoto[]>(
        photos.map((_, index) => ({ PictureUrl: `${site}pictures/photo/${id}-${index}.webp` })),
      ),
    };
  },

  'POST FoodDeliveryDetails/GetVendorReviewsDetails': ({ a }: { a: number }, { market }) => {
    const { id } = findVendor(market, a);
    // The average goes into `r` and the reviews into `l`, each encrypted separately.
    return { r: encryptJson(market.reviews.averageQuality(id)), l: encryptJson(market.reviews.ofVendor(id)) };
  },

  'POST FoodDeliveryDetails/GetMenuCategoriesAndProductsSP': (
    { a, pi, rc }: { a: number; pi: number; rc: number },
    context,
  ) => ({ l: encryptJson(menuPage(context.market, findVendor(context.market, a), pi, rc, context)) }),
};
