/*
 * Defines which tabs the bar shows for each `TabsTemplate`. `TabsPage` picks one of these lists by
 * the current template, and a tab's path leads to a child route in `tabs.module.ts`. A new tab
 * therefore needs a route there and its icon in the `addIcons` call of `tabs.page.ts`.
 */
import { TabsTemplate } from '../../common/enums.ts';

export interface Tab {
  /** The part of the URL after /app/tabs/. */
  path: string;
  /**
   * The name in kebab case: `home-outline` here is registered as `homeOutline`.
   */
  icon: string;
  /**
   * The key of a text, not the text itself, so that the label can follow the language.
   */
  label: string;
}

const homeLabel = 'FoodDelivery.tabs.Home';
const accountLabel = 'FoodDelivery.tabs.Account';
const ordersLabel = 'FoodDelivery.tabs.Orders';
const categoriesLabel = 'admin.catalog.products.fields.categories';

/**
 * Templates 3 and 4 share this one array, so a change here alters both bars.
 */
const tabsWithProfile: Tab[] = [
  { path: 'food-delivery-home', icon: 'home-outline', label: homeLabel },
  { path: 'categories', icon: 'list-outline', label: categoriesLabel },
  { path: 'profile', icon: 'person-outline', label: 'appmenu.myaccount.customerprofile' },
  { path: 'appmenu', icon: 'apps-outline', label: accountLabel },
];

/**
 * `Record` demands a list for each member of the enum: a new template doesn't compile until it has
 * its tabs here.
 */
export const tabBars: Record<TabsTemplate, Tab[]> = {
  [TabsTemplate.TabsTemplate1Component]: [
    { path: 'food-delivery-home', icon: 'home', label: homeLabel },
    { path: 'categories', icon: 'apps', label: categoriesLabel },
    { path: 'food-delivery-order-list', icon: 'calendar', label: ordersLabel },
    { path: 'appmenu', icon: 'menu', label: accountLabel },
  ],
  [TabsTemplate.TabsTemplate2Component]: [
    { path: 'food-delivery-home', icon: 'home', label: homeLabel },
    { path: 'search', icon: 'search', label: 'FoodDelivery.tabs.Search' },
    { path: 'food-delivery-order-list', icon: 'fast-food', label: ordersLabel },
    { path: 'appmenu', icon: 'menu', label: accountLabel },
  ],
  [TabsTemplate.TabsTemplate3Component]: tabsWithProfile,
  [TabsTemplate.TabsTemplate4Component]: tabsWithProfile,
};
