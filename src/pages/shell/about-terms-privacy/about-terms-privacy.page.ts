/*
 * Shows the text that the navigation state asks for. `PageKey` is looked up in `topics`, the
 * resulting name is sent to the server, and the HTML from the reply ends up in `body`. An effect
 * starts this whenever the state changes, and for the account deletion it also loads the data of
 * `AccountDeletion`. Without a state, the page redirects and loads nothing.
 */
import { Component, computed, effect, inject, signal, untracked, viewChild } from '@angular/core';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { isOnDevice } from '../../../platform/device.ts';
import { EnquiryService } from '../../../services/server/enquiry.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { AccountDeletion } from './account-deletion.ts';

/** For each `PageKey` in the navigation state, the name of the text on the server. */
const topics: Partial<Record<string, string>> = {
  'appmenu.aboutus': 'AboutUs',
  'appmenu.privacypolicy': 'PrivacyInfo',
  'appmenu.termsconditions': 'ConditionsOfUse',
  'appmenu.deleteaccount': 'DeleteAccount',
  CancellationInfo: 'CancellationInfo',
  CancellationPolicy: 'CancellationPolicy',
};

/** Shows one of the operator's texts. The text about deleting the account is followed by a form to do so. */
@Component({
  selector: 'app-about-terms-privacy',
  templateUrl: './about-terms-privacy.page.html',
  styleUrl: './about-terms-privacy.page.css',
  imports: [IONIC, SHARED],
  providers: [AccountDeletion],
})
export class AboutTermsPrivacyPage {
  private readonly common = inject(CommonUtility);
  private readonly enquiry = inject(EnquiryService);
  /**
   * Provided by this component, so each instance of the page has its own, which is destroyed with
   * it.
   */
  protected readonly deletion = inject(AccountDeletion);

  private readonly state = navigationState<{ PageKey: string; PageName: string }>();
  protected readonly title = computed(() => this.state()?.PageName ?? '');
  protected readonly isAccountDeletion = computed(() => this.state()?.PageKey === 'appmenu.deleteaccount');
  /** The operator's text, as HTML. */
  protected readonly body = signal('');
  protected readonly loading = new Loading();
  private readonly latestRequest = new LatestRequest();

  /**
   * Undefined while the template shows no form.
   */
  protected readonly formDirective = viewChild(FormDirective);
  protected readonly isWeb = !isOnDevice();

  constructor() {
    this.common.readLocalPreference();
    if (!this.state()) this.common.redirectToInitialScreen(true);
    // The effect should depend on the navigation state alone. Without `untracked`, signals read
    // while loading would become dependencies too, and their changes could start the loading
    // again.
    effect(() => {
      if (this.isAccountDeletion()) untracked(() => void this.deletion.load());
      if (this.state()) untracked(() => void this.load());
    });
  }

  protected load(): Promise<void> {
    // Emptied first, so that the text of an earlier topic is gone during the request and stays
    // gone if it fails.
    this.body.set('');
    // "appmenu.aboutus" gives "AboutUs". An unknown or missing key gives undefined, and then no
    // request is sent and the body stays empty.
    const name = topics[this.state()?.PageKey ?? ''];
    return this.loading.run(async () => {
      const reply = name && (await this.latestRequest.ask(this.enquiry.GetAllTopicReport(name)));
      // A reply without a truthy `Status`, or without a `Body`, also leaves the page without text.
      if (reply && reply.Status) this.body.set(this.common.readField(reply.r)?.Body ?? '');
    });
  }
}
