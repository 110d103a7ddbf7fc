/*
 * Searches while the customer types: `getSearchResult` stores the text in a signal, and both the
 * length check and the request read it from there.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { search } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { ShopPages } from '../shop-pages.ts';

addIcons({ search });

const minLetters = 2;

@Component({
  selector: 'app-main-search-page',
  templateUrl: './main-search-page.page.html',
  imports: [IONIC, SHARED],
})
export class MainSearchPagePage {
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);
  protected readonly pages = inject(ShopPages);

  protected readonly searchKeyword = signal('');
  /**
   * Spaces around the text don't count: `' a '` has one letter and is too short, `'ab'` is enough.
   */
  protected readonly hasEnoughLetters = computed(() => this.searchKeyword().trim().length >= minLetters);
  protected readonly productListSearch = new PagedList(() => {
    const request = this.orderService.getCategoriesSearchResult(this.searchKeyword().toLowerCase());
    return this.common.ask(request, 'r');
  });

  /**
   * The text has to be stored before the check, which would otherwise judge the previous one. If
   * it is too short, no request is sent and the list isn't touched; the template can tell by
   * `hasEnoughLetters`.
   */
  protected getSearchResult(text: string): void {
    this.searchKeyword.set(text);
    if (this.hasEnoughLetters()) void this.productListSearch.restart({ clear: true });
  }
}
