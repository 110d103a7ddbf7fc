import { NgModule } from '@angular/core';
import { provideRouter, withDisabledInitialNavigation, withRouterConfig, type Routes } from '@angular/router';
import FoodDeliveryHomePageModule from '../pages/storefront/food-delivery-home/food-delivery-home.module.ts';
import { overlayFirst } from './overlay-first.ts';

const signInPage = () => import('../pages/account/sign-in/sign-in.module.ts');

// Where newcomers begin: fetched while start-up still waits for the server.
if (!localStorage.length) void signInPage().catch(() => undefined);

/** Each page module is loaded when its path is first opened. A path that is not here fails, and the page stays. */
const table: Routes = [
  { path: 'add-address', loadChildren: () => import('../components/add-address/add-address.module.ts') },
  { path: 'app', loadChildren: () => import('./tabs/tabs.module.ts') },
  { path: 'app-setup', loadChildren: () => import('../pages/shell/app-setup/app-setup.module.ts') },
  { path: 'comming-soon', loadChildren: () => import('../components/comming-soon/comming-soon.module.ts') },
  {
    path: 'connection-lost',
    loadChildren: () => import('../pages/shell/connection-lost/connection-lost.module.ts'),
  },
  {
    path: 'coupon-applied-success',
    loadChildren: () => import('../components/coupon-applied-success/coupon-applied-success.module.ts'),
  },
  { path: 'coupons-list', loadChildren: () => import('../components/coupons-list/coupons-list.module.ts') },
  {
    path: 'delivery-charges-popup',
    loadChildren: () => import('../components/delivery-charges-popup/delivery-charges-popup.module.ts'),
  },
  {
    path: 'delivery-time-slot',
    loadChildren: () => import('../components/delivery-time-slot/delivery-time-slot.module.ts'),
  },
  { path: 'food-delivery-home', loadChildren: () => FoodDeliveryHomePageModule },
  {
    path: 'food-delivery-order-cancellation-modal',
    loadChildren: () =>
      import('../pages/orders/food-delivery-order-cancellation-modal/food-delivery-order-cancellation-modal.module.ts'),
  },
  {
    path: 'food-delivery-order-details',
    loadChildren: () => import('../pages/orders/food-delivery-order-details/food-delivery-order-details.module.ts'),
  },
  {
    path: 'food-delivery-order-list',
    loadChildren: () => import('../pages/orders/food-delivery-order-list/food-delivery-order-list.module.ts'),
  },
  {
    path: 'delivery-address',
    loadChildren: () => import('../pages/location/delivery-address/delivery-address.module.ts'),
  },
  {
    path: 'locate-place-without-map',
    loadChildren: () => import('../components/locate-place-without-map/locate-place-without-map.module.ts'),
  },
  {
    path: 'food-delivery-payment-information',
    loadChildren: () =>
      import('../pages/food-order/food-delivery-payment-information/food-delivery-payment-information.module.ts'),
  },
  {
    path: 'food-delivery-shopping-cart',
    loadChildren: () => import('../pages/food-order/food-delivery-shopping-cart/food-delivery-shopping-cart.module.ts'),
  },
  {
    path: 'food-delivery-search',
    loadChildren: () => import('../pages/storefront/food-delivery-search/food-delivery-search.module.ts'),
  },
  {
    path: 'food-delivery-vendor-details',
    loadChildren: () =>
      import('../pages/food-order/food-delivery-vendor-details/food-delivery-vendor-details.module.ts'),
  },
  {
    path: 'food-delivery-vendor-details-reviews',
    loadChildren: () =>
      import('../pages/food-order/food-delivery-vendor-details-reviews/food-delivery-vendor-details-reviews.module.ts'),
  },
  {
    path: 'location-detection',
    loadChildren: () => import('../pages/location/location-detection/location-detection.module.ts'),
  },
  { path: 'my-address', loadChildren: () => import('../pages/location/my-address/my-address.module.ts') },
  { path: 'no-access', loadChildren: () => import('../pages/shell/no-access/no-access.module.ts') },
  { path: 'select-country', loadChildren: () => import('../pages/shell/select-country/select-country.module.ts') },
  {
    path: 'select-top-category',
    loadChildren: () => import('../components/select-top-category/select-top-category.module.ts'),
  },
  {
    path: 'service-down',
    loadChildren: () => import('../pages/shell/service-down/service-down.module.ts'),
  },
  { path: 'sign-in', loadChildren: signInPage },
  { path: 'success-failure', loadChildren: () => import('../components/success-failure/success-failure.module.ts') },
  {
    path: 'verify-ewallet-password',
    loadChildren: () => import('../components/verify-ewallet-password/verify-ewallet-password.module.ts'),
  },
  { path: 'update-app', loadChildren: () => import('../pages/shell/update-app/update-app.module.ts') },
  { path: 'verify-otp', loadChildren: () => import('../pages/account/verify-otp/verify-otp.module.ts') },
];

@NgModule({
  providers: [
    provideRouter(
      [{ path: '', canActivateChild: [overlayFirst], children: table }],
      withDisabledInitialNavigation(),
      withRouterConfig({ canceledNavigationResolution: 'computed' }),
    ),
  ],
})
export class AppRoutingModule {}
