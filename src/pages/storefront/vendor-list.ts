import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ReplyWith } from '../../records/envelope.ts';
import type { Partner, PartnerList } from '../../records/storefront.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { uncachedPictureUrl } from '../../utility/uncached-picture.ts';
import { PagedList } from '../../utility/lists/paged-list.ts';

interface VendorListOptions<Page> {
  /** Called with each loaded page of the list, to read the fields that it has besides the vendors. */
  onPage?: (page: Page) => void;
  isListed?: (vendor: Partner) => boolean;
  /** Returns the vendors to show until the first page is loaded. */
  itemsUntilLoaded?: () => readonly Partner[];
}

/** Creates a paged list of vendors. `ask` requests the page that starts after `startIndex` vendors. */
export function vendorList<Page extends PartnerList>(
  ask: (startIndex: number) => Observable<ReplyWith<Page>>,
  { onPage, isListed, itemsUntilLoaded }: VendorListOptions<Page> = {},
): PagedList<Partner, Page> {
  const common = inject(CommonUtility);
  const { recordPerPageCount } = inject(AppVariables);
  return new PagedList(({ offset }) => common.ask(ask(offset), 'r') as Promise<Page | undefined>, {
    read: (page) => {
      onPage?.(page);
      const now = Date.now();
      return page.Partners.map((vendor) => ({
        ...vendor,
        ProfilePictureUrl: uncachedPictureUrl(vendor.ProfilePictureUrl, now),
      }));
    },
    pageSize: recordPerPageCount,
    onFailure: (failure) => common.showRefusal(failure),
    isListed,
    itemsUntilLoaded,
  });
}
