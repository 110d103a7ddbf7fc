import { TabsTemplate } from '../../common/enums.ts';

export interface Tab {
  /** The part of the path after /app/tabs/. */
  tab: string;
  icon: string;
  label: string;
}

const home = 'FoodDelivery.tabs.Home';
const account = 'FoodDelivery.tabs.Account';
const orders = 'FoodDelivery.tabs.Orders';
const categories = 'admin.catalog.products.fields.categories';

const profileBar: Tab[] = [
  { tab: 'food-delivery-home', icon: 'home-outline', label: home },
  { tab: 'categories', icon: 'list-outline', label: categories },
  { tab: 'profile', icon: 'person-outline', label: 'appmenu.myaccount.customerprofile' },
  { tab: 'appmenu', icon: 'apps-outline', label: account },
];

export const tabBars: Record<TabsTemplate, Tab[]> = {
  [TabsTemplate.TabsTemplate1Component]: [
    { tab: 'food-delivery-home', icon: 'home', label: home },
    { tab: 'categories', icon: 'apps', label: categories },
    { tab: 'food-delivery-order-list', icon: 'calendar', label: orders },
    { tab: 'appmenu', icon: 'menu', label: account },
  ],
  [TabsTemplate.TabsTemplate2Component]: [
    { tab: 'food-delivery-home', icon: 'home', label: home },
    { tab: 'search', icon: 'search', label: 'FoodDelivery.tabs.Search' },
    { tab: 'food-delivery-order-list', icon: 'fast-food', label: orders },
    { tab: 'appmenu', icon: 'menu', label: account },
  ],
  [TabsTemplate.TabsTemplate3Component]: profileBar,
  [TabsTemplate.TabsTemplate4Component]: profileBar,
};
