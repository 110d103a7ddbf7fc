import { Component, computed, inject, resource, signal } from '@angular/core';
import { form, maxLength, minLength, required } from '@angular/forms/signals';
import { ApiResultStatus } from '../../../common/enums.ts';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { EventsService } from '../../../services/events.service.ts';
import { EnquiryService } from '../../../services/server/enquiry.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { closer } from '../../../utility/pages/closer.ts';

const [fewest, maxCount] = [5, 1000];

/** Asks the operator something. The list of questions hears of it. */
@Component({
  selector: 'app-add-support-page',
  templateUrl: './add-support-page.page.html',
  imports: [KIT, SHARED],
})
export class AddSupportPagePage {
  private readonly close = closer<never>('/customer-support');
  private readonly common = inject(CommonUtility);
  private readonly enquiryService = inject(EnquiryService);
  private readonly events = inject(EventsService);
  private readonly values = inject(AppVariables);

  protected readonly loading = resource({
    loader: () => this.common.ask(this.enquiryService.GetAllEnquirySubject(), 'r'),
  });
  protected readonly subjects = computed(() =>
    this.loading.hasValue() ? this.loading.value().map(({ Id, Name }) => ({ Text: Name, Value: String(Id) })) : [],
  );
  protected readonly enquiry = form(
    signal({ SubjectId: '', description: '' }),
    (path) => {
      required(path.SubjectId, { message: 'support.error.supportType' });
      required(path.description, { message: 'support.card.description' });
      minLength(path.description, fewest, { message: 'support.error.minlength' });
      maxLength(path.description, maxCount);
    },
    { submission: { action: () => this.submitSupport() } },
  );

  private async submitSupport(): Promise<void> {
    const { common, values } = this;
    const { description, SubjectId } = this.enquiry().value();
    const request = this.enquiryService.EnquiryOfUser({
      Description: description,
      CustomerId: values.customerId,
      EnquiryTypeId: 1,
      CustomerRoleId: values.RoleId,
      SubjectId: Number(SubjectId),
    });
    const { l, Status } = await common.ask(request);
    if (Status !== ApiResultStatus.Success) throw undefined;
    common.showSuccessToast(l ?? '');
    this.events.publishupportEventData(true);
    await this.close();
  }
}
