import { TabsTemplate } from '../../common/enums.ts';

export interface Tab {
  /** The part of the path after /app/tabs/. */
  tab: string;
  icon: string;
  label: string;
}

const homeLabel = 'FoodDelivery.tabs.Home';
const accountLabel = 'FoodDelivery.tabs.Account';
const ordersLabel = 'FoodDelivery.tabs.Orders';
const categoriesLabel = 'admin.catalog.products.fields.categories';

const profileBar: Tab[] = [
  { tab: 'food-delivery-home', icon: 'home-outline', label: homeLabel },
  { tab: 'categories', icon: 'list-outline', label: categoriesLabel },
  { tab: 'profile', icon: 'person-outline', label: 'appmenu.myaccount.customerprofile' },
  { tab: 'appmenu', icon: 'apps-outline', label: accountLabel },
];

export const tabBars: Record<TabsTemplate, Tab[]> = {
  [TabsTemplate.TabsTemplate1Component]: [
    { tab: 'food-delivery-home', icon: 'home', label: homeLabel },
    { tab: 'categories', icon: 'apps', label: categoriesLabel },
    { tab: 'food-delivery-order-list', icon: 'calendar', label: ordersLabel },
    { tab: 'appmenu', icon: 'menu', label: accountLabel },
  ],
  [TabsTemplate.TabsTemplate2Component]: [
    { tab: 'food-delivery-home', icon: 'home', label: homeLabel },
    { tab: 'search', icon: 'search', label: 'FoodDelivery.tabs.Search' },
    { tab: 'food-delivery-order-list', icon: 'fast-food', label: ordersLabel },
    { tab: 'appmenu', icon: 'menu', label: accountLabel },
  ],
  [TabsTemplate.TabsTemplate3Component]: profileBar,
  [TabsTemplate.TabsTemplate4Component]: profileBar,
};
