import { Service } from '@angular/core';
import type { AccountDeletionRequest, DeletionReason } from '../../records/account.ts';
import type { ReplyWith, TextReply } from '../../records/envelope.ts';
import type { ContentTopic } from '../../records/information.ts';
import type { Enquiry, EnquiryRequest, EnquirySubject } from '../../records/support.ts';
import { ApiService } from './api-service.ts';

/** Requests for enquiries, for information texts such as the privacy policy, and for the deletion of the account. */
@Service()
export class EnquiryService extends ApiService {
  GetAllEnquirySubject() {
    return this.get<ReplyWith<EnquirySubject[]>>('Enquiry', 'GetEnquirySubject', {
      languageId: this.languageId,
      r: this.values.RoleId,
    }).fillMissing({ r: [] });
  }

  EnquiryOfUser(enquiry: EnquiryRequest) {
    return this.post<TextReply<'l'>>('Enquiry', 'EnquiryOfUser', {
      r: this.encryptJson(enquiry),
      cid: this.getCustomerId(),
      l: this.encryptText(this.languageId),
    });
  }

  GetAllEnquirySubjectReport({ PageNumber, PageSize }: { PageNumber: number; PageSize: number }) {
    return this.get<ReplyWith<Enquiry[]>>('Enquiry', 'GetEnquirySubjectReport', {
      CustomerId: this.getCustomerId(),
      pageIndex: PageNumber,
      pageSize: PageSize,
      l: this.languageId,
    }).fillMissing({ r: [] });
  }

  GetAllTopicReport(systemName: string) {
    return this.get<ReplyWith<ContentTopic>>('Enquiry', 'GetTopicReport', {
      systemName,
      l: this.languageId,
    });
  }

  // ---- deletion of the account

  /**
   * The reply's `r` is the customer's request to delete the account. If there is none, `h` is the list of reasons to
   * choose from. `g` is the number of days between the request and the deletion.
   */
  GetDeleteAccountRequest() {
    type Reply = ReplyWith<AccountDeletionRequest> & ReplyWith<DeletionReason[], 'h'> & { g?: number };
    const { c, l, r } = this.customerFields;
    return this.get<Reply>('Customer', 'GetDeleteAccountRequest', { id: c, lid: l, rid: r }).fillMissing({ h: [] });
  }

  DeleteAccount(reasonKey: string) {
    return this.post<TextReply>('Customer', 'DeleteAccountRequest', {
      ...this.customerFields,
      a: this.encryptText(reasonKey),
    });
  }

  CancelDeleteAccount(requestId: number) {
    return this.post<TextReply>('Customer', 'CancelDeleteAccountRequest', {
      ...this.customerFields,
      e: this.encryptText(requestId),
    });
  }

  private get customerFields() {
    return {
      c: this.encryptText(this.getCustomerId()),
      l: this.encryptText(this.languageId),
      r: this.encryptText(this.values.RoleId),
    };
  }
}
