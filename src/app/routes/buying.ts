import { inject } from '@angular/core';
import { Router, type CanActivateFn, type Route } from '@angular/router';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

const buyingPaths = [
  ...['food-delivery-shopping-cart', 'food-delivery-payment-information', 'food-delivery-payment'],
  ...['subscription-page', 'subscription-review-page'],
  ...['shopping-cart', 'shipping-address', 'payment-information', 'payment'],
];

const mayOrder: CanActivateFn = () =>
  inject(CommonUtility).placeOrderFromWebEnabled() ||
  inject(Router).parseUrl(inject(AppVariables).CustomerAppOnAppInitFirstPagePath);

/** Opens the first page instead of carts and payments if the operator accepts no orders from browsers. */
export const guardBuying = (route: Route): Route =>
  buyingPaths.includes(route.path!) ? { ...route, canActivate: [mayOrder] } : route;
