import { Service, inject, untracked } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ExternalLinkType } from '../common/enums.ts';
import { environment } from '../environments/environment.ts';
import { AppVariables } from '../utility/app-variables.ts';

/**
 * The titles and URLs of the operator's pages. A relative URL belongs to the operator's site for the chosen country.
 */
const links: Record<ExternalLinkType, [title: string, url: string]> = {
  [ExternalLinkType.ContacUs]: ['Contact Us', 'terms/contact-us.html'],
  [ExternalLinkType.PrivacyPolicy]: ['Privacy Policy', 'terms/privacy-policy.html'],
  [ExternalLinkType.TermsaAndCondition]: ['Terms & Conditions', 'terms/terms-for-members.html'],
  [ExternalLinkType.AboutUs]: ['About Us', 'terms/about-us.html'],
  [ExternalLinkType.BookingCancellationTerms]: ['Booking Cancellation Terms', environment.bookingTerms],
};

@Service()
export class WebViewService {
  private readonly navigation = inject(NavController);
  private readonly values = inject(AppVariables);

  /**
   * True for pages of the operator's site for the chosen country, and for the configured booking terms. Only these open
   * inside the application.
   */
  isOperatorPage(url: string): boolean {
    // `getBaseUrl` also writes a signal. A computed signal that calls this method would fail without `untracked`.
    const baseUrl = untracked(() => this.values.getBaseUrl());
    return [baseUrl, new URL(environment.bookingTerms, baseUrl).href].some((prefix) => url.startsWith(prefix));
  }

  /** Opens one of the operator's pages. */
  externalLinks(type: ExternalLinkType): void {
    const [title, url] = links[type];
    const { href } = new URL(url, this.values.getBaseUrl());
    void this.navigation.navigateForward('/external-link', {
      queryParams: { pageName: JSON.stringify(title), externalLinkUrl: JSON.stringify(href) },
    });
  }
}
