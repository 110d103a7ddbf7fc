import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ReplyWith } from '../../records/envelope.ts';
import type { Partner, PartnerList } from '../../records/storefront.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { uncachedPicture } from '../../utility/uncached-picture.ts';
import { PagedList } from '../../utility/lists/paged-list.ts';

interface VendorListOptions<Page> {
  /** Sees what a page brings beside its vendors. */
  found?: (page: Page) => void;
  isListed?: (vendor: Partner) => boolean;
  /** What shows until the first page has come. */
  itemsUntilLoaded?: () => readonly Partner[];
}

/** Vendors, page by page. `ask` gets the number of vendors that are there already. */
export function vendorList<Page extends PartnerList>(
  ask: (startIndex: number) => Observable<ReplyWith<Page>>,
  { found, isListed, itemsUntilLoaded }: VendorListOptions<Page> = {},
): PagedList<Partner, Page> {
  const common = inject(CommonUtility);
  const { recordPerPageCount } = inject(AppVariables);
  return new PagedList(({ offset }) => common.ask(ask(offset), 'r') as Promise<Page | undefined>, {
    read: (page) => {
      found?.(page);
      const now = Date.now();
      return page.Partners.map((vendor) => ({
        ...vendor,
        ProfilePictureUrl: uncachedPicture(vendor.ProfilePictureUrl, now),
      }));
    },
    pageSize: recordPerPageCount,
    onFailure: (failure) => common.showRefusal(failure),
    isListed,
    itemsUntilLoaded,
  });
}
