/*
 * Shows the privacy policy in a dialog, with the text that the server returns for the topic
 * PrivacyInfo. The text is loaded on opening and again on each retry. Two signals, isLoading and
 * body, pick what is seen: the loader, the text, or the failure view that offers the retry.
 */
import { Component, inject, input, signal, type OnInit } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { EnquiryService } from '../../../services/server/enquiry.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';

@Component({
  selector: 'app-signupprivacy-policy',
  template: `
    <look-reading />
    <app-app-header
      [titleText]="pageTitle()"
      [toShowTitle]="true"
      [toShowFilterCloseButton]="true"
      (closeFilter)="close()"
    />
    <ion-content>
      <main class="page document">
        @if (isLoading()) {
          <app-custom-loader />
        } @else if (body()) {
          <article class="prose" dir="auto" [innerHTML]="body() | safeHtml"></article>
        } @else {
          <app-failed (retry)="load()" />
        }
      </main>
    </ion-content>
  `,
  imports: [IONIC, SHARED],
})
export class SignupprivacyPolicyComponent implements OnInit {
  readonly pageTitle = input('');

  private readonly common = inject(CommonUtility);
  private readonly enquiries = inject(EnquiryService);
  protected readonly close = pageCloser();
  /**
   * Empty means that there is nothing to show, after a failed request as well as for a topic
   * without text. Both lead to the failure view.
   */
  protected readonly body = signal('');
  /**
   * Starts as true, so that the failure view doesn't appear before the first request has ended.
   */
  protected readonly isLoading = signal(true);

  ngOnInit(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    this.isLoading.set(true);
    try {
      const topic = await this.common.ask(this.enquiries.GetAllTopicReport('PrivacyInfo'), 'r');
      this.body.set(topic?.Body ?? '');
    } catch (failure) {
      this.common.showFailure(failure);
    } finally {
      // This has to happen after a failure too, or the loader would stay and the retry could not
      // be reached.
      this.isLoading.set(false);
    }
  }
}
