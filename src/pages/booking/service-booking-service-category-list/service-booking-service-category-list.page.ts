import { Component, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ServiceCategory } from '../../../records/booking.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList, type Position } from '../../../utility/lists/paged-list.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { ServiceCardsComponent } from '../service-cards.component.ts';

/** Lists the service categories. A tap opens a category's subcategories, or its services if it has none. */
@Component({
  selector: 'app-service-booking-service-category-list',
  templateUrl: './service-booking-service-category-list.page.html',
  imports: [IONIC, SHARED, ServiceCardsComponent],
})
export class ServiceBookingServiceCategoryListPage {
  private readonly api = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly content = viewChild.required(IonContent);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly pageSize = inject(AppVariables).recordPerPageCount;

  /**
   * The category whose subcategories are listed; undefined while the top-level categories are listed. At the first visit,
   * another page can pass it.
   */
  private parentCategory = navigationState<{ category?: ServiceCategory }>()()?.category;
  protected readonly CategoryList = new PagedList(({ page }) => this.getServiceCategory(page + 1), {
    pageSize: this.pageSize,
    read: (categories, position) => this.getCategoriesToShow(categories, position),
    onFailure: (failure) => this.common.showRefusal(failure),
  });

  ionViewWillEnter(): void {
    void this.CategoryList.refresh();
  }

  /** When the customer comes back, the page lists the top-level categories. */
  ionViewDidLeave(): void {
    this.parentCategory = undefined;
    this.CategoryList.clear();
  }

  private getServiceCategory(page: number) {
    const { api, pageSize, parentCategory } = this;
    const request = parentCategory
      ? api.getChildServiceCategory(parentCategory.Id, page, pageSize)
      : api.getServicescategory(page, pageSize);
    return this.common.ask(request, 'r');
  }

  /**
   * Returns the loaded categories. If a category has no subcategories, its services open and the list stays as it is.
   */
  private getCategoriesToShow(categories: readonly ServiceCategory[], { page }: Position): readonly ServiceCategory[] {
    if (page) return categories;
    if (this.parentCategory && !categories.length) {
      if (this.isInFront()) this.servicesList(this.parentCategory);
      return this.CategoryList.items();
    }
    void this.content().scrollToTop();
    return categories;
  }

  protected childServiceCategory(category: ServiceCategory): void {
    this.parentCategory = category;
    void this.CategoryList.restart();
  }

  private servicesList(category: ServiceCategory): void {
    const queryParams = { Category: JSON.stringify(category) };
    const replaceUrl = !this.CategoryList.items().length; // a page that has shown nothing must not stay in the history
    void this.navigation.navigateForward('/service-booking-service-list', { queryParams, replaceUrl });
  }
}
