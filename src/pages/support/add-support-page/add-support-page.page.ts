/*
 * Collects a subject and a description, and sends them to the server as an enquiry. The subjects
 * are loaded first and become the options of the form, whose rules are tied to the submit action.
 * That action sends the values, shows the reply's text, publishes an event and closes the page. If
 * the reply is lost, the enquiries on the server are searched for the same description.
 */
import { Component, computed, inject, resource, signal } from '@angular/core';
import { form, maxLength, minLength, required } from '@angular/forms/signals';
import { ApiResultStatus } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ApiReply } from '../../../records/envelope.ts';
import { EventsService } from '../../../services/events.service.ts';
import { EnquiryService } from '../../../services/server/enquiry.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';

const [minLetters, maxLetters] = [5, 1000];

/** The form to send an enquiry to the operator. After sending, the list of enquiries is loaded again. */
@Component({
  selector: 'app-add-support-page',
  templateUrl: './add-support-page.page.html',
  imports: [IONIC, SHARED],
})
export class AddSupportPagePage {
  private readonly close = pageCloser<never>('/customer-support');
  private readonly common = inject(CommonUtility);
  private readonly enquiryService = inject(EnquiryService);
  private readonly events = inject(EventsService);
  private readonly sendOnce = sendOnce();
  private readonly values = inject(AppVariables);

  protected readonly subjectsResource = resource({
    loader: async () => {
      const subjects = await this.common.ask(this.enquiryService.GetAllEnquirySubject(), 'r');
      if (!subjects.length) throw undefined; // nothing can be sent without a subject
      return subjects;
    },
  });
  /**
   * Reading `value()` of a failed resource throws, so `hasValue()` comes first, and the options
   * stay empty until subjects are there. Ids become text, as in the form; `submitSupport` turns
   * them back into numbers.
   */
  protected readonly subjects = computed(() =>
    this.subjectsResource.hasValue()
      ? this.subjectsResource.value().map(({ Id, Name }) => ({ Text: Name, Value: String(Id) }))
      : [],
  );
  protected readonly enquiry = form(
    signal({ SubjectId: '', description: '' }),
    (path) => {
      required(path.SubjectId, { message: 'support.error.supportType' });
      required(path.description, { message: 'support.card.description' });
      minLength(path.description, minLetters, { message: 'support.error.minlength' });
      maxLength(path.description, maxLetters);
    },
    { submission: { action: () => this.submitSupport() } },
  );

  private async submitSupport(): Promise<void> {
    const { common, values } = this;
    // Reads the values once, before the first wait, so a later search looks for the text that was
    // sent, even if the field has changed since.
    const { description, SubjectId } = this.enquiry().value();
    const enquiry = this.enquiryService.EnquiryOfUser({
      Description: description,
      CustomerId: values.customerId,
      EnquiryTypeId: 1,
      CustomerRoleId: values.RoleId,
      SubjectId: Number(SubjectId),
    });
    const request = this.sendOnce(enquiry, { findLostReply: () => this.findSentEnquiry(description) });
    const { l } = await common.askByStatus(request, (status) => status === ApiResultStatus.Success);
    common.showSuccessToast(l ?? '');
    this.events.publishupportEventData(true);
    await this.close();
  }

  /**
   * Searches page 0 only, up to `recordPerPageCount` entries, for exactly the same description. A
   * match yields a success reply built here; `undefined` means that none was found.
   */
  private async findSentEnquiry(text: string): Promise<ApiReply | undefined> {
    const paging = { PageNumber: 0, PageSize: this.values.recordPerPageCount };
    const enquiries = await this.common.ask(this.enquiryService.GetAllEnquirySubjectReport(paging), 'r');
    return enquiries.some(({ Description }) => Description === text) ? { Status: ApiResultStatus.Success } : undefined;
  }
}
