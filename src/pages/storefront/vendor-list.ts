import { inject } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { ReplyWith } from '../../records/envelope.ts';
import type { Partner, PartnerList } from '../../records/storefront.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { PagedList } from '../../utility/paged-list.ts';

/** The picture as it is now: vendors change theirs under the same address. */
const freshPicture = (address: string, now: number) =>
  address && `${address}${address.includes('?') ? '&' : '?'}t=${now}`;

interface VendorListOptions<Page> {
  /** Sees what a page brings beside its vendors. */
  found?: (page: Page) => void;
  isListed?: (vendor: Partner) => boolean;
  /** What shows until the first page has come. */
  meanwhile?: () => readonly Partner[];
}

/** Vendors, page by page. `ask` gets the number of vendors that are there already. */
export function vendorList<Page extends PartnerList>(
  ask: (startIndex: number) => Observable<ReplyWith<Page>>,
  { found, isListed, meanwhile }: VendorListOptions<Page> = {},
): PagedList<Partner> {
  const common = inject(CommonUtility);
  const { recordPerPageCount } = inject(AppVariables);
  const read = ({ e, r }: ReplyWith<Page>): Partner[] => {
    if (e) throw e;
    const page = common.open(r);
    if (!page) return [];
    found?.(page);
    const now = Date.now();
    return page.Partners.map((vendor) => ({
      ...vendor,
      ProfilePictureUrl: freshPicture(vendor.ProfilePictureUrl ?? '', now),
    }));
  };
  return new PagedList(
    ({ offset }) => ask(offset).pipe(map(read)),
    (failure) => common.showFailure(failure),
    { pageSize: recordPerPageCount, isListed, meanwhile },
  );
}
