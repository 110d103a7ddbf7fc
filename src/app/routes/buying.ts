import { inject } from '@angular/core';
import { Router, type CanActivateFn, type Route } from '@angular/router';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

const buyingPaths = [
  ...['food-delivery-shopping-cart', 'food-delivery-payment-information', 'food-delivery-payment'],
  ...['subscription-page', 'subscription-review-page'],
  ...['shopping-cart', 'shipping-address', 'payment-information', 'payment'],
];

/** The pages of carts, checkouts and bookings. */
export const purchasePaths = [
  ...buyingPaths,
  ...['service-booking-options', 'service-booking-vendor-details'],
  ...['service-booking-cart', 'service-booking-cart-add-address', 'service-booking-payment'],
];

const canOrder: CanActivateFn = () =>
  inject(CommonUtility).placeOrderFromWebEnabled() ||
  inject(Router).parseUrl(inject(AppVariables).CustomerAppOnAppInitFirstPagePath);

/**
 * Makes the routes of carts and payments open the first page if this is a browser and the operator accepts orders only
 * from phones.
 */
export const guardBuying = (route: Route): Route =>
  buyingPaths.includes(route.path!) ? { ...route, canActivate: [canOrder] } : route;
