export interface ServiceCategory {
  Id: number;
  Name: string;
}

export interface Promotion {
  PictureUrl: string;
}

export interface CatalogueService {
  Id: number;
  Name: string;
}

/** Puts a service on the wishlist, or takes it off. */
export interface ServiceWishlistToggle {
  /** Always 0: the server knows the customer. */
  CustomerId: 0;
  ServiceId: number;
}
